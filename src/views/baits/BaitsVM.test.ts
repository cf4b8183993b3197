import { runInAction } from 'mobx';
import { testBait, testStrategy } from '@/patterns/testStrategy';
import type { BaitStyle, WaterClarity } from '@/patterns/vocabulary';
import { keyValue } from '@/platform/keyValue';
import { RootStore } from '@/stores/RootStore';
import { Panels } from '@/stores/panels';
import { testLake } from '@/stores/testing/testLake';
import { startApp } from '@/stores/testing/startApp';
import { Route } from '@/stores/ui/vocabulary';
import { BaitsVM } from './BaitsVM';
import { PatternOptionsContentVM } from './options/PatternOptionsContentVM';

vi.setConfig({ testTimeout: 60_000 });
afterEach(async () => {
  vi.restoreAllMocks();
  await keyValue.clear();
});

function start() {
  const stores = new RootStore();
  const vm = new BaitsVM(stores);
  vm.activate();
  return { vm, stores, uiStore: stores.uiStore };
}

const found = (letters: string) =>
  letters.split('').map((letter, index) =>
    testStrategy({
      waterClarity: { C: 'Clear', S: 'Stained', D: 'Dirty' }[letter] as WaterClarity,
      bait: testBait({ effectiveness: index % 4 }),
    }),
  );

test.each([
  ['nothing at all', '', 'Clear'],
  ['as many clear as stained', 'CSDCS', 'Clear'],
  ['as many stained as dirty', 'CSDSD', 'Stained'],
  ['the most for dirty water', 'DCDSDS', 'Dirty'],
])('until the angler picks a clarity it is the one with the most baits: %s', (_, letters, expected) => {
  const { vm, uiStore } = start();
  expect([vm.selectedWaterClarity, vm.filteredStrategies]).toEqual(['Dirty', null]);
  runInAction(() => (uiStore.strategies = found(letters)));
  expect(vm.selectedWaterClarity).toBe(expected);
  const ranks = vm.filteredStrategies!.map(({ bait }) => bait.effectiveness);
  expect(ranks).toEqual(ranks.toSorted((first, second) => second - first));

  vm.onPressWaterClarity('Stained');
  runInAction(() => (uiStore.strategies = found('C')));
  expect(vm.filteredStrategies).toEqual([]);
});

test.each([
  ['on a phone', 390, 844, 'patternBottomSheet'],
  ['on a tablet, beside the list', 1024, 768, null],
  ["in a phone's browser on its side", 844, 390, 'patternBottomSheet'],
])('a bait opens in full: %s', (_, width, height, panel) => {
  const { vm, stores, uiStore } = start();
  runInAction(() => (stores.deviceStore.window = { width, height }));
  vm.onPressBait(testStrategy());
  expect([uiStore.selectedPattern?.type, uiStore.activePanel]).toEqual(['Strategy', panel]);
});

test('beside the list stands the chosen bait as other conditions have it, or none', () => {
  const { vm, stores, uiStore } = start();
  runInAction(() => (stores.deviceStore.window = { width: 1024, height: 768 }));
  const ranked = (style: BaitStyle, effectiveness: number) =>
    testStrategy({ bait: testBait({ style, effectiveness }) });
  vm.onPressBait(ranked('Tube', 9));
  runInAction(() => (uiStore.strategies = [ranked('Popper', 8), ranked('Tube', 5)]));
  expect(uiStore.selectedPattern).toMatchObject({ bait: { style: 'Tube' }, effectiveness: 5 });
  runInAction(() => (uiStore.strategies = null));
  expect(uiStore.selectedPattern).not.toBeNull();
  runInAction(() => (uiStore.strategies = [ranked('Popper', 8)]));
  expect(uiStore.selectedPattern).toBeNull();
});

test('who has looked at the conditions before is reminded after two weeks, and at another lake', () => {
  const day = 24 * 3_600_000;
  const { vm, stores, uiStore } = start();
  const pass = (days: number) => runInAction(() => (uiStore.nowTime = uiStore.nowTime.plus(days * day)));
  const isReminded = () => vm.showPatternOptionsNotificationDot;
  pass(100);
  expect(isReminded()).toBe(false);
  vm.onPressConditions();
  expect([uiStore.activePanel, isReminded()]).toEqual(['patternOptions', false]);
  pass(13);
  expect(isReminded()).toBe(false);
  pass(2);
  expect(isReminded()).toBe(true);
  vm.onPressConditions();
  runInAction(() => (uiStore.selectedLake = testLake()));
  expect(isReminded()).toBe(true);
  expect(stores.settingsStore.didInteractWithBaitConditions).toBe(true);
});

test('a changed option leads to other baits, and the list says what it is for', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const { stores, uiStore, hasAdvice } = startApp();
  await hasAdvice();
  const vm = new BaitsVM(stores);
  vm.activate();
  const options = new PatternOptionsContentVM(uiStore);
  const hasTopwater = () => vm.strategies!.some(({ bait }) => bait.style.endsWith('Topwater'));

  options.select('season', 'Summer');
  await hasAdvice();
  vm.onPressWaterClarity('Clear');
  expect(hasTopwater()).toBe(true);
  expect(vm.subjectText).toMatch(/^Largemouth Bass · Summer · Today, /);
  options.select('season', 'Winter');
  expect(vm.filteredStrategies).toBeNull();
  await hasAdvice();
  expect(hasTopwater()).toBe(false);
  expect(vm.subjectText).toMatch(/^Largemouth Bass · Winter · /);

  vm.dayAndPeriod.selectNextDay(1);
  vm.dayAndPeriod.onChangeTime(3);
  await hasAdvice();
  expect(vm.subjectText).toBe('Largemouth Bass · Winter · Tomorrow, Sunset');
  expect(vm.filteredStrategies!.every(({ waterClarity }) => waterClarity === 'Clear')).toBe(true);
});

test('the page explains itself once there are baits, in sight', () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const { stores, uiStore } = start();
  const { toolTipStore, tournamentAuditStore } = stores;
  toolTipStore.markAsTooltipEligibleNewUser();
  const tooltips = [
    () => void (toolTipStore.isLoaded = true),
    () => uiStore.setActiveTab(Route.Baits),
    () => void (tournamentAuditStore.isTournamentModeEnabled = true),
    () => void (uiStore.strategies = found('CCC')),
    () => uiStore.openPanel(Panels.PATTERN_OPTIONS),
    () => void (tournamentAuditStore.isTournamentModeEnabled = false),
    () => uiStore.closePanel(),
  ].map((change) => {
    runInAction(change);
    vi.advanceTimersByTime(500);
    return toolTipStore.activeTooltipId;
  });
  vi.useRealTimers();
  expect(tooltips).toEqual([...Array.from({ length: 6 }, () => null), 'baitToolList']);
});
