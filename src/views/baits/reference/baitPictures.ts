import type { ImageRequireSource } from 'react-native';
import { BaitColor, BaitStyle } from '@/patterns/vocabulary';
import { UITheme } from '@/theme/UITheme';
import { picturedBaits } from './picturedBaits';
import { pictureOf } from './pictureOf';

/** A bait's picture with its proportions, which every picture of a style shares. */
export interface BaitAsset {
  image: ImageRequireSource;
  width: number;
  height: number;
}

export function assetForBaitStyle(style: string | null | undefined, color: string | null | undefined): BaitAsset {
  const bait = picturedBaits.get(style ?? '');
  const key = bait?.pictureKeys.get(color ?? '') ?? 'baitMissing';
  return { image: pictureOf(key), width: 1000, height: bait?.height ?? 1000 };
}

/** Whether there is a picture of a bait in that colour. */
export const hasPicture = (style: string, color: string) => picturedBaits.get(style)?.pictureKeys.has(color) ?? false;

/** The colour in which a bait is shown where no pattern tells one. */
export function defaultColorForBait(
  style: string | null | undefined,
  theme: UITheme | null | undefined,
): BaitColor | null {
  // A white buzzbait would hardly show on a light screen.
  if (style === BaitStyle.Buzzbait && theme === UITheme.Light) return BaitColor.Black;
  return picturedBaits.get(style ?? '')?.defaultColor ?? null;
}
