import type { FishingStyle, Season, WaterClarity } from '@/patterns/vocabulary';
import type { Line } from './Page';
import type { writePlaces } from './places';

type Bass = Pick<
  ReturnType<typeof writePlaces>['depths'][number],
  'Cover' | 'Season' | 'Water Clarity' | 'Fishing Style' | 'Bass Depth Min' | 'Bass Depth Max'
>;

/** A bait that reaches less of the depths where bass are than this isn't for them. */
const LEAST_SHARE = 1 / 2;

/**
 * When a bait gets to the bass. `line` tells the depths that it reaches, `place` where it is thrown, `bass` how deep they
 * are there. All lakes share the answer, so it is no as soon as the bass of one of them are out of reach.
 */
export function reachOf(line: Line, place: Line, bass: readonly Bass[]) {
  const [from, to] = line.range('Feet');
  const isBeyond = ({ 'Bass Depth Min': highest, 'Bass Depth Max': lowest }: Bass) =>
    Math.min(to, lowest) - Math.max(from, highest) < (lowest - highest) * LEAST_SHARE;

  for (const cover of new Set(bass.map((each) => each.Cover))) {
    const there = bass.filter((each) => each.Cover === cover);
    if (!there.every(isBeyond)) continue;
    const depths = there.flatMap((each) => [each['Bass Depth Min'], each['Bass Depth Max']]);
    const found = `${Math.min(...depths)} - ${Math.max(...depths)}`;
    place.fail(`it reaches ${from} - ${to} feet, but at "${cover}" the bass are at ${found}`);
  }

  const beyond = bass.filter(isBeyond);
  return (style: FishingStyle, clarity: WaterClarity, season: Season) =>
    !beyond.some(
      (each) => each['Fishing Style'] === style && each['Water Clarity'] === clarity && each.Season === season,
    );
}
