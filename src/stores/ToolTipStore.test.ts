/*
 * Plays tooltip sequences on a complete RootStore, so that panels, tabs and tooltips affect each
 * other as in the app. startApp() makes the user eligible and returns play(), which presses
 * through a sequence and lists its steps, and records, which collects the usage reports. The tests
 * start a sequence, either automatically or on request, disturb it with a panel, a tab change or a
 * skip, and compare what is shown and what counts as seen. Delays pass only when a test advances
 * the clock.
 */
import { runInAction } from 'mobx';
import { Alert } from '@/platform/alert';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import { RootStore } from './RootStore';
import type { FeatureName, TooltipId } from './tooltipFeatures';
import { Panels } from './panels';
import { HelpPanel, Route } from './ui/vocabulary';

// Only the clock and the timeouts are faked. Promises settle as usual, so tests can still await
// storage.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] }));
afterEach(() => void vi.useRealTimers());

/** The app of a user who has just been through onboarding. Its usage records in short: "tools timeline 2 of 6". */
function startApp() {
  const { toolTipStore: tooltips, uiStore } = new RootStore();
  const records: string[] = [];
  // Reports with a step number concern a single tooltip. Those without one concern the feature as
  // a whole and are shortened to its name and a number of steps.
  const addAppMetric = (_type: number, details: Record<string, string | number>) => {
    const { feature, tooltipName, stepNumber, stepsRemaining, totalSteps } = details;
    if (stepNumber) records.push(`${tooltipName} ${stepNumber} of ${totalSteps}`);
    else records.push([feature, totalSteps ?? stepsRemaining].join(' '));
  };
  // The new object inherits from the real UI store, so reads fall through to it while addAppMetric
  // is replaced for the tooltips alone.
  tooltips.setUIStore(Object.create(uiStore, { addAppMetric: { value: addAppMetric } }));
  tooltips.markAsTooltipEligibleNewUser();
  /** Presses "Next" or "Done" until nothing shows. */
  const play = () => {
    const seen: string[] = [];
    while (tooltips.activeTooltipId) {
      const id: TooltipId = tooltips.activeTooltipId;
      const { current, total } = tooltips.getTooltipStepInfo(id);
      // Position and "Done" are read before hiding, since hiding moves the sequence on. "Done"
      // means that no tooltip follows this one.
      seen.push(`${id} ${current}/${total}${tooltips.hasNextTooltip(id) ? '' : ' Done'}`);
      tooltips.hideTooltip(id);
      // The same id a second time, like a double press. It must not close the tooltip that has
      // come up since, or play() would miss steps.
      tooltips.hideTooltip(id);
    }
    return seen;
  };
  return { tooltips, uiStore, records, play };
}

test('a new user sees each sequence once, and each shared control with the first of them', () => {
  const { tooltips, records, play } = startApp();
  tooltips.tryAutoInvokeFeature('windEffects');
  // Two tooltips belong to wind effects; the other four explain controls shared with other
  // features and are counted in the same total of 6.
  expect(play()).toEqual([
    'windEffectsMap 1/6',
    'windEffectsTimeline 2/6',
    'mapInfo 3/6',
    'quickAccessButtons 4/6',
    'lakeSearch 5/6',
    'mapLayers 6/6 Done',
  ]);
  // The feature is reported once at the start and once at the end, with the steps between. A
  // report's tooltipName can be shorter than the tooltip's id: "map" for windEffectsMap.
  expect(records).toEqual([
    'windEffects 6',
    'map 1 of 6',
    'timeline 2 of 6',
    'mapInfo 3 of 6',
    'quickAccessButtons 4 of 6',
    'lakeSearch 5 of 6',
    'mapLayers 6 of 6',
    'windEffects 6',
  ]);
  tooltips.tryAutoInvokeFeature('windEffects');
  expect(play()).toEqual([]);
  // The four shared controls are seen by now, so they are missing here. patternOptions was not
  // among them and still comes.
  tooltips.tryAutoInvokeFeature('bestAreas');
  expect(play()).toEqual(['bestAreasMap 1/3', 'bestAreasList 2/3', 'patternOptions 3/3 Done']);
  tooltips.tryAutoInvokeFeature('waterClarity');
  expect(play()).toHaveLength(4);
  expect([tooltips.isAutoInvokedSequence, tooltips.currentAutoInvokedFeature]).toEqual([false, null]);
});

