import { createDatabase } from '../../tools/knowledge/database';
import type { DatabaseWrapper } from './DatabaseWrapper';
import { defaultPatternOptions, type PatternOptionSet } from './patternOptions';
import type { TournamentPattern } from './strategy';
import { tournamentStrategies } from './tournamentStrategies';

const record = {
  lake_type: 'TVA',
  time_of_day: 'Afternoon',
  species: 'Largemouth Bass',
  season: 'Fall',
  water_clarity: 'Stained',
  major_section_of_lake: 'Mid Lake',
  minor_section_of_lake: 'Main Lake',
  style: 'Shallow',
  structure: 'Flat Bank',
  primary_cover: 'Bushes',
  bait: 'Spinnerbait',
};
/** Under a sunny sky a jig reaches 7 in a light wind; a spinnerbait needs clouds. */
const ratings = { Spinnerbait: { Sunny: 3, Cloudy: 5, Low: 2 }, 'Swim Jig': { Sunny: 4, Cloudy: 3, Low: 3 } };
const gear = {
  bait_category: 'Power',
  rod_reel_type: 'Casting',
  rod_length_min: `7'0"`,
  rod_length_max: `7'3"`,
  rod_power: 'Heavy',
  rod_action: 'Fast',
  line_type: 'Braid',
  line_test_min: 30,
  line_test_max: 50,
  gear_ratio: '7.1:1',
  retrieve: 'Swim Jig',
};

/** A table may hold more than the app asks it for, and under any name. */
const everyColumn = { id: 1, color: '', effectiveness: null, bait_style: '', sky: '', wind: '', ...record, ...gear };

async function find(records: Partial<typeof record>[], options: Partial<PatternOptionSet> = {}, colors = ['White']) {
  const db = await createDatabase();
  const write = (name: string, rows: object[]) =>
    db.table(
      name,
      rows.map((row) => ({ ...everyColumn, ...row })),
    );
  const baits = Object.entries(ratings);
  const rate = (table: string, column: string, values: (rated: Record<string, number>) => [string, number][]) =>
    write(
      `bait_${table}_effectiveness`,
      baits.flatMap(([bait_style, rated]) =>
        values(rated).map(([value, effectiveness]) => {
          return { bait_style, species: record.species, [column]: value, effectiveness };
        }),
      ),
    );
  write(
    'tournament_patterns',
    records.map((each) => ({ ...record, ...each })),
  );
  write(
    'bait_color',
    baits.flatMap(([bait]) =>
      ['Stained', 'Dirty'].flatMap((water_clarity) =>
        colors.map((color) => ({ bait, color, season: 'Fall', water_clarity })),
      ),
    ),
  );
  write(
    'gear',
    baits.map(([bait]) => ({ bait, ...gear })),
  );
  rate('clouds', 'sky', ({ Sunny = 0, Cloudy = 0 }) => Object.entries({ Sunny, Cloudy }));
  rate('wind', 'wind', ({ Low = 0 }) => [['Low', Low]]);
  rate('lake_type', 'lake_type', () => [['TVA', 4]]);
  rate('season', 'season', () => [['Fall', 5]]);
  rate('water_clarity', 'water_clarity', () => [['Stained', 5]]);
  const wrapper = {
    query: (_type: unknown, sql: string, ...params: string[]) => Promise.resolve(db.all(sql, params)),
  } as unknown as DatabaseWrapper;
  return tournamentStrategies(wrapper, 'TVA', {
    season: 'Fall',
    ...defaultPatternOptions,
    timeOfDay: 'Afternoon',
    ...options,
  });
}

const swimJig = { bait: 'Swim Jig' };
const brief = (patterns: TournamentPattern[]) =>
  patterns.map(({ waterClarity, bait, effectiveness, weatherEffectiveness, count }) =>
    [waterClarity, bait.style, bait.color, effectiveness, weatherEffectiveness, count].join(' '),
  );

test.each<[string, Partial<typeof record>[], Partial<PatternOptionSet>, string[]]>([
  ['sky and wind decide', [swimJig, {}], {}, ['Stained Swim Jig White 8 7 1']],
  ['a pattern at the threshold stays', [swimJig], { minEffectiveness: 7 }, ['Stained Swim Jig White 8 7 1']],
  ['one below it goes', [swimJig], { minEffectiveness: 8 }, []],
  ['at sunset it counts as cloudy', [{}], { timeOfDay: 'Sunrise / Sunset' }, ['Stained Spinnerbait White 8 7 1']],
  [
    'other hours are the same pattern',
    [swimJig, { ...swimJig, time_of_day: 'Mid-Morning' }],
    {},
    ['Stained Swim Jig White 8 7 2'],
  ],
  ['an unrated clarity counts as 0', [{ ...swimJig, water_clarity: 'Dirty' }], {}, ['Dirty Swim Jig White 6 7 1']],
  ['a clarity without a colour has no patterns', [{ ...swimJig, water_clarity: 'Clear' }], {}, []],
  ['grass, where there is some', [{ ...swimJig, primary_cover: 'Reeds' }], {}, ['Stained Swim Jig White 8 7 1']],
  ['no grass', [{ ...swimJig, primary_cover: 'Reeds' }], { vegetation: false }, []],
  ['another style', [swimJig], { style: 'Offshore' }, []],
  ['another season', [swimJig], { season: 'Winter' }, []],
  ['a structure without a picture', [{ ...swimJig, structure: 'Marina' }], {}, []],
  ['a cover without a picture', [{ ...swimJig, primary_cover: 'Marina' }], {}, []],
])('tournamentStrategies: %s', async (_, records, options, expected) => {
  expect(brief(await find(records, options))).toEqual(expected);
});

test('each colour is a pattern of its own, with the gear as stored', async () => {
  const patterns = await find([{ ...swimJig, water_clarity: 'Dirty' }, swimJig], {}, ['White', 'Black']);
  expect(brief(patterns)).toEqual([
    'Dirty Swim Jig Black 6 7 1',
    'Dirty Swim Jig White 6 7 1',
    'Stained Swim Jig Black 8 7 1',
    'Stained Swim Jig White 8 7 1',
  ]);
  expect(patterns[0]).toMatchObject({ majorSectionOfLake: 'Mid Lake', structure: 'Flat Bank', primaryCover: 'Bushes' });
  expect(patterns[0]?.bait).toEqual({
    style: 'Swim Jig',
    rodType: 'Casting',
    rodLengthMin: `7'0"`,
    rodLengthMax: `7'3"`,
    rodAction: 'Fast',
    rodPower: 'Heavy',
    lineType: 'Braid',
    lineTestMin: 30,
    lineTestMax: 50,
    color: 'Black',
    fishingStyle: 'Shallow',
    retrieve: 'Swim Jig',
    effectiveness: 0,
    easeOfUse: 0,
    gearRatio: '7.1:1',
  });
});
