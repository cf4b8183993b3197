/*
 * Checks how raw weather, the angler's options and developer rights merge into the situation that
 * the databases are asked about. Weather is first reduced to a wind category and a sunny flag;
 * situationOf then lays the chosen options over these, depending on who asks. The last test covers
 * the lake type swap that depends on species.
 */
import type { Lake } from '@/lakes/Lake';
import { defaultPatternOptions, type PatternOptionSet } from './patternOptions';
import { getLakeTypeDependingOnSpecies, situationOf, strategyWeatherOf } from './situation';

// Only an undefined flag lets the cloud percentage decide. A null flag is negated to true, and
// with nothing known the percentage defaults to 100, which is not below 80.
test.each([
  ['a flag that says no clouds', { isCloudy: false, cloudPercent: 95 }, true],
  ['a flag without a word', { isCloudy: null }, true],
  ['no flag, 79 % clouds', { cloudPercent: 79 }, true],
  ['no flag, 80 % clouds', { cloudPercent: 80 }, false],
  ['nothing known', {}, false],
])('sunny: %s', (_, sky, expected) => {
  expect(strategyWeatherOf({ windSpeed: 7, ...sky } as never)).toEqual({ wind: 'Medium', sunny: expected });
});

test('a wind that nobody knows counts as high', () => {
  // A missing speed reaches the category lookup as NaN.
  expect(strategyWeatherOf({ cloudPercent: 10 } as never)).toEqual({ wind: 'High', sunny: true });
});

const lake = { id: 1, lakeType: 'Lowland Reservoir' } as Lake;

test.each<[string, boolean, Partial<PatternOptionSet>, Partial<PatternOptionSet>]>([
  ['everyone gets the forecast', false, { sunny: true, wind: 'High' }, { sunny: false, wind: 'Medium' }],
  ['a developer replaces it', true, { sunny: true, wind: 'High' }, { sunny: true, wind: 'High' }],
  ['or leaves it', true, { sunny: null, wind: null }, { sunny: false, wind: 'Medium' }],
  ['out of the wind', true, { windProtected: true, wind: 'High' }, { wind: 'Low' }],
  ['stored filters count for nobody else', false, { minEffectiveness: 2 }, { minEffectiveness: 6 }],
  ['only for a developer', true, { minEffectiveness: 2 }, { minEffectiveness: 2 }],
])('%s', (_, isDeveloper, chosen, expected) => {
  const options = { season: 'Fall' as const, ...defaultPatternOptions, ...chosen };
  const situation = situationOf(lake, { wind: 'Medium', sunny: false }, 'Morning', options, true, isDeveloper);
  // Only the listed keys are compared, so each row names just the options it is about; the period
  // Morning has to arrive as Mid-Morning in all of them.
  expect(situation.options).toMatchObject({ ...expected, timeOfDay: 'Mid-Morning' });
});

test('lowland reservoirs count as highland ones for two species', () => {
  const types = (['Spotted Bass', 'Smallmouth Bass', 'Largemouth Bass'] as const).map((species) =>
    getLakeTypeDependingOnSpecies('Lowland Reservoir', species),
  );
  expect(types).toEqual(['Highland Reservoir', 'Highland Reservoir', 'Lowland Reservoir']);
  expect(getLakeTypeDependingOnSpecies('TVA', 'Spotted Bass')).toBe('TVA');
});
