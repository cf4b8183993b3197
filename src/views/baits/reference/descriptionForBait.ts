/*
 * Holds the prose that introduces each listed bait style and looks it up by the style's value. The
 * texts sit in a Map built once when the module loads, and the exported function reads from it
 * without changing anything, so calls are independent of each other and of their order. A style
 * without an entry gives null instead of undefined, which leaves the caller one case to handle.
 * The styles listed here are the same as those of the retrieve texts, so a style added to one
 * table needs an entry in the other to be covered by both.
 */
import { BaitStyle } from '@/patterns/vocabulary';

/**
 * Stands apart because two styles share it: looking up BaitStyle.DamikiRig and
 * BaitStyle.JigHeadMinnow returns this very text, so an edit here changes both. To tell them
 * apart, replace one of the two references in the map with a text of its own. The constant has to
 * stay above the map, because the map reads it while the module loads, and a const used before its
 * declaration throws. The retrieve texts have a constant of the same name with different words;
 * the two are private to their modules and do not affect each other.
 */
const jigHeadMinnow =
  'A slim soft minnow threaded on a small round jig head, built to glide level like a lone shad that has strayed from the school. It tempts suspended bass in clear, open water that follow bigger baits and never commit.';

/**
 * Keys come from BaitStyle, so they follow its values if those change, and they must match the
 * given style exactly, including case. The string key type accepts whatever style a caller holds,
 * but the compiler therefore does not notice a style left out here. If a style is listed twice,
 * the later text silently wins; the order matters for nothing else. Some figures hang together
 * across entries: the square-lipped crankbait covers the top six feet, the medium one 6 to 12 and
 * the deep one 15 and more, so moving one limit calls for a look at its neighbours.
 */
