import { runInAction } from 'mobx';
import { TournamentSeries } from '@/stores/mapVocabulary';
import { RootStore } from '@/stores/RootStore';
import { MapSubPanel } from '@/stores/panels';
import { BaitFilterVM } from '@/views/baits/BaitFilterVM';
import { anglers } from '../layers/anglers';
import { AnglersListVM } from './AnglersListVM';
import { withEddyLevel } from './BestAreasOptionsVM';

test.each([
  ['low', 750, [750, 750.0001, 750.0002]],
  ['medium', 600, [75, 600, 600.0001]],
  ['medium', 10, [9.9999, 10, 500]],
  ['high', 50, [49.9999, 49.9999, 50]],
  ['high', 400, [75, 125, 400]],
] as const)('the %s eddy level at %d moves the others out of its way', (level, value, expected) => {
  const { low, medium, high } = withEddyLevel({ low: 75, medium: 125, high: 500 }, level, value);
  expect([low, medium, high]).toEqual(expected);
});

test('the bait filter lists the 40 most frequent baits, each with its share', () => {
  const { uiStore } = new RootStore();
  const vm = new BaitFilterVM(uiStore);
  expect(vm.baitList).toEqual([]);
  const patternsOf = (style: string, count: number) => Array(count).fill({ bait: { style, color: 'White' } });
  const rare = Array.from({ length: 50 }, (_, index) => patternsOf(`Rare ${index}`, 1)).flat();
  const patterns = [...rare, ...patternsOf('Tube', 9), ...patternsOf('Frog', 12)];
  runInAction(() => (uiStore.seasonPatterns = patterns as never));
  expect(vm.baitList).toHaveLength(40);
  expect(vm.baitList.slice(0, 3).map(({ style, barWidth }) => [style, barWidth])).toEqual([
    ['Frog', 150],
    ['Tube', 113],
    ['Rare 0', 13],
  ]);
});

test('anglers go where the user last held the map; pinned ones come first', () => {
  const stores = new RootStore();
  const { uiStore, settingsStore } = stores;
  const vm = new AnglersListVM(stores);
  expect([vm.rows, vm.pinnedRows]).toEqual([[], []]);
  runInAction(() => {
    settingsStore.selectedTournamentSeries = TournamentSeries.Quarro;
    uiStore.activeMapSubPanel = MapSubPanel.AnglersList;
  });
  const rowOf = (index: number) => vm.rows[index]!;
  const { id } = rowOf(3).angler;
  vm.addAnglerToMap(rowOf(3));
  expect([uiStore.anglersOnMap, uiStore.activeMapSubPanel]).toEqual([[], MapSubPanel.AnglersList]);
  for (const position of [
    [1, 2],
    [3, 4],
  ] as [number, number][]) {
    runInAction(() => (uiStore.longPressLocation = position));
    vm.addAnglerToMap(rowOf(3));
  }
  expect(uiStore.anglersOnMap).toEqual([{ anglerId: id, position: [3, 4] }]);
  expect([uiStore.activeMapSubPanel, settingsStore.showAnglerLocations]).toEqual([null, true]);

  vm.pinAngler(id);
  expect(vm.pinnedRows).toMatchObject([{ angler: { id }, isOnMap: true, isPinned: true }]);
  expect(vm.rows).toHaveLength(anglers[TournamentSeries.Quarro].size - 1);
  vm.deleteAngler(id);
  vm.pinAngler(id);
  expect([uiStore.anglersOnMap, settingsStore.pinnedAnglerIds]).toEqual([[], []]);

  runInAction(() => (settingsStore.selectedTournamentSeries = TournamentSeries.Pelion));
  expect(vm.rows.filter(({ isSupported }) => isSupported)).toHaveLength(3);
});