test.each<[FeatureName, string[]]>([
  ['windEffects', ['windEffectsMap 1/2', 'windEffectsTimeline 2/2 Done']],
  ['bestAreas', ['bestAreasMap 1/3', 'bestAreasList 2/3', 'patternOptions 3/3 Done']],
  ['weatherModal', ['weatherModalSliding 1/1 Done']],
])('who asks for the tooltips of %s gets just those', (feature, steps) => {
  const { tooltips, records, play } = startApp();
  tooltips.startFeatureSequence(feature);
  expect(play()).toEqual(steps);
  // A sequence on request reports its steps but neither its start nor its end, so no record lacks
  // " of ".
  expect(records.every((record) => / of /.test(record))).toBe(true);
  tooltips.tryAutoInvokeFeature('weather');
  // Having asked for weatherModal also settles the automatic weather sequence. The other two
  // features leave it due.
  expect(tooltips.activeTooltipId).toBe(feature === 'weatherModal' ? null : 'weatherSliding');
});

test('a tooltip waits until the help over it is closed', () => {
  const { tooltips, uiStore } = startApp();
  uiStore.openHelpPanel(HelpPanel.OnboardingSpeciesNotSupported);
  tooltips.tryAutoInvokeFeature('windEffects');
  expect(tooltips.isTooltipVisible('windEffectsMap')).toBe(false);
  uiStore.closeHelpPanel();
  expect(tooltips.isTooltipVisible('windEffectsMap')).toBe(true);
});

test('a tooltip without its control is passed over, and comes another time', () => {
  const { tooltips, play } = startApp();
  tooltips.tryAutoInvokeWeather(false);
  tooltips.passOver('weatherSliding');
  // Repeating the call for a tooltip that is no longer active changes nothing; otherwise
  // lakeSearch would be passed over as well.
  tooltips.passOver('weatherSliding');
  expect(tooltips.activeTooltipId).toBe('lakeSearch');
  tooltips.passOver('lakeSearch');
  expect([tooltips.activeTooltipId, tooltips.isAutoInvokedSequence]).toEqual([null, false]);
  tooltips.tryAutoInvokeWeather(false);
  // Neither tooltip was marked as seen, so the sequence starts again at 1 of 2.
  expect(play()).toEqual(['weatherSliding 1/2', 'lakeSearch 2/2 Done']);
});

test('on another tab a tooltip rests and makes way for others', () => {
  const { tooltips, uiStore } = startApp();
  uiStore.setActiveTab(Route.Map);
  tooltips.tryAutoInvokeFeature('windEffects');
  uiStore.setActiveTab(Route.Home);
  // The sequence is only hidden on the other tab: going back to the map shows the same tooltip
  // again.
  expect([tooltips.isTooltipVisible('windEffectsMap'), tooltips.isAnyTooltipShowing]).toEqual([false, false]);
  uiStore.setActiveTab(Route.Map);
  expect(tooltips.isTooltipVisible('windEffectsMap')).toBe(true);
  uiStore.setActiveTab(Route.Weather);
  tooltips.tryAutoInvokeWeather(false);
  expect(tooltips.isTooltipVisible('weatherSliding')).toBe(true);
  // The weather sequence replaced the one resting on the map. Wind effects was not finished, so it
  // stays unseen and can come again.
  expect(tooltips.coreSetSeen.windEffects).toBe(false);
});

test('a sheet brings its own tooltips, and takes them along when it goes', () => {
  const { tooltips, uiStore } = startApp();
  tooltips.tryAutoInvokeFeature('windEffects');
  uiStore.openPanel(Panels.GENERATION_RELEASES);
  expect(tooltips.isTooltipVisible('windEffectsMap')).toBe(false);
  // The sheet's own tooltips start after a delay, which these 500 ms cover.
  vi.advanceTimersByTime(500);
  expect(tooltips.isTooltipVisible('generationReleasesModalOverview')).toBe(true);
  uiStore.closePanel();
  expect([tooltips.activeTooltipId, tooltips.isAutoInvokedSequence]).toEqual([null, false]);
  // Closing the sheet ends its sequence without marking it as seen.
  expect(tooltips.coreSetSeen.generationReleases).toBe(false);
});