const descriptions = new Map<string, string>([
  [
    BaitStyle.Worm10in,
    'An oversized ribbon-tail worm whose long, slow swim suggests a small eel or snake. It sorts out the heavier bass on summer ledges, brush piles and deep grass edges, and its bulk is easy to find in stained water or after dark.',
  ],
  [
    BaitStyle.Worm7in,
    'The classic Texas-rigged worm, slim enough for pressured fish and weedless enough for brush, docks and grass. With its hook buried in soft plastic it crawls where open hooks snag, which makes it a safe choice from post-spawn into fall.',
  ],
  [
    BaitStyle.BladeBait,
    'A thin metal plate with a weighted belly that shivers tightly when lifted and drops like a dying shad. It reaches deep, cold fish quickly and draws reaction bites below about 50 degrees, when most baits move too much.',
  ],
  [
    BaitStyle.BigPaddleTailSwimbait,
    'A full-bodied soft swimbait of six inches or more that copies a grown gizzard shad, herring or trout down to the thump of its tail. It draws few bites but large ones, best around points, grass edges and bluffs where big bass hunt big prey.',
  ],
  [
    BaitStyle.BladedJig,
    'A skirted jig with a hinged blade in front of the head, which makes the whole bait shudder like a fleeing bluegill or crawfish. It shines in stained water and around submerged grass, above all when wind or clouds have bass roaming.',
  ],
  [
    BaitStyle.Buzzbait,
    'A wire bait whose large blade churns the surface and calls bass from several yards away. It covers shallow water faster than any other topwater and earns its best bites at dawn, under clouds and on warm fall afternoons, in clear or muddy water alike.',
  ],
  [
    BaitStyle.CarolinaRig,
    'A heavy sinker drags the bottom while a soft plastic floats along behind on a leader, free to drift like a crawfish or small baitfish. It searches points, flats and ledges for scattered bass, and the weight tells you whether you cross mud, gravel or shell.',
  ],
  [BaitStyle.DamikiRig, jigHeadMinnow],
  [
    BaitStyle.DeepDivingCrankbait,
    'A long-billed plug that dives to 15 feet and more and digs along the bottom with a hard wobble. Its deflections off shell, rock and stumps fire up schools of summer bass on ledges and offshore humps, where one bite often starts many.',
  ],
  [
    BaitStyle.DeepDivingJerkbait,
    'A slender minnow with a long lip that takes a suspending bait down to ten feet or deeper. It reaches bass that hang off bluffs, points and standing timber in cold, clear water and will not rise to an ordinary jerkbait.',
  ],
  [
    BaitStyle.DropShot,
    'A small soft bait tied above the sinker, so that it hovers at the eye level of fish that hold just off the bottom. It is the first choice for deep, clear water, high pressure and bass that you can see on sonar but cannot get to chase.',
  ],
  [
    BaitStyle.FinesseJig,
    'A light jig with a thin, short-cut skirt and a small trailer, the size of the crawfish that bass eat most. It gets bites around docks, rock and laydowns after a cold front, in winter, and wherever larger jigs have been seen too often.',
  ],
  [
    BaitStyle.FinesseSwimbait,
    'A three- to four-inch paddle tail on a light jig head, a close match for the young shad, smelt and alewives that bass feed on most days. It suits clear water and schooling fish, and it runs at any depth you can count it down to.',
  ],
  [
    BaitStyle.FlatSidedCrankbait,
    'A shallow crankbait with flat flanks and a tight, fast shimmy instead of a wide roll. That quiet action is what cold bass accept, so it belongs on rocky banks, riprap and channel swings from late winter until the water passes the mid-50s.',
  ],
  [
    BaitStyle.FlippingJig,
    'A compact, heavy jig with a stout hook and weed guard, made to slip into cover and bring a fish back out. It looks like a crawfish or bluegill and targets bass buried in laydowns, bushes, docks and grass, mostly in stained or dirty water.',
  ],
  [
    BaitStyle.FlippingTube,
    'A thick-walled tube rigged weedless with a heavy sinker, which falls in a tight spiral straight through the branches. It offers bass in flooded bushes and shallow wood something slimmer than a jig, and it is at its best around the spawn.',
  ],
  [
    BaitStyle.FloatingWorm,
    'A buoyant, brightly colored straight worm fished without weight just below the surface, where you can watch it vanish. It draws up bass that guard beds or fry around docks, bushes and shallow pockets, and shows you fish for a later cast.',
  ],
  [
    BaitStyle.FlutterSpoon,
    'A long, wide metal spoon that rocks and flashes on the way down like a large shad that has just been struck. Big bass that school on summer ledges and suspend over deep timber take it on the fall, often when they ignore plastics.',
  ],
  [
    BaitStyle.FootballJig,
    'A jig with an oval head that rocks over stone instead of wedging into it, so its trailer lifts like the claws of a crawfish on guard. It is built for gravel, chunk rock and shell between 5 and 40 feet, from pre-spawn through fall.',
  ],
  [
    BaitStyle.GlideBait,
    'A large two-piece hard bait that swings from side to side in wide, lazy turns like an unworried shad or trout. It pulls trophy bass out of cover to look, so it works best in clear water and shows where the good fish live even when they only follow.',
  ],
  [
    BaitStyle.HairJig,
    'A jig dressed in bucktail, marabou or other hair, which breathes in the water even when the bait stands still. That soft, natural pulse wins over cold or pressured bass, and smallmouth over rock and open flats are especially fond of it.',
  ],
  [
    BaitStyle.HollowBodySwimbait,
    'A soft, hollow shad that collapses on the bite and kicks with a steady, true-to-life beat. Rigged weedless or on a jig head it imitates four- to six-inch baitfish around ledges, points and grass lines, where bass chase in the open.',
  ],
  [
    BaitStyle.IceFishingJig,
    'A small weighted minnow with fins that make it circle below the rod tip. Bass that follow winter bait schools in deep, clear water hit it when it darts away, and since it hangs straight down it stays in front of them as long as you like.',
  ],
  [
    BaitStyle.Jerkbait,
    'A slim suspending minnow that darts, flashes and then hangs still like a dying shad. It is the bait for clear water between 45 and 60 degrees, when bass are willing to rise several feet for a meal that cannot get away.',
  ],
  [BaitStyle.JigHeadMinnow, jigHeadMinnow],
  [
    BaitStyle.JiggingSpoon,
    'A dense, narrow metal spoon that drops fast and flickers like a shad losing its balance. It goes straight down to schools on deep points, channel bends and timber from late fall through winter, when a small target matters more than covering water.',
  ],
  [
    BaitStyle.LiplessCrankbait,
    'A flat, sinking plug full of rattles with a tight vibration that bass feel before they see it. It can be fished at any speed and depth, and nothing finds pre-spawn or fall fish faster on shallow flats, over grass that has not reached the surface.',
  ],
  [
    BaitStyle.MediumDivingCrankbait,
    'A crankbait for the zone between 6 and 12 feet, where bass pause on secondary points, channel swings and outer grass edges. It imitates crawfish in spring and shad in fall, and its best bites come as it bounces off something hard.',
  ],
  [
    BaitStyle.NedRig,
    'A short, buoyant stick of soft plastic on a light mushroom head, which stands upright on the bottom like a feeding crawfish or goby. It does next to nothing, and that is why it catches bass on rock and gravel when the bite is toughest.',
  ],
  [
    BaitStyle.NekoRig,
    'A straight worm hooked through its middle with a small nail weight in the head, so it drops nose first while the tail quivers above. It works deeper and faster than a wacky worm around docks, brush and grass edges that see many baits.',
  ],
  [
    BaitStyle.PloppingTopwater,
    'A cigar-shaped floating plug with a rotating tail that plops and gurgles on a plain, steady retrieve. It brings the noise of a buzzbait but can pause without sinking, and it calls bass along banks, riprap and grass lines from post-spawn to fall.',
  ],
  [
    BaitStyle.Popper,
    'A small floating plug with a cupped face that spits and chugs like a bluegill feeding or a shad on the run. It can dance in one place for a long time, just what bass want that guard fry or sit under docks, overhanging limbs and pads.',
  ],
  [
    BaitStyle.ShakyHead,
    'A finesse worm on a light jig head that holds its tail up from the bottom, where the slightest twitch makes it quiver. It is a dependable bait for pressured bass on rock, docks and brush, and it saves many slow days after a cold front.',
  ],
  [
    BaitStyle.SoftJerkbait,
    'A weightless soft minnow that darts to one side, then the other, and sinks slowly with a faint shimmy. It passes cleanly through grass and wood and fools clear-water bass that cruise the shallows around the spawn or chase shad in fall.',
  ],
  [
    BaitStyle.Spinnerbait,
    'A skirted lead head below one or two spinning blades, whose flash and thump suggest a small group of shad. Its wire arm rides over wood and grass, and few baits cover shallow, windy or stained water as quickly from early spring to late fall.',
  ],
  [
    BaitStyle.SpyBait,
    'A slim sinking minnow with a small propeller at each end, which glides along with hardly more than a shimmer. Its quiet pass suits calm days and very clear water, where suspended spotted bass and smallmouth refuse anything louder.',
  ],
  [
    BaitStyle.SquarebillCrankbait,
    'A round crankbait for the top six feet, with a square lip that kicks it off wood and rock instead of into them. It looks like a startled bluegill, shad or crawfish, and the erratic bounce after each contact is what makes shallow bass strike.',
  ],
  [
    BaitStyle.StickWorm,
    'A plain, dense soft stick that sinks level with a gentle shimmy at both ends, no weight needed. It looks like nothing and everything that bass eat, and it is hard to beat around beds, grass, docks and laydowns in the calm shallows of spring.',
  ],
  [
    BaitStyle.StraightTailSwimbait,
    'A slender soft minnow with a thin straight tail that barely quivers as it swims. On a light jig head it passes for a young shad or smelt and persuades bass in clear, cold or heavily fished water that shy away from the beat of a paddle tail.',
  ],
  [
    BaitStyle.SwimJig,
    'A jig with a pointed head and light weed guard that swims through grass, reeds and pads with a kicking trailer behind it. It imitates bluegill and shad, and it slips by more quietly than a spinnerbait where shallow bass have grown wary.',
  ],
  [
    BaitStyle.SwimmingFrog,
    'A soft plastic frog whose legs or paddle feet kick and bubble as it is reeled over the surface. It searches matted grass, pads and reeds far faster than a hollow frog and drops into the openings, where summer bass wait for it.',
  ],
  [
    BaitStyle.SwingHead,
    'A football-shaped weight joined to a free-swinging hook, so that the soft plastic behind it kicks at the slightest pull. It is reeled along the bottom like a crankbait yet comes through rock and stumps like a jig, ideal when bass want a moving meal.',
  ],
  [
    BaitStyle.TexasRiggedCreatureBait,
    'A soft plastic full of claws, flaps and arms behind a bullet weight, with the hook point hidden in its body. It takes the place of a crawfish or bluegill in thick cover, from flooded bushes in spring to matted grass in summer.',
  ],
  [
    BaitStyle.TopwaterFrog,
    'A hollow, weedless frog that walks across matted grass, pads and slop where no other bait can go. Bass beneath the canopy see its shadow and feel it move, so it fishes well even under a high summer sun.',
  ],
  [
    BaitStyle.Tube,
    'A hollow soft bait with a skirt of tentacles, fished on a jig head inside the body so that it glides and spirals as it falls. It passes for a goby, sculpin or crawfish and is a staple for smallmouth on rock, gravel and clear flats.',
  ],
  [
    BaitStyle.UmbrellaRig,
    'A spread of wire arms that carries several swimbaits at once and looks like a whole school of shad on the move. It wakes up bass that suspend around bait in cold, clear water; check how many hooks your state and tournament allow.',
  ],
  [
    BaitStyle.WackyRiggedWorm,
    'A soft stick worm hooked through the middle, so that both ends flutter as it sinks. Its slow fall hangs in front of bass on beds, beside docks and over the edges of grass, and it seldom fails when clear, calm water makes fish choosy.',
  ],
  [
    BaitStyle.WakeBait,
    'A crankbait with a steep lip that keeps it at the surface, where it wobbles along and pushes a V-shaped wake like a swimming bluegill or mouse. Bass rise to it on calm evenings and around the spawn of the shad, when faster topwaters fail.',
  ],
  [
    BaitStyle.WalkingTopwater,
    'A cigar-shaped floater that swings its head left and right like a wounded shad in flight. Its long casts and wide path draw bass up from ten feet or more in clear water, over points, humps and schooling fish from post-spawn into fall.',
  ],
]);

/** What kind of bait it is, what it imitates and where it works. */
export const descriptionForBait = (style: string | null | undefined) => descriptions.get(style ?? '') ?? null;
