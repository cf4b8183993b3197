import { BaitStyle } from './vocabulary';

/** A bait style as the app shows it. */
export function getBaitName(style: BaitStyle | null | undefined) {
  if (style === BaitStyle.TexasRiggedCreatureBait) return 'Creature Bait';
  return style || '--';
}
