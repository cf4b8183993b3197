import type { ValueOf } from '@/types';

// The words of the strategy databases. A value is the exact text of a database column and also what screens show;
// conditions are matched by equality, so every blank, hyphen and capital counts, misspelt ones included.

/** In the order in which screens list them and strategies are looked up. */
export const WaterClarity = { Clear: 'Clear', Stained: 'Stained', Dirty: 'Dirty' } as const;
export type WaterClarity = ValueOf<typeof WaterClarity>;

export const WeatherFront = { Stable: 'Stable', Pre: 'Pre-Front/Front', Post: 'Post-Front' } as const;
export type WeatherFront = ValueOf<typeof WeatherFront>;

export const Season = {
  Winter: 'Winter',
  PreSpawn: 'Pre Spawn',
  Spawn: 'Spawn',
  PostSpawn: 'Post-Spawn',
  Summer: 'Summer',
  Fall: 'Fall',
} as const;
export type Season = ValueOf<typeof Season>;

export const WaterLevelCategory = { High: 'High', Normal: 'Normal', Low: 'Low' } as const;
export type WaterLevelCategory = ValueOf<typeof WaterLevelCategory>;

/** The time of day as the databases know it; a lake's day has the four periods of `TimeOfDay`. */
export const TimeOfDayInput = {
  SunriseOrSunset: 'Sunrise / Sunset',
  MidMorning: 'Mid-Morning',
  Afternoon: 'Afternoon',
} as const;
export type TimeOfDayInput = ValueOf<typeof TimeOfDayInput>;

/** There is advice for the three basses; the others are only answers to the questionnaire. */
export const Species = {
  LargemouthBass: 'Largemouth Bass',
  SpottedBass: 'Spotted Bass',
  SmallmouthBass: 'Smallmouth Bass',
  Catfish: 'Catfish',
  Crappie: 'Crappie',
  Walleye: 'Walleye',
} as const;
export type Species = ValueOf<typeof Species>;

const windSpeeds = { Low: 'Low', Medium: 'Medium', High: 'High' } as const;
export type WindSpeedCategory = ValueOf<typeof windSpeeds>;
export const WindSpeedCategory = {
  ...windSpeeds,
  /** `speed` in miles per hour; an unknown speed counts as high. */
  fromSpeed(speed: number): WindSpeedCategory {
    if (speed < 5) return windSpeeds.Low;
    return speed < 10 ? windSpeeds.Medium : windSpeeds.High;
  },
};

export const BaitStyle = {
  Worm10in: '10"+ Worm',
  Worm7in: '7" Worm',
  BladeBait: 'Blade Bait',
  BigPaddleTailSwimbait: 'Big Paddle Tail Swimbait',
  BladedJig: 'Bladed Jig',
  Buzzbait: 'Buzzbait',
  CarolinaRig: 'Carolina Rig',
  DamikiRig: 'Damiki Rig',
  DeepDivingCrankbait: 'Deep Diving Crankbait',
  DeepDivingJerkbait: 'Deep Diving Jerkbait',
  DropShot: 'Drop Shot',
  FinesseJig: 'Finesse Jig',
  FinesseSwimbait: 'Finesse Swimbait',
  FlatSidedCrankbait: 'Flat Sided Crankbait',
  FlippingJig: 'Flipping Jig',
  FlippingTube: 'Flipping Tube',
  FloatingWorm: 'Floating Worm',
  FlutterSpoon: 'Flutter Spoon',
  FootballJig: 'Football Jig',
  GlideBait: 'Glide Bait',
  HairJig: 'Hair Jig',
  HollowBodySwimbait: 'Hollow Body Swimbait',
  IceFishingJig: 'Ice Fishing Jig',
  Jerkbait: 'Jerkbait',
  JigHeadMinnow: 'Jig Head Minnow',
  JiggingSpoon: 'Jigging Spoon',
  LiplessCrankbait: 'Lipless Crankbait',
  MediumDivingCrankbait: 'Medium Diving Crankbait',
  NedRig: 'Ned Rig',
  NekoRig: 'Neko Rig',
  PloppingTopwater: 'Plopping Topwater',
  Popper: 'Popper',
  ShakyHead: 'Shaky Head',
  SoftJerkbait: 'Soft Jerkbait',
  Spinnerbait: 'Spinnerbait',
  SpyBait: 'Spy Bait',
  SquarebillCrankbait: 'Squarebill Crankbait',
  StickWorm: 'Stick Worm',
  StraightTailSwimbait: 'Straight Tail Swimbait',
  SwimJig: 'Swim Jig',
  SwimmingFrog: 'Swimming Frog',
  SwingHead: 'Swing Head',
  TexasRiggedCreatureBait: 'Texas Rigged Creature Bait',
  TopwaterFrog: 'Topwater Frog',
  Tube: 'Tube',
  UmbrellaRig: 'Umbrella Rig',
  WackyRiggedWorm: 'Wacky Rigged Worm',
  WakeBait: 'Wake Bait',
  WalkingTopwater: 'Walking Topwater',
  BilledSwimbait: 'Billed Swimbait',
  PropBait: 'Prop Bait',
  TailSpinner: 'Tail Spinner',
  UnderSpin: 'Underspin',
} as const;
export type BaitStyle = ValueOf<typeof BaitStyle>;

