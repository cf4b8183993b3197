/*
 * Maps a bait's colour to a description of how to paint it: one colour, two stacked colours, a
 * gradient or a picture. The map holds functions instead of finished values, so the palette passed
 * at the time of the call decides the colours and a change of theme needs no second table. The
 * lookup at the end calls the function and turns a missing colour or entry into null.
 */
import type { ImageRequireSource } from 'react-native';
import { BaitColor } from '@/patterns/vocabulary';
import { ImageAssets } from '@/theme/images';
import type { Colors } from '@/theme/palettes';

export interface SolidColor {
  color: string;
}

export interface StackedColor {
  topColor: string;
  bottomColor: string;
}

export interface GradientColor {
  /** From 0 at the top to 1 at the bottom, one for each colour. */
  stops: readonly number[];
  /**
   * Matched to the stops by position. The type doesn't compare the two lengths, so a colour added
   * here needs a stop as well.
   */
  colors: readonly string[];
}

export interface PatternColor {
  path: ImageRequireSource;
}

/**
 * There is no field that names the kind. Tell them apart by the property that only one of them
 * has: color, topColor, stops or path.
 */
export type BaitSwatch = SolidColor | StackedColor | GradientColor | PatternColor;

/**
 * For gradients of exactly three colours: the second is reached at 15% of the height, the third at
 * 70%, and it fills the rest.
 */
const backStops = [0, 0.15, 0.7];

/**
 * The Record type makes the compiler ask for an entry when a BaitColor is added.
 */
const swatches: Record<BaitColor, (colors: Colors) => BaitSwatch> = {
  [BaitColor.Black]: ({ black }) => ({ color: black }),
  [BaitColor.BlackNeon]: () => ({ path: ImageAssets.baitPatternBlackNeon }),
  [BaitColor.BlackandBlue]: () => ({ path: ImageAssets.baitPatternBlackAndBlue }),
  [BaitColor.Bone]: ({ boneOne, boneTwo, boneThree }) => ({
    stops: backStops,
    colors: [boneOne, boneTwo, boneThree],
  }),
  [BaitColor.Chartreuse]: ({ chartreuse }) => ({ color: chartreuse }),
  [BaitColor.ChartreuseBlackBack]: (colors) => ({
    stops: backStops,
    colors: [colors.chartreuseBlackBackOne, colors.chartreuseBlackBackTwo, colors.chartreuseBlackBackThree],
  }),
  [BaitColor.ChartreuseBlueBack]: (colors) => ({
    stops: backStops,
    colors: [colors.chartreuseBlueBackOne, colors.chartreuseBlueBackTwo, colors.chartreuseBlueBackThree],
  }),
  [BaitColor.ChartreuseandWhite]: ({ chartreuse, white }) => ({ topColor: chartreuse, bottomColor: white }),
  [BaitColor.Chrome]: ({ chromeOne, chromeTwo, chromeThree, chromeFour, chromeFive }) => ({
    stops: [0, 0.2, 0.35, 0.55, 0.95],
    colors: [chromeOne, chromeTwo, chromeThree, chromeFour, chromeFive],
  }),
  [BaitColor.GreenPumpkin]: () => ({ path: ImageAssets.baitPatternGreenPumpkin }),
  [BaitColor.MatteShad]: ({ matteShadOne, matteShadTwo, matteShadThree, matteShadFour }) => ({
    stops: [0, 0.15, 0.85, 1],
    colors: [matteShadOne, matteShadTwo, matteShadThree, matteShadFour],
  }),
  [BaitColor.Merthiolate]: ({ merthiolate }) => ({ color: merthiolate }),
  [BaitColor.Pearl]: ({ pearlOne, pearlTwo, pearlThree }) => ({
    stops: backStops,
    colors: [pearlOne, pearlTwo, pearlThree],
  }),
  [BaitColor.PlumApple]: () => ({ path: ImageAssets.baitPatternPlumApple }),
  [BaitColor.Red]: ({ red }) => ({ color: red }),
  [BaitColor.TranslucentShad]: () => ({ path: ImageAssets.baitPatternTranslucentShad }),
  [BaitColor.WatermelonCandy]: () => ({ path: ImageAssets.baitPatternWatermelonCandy }),
  [BaitColor.White]: ({ white }) => ({ color: white }),
  [BaitColor.Yellow]: ({ yellow }) => ({ color: yellow }),
};

/** How a bait's colour is drawn; null for a colour that has no swatch. */
export const colorTypeForBaitColor = (baitColor: BaitColor | null | undefined, colors: Colors): BaitSwatch | null =>
  (baitColor && swatches[baitColor]?.(colors)) ?? null;