test('after a chart the way to other lakes is explained, once it is in sight', () => {
  const { tooltips, uiStore, records, play } = startApp();
  uiStore.openPanel(Panels.LAKE_LEVEL_CHART);
  vi.advanceTimersByTime(500);
  // The total is 3, but play() stops after two: the third tooltip belongs to a control beneath the
  // chart. There is no "Done" yet, and the chart closes by itself to uncover that control.
  expect(play()).toEqual(['chartModal 1/3', 'chartModalTimeSpan 2/3']);
  expect(uiStore.activePanel).toBeNull();
  // lakeSearch appears only after this further delay, and the count goes on at 3 of 3.
  vi.advanceTimersByTime(300);
  expect(play()).toEqual(['lakeSearch 3/3 Done']);
  expect(records.filter((record) => record.startsWith('lakeSearch'))).toHaveLength(1);
  expect(tooltips.isAutoInvokedSequence).toBe(false);
});

test('a chart stays open after its tooltips when nothing beneath it is left to explain', () => {
  const { tooltips, uiStore, play } = startApp();
  // With lake search already seen, the total drops to 2. The second step is then the last, and the
  // chart has no reason to close.
  tooltips.markNonCoreTooltipSeen('lakeSearch');
  uiStore.openPanel(Panels.LAKE_LEVEL_CHART);
  vi.advanceTimersByTime(500);
  expect(play()).toEqual(['chartModal 1/2', 'chartModalTimeSpan 2/2 Done']);
  expect([uiStore.activePanel, tooltips.isAutoInvokedSequence]).toEqual([Panels.LAKE_LEVEL_CHART, false]);
});

test.each([
  [false, ['lakeSearch 3/3 Done']],
  [true, []],
])('the conditions that the bait tool asks for interrupt its tooltips; lake search seen: %s', (isSeen, rest) => {
  const { tooltips, uiStore, play } = startApp();
  if (isSeen) tooltips.markNonCoreTooltipSeen('lakeSearch');
  tooltips.tryAutoInvokeBaitTool();
  uiStore.openPanel(Panels.PATTERN_OPTIONS);
  // The steps shown over the panel are not compared here. What matters is what remains after it
  // closes: lakeSearch if unseen, otherwise nothing, and in both cases the sequence ends.
  play();
  uiStore.closePanel();
  vi.advanceTimersByTime(300);
  expect(play()).toEqual(rest);
  expect(tooltips.isAutoInvokedSequence).toBe(false);
});

test('who skips twice within an hour is asked whether to skip them all', async () => {
  const alert = vi.spyOn(Alert, 'alert').mockReturnValue();
  const { tooltips, records } = startApp();
  tooltips.tryAutoInvokeFeature('windEffects');
  tooltips.hideTooltip('windEffectsMap');
  // Skipped at the second of six steps. The feature's closing report is still made.
  tooltips.skipAllTooltipsInSeries();
  expect(records.at(-1)).toBe('windEffects 6');
  tooltips.tryAutoInvokeBaitTool();
  tooltips.skipAllTooltipsInSeries();
  // The clock has not moved between the two skips, so they fall within the hour. The first only
  // gives notice; the second asks.
  expect(alert.mock.calls.map(([title]) => title)).toEqual(['Tooltips Skipped', 'Skip All Tooltips?']);
  // The buttons are the third argument of Alert.alert. Pressing "Yes" keeps later automatic
  // sequences from starting, until resetAllTooltipData() undoes it.
  alert.mock.calls[1]![2]!.find(({ text }) => text === 'Yes')!.onPress!();
  tooltips.tryAutoInvokeWeather(false);
  expect(tooltips.activeTooltipId).toBeNull();

  await tooltips.resetAllTooltipData();
  tooltips.tryAutoInvokeWeather(false);
  expect(tooltips.activeTooltipId).toBe('weatherSliding');
});

test('what was seen stays seen after a restart, and old users are left in peace', async () => {
  // Stored before the app is built, as loading starts in the RootStore constructor. The stored
  // text names only two features; baitTool, which it leaves out, must come out as false.
  await keyValue.set(StorageKey.tooltipCoreSetSeen, '{"weather":true,"sonar":true}');
  const { tooltips } = startApp();
  await tooltips.initializationPromise;
  tooltips.tryAutoInvokeWeather(false);
  expect(tooltips.activeTooltipId).toBeNull();
  expect(tooltips.coreSetSeen).toMatchObject({ weather: true, baitTool: false, sonar: true });
  // The bait tool is still unseen, so it is the missing eligibility alone that keeps its tooltips
  // away.
  runInAction(() => (tooltips.isTooltipEligibleNewUser = false));
  tooltips.tryAutoInvokeBaitTool();
  expect(tooltips.activeTooltipId).toBeNull();
});
