/*
 * Supplies the instructions for casting and working each listed bait style, found by the style's
 * value. It is built like the table of general descriptions: a Map filled once at load time and a
 * function that reads it. The lookup replaces a missing style with an empty string to have a
 * string key, and turns a failed search into null. The two tables are separate and nothing ties
 * them together in code, so a caller that shows both texts for a bait has to ask each function and
 * handle null from each.
 */
import { BaitStyle } from '@/patterns/vocabulary';

/**
 * Shared by BaitStyle.DamikiRig and BaitStyle.JigHeadMinnow, which are worked in the same way
 * here, so a change reaches both styles. Declared before the map, since the map takes its value
 * while being built. The text has to make sense under either name, which is why it speaks of the
 * bait and the minnow and names neither rig. It should also agree with the shared description of
 * the same two styles, which has the bait glide level for suspended bass: hence the count to a
 * depth a few feet above the fish and the steady, level retrieve.
 */
const jigHeadMinnow =
  'Cast past the fish or drop the bait straight down, and count it to a depth a few feet above them, since bass rise to feed but seldom go down. Hold the rod still or reel just fast enough to keep the minnow level, with no more than a faint shake of the tip. When a fish comes up behind it, keep moving away slowly instead of stopping. The bite is a little weight on the line: reel into it and lean back.';

/**
 * One paragraph per style, returned whole and unformatted, so each has to read on its own. The
 * literals are in single quotes, so a time such as ten o’clock is written with a typographic
 * apostrophe; a straight one would end the string unless escaped. Numbers should fit the general
 * description of the same style: that one places the jerkbait between 45 and 60 degrees, and here
 * its pause grows from a second or two in warm water to ten or more in the 40s. An entry missing
 * here gives null for that style, even when its general description exists.
 */
