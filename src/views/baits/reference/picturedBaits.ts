import { BaitColor, BaitStyle } from '@/patterns/vocabulary';
import { keys } from '@/helpers/tables';

type Style = keyof typeof BaitStyle;
type Color = keyof typeof BaitColor;

/**
 * The bait styles that have pictures: the height of their pictures at a width of 1000, and the colours in which they
 * are pictured, the default first.
 */
const pictured: Partial<Record<Style, [height: number, defaultColor: Color, ...otherColors: Color[]]>> = {
  BigPaddleTailSwimbait: [397, 'Pearl', 'MatteShad', 'TranslucentShad'],
  BladeBait: [671, 'Chrome'],
  BladedJig: [599, 'Red', 'BlackandBlue', 'GreenPumpkin', 'WatermelonCandy'],
  Buzzbait: [602, 'White', 'Black'],
  CarolinaRig: [252, 'WatermelonCandy', 'BlackandBlue', 'GreenPumpkin'],
  DamikiRig: [297, 'MatteShad', 'Pearl', 'TranslucentShad', 'WatermelonCandy'],
  DeepDivingCrankbait: [374, 'ChartreuseBlueBack', 'MatteShad', 'TranslucentShad'],
  DeepDivingJerkbait: [300, 'MatteShad', 'TranslucentShad'],
  DropShot: [746, 'WatermelonCandy', 'Black', 'BlackandBlue', 'GreenPumpkin'],
  FinesseJig: [720, 'GreenPumpkin', 'BlackandBlue', 'WatermelonCandy'],
  FinesseSwimbait: [366, 'MatteShad', 'Pearl', 'TranslucentShad'],
  FlatSidedCrankbait: [425, 'Red', 'MatteShad', 'TranslucentShad'],
  FlippingJig: [680, 'GreenPumpkin', 'BlackandBlue'],
  FlippingTube: [465, 'WatermelonCandy', 'Black', 'BlackNeon', 'GreenPumpkin'],
  FloatingWorm: [294, 'Merthiolate', 'Yellow'],
  FlutterSpoon: [302, 'Chrome'],
  FootballJig: [875, 'BlackandBlue', 'GreenPumpkin', 'WatermelonCandy'],
  GlideBait: [526, 'MatteShad', 'TranslucentShad'],
  HairJig: [682, 'White', 'Black'],
  HollowBodySwimbait: [397, 'Pearl', 'MatteShad', 'TranslucentShad'],
  IceFishingJig: [300, 'Chrome'],
  Jerkbait: [300, 'MatteShad', 'TranslucentShad'],
  JiggingSpoon: [292, 'Chrome', 'White'],
  JigHeadMinnow: [297, 'MatteShad', 'Pearl', 'TranslucentShad', 'WatermelonCandy'],
  LiplessCrankbait: [516, 'MatteShad', 'Red', 'TranslucentShad'],
  MediumDivingCrankbait: [434, 'Red', 'MatteShad', 'TranslucentShad'],
  NedRig: [339, 'WatermelonCandy', 'Black', 'BlackandBlue', 'GreenPumpkin'],
  NekoRig: [305, 'GreenPumpkin', 'Black', 'WatermelonCandy'],
  PloppingTopwater: [461, 'Black'],
  Popper: [328, 'Bone', 'MatteShad', 'TranslucentShad'],
  ShakyHead: [294, 'GreenPumpkin', 'BlackandBlue', 'WatermelonCandy'],
  SoftJerkbait: [297, 'Pearl', 'MatteShad', 'WatermelonCandy'],
  Spinnerbait: [924, 'Chartreuse', 'ChartreuseandWhite', 'White'],
  SpyBait: [324, 'MatteShad', 'Pearl', 'TranslucentShad'],
  SquarebillCrankbait: [491, 'ChartreuseBlackBack', 'MatteShad', 'Red', 'TranslucentShad'],
  StickWorm: [280, 'WatermelonCandy', 'BlackandBlue', 'GreenPumpkin'],
  StraightTailSwimbait: [330, 'MatteShad', 'Pearl', 'TranslucentShad'],
  SwimJig: [743, 'BlackandBlue', 'GreenPumpkin'],
  SwimmingFrog: [541, 'Black', 'White'],
  SwingHead: [401, 'WatermelonCandy', 'BlackandBlue', 'GreenPumpkin'],
  TexasRiggedCreatureBait: [391, 'WatermelonCandy', 'BlackandBlue', 'GreenPumpkin'],
  TopwaterFrog: [414, 'Black'],
  Tube: [465, 'WatermelonCandy', 'Black', 'BlackandBlue', 'GreenPumpkin'],
  UmbrellaRig: [651, 'Pearl', 'MatteShad', 'TranslucentShad'],
  WackyRiggedWorm: [331, 'GreenPumpkin', 'Black', 'BlackandBlue', 'WatermelonCandy'],
  WakeBait: [491, 'MatteShad', 'ChartreuseBlackBack', 'TranslucentShad'],
  WalkingTopwater: [304, 'Bone', 'MatteShad', 'TranslucentShad'],
  Worm10in: [447, 'GreenPumpkin', 'BlackandBlue', 'PlumApple'],
  Worm7in: [447, 'GreenPumpkin', 'BlackandBlue', 'WatermelonCandy'],
};

/** Styles that go by another name in the keys of their pictures. */
const styleKeys: Partial<Record<Style, string>> = {
  TexasRiggedCreatureBait: 'CreatureBait',
  Worm10in: 'TenInchPlusWorm',
  Worm7in: 'SevenInchWorm',
  DamikiRig: 'JigHeadMinnow',
};
const colorKeys: Partial<Record<Color, string>> = {
  BlackandBlue: 'BlackAndBlue',
  ChartreuseandWhite: 'ChartreuseAndWhite',
};
/** One picture stands for every colour. */
const onePicture: Style[] = ['BladeBait', 'FlutterSpoon', 'PloppingTopwater', 'TopwaterFrog', 'UmbrellaRig'];

function pictureKey(style: Style, color: Color) {
  if (onePicture.includes(style)) return `bait${style}`;
  if (style === 'FlippingTube' && color === 'BlackNeon') return 'baitFlippingTubeBlack';
  if (style === 'Tube' && color === 'BlackandBlue') return 'baitTubeBlack';
  return `bait${styleKeys[style] ?? style}${colorKeys[color] ?? color}`;
}

export interface PicturedBait {
  height: number;
  defaultColor: BaitColor;
  /** The key of each colour's picture in the image registry. */
  pictureKeys: ReadonlyMap<string, string>;
}

/** By the texts of the styles and colours. */
export const picturedBaits: ReadonlyMap<string, PicturedBait> = new Map(
  keys(pictured).map((style) => {
    const [height, defaultColor, ...others] = pictured[style]!;
    const pictureKeys = new Map([defaultColor, ...others].map((color) => [BaitColor[color], pictureKey(style, color)]));
    return [BaitStyle[style], { height, defaultColor: BaitColor[defaultColor], pictureKeys }];
  }),
);
