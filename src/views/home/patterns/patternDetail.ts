import type { BaitGear } from '@/patterns/BaitEntry';
import type { CoverStrategy } from '@/patterns/strategy';

const pounds = (value: number | string | undefined) => (value ? Math.round(Number(value)) : '--');

/** What the angler needs for a bait, as the databases tell it. */
export const gearFor = (bait: BaitGear | undefined) =>
  [
    {
      title: 'Rod',
      rows: [
        ['Type', bait?.rodType],
        ['Length', `${bait?.rodLengthMin ?? ''} - ${bait?.rodLengthMax ?? ''}`],
        ['Action', bait?.rodAction],
        ['Power', bait?.rodPower],
      ],
    },
    { title: 'Reel', rows: [['Gear Ratio', bait?.gearRatio]] },
    {
      title: 'Line',
      rows: [
        ['Type', bait?.lineType],
        ['Test', `${pounds(bait?.lineTestMin)} - ${pounds(bait?.lineTestMax)} lbs`],
      ],
    },
  ] satisfies { title: string; rows: [label: string, value?: string | number][] }[];

/** Follows the cover's name, in whole feet. Patterns from tournaments tell no depth. */
export const coverDepth = ({ depthOfFishMin, depthOfFishMax }: CoverStrategy) =>
  depthOfFishMin >= 0 ? `: cast in ${Math.floor(depthOfFishMin)}-${Math.floor(depthOfFishMax)} ft` : '';
