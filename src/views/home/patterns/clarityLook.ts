import { WaterClarity } from '@/patterns/vocabulary';
import { ImageAssets } from '@/theme/images';
import type { Colors } from '@/theme/palettes';
import { UITheme } from '@/theme/UITheme';

export const waterClarities = Object.values(WaterClarity);

/** The palette has a colour for each clarity under these names, followed by the clarity. */
type ClarityColor =
  | 'cardBgHome'
  | 'waterClarityBlock'
  | 'waterClarityButtonBg'
  | 'waterClarityNumber'
  | 'waterClarityNumberBg';

const isKnown = (clarity: string | null | undefined): clarity is WaterClarity =>
  waterClarities.some((known) => known === clarity);

/** Water of unknown clarity looks clear. */
const lookOf = (clarity: string | null | undefined) => (isKnown(clarity) ? clarity : WaterClarity.Clear);

export const clarityColor = (colors: Colors, use: ClarityColor, clarity: string | null | undefined) =>
  colors[`${use}${lookOf(clarity)}` as const];

/** A tenth of the clarity's colour, to lay over a panel. */
export const clarityTint = (colors: Colors, clarity: string | null | undefined) =>
  colors[`waterClarityBlock${lookOf(clarity)}AlphaTen` as const];

/** None for an unknown clarity. */
export function clarityWave(clarity: string | null | undefined, theme: UITheme) {
  if (!isKnown(clarity)) return null;
  const mode = theme === UITheme.Dark ? 'DarkMode' : 'LightMode';
  return ImageAssets[`waterWave${clarity}${mode}Transparent` as const];
}