export const Structure = {
  Canal: 'Canal',
  ChannelSwingBank: 'Channel Swing Bank',
  ChannelSwingPoint: 'Channel Swing Point',
  Ditch: 'Ditch',
  FlatBank: 'Flat Bank',
  HighSpot: 'High Spot',
  Hump: 'Hump',
  InsideGrassLine: 'Inside Grass Line',
  Jetty: 'Jetty',
  Ledge: 'Ledge',
  OffshoreFlat: 'Offshore Flat',
  OutsideGrassLine: 'Outside Grass Line',
  RidgeShoal: 'Ridge / Shoal',
  Roadbed: 'Road bed',
  RoadBridge: 'Road/Bridge',
  RoundedPoint: 'Rounded Point',
  ShallowFlat: 'Shallow Flat',
  SteepBank: 'Steep Bank',
  CreekChannel: 'Creek Channel',
  Pocket: 'Pocket',
  Saddle: 'Saddle',
  SecondaryPoint: 'Secondary Point',
  Marina: 'Marina',
  Spillway: 'Spillway',
  Breakline: 'Breakline',
  Dam: 'Dam',
  Depression: 'Depression',
  MainLakePoint: 'Main Lake Point',
  ShippingChannel: 'Shipping Channel',
} as const;
export type Structure = ValueOf<typeof Structure>;

export const Cover = {
  Baitfish: 'Baitfish',
  BankGrass: 'Bank Grass',
  BassBeds: 'Bass Beds',
  BluffWall: 'Bluff Wall',
  Boulder: 'Boulder',
  BreamBeds: 'Bream Beds',
  BrushPiles: 'Brush Piles',
  Bushes: 'Bushes',
  ChunkRock: 'Chunk Rock',
  CyprusTrees: 'Cyprus Trees',
  Docks: 'Docks',
  GrassMats: 'Grass Mats',
  Laydown: 'Laydown',
  LedgeRock: 'Ledge Rock',
  LilyPads: 'Lily Pads',
  OffshoreGrass: 'Offshore Grass',
  PeaGravel: 'Pea Gravel',
  Reeds: 'Reeds',
  RipRap: 'Rip Rap',
  RockPile: 'Rock Pile',
  RockTransition: 'Rock Transition',
  SeaWall: 'Sea Wall',
  ShellBed: 'Shell Bed',
  StandingTimber: 'Standing Timber',
  Stumps: 'Stumps',
  BargePilings: 'Barge Pilings',
  BassFry: 'Bass Fry',
  BridgePilings: 'Bridge Pilings',
  ClayBank: 'Clay Bank',
  GravelBar: 'Gravel Bar',
  HouseFoundation: 'House Foundation',
  Marina: 'Marina',
  Sand: 'Sand',
  SlateRock: 'Slate Rock',
  TrashMats: 'Trash Mats',
  WaterRunIns: 'Water Run ins',
} as const;
export type Cover = ValueOf<typeof Cover>;

