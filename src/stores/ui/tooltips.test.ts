import { runInAction } from 'mobx';
import { MapType } from '../mapLayers';
import { RootStore } from '../RootStore';
import { MapSubPanel, Panels } from '../panels';
import { Route } from './vocabulary';

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockReturnValue();
});
afterEach(() => vi.useRealTimers());

const calls = [
  'clearNonModalTooltipsForModal',
  'tryAutoInvokeChartModal',
  'tryAutoInvokeGenerationReleases',
  'tryAutoInvokeWeather',
  'tryAutoInvokeFeature',
  'showNextTooltipInAutoSequence',
] as const;

/** `sequence`: the feature whose tooltips have started by themselves. */
function build(sequence: string | null = null) {
  const { uiStore } = new RootStore();
  const log: unknown[][] = [];
  const tooltips = {
    isLoaded: true,
    isAnyTooltipShowing: false,
    isAutoInvokedSequence: sequence !== null,
    currentAutoInvokedFeature: sequence,
    currentAutoInvokedTooltipIndex: 2,
    nonCoreTooltipsSeen: {} as Record<string, boolean>,
    clearTooltipsOfClosedSheet: () => undefined,
    ...Object.fromEntries(calls.map((name) => [name, (...args: unknown[]) => log.push([name, ...args])])),
  };
  uiStore.toolTipStore = tooltips as never;
  const after = (time: number) => {
    vi.advanceTimersByTime(time);
    return log.splice(0);
  };
  return { uiStore, tooltips, after };
}

test('what opens is explained half a second later', () => {
  const { uiStore, after } = build();
  uiStore.openPanel(Panels.LAKE_LEVEL_CHART);
  expect(after(499)).toEqual([]);
  expect(after(1)).toEqual([['clearNonModalTooltipsForModal', 'chartModal'], ['tryAutoInvokeChartModal']]);
  // Nobody waits for a sheet that was left at once.
  uiStore.openPanel(Panels.WEATHER_MODAL);
  uiStore.openPanel(Panels.GENERATION_RELEASES);
  expect(after(500)).toEqual([
    ['clearNonModalTooltipsForModal', 'generationReleasesModal'],
    ['tryAutoInvokeGenerationReleases', true],
  ]);
});

test('the best areas are explained as soon as there is one', () => {
  const { uiStore, after } = build();
  uiStore.setActiveTab(Route.Map);
  runInAction(() => (uiStore.mapStore.selectedMapLayer = MapType.BestAreas));
  expect(after(500)).toEqual([]);
  const pattern = { majorSectionOfLake: 'Mid Lake', minorSectionOfLake: 'Main Lake' };
  runInAction(() => (uiStore.tournamentPatterns = [pattern as never]));
  expect(after(500)).toEqual([['tryAutoInvokeFeature', 'bestAreas']]);
});

test('before the tooltips are there, a panel is only remembered', () => {
  const { uiStore, tooltips, after } = build('baitTool');
  uiStore.toolTipStore = null;
  uiStore.openPanel(Panels.PATTERN_OPTIONS);
  uiStore.toolTipStore = tooltips as never;
  uiStore.closePanel();
  expect(after(300)).toEqual([['showNextTooltipInAutoSequence', 'baitTool', 0]]);
});

test('closing a panel continues its own sequence, unless the rest was seen', () => {
  const { uiStore, tooltips, after } = build('chartModal');
  uiStore.openPanel(Panels.LAKE_LEVEL_CHART);
  after(500);
  uiStore.openPanel(Panels.CURRENT_FLOW_CHART);
  after(500);
  uiStore.closePanel();
  expect(after(300)).toEqual([['showNextTooltipInAutoSequence', 'chartModal', 0]]);

  uiStore.openPanel(Panels.PATTERN_OPTIONS);
  uiStore.closePanel();
  expect(after(300)).toEqual([]);

  tooltips.nonCoreTooltipsSeen.lakeSearch = true;
  uiStore.openPanel(Panels.LAKE_LEVEL_CHART);
  after(500);
  uiStore.closePanel();
  expect(after(300)).toEqual([]);
});

test('closing the pattern options over the map goes one tooltip on', () => {
  const { uiStore, after } = build('bestAreas');
  runInAction(() => (uiStore.activeMapSubPanel = MapSubPanel.PatternOptions));
  uiStore.closeMapSubPanel();
  expect(after(300)).toEqual([['showNextTooltipInAutoSequence', 'bestAreas', 3]]);
});

test('generation releases are explained at home, and once more after the feature tour', () => {
  const { uiStore, after } = build();
  const offer = ['tryAutoInvokeGenerationReleases', false];
  uiStore.setActiveTab(Route.Home);
  expect(after(500)).toEqual([]);
  runInAction(() => (uiStore.outflowGenerationSchedule = { messages: [], generationSchedule: [{} as never] }));
  expect(after(500)).toEqual([offer]);

  uiStore.openPanel(Panels.GET_TO_KNOW_ORVEL);
  uiStore.closePanel();
  expect(after(800)).toEqual([offer]);
  uiStore.openPanel(Panels.GET_TO_KNOW_ORVEL);
  uiStore.closePanel();
  uiStore.openPanel(Panels.LOGIN);
  expect(after(800)).toEqual([]);
});