const descriptions = new Map<string, string>([
  [
    BaitStyle.Worm10in,
    'Cast beyond the ledge or brush and let the worm sink on a slack line until it rests. Drag it with long, slow sweeps of the rod to the side, then reel up the slack while the tail settles. When you feel a limb or shell, stop and shake the bait in place before you pull it over. After the tap, lower the rod, reel tight and set the hook hard.',
  ],
  [
    BaitStyle.Worm7in,
    'Cast to the cover and watch the line as the worm falls, because many bites come before it touches the bottom. Lift the rod from ten to eleven o’clock, let the worm drop on a half-slack line and pause for a few seconds. Crawl it up each branch and let it fall on the far side. Set the hook as soon as the line jumps or moves off.',
  ],
  [
    BaitStyle.BladeBait,
    'Let the blade sink to the bottom on a tight line. Lift the rod a foot or so, just until you feel it vibrate, and follow it back down with the line barely taut. Most fish take it on the drop and are simply there on the next lift. The colder the water, the shorter the lift and the longer the rest.',
  ],
  [
    BaitStyle.BigPaddleTailSwimbait,
    'Make a long cast and let the bait sink to the depth of the cover. Reel slowly and evenly, just fast enough to feel the tail thump, and keep the rod low. Beside a stump, dock or grass edge, turn the handle quickly once or twice so that the bait seems to notice its pursuer. Keep reeling when a fish nips at it, and sweep the rod once the weight is there.',
  ],
  [
    BaitStyle.BladedJig,
    'Cast past the target and start reeling the moment the bait lands, fast enough to feel the blade at work. Let it tick the tops of the grass, and when it hangs, snap it free with a sharp pull: that burst triggers most bites. In cold or muddy water, slow down until the bait just clears the bottom.',
  ],
  [
    BaitStyle.Buzzbait,
    'Close the reel before the bait touches down and lift the rod tip, so that the blade churns at once. Reel only as fast as it takes to stay on top, and steer the bait close along wood, grass and dock posts, even bumping them. When a bass strikes, wait until you feel its weight before you pull. If fish miss, add a trailer hook or slow down.',
  ],
  [
    BaitStyle.CarolinaRig,
    'Cast far and let the sinker reach the bottom. Pull the rod slowly to the side, a foot or two at a time, and let the weight tell you what it crosses: mud is smooth, gravel ticks, shell grates. Stop for several seconds whenever the bottom changes, so that the soft bait drifts down behind. A bite feels heavy or spongy; reel up the slack and sweep the rod sideways.',
  ],
  [BaitStyle.DamikiRig, jigHeadMinnow],
  [
    BaitStyle.DeepDivingCrankbait,
    'Cast well beyond the spot, because the plug needs half the cast to reach its depth. Point the rod at the water and crank quickly until the bill digs into the bottom, then keep it there at a steady pace. When it strikes a stump or shell bed, pause for a moment or speed up for a few turns. Once you get a bite, repeat the very same cast and angle.',
  ],
  [
    BaitStyle.DeepDivingJerkbait,
    'Make a long cast and reel a dozen quick turns to bring the bait down. Then twitch the rod downward two or three times on a slack line and stop. Let the bait hang for 3 seconds in cool water and 10 or more in cold. Bass often take it during the pause, so watch the line and tighten gently before the next twitch.',
  ],
  [
    BaitStyle.DropShot,
    'Drop the rig beside the boat or cast it out, and wait until the sinker is on the bottom. Keep the line just tight and shake the rod tip so lightly that the bait quivers while the weight stays put. Rest it, shake again, then move it a foot. When the line turns heavy, do not jerk: reel and lift the rod smoothly to drive in the small hook.',
  ],
  [
    BaitStyle.FinesseJig,
    'Pitch or cast close to the cover and let the jig fall on a semi-slack line. Once it is down, hop it a few inches or drag it slowly, and let it sit between the moves. Shake it in place beside rock and dock posts, where bass take longer to decide. In cold water leave out the hops and only drag.',
  ],
  [
    BaitStyle.FinesseSwimbait,
    'Cast past the fish and count the bait down, about one foot for each second, until it runs just above them. Reel slowly and evenly so that the tail barely kicks, with the rod tip held still. If fish follow without biting, let the bait drop for a second or give it two quick turns. Keep winding through the first tap until the rod loads.',
  ],
  [
    BaitStyle.FlatSidedCrankbait,
    'Cast along the bank instead of straight at it, so that the bait stays at one depth for longer. Reel at a slow to medium pace and let the lip tick the rocks. After each contact hesitate for a second, and the bait floats up like a stunned crawfish. The colder the water, the slower the retrieve.',
  ],
  [
    BaitStyle.FlippingJig,
    'Pitch the jig with a low swing so that it enters without a splash, right against the trunk or into the hole. Let out line and allow it to fall straight down, watching for a twitch or for line that stops too early. Shake it two or three times on the bottom, lift it once over a branch, then reel in and pitch to the next target. Set the hook upward and keep the fish coming.',
  ],
  [
    BaitStyle.FlippingTube,
    'Pitch into the thickest part of the bush and feed line, so that the tube spirals straight down. Give it a moment on the bottom, then hop it once or twice, no more than a few inches. Most bass have taken it by then; if not, move on to the next opening. Keep the rod up and pull the fish out of the cover at once.',
  ],
  [
    BaitStyle.FloatingWorm,
    'Cast beyond the bed, dock or bush and start the worm with gentle twitches of the tip, so that it darts and glides just under the surface. Pause often and let it sink a foot where a fish might be hiding. Keep it in sight: when the color disappears, reel up the slack and set the hook. If a bass only follows, cast back with something slower.',
  ],
  [
    BaitStyle.FlutterSpoon,
    'Cast over the school and let the spoon sink to the bottom. Sweep the rod up high and fast to pull it several feet off the bottom, then drop the tip and let it flutter down on a slack line. Bass strike as it falls, so watch for a jump in the line or a fall that ends too soon. Reel down and set the hook with a long sweep.',
  ],
  [
    BaitStyle.FootballJig,
    'Cast out and let the jig drop all the way to the bottom. Drag it with the rod held low to the side, slowly enough to feel each stone, and reel up the slack after every pull. When the head catches on a rock, ease it over and let it rest, for that is where the bite comes. With active fish, hop it sharply off the bottom now and then.',
  ],
  [
    BaitStyle.GlideBait,
    'Make a long cast and turn the handle in slow half-turns, so that the bait swings wide to each side. Keep an even rhythm until it reaches cover or a fish follows, then give two quick pops of the reel that make it turn around. Never let it stop dead in front of a following bass. If the fish turns away, remember the place and return in low light.',
  ],
  [
    BaitStyle.HairJig,
    'Cast far and let the jig settle to the depth of the fish. Over rocks, lift and drop it a few inches with soft moves of the rod; over flats, reel it slowly and evenly without touching the bottom. The hair moves by itself, so add no extra action. In water below 50 degrees leave it lying for several seconds between the moves.',
  ],
  [
    BaitStyle.HollowBodySwimbait,
    'Cast past the ledge, point or grass edge and let the bait sink until it runs close to the bottom. Reel at a steady, medium pace with the rod tip down. Every few yards stop for a moment, so that the bait drops and starts again, or let it brush the grass and rip it free. Keep reeling when you feel a peck, and pull when the rod bends.',
  ],
  [
    BaitStyle.IceFishingJig,
    'Lower the bait straight down until it hangs a few feet above the fish on your sonar. Snap the rod up about a foot and let it drop back on a slack line, so that the bait darts away and circles home. Then hold it quite still for several seconds, which is when the bite comes. Raise it a little if fish rise to look.',
  ],
  [
    BaitStyle.Jerkbait,
    'Cast far, reel the bait down a few turns and point the rod at the water. Twitch the tip twice or three times with slack in the line, so that the bait darts to the sides, then let it hang. Pause for a second or two in warm water and for ten or more when it is in the 40s. Change the rhythm until you get a bite, then repeat it exactly.',
  ],
  [BaitStyle.JigHeadMinnow, jigHeadMinnow],
  [
    BaitStyle.JiggingSpoon,
    'Position the boat above the fish and drop the spoon to the bottom. Snap it up one to three feet with the wrist, then lower the rod just as fast as the spoon falls, so that it flutters freely and you still feel a tap. Let it rest on the bottom now and then. If fish hang higher, stop the spoon at their depth and work it there.',
  ],
  [
    BaitStyle.LiplessCrankbait,
    'Cast across the flat and reel fast enough to tick the tops of the grass. When the bait hangs in it, rip it loose with a sharp sweep of the rod, then let it flutter for a moment before you reel on. Bass mostly strike as it comes free. In cold water try a yo-yo: lift it off the bottom and let it sink back on a tight line.',
  ],
  [
    BaitStyle.MediumDivingCrankbait,
    'Cast beyond the target so that the bait is at full depth when it gets there. Reel at a medium pace with the rod tip low, and make sure that it touches bottom, rock or wood. Each time it bounces off, slow down or stop for an instant. If it never touches anything, change to a deeper bait or move closer to the bank.',
  ],
  [
    BaitStyle.NedRig,
    'Make a soft cast and let the bait sink to the bottom on a slack line. Leave it for five seconds or more, then drag it a few inches, shake it lightly or give it one small hop. Less is more here, as the plastic stands up by itself and sways. When the line feels mushy or drifts to the side, reel tight and lift with a smooth sweep.',
  ],
  [
    BaitStyle.NekoRig,
    'Cast next to the cover and let the worm fall nose first on a slack line. On the bottom, shake the rod tip in short bursts, so that the tail flaps while the head stays where it is. Lift it a foot, let it drop again and pause. Work each post or brush pile well before you move on, and set the hook with a firm, steady pull.',
  ],
  [
    BaitStyle.PloppingTopwater,
    'Cast past the cover and reel with the rod tip at medium height, just fast enough for the tail to turn with a deep plop. Keep a steady pace in open water; beside a laydown, post or grass point, stop for a second and start again. Burn it over schooling fish, and crawl it at dusk. Keep reeling through the splash until the line grows tight.',
  ],
  [
    BaitStyle.Popper,
    'Let the rings fade after the cast, then twitch the rod tip down on a slack line to make the bait spit. Try two or three pops and a pause, and leave it still for longer beside a dock post, limb or bed. When bass chase shad, speed up to a constant, quick spitting. Wait until the bait is gone before you set the hook.',
  ],
  [
    BaitStyle.ShakyHead,
    'Cast to the rock, dock or brush and let the jig sink to the bottom. Hold the rod at ten o’clock and shake the tip on a slightly slack line, so that the worm quivers without moving forward. Drag it a foot, let it stand, and shake again. A bite often feels like nothing but a heavier line; reel down and sweep the rod up.',
  ],
  [
    BaitStyle.SoftJerkbait,
    'Cast beyond the fish or the grass edge and let the bait settle for a moment. Twitch the rod tip down twice, give slack at once and let the bait glide off to the side. Pause long enough for it to sink a foot or two, since most bites come then. Over shallow grass and schooling fish, shorten the pauses and keep it near the surface.',
  ],
  [
    BaitStyle.Spinnerbait,
    'Cast past the cover and reel just fast enough to keep the blades in sight below the surface. Steer the bait into wood, posts and grass, and when it bumps something, let it drop for an instant. In cold or muddy water crawl it near the bottom, where you feel each slow thump of the blade. In clear water and wind, reel fast and stay high.',
  ],
  [
    BaitStyle.SpyBait,
    'Use thin line and make a long cast past the fish. Count the bait down, a little less than a foot for each second, until it runs just above them. Then reel slowly and evenly with the rod tip low, and do nothing else: twitches spoil its quiet glide. When you feel a tick or extra weight, keep reeling and lean gently into the fish.',
  ],
  [
    BaitStyle.SquarebillCrankbait,
    'Cast well past the wood or rock and reel quickly, so that the bait hits it at full speed. As soon as it bounces off, stop for a second and let it float up, for that is when most fish strike. Lift the rod to bring it over a branch and lower it to dig. Go at each piece of cover from several angles before you leave.',
  ],
  [
    BaitStyle.StickWorm,
    'Cast close to the grass, dock or bed and do nothing: let the worm sink on a slack line, and watch where the line enters the water. If it twitches or moves to the side, reel up and set the hook. Otherwise lift the worm slowly, let it fall once more and cast again. Patience catches more fish here than any twitch of the rod.',
  ],
  [
    BaitStyle.StraightTailSwimbait,
    'Cast past the school and count the bait down until it runs just above the fish. Reel slowly and evenly, with the rod held still, so that the tail only quivers. If fish follow and turn away, change the depth before you change the speed. Keep reeling when you feel a peck, and lift the rod once the line is heavy.',
  ],
  [
    BaitStyle.SwimJig,
    'Cast into or past the grass and reel at a steady pace, with the rod tip at ten o’clock, so that the jig runs a foot below the surface. Shake the tip lightly to make the skirt pulse. Where the cover opens or ends, stop for a moment and let the jig drop. When a bass takes it, reel until you feel the weight, then pull hard to get its head up.',
  ],
  [
    BaitStyle.SwimmingFrog,
    'Cast onto the mat or well back into the pads and reel steadily, so that the legs kick on the surface. At each hole or edge, let the frog sink for a second or two. Bass often miss it in thick cover; drop it right back where the water swirled. Lower the rod, reel up the slack and pull hard once you feel the fish.',
  ],
  [
    BaitStyle.SwingHead,
    'Let the bait sink to the bottom, then reel slowly and keep it there, so that the head knocks against every stone. The plastic swims by itself; the reel does all the work and the rod stays low. When the head hangs, pull it over and pause for a second. Bites feel like a crankbait being grabbed: keep reeling and sweep the rod to the side.',
  ],
  [
    BaitStyle.TexasRiggedCreatureBait,
    'Pitch the bait into the opening and let it fall straight down on a slack line. Hop it two or three times off the bottom, then reel in and go to the next target. In matted grass use a heavier weight, so that it breaks through, and shake it just below the canopy. Away from cover, drag it slowly like a crawfish. Watch the line: it often moves before you feel anything.',
  ],
  [
    BaitStyle.TopwaterFrog,
    'Cast far onto the mat or pads and walk the frog with short, downward twitches on a slack line. Stop it for a few seconds in each hole and along the edge, where it sits like an easy meal. When the water erupts, count to one, reel down to the fish and then pull as hard as the rod allows. Use heavy braid and keep the bass coming across the top.',
  ],
  [
    BaitStyle.Tube,
    'Cast out and let the tube spiral to the bottom on a slack line. Drag it slowly over the rocks, or pop it a foot up and let it glide back like a goby that changes its mind. In wind, simply let the boat drift and pull it along. Many bites come on the fall, so keep an eye on the line and set the hook when it jumps.',
  ],
  [
    BaitStyle.UmbrellaRig,
    'Lob the rig with a smooth two-handed cast and count it down until it runs just above the fish. Reel slowly and steadily, only as fast as it takes to keep all the tails moving. Now and then turn the handle quickly two or three times or stop for a moment, so that the school seems to scatter. Bites are violent: hold on, keep reeling and lean back.',
  ],
  [
    BaitStyle.WackyRiggedWorm,
    'Cast beside the dock, bed or grass edge and let the worm sink on a slack line, so that both ends flutter. When it reaches the bottom, lift the rod tip gently and let it fall again. Two or three falls are enough, then cast to the next place. If the line jumps or swims off, reel up the slack and sweep the rod to the side.',
  ],
  [
    BaitStyle.WakeBait,
    'Cast past the cover, hold the rod tip high and reel so slowly that the bait stays on the surface and draws a V behind it. Keep the pace even over points and flats. Next to a post, stump or grass clump, stop until the rings fade, then start again. When a bass strikes, reel on until you feel it.',
  ],
  [
    BaitStyle.WalkingTopwater,
    'Cast far and point the rod at the water. Twitch the tip in an even rhythm and give slack after each twitch, so that the bait swings left and right without coming closer too soon. Go faster when the surface is rough or fish are schooling, slower when it is calm. If a bass misses, keep walking, because it often comes back.',
  ],
]);

/** How to cast the bait and work it through the water. */
export const descriptionForBaitRetrieve = (style: string | null | undefined) => descriptions.get(style ?? '') ?? null;