export const Retrieve = {
  DeepDivingCrankbait: 'Deep Diving Crankbait',
  DeepDivingJerkbait: 'Deep Diving Jerkbait',
  FlutterSpoonCasting: 'Flutter Spoon Casting',
  HairJigCasting: 'Hair Jig Casting',
  LiftAndFallCasting: 'Lift and Fall Casting',
  LiftAndFallSpinning: 'Lift and Fall Spinning',
  /** The databases also hold this spelling; it is the same retrieve as `LiftAndFallSpinning`. */
  LifAndFallSpinning: 'Lif and Fall Spinning',
  MediumCrankbait: 'Medium Crankbait',
  MovingTopwater: 'Moving Topwater',
  PitchToCoverCasting: 'Pitch to Cover Casting',
  PoppingTopwater: 'Popping Topwater',
  ShallowCrankbait: 'Shallow Crankbait',
  SlowDragCasting: 'Slow Drag Casting',
  SlowDragSpinning: 'Slow Drag Spinning',
  SlowReelCasting: 'Slow Reel Casting',
  SlowReelSpinning: 'Slow Reel Spinning',
  SoftJerkbait: 'Soft Jerkbait',
  SpinnerbaitBladedJig: 'Spinnerbait_BladedJig',
  SwimJig: 'Swim Jig',
  TwitchAndPauseCasting: 'Twitch and Pause Casting',
  VerticalJiggingCasting: 'Vertical Jigging Casting',
  VerticalJiggingSpinning: 'Vertical Jigging Spinning',
  WalkTheDogCasting: 'Walk the Dog Casting',
} as const;
export type Retrieve = ValueOf<typeof Retrieve>;

/** `Both` is a database value only: either style. */
export const FishingStyle = { Shallow: 'Shallow', Offshore: 'Offshore', Both: 'Both' } as const;
export type FishingStyle = ValueOf<typeof FishingStyle>;

export const BaitColor = {
  Black: 'Black',
  BlackNeon: 'Black Neon',
  BlackandBlue: 'Black and Blue',
  Bone: 'Bone',
  Chartreuse: 'Chartreuse',
  ChartreuseBlackBack: 'Chartreuse Black Back',
  ChartreuseBlueBack: 'Chartreuse Blue Back',
  ChartreuseandWhite: 'Chartreuse and White',
  Chrome: 'Chrome',
  GreenPumpkin: 'Green Pumpkin',
  MatteShad: 'Matte Shad',
  Merthiolate: 'Merthiolate',
  Pearl: 'Pearl',
  PlumApple: 'Plum Apple',
  Red: 'Red',
  TranslucentShad: 'Translucent Shad',
  WatermelonCandy: 'Watermelon Candy',
  White: 'White',
  Yellow: 'Yellow',
} as const;
export type BaitColor = ValueOf<typeof BaitColor>;

export const RodType = { Casting: 'Casting', Spinning: 'Spinning' } as const;
export type RodType = ValueOf<typeof RodType>;

export const RodAction = { Fast: 'Fast', Moderate: 'Moderate' } as const;
export type RodAction = ValueOf<typeof RodAction>;

export const RodPower = { Medium: 'Medium', MediumHeavy: 'Medium Heavy', Heavy: 'Heavy' } as const;
export type RodPower = ValueOf<typeof RodPower>;

export const LineType = { Fluorocarbon: 'Fluorocarbon', Monofilament: 'Monofilament', Braid: 'Braid' } as const;
export type LineType = ValueOf<typeof LineType>;

export const BaitProfile = { Finesse: 'Finesse', Power: 'Power' } as const;
export type BaitProfile = ValueOf<typeof BaitProfile>;

export const RetrieveSpeed = { Slow: 'Slow', Medium: 'Medium', Fast: 'Fast' } as const;
export type RetrieveSpeed = ValueOf<typeof RetrieveSpeed>;
