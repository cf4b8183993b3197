import { Season } from '@/patterns/vocabulary';

interface SeasonWords {
  text: string;
  /** The typical water temperatures. */
  range: string;
  /** Where they differ in the north. */
  northernRange?: string;
}

const seasons = new Map<unknown, SeasonWords>([
  [Season.Winter, { text: 'Winter', range: '32 - 59°F', northernRange: '32 - 53°F' }],
  [Season.PreSpawn, { text: 'Pre-Spawn', range: '48 - 57°F' }],
  [Season.Spawn, { text: 'Spawn', range: '58 - 67°F' }],
  [Season.PostSpawn, { text: 'Post-Spawn', range: '68 - 75°F' }],
  [Season.Summer, { text: 'Summer', range: '76 - 100°F' }],
  [Season.Fall, { text: 'Fall', range: '60 - 75°F', northernRange: '54 - 75°F' }],
]);

const NORTHERN_LATITUDE = 39;

/** A season as screens show it; anything else comes back as it is. */
export const seasonText = <Text extends string | null | undefined>(season: Text) => seasons.get(season)?.text ?? season;

/** The season, and on a second line its water temperatures at the selected lake's latitude. */
export function seasonTextWithRanges<Text extends string | null | undefined>(
  season: Text,
  latitude: number | null | undefined,
) {
  const words = seasons.get(season);
  if (!words) return season;
  const isNorthern = (latitude ?? 0) >= NORTHERN_LATITUDE;
  return `${words.text}\n${(isNorthern && words.northernRange) || words.range}`;
}
