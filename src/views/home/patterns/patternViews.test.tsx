/*
 * Renders the pattern and strategy views with test stores and checks what a reader finds on the
 * screen: texts, roles and labels. Where the outcome isn't visible, the tests look at the stores
 * or at spies, as for navigation, metrics and the number of cards drawn. The stores come from
 * storesWith, which takes the patterns and a window width. Changes made to a store after the first
 * render are wrapped in act, so that the observers have drawn again before the next query.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { runInAction } from 'mobx';
import type { ReactNode } from 'react';
import { testStrategy } from '@/patterns/testStrategy';
import { UniversalPatternType, type UniversalPattern } from '@/patterns/strategy';
import { BaitColor, Species } from '@/patterns/vocabulary';
import { AppMetricTypeCode } from '@/services/metrics';
import type { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { commonColors, darkColors } from '@/theme/palettes';
import * as baitPictures from '@/views/baits/reference/baitPictures';
import { colorTypeForBaitColor } from './baitSwatches';
import { PatternCardList } from './PatternCardList';
import { PatternCardView } from './PatternCardView';
import { PatternCardVM } from './PatternCardVM';
import { PatternDetailView } from './PatternDetailView';
import { PatternListContext, PatternListLogic } from './PatternListLogic';
import { StrategyCardView } from './StrategyCardView';
import { bait, patternWith, storesWith } from './testPatterns';

// With spy the real functions still run and their calls are recorded, so cards draw as usual and a
// test can count the draws.
vi.mock('@/views/baits/reference/baitPictures', { spy: true });
// The stores say that they can't reach the web service.
vi.spyOn(console, 'error').mockReturnValue();

const show = (stores: RootStore, view: ReactNode) => render(<StoresContext value={stores}>{view}</StoresContext>);
const tablet = 1024;

test('a card in a list selects its pattern, a card on Home does what Home says', () => {
  const pattern = patternWith({});
  const stores = storesWith([pattern]);
  const onTap = vi.fn();
  const { rerender } = show(
    stores,
    <PatternCardView pattern={pattern} isHomeViewCard isSelected={false} onTap={onTap} />,
  );
  // Looks the button up at each press, because the card drawn later is a different element.
  const press = () => fireEvent.click(screen.getByRole('button', { name: /^Creature Bait, Hump, Docks, .* 7 of 10$/ }));
  press();
  expect(onTap).toHaveBeenCalledOnce();
  expect(stores.uiStore.selectedPattern).toBeNull();

  // The new key makes React mount a fresh card instead of updating the one from Home. Without
  // onTap the press has to select the pattern itself.
  rerender(
    <StoresContext value={stores}>
      <PatternCardView key="list" pattern={pattern} isHomeViewCard={false} isSelected={false} />
    </StoresContext>,
  );
  press();
  expect(stores.uiStore.selectedPattern).toMatchObject({ bait, structure: ['Hump'], type: 'Pattern' });
});

test('tournament mode hides the pattern and leads to its settings; developers see more', async () => {
  const stores = storesWith([]);
  const navigate = vi.fn();
  // One spy serves both navigators, so a single list of calls proves the order: first the Settings
  // tab, then the page within it.
  runInAction(() => (stores.uiStore.tabNavigation = { navigate }));
  stores.navigationStore.setSettingsNavigation({ navigate, isReady: () => true });
  show(stores, <PatternCardView pattern={patternWith({ count: 12 })} isHomeViewCard={false} isSelected={false} />);
  act(() => stores.uiStore.toggleDeveloperModeEnabled());
  expect(screen.getByText('Debug Pattern Count: 12')).toBeTruthy();

  act(() => stores.tournamentAuditStore.setTournamentModeEnabled(true));
  expect(screen.queryByText('Creature Bait')).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Tournament Mode' }));
  // The second navigation may come after the click has returned, so the check is repeated until
  // both calls are there.
  await vi.waitFor(() => expect(navigate.mock.calls).toEqual([['Settings'], ['TournamentMode']]));
});

test.each([
  [390, 'Secondary Point', 14],
  [320, 'Hump', 14],
  [320, 'Secondary Point', 10.8],
])('%i points wide, a card writes "%s" in letters of %f', (width, name, size) => {
  // One digit of precision allows a difference below 0.05, so a size between 10.75 and 10.85
  // passes for 10.8.
  expect(new PatternCardVM(storesWith([], width), false).nameSize(name).fontSize).toBeCloseTo(size, 1);
});

test('a selection draws only the cards that it changes', async () => {
  const patterns = ['Hump', 'Ledge', 'Ditch'].map((structure) => patternWith({ structure } as object));
  const stores = storesWith(patterns, tablet);
  show(
    stores,
    <PatternListContext value={new PatternListLogic(stores)}>
      <PatternCardList contentContainerStyle={{}} />
    </PatternListContext>,
  );
  const card = await screen.findByRole('button', { name: /Ledge/ });
  // Forgets the calls of the first drawing. What is counted afterwards comes from the selection
  // alone: one call, though the list holds three cards.
  const drawn = vi.mocked(baitPictures.assetForBaitStyle).mockClear();
  fireEvent.click(card);
  expect(await screen.findAllByRole('button', { name: /selected$/ })).toEqual([card]);
  expect(drawn).toHaveBeenCalledOnce();
});

// The range spans all covers: 2-8 and 4-15 give 2-15. Equal ends are still written as a range, and
// fractions stay, unlike in the detail, which cuts them to whole feet.
test.each([
  [[[2, 8], [4, 15]], '2-15 ft'], // prettier-ignore
  [[[10, 10]], '10-10 ft'],
  [[[2.5, 6]], '2.5-6 ft'],
])('a strategy with the depths %j is cast in %s', (depths, text) => {
  const covers = depths.map(([depthOfFishMin, depthOfFishMax]) => ({ cover: 'Docks', depthOfFishMin, depthOfFishMax }));
  const strategy = testStrategy({ bait, coverStrategies: covers as never });
  show(storesWith([]), <StrategyCardView strategy={strategy} isSelected={false} onTap={() => {}} />);
  expect(screen.getByText(text)).toBeTruthy();
});

/**
 * The depths are chosen for the detail's rounding and its limit: 2.7 and 8.2 are floored to 2-8,
 * and a least depth of 0 still counts as known.
 */
