import type { TooltipId } from '@/stores/tooltipFeatures';
import { runInAction } from 'mobx';
import type { WaterClarity } from '@/patterns/vocabulary';
import { AppMetricTypeCode } from '@/services/metrics';
import { PatternListLogic } from './PatternListLogic';
import { bait, patternWith, storesWith } from './testPatterns';

// The stores say that they can't reach the web service.
vi.spyOn(console, 'error').mockReturnValue();

/** So many patterns for clear, stained and dirty water. */
const patternsFor = (...counts: number[]) =>
  counts.flatMap((count, index) =>
    Array.from({ length: count }, () =>
      patternWith({ waterClarity: (['Clear', 'Stained', 'Dirty'] as const)[index], effectiveness: 7 }),
    ),
  );

function openList(patterns: ReturnType<typeof patternsFor> | null, windowWidth?: number) {
  const stores = storesWith(patterns, windowWidth);
  const { uiStore, toolTipStore } = stores;
  return { uiStore, toolTipStore, logic: new PatternListLogic(stores) };
}

test.each<[string, number[], WaterClarity | null, WaterClarity]>([
  ['the first choice has patterns', [2, 0, 5], null, 'Clear'],
  ['of equal ones the clearer water', [0, 3, 3], null, 'Stained'],
  ['the most patterns', [0, 1, 3], null, 'Dirty'],
  ['nowhere a pattern', [0, 0, 0], null, 'Clear'],
  ['what Home asks for', [2, 1, 5], 'Stained', 'Stained'],
  ['Home asks for water without patterns', [0, 0, 5], 'Stained', 'Dirty'],
])('the list opens on the right water: %s', (_, counts, wanted, expected) => {
  const { logic, uiStore } = openList(patternsFor(...counts));
  runInAction(() => (uiStore.homeTabTopPatternWaterClarity = wanted));
  const end = logic.activate();
  expect([logic.selectedWaterClarity, uiStore.homeTabTopPatternWaterClarity]).toEqual([expected, null]);
  end();
});

test('patterns that come late move the list, but not away from what the angler picked', () => {
  const { logic, uiStore } = openList(null);
  const addAppMetric = vi.spyOn(uiStore.appMetricsStore, 'add').mockResolvedValue();
  const end = logic.activate();
  expect([logic.patternCountText, logic.loadingState]).toEqual(['No Patterns', 0]);
  runInAction(() => (uiStore.tournamentPatterns = patternsFor(0, 0, 1)));
  expect([logic.selectedWaterClarity, logic.patternCountText, logic.loadingState]).toEqual(['Dirty', '1 Pattern', 2]);

  logic.onPressWaterClarity('Dirty');
  expect(addAppMetric).not.toHaveBeenCalled();
  logic.onPressWaterClarity('Stained');
  expect(addAppMetric.mock.lastCall?.[0]).toMatchObject({
    userInteractionType: AppMetricTypeCode.PatternListClarityChanged,
    details: { waterClarity: 'Stained', patternCount: 'unknown' },
  });
  runInAction(() => (uiStore.tournamentPatterns = patternsFor(2, 0, 3)));
  expect([logic.selectedWaterClarity, logic.patternCountText, logic.cards]).toEqual(['Stained', '5 Patterns', []]);
  end();
});

test('behind a bait filter the guided tooltips list the area that the map marks', () => {
  const spoon = patternWith({ majorSectionOfLake: 'Upper End', bait: { ...bait, style: 'Jigging Spoon' } });
  const patterns = [...patternsFor(2), spoon];
  const { logic, uiStore } = openList(patterns);
  runInAction(() => Object.assign(uiStore, { currentTournamentPatterns: patterns, selectedBait: 'Jigging Spoon' }));
  uiStore.selectBestArea();
  expect([logic.sectionOfLakeText, logic.patternCountText]).toEqual(['Upper End', '1 Pattern']);
});

test('the most effective pattern comes first, and equal ones keep their order', () => {
  const patterns = [5, 9, 5, 7].map((effectiveness, count) => patternWith({ effectiveness, count }));
  const { logic } = openList([...patterns, patternWith({ minorSectionOfLake: 'Backwater' })]);
  expect(logic.cards.map(({ count }) => count)).toEqual([1, 3, 0, 2]);
  expect(logic.sectionOfLakeText).toBe('Mid Lake');
});

test.each<[string, number, TooltipId | null, number | null]>([
  ['a tablet', 1024, 'tournamentPatternsList', 0],
  ['a tablet without a tooltip', 1024, null, null],
  ['a phone', 390, 'bestAreasList', null],
])('the guided tooltips open the first pattern on %s', (_, width, tooltip, expected) => {
  vi.useFakeTimers();
  const patterns = [5, 9].map((effectiveness) => patternWith({ effectiveness }));
  const { logic, uiStore, toolTipStore } = openList(patterns, width);
  const end = logic.activate();
  runInAction(() => {
    uiStore.shouldAutoSelectFirstPattern = true;
    toolTipStore.activeTooltipId = tooltip;
  });
  vi.advanceTimersByTime(200);
  expect(uiStore.selectedPattern?.effectiveness ?? null).toBe(
    expected === null ? null : patterns[expected]!.effectiveness,
  );
  expect(uiStore.shouldAutoSelectFirstPattern).toBe(expected === null);
  end();
  vi.useRealTimers();
});
