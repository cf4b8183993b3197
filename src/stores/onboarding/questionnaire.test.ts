/*
 * Checks how stored onboarding texts become a species or a place in the app, and that the
 * questions form one unbroken chain. Destinations are tried against a lake with extra map data, a
 * bare lake and no lake, so both the route and the availability rules are covered.
 */
import { Species } from '@/patterns/vocabulary';
import { testLake } from '../testing/testLake';
import { MapType } from '../mapLayers';
import { Route } from '../ui/vocabulary';
import { getProductDestination, getSpeciesFromAnswers, questions, restoreAnswers } from './questionnaire';

const bareLake = testLake();
/**
 * Each field switches on a rule: the section map serves both Best Areas and Proven Patterns, and
 * the full pool alone is enough for lake level.
 */
const richLake = testLake({ hasTurbidityMap: true, hasSectionOfLakeMap: true, tidalAreaKey: 'bay', fullPool: 400 });

// The last column tells whether the feature is also there for the bare lake and for no lake.
test.each([
  ['Wave Impacts', Route.Map, MapType.WindEffects, true],
  ['Water Inflows', Route.Map, MapType.AnnualAverageFlow, true],
  ['Water Clarity', Route.Map, MapType.WaterClarity, false],
  ['Streamflow', Route.Map, MapType.Streamflow, true],
  ['Tides', Route.Map, MapType.Tides, false],
  [' Best Areas ', Route.Map, MapType.BestAreas, false],
  ['Recent Satellite', Route.Map, MapType.RecentSatellite, true],
  ['patterns', Route.Map, MapType.Patterns, false],
  ['lake-level', Route.Home, undefined, false],
  ['Lake Level and Outflow History', Route.Home, undefined, false],
  ['Lake Weather', Route.Weather, undefined, true],
  ['Top Baits', Route.Baits, undefined, true],
])('who is interested in "%s" gets to %s', (answer, route, mapType, isOnEveryLake) => {
  // `toEqual` ignores undefined properties, so rows for a tab pass although the result has no
  // `mapType` key.
  expect(getProductDestination(answer, richLake, false)).toEqual({ route, mapType, isAvailable: true });
  expect([bareLake, null].map((lake) => getProductDestination(answer, lake, false).isAvailable)).toEqual([
    isOnEveryLake,
    isOnEveryLake,
  ]);
});

test('generation releases depend on the schedules alone', () => {
  const isAvailable = [true, false].map((has) => getProductDestination('Generation Releases', null, has).isAvailable);
  expect(isAvailable).toEqual([true, false]);
});

test('whoever has told nothing sees the waves; so does an unknown answer, which is logged', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const waves = { route: Route.Map, mapType: MapType.WindEffects, isAvailable: true };
  expect(getProductDestination(null, null, false)).toEqual(waves);
  expect(warn).not.toHaveBeenCalled();
  // Aliases are compared whole, so "Satellite" does not match "recentsatellite".
  expect(getProductDestination('Satellite', null, false)).toEqual(waves);
  expect(warn).toHaveBeenCalledOnce();
});

test('answers come back from their stored texts', () => {
  const texts = { species: 'Smallmouth Bass', product: 'Tides', vehicle: 'By submarine' };
  const answers = restoreAnswers(texts);
  // No vehicle choice has the text "By submarine", so that answer is dropped.
  expect(answers.map(({ choice }) => choice.text)).toEqual(['Smallmouth Bass', 'Tides']);
  expect(getSpeciesFromAnswers(answers)).toBe(Species.SmallmouthBass);
  expect([[], restoreAnswers({ species: 'Other' }), null].map(getSpeciesFromAnswers)).toEqual([null, null, null]);
});

test('every question leads to the next one', () => {
  const next = [...questions.slice(1).map(({ id }) => id), 'END'];
  // The set shrinks to one id only if all choices of a question lead to the same place.
  expect(questions.map(({ choices }) => [...new Set(choices.map((choice) => choice.nextQuestionId))])).toEqual(
    next.map((id) => [id]),
  );
});