const shown: UniversalPattern = {
  species: Species.LargemouthBass,
  waterClarity: 'Stained',
  minorSectionOfLake: 'Main Lake',
  style: 'Shallow',
  structure: ['Hump', 'Ledge'],
  coverStrategies: [
    { cover: 'Brush Piles', depthOfFishMin: 2.7, depthOfFishMax: 8.2 },
    { cover: 'Docks', depthOfFishMin: 0, depthOfFishMax: 4 },
  ],
  bait,
  type: UniversalPatternType.Strategy,
  effectiveness: 7,
};

test('the detail tells where, with what and how to fish', async () => {
  const stores = storesWith([], tablet);
  // Set before the first render, because the metric sent on opening carries the season.
  runInAction(() => (stores.uiStore.chosenOptions = { season: 'Fall' }));
  // Replaces the real method, so nothing is stored or sent, and keeps the arguments for the checks
  // below.
  const addAppMetric = vi.spyOn(stores.uiStore.appMetricsStore, 'add').mockResolvedValue();
  const { rerender } = show(stores, <PatternDetailView pattern={shown} />);
  for (const text of [
    'Creature Bait',
    'Green Pumpkin',
    'Location',
    ': cast in 2-8 ft',
    ': cast in 0-4 ft',
    'Stained',
  ]) {
    // getByText throws when it finds no match or more than one, so each of these texts must stand
    // on the screen exactly once.
    expect(screen.getByText(text)).toBeTruthy();
  }
  expect(screen.getByText(`7' - 7'6"`)).toBeTruthy();
  expect(screen.getByText('10 - 18 lbs')).toBeTruthy();
  // The metric takes the first cover and the first structure: Brush Piles and Hump, not Docks and
  // Ledge.
  expect(addAppMetric.mock.calls.map(([{ userInteractionType, details }]) => [userInteractionType, details])).toEqual([
    [
      AppMetricTypeCode.PatternOpened,
      {
        bait: 'Texas Rigged Creature Bait',
        baitColor: 'Green Pumpkin',
        primaryCover: 'Brush Piles',
        structure: 'Hump',
        waterClarity: 'Stained',
        season: 'Fall',
        species: 'Largemouth Bass',
        style: 'Shallow',
      },
    ],
  ]);

  // The Close button is there only while the example picture is open, so its absence afterwards
  // shows that the picture has gone.
  fireEvent.click(screen.getByRole('button', { name: 'Brush Piles, example 2' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Close' }));
  expect(screen.queryByRole('button', { name: 'Close' })).toBeNull();

  // From tournaments: no place, no depth.
  const coverStrategies = [{ cover: 'Docks' as const, depthOfFishMin: -1, depthOfFishMax: -1 }];
  // A least depth of -1 fails the test for zero or more in coverDepth, which then adds nothing to
  // the cover's name. The changed pattern counts as opened anew, hence the second metric.
  rerender(
    <StoresContext value={stores}>
      <PatternDetailView pattern={{ ...shown, coverStrategies, type: UniversalPatternType.Pattern }} />
    </StoresContext>,
  );
  expect(screen.queryByText(/Location|cast in/)).toBeNull();
  expect(addAppMetric).toHaveBeenCalledTimes(2);

  rerender(
    <StoresContext value={stores}>
      <PatternDetailView pattern={null} />
    </StoresContext>,
  );
  // Without a pattern there is no gear, so both weights become dashes around the template's own
  // hyphen. No metric is added: the count stays at two.
  expect(screen.getByText('-- - -- lbs')).toBeTruthy();
  expect(addAppMetric).toHaveBeenCalledTimes(2);
});

test('every bait colour has a swatch', () => {
  const colors = { ...commonColors, ...darkColors };
  // The second argument of expect names the colour in the message when its swatch is missing.
  for (const color of Object.values(BaitColor)) expect(colorTypeForBaitColor(color, colors), color).toBeTruthy();
  // The cast lets a name past the compiler that the map doesn't hold. The optional call then gives
  // undefined, which the lookup turns into null.
  expect(colorTypeForBaitColor('Plaid' as BaitColor, colors)).toBeNull();
});
