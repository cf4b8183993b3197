import { runInAction } from 'mobx';
import { LakeType } from '@/lakes/vocabulary';
import type { Lake } from '@/lakes/Lake';
import { RootStore } from '@/stores/RootStore';
import { testLake } from '@/stores/testing/testLake';
import { PatternOptionsContentVM } from './PatternOptionsContentVM';

function start(lake: Lake | null) {
  const { uiStore } = new RootStore();
  runInAction(() => (uiStore.selectedLake = lake));
  return { uiStore, vm: new PatternOptionsContentVM(uiStore) };
}

test.each<[string, Lake | null, string | null]>([
  ['no lake', null, 'Largemouth Bass and Smallmouth Bass and Spotted Bass'],
  ['Florida', testLake({ lakeType: LakeType.FloridaLake }), 'Smallmouth Bass and Spotted Bass'],
  ['the Coosa River', testLake({ lakeType: LakeType.CoosaRiver }), 'Smallmouth Bass'],
  ['a highland reservoir', testLake({ lakeType: LakeType.HighlandReservoir }), null],
])('species that the lake lacks: %s', (_, lake, missing) => {
  const { vm } = start(lake);
  expect(vm.notAllSpeciesOnThisLakeText).toBe(missing && `Fennick options not supported for ${missing} on this lake.`);
  const disabled = vm.species.rows.filter(({ isDisabled }) => isDisabled).map(({ text }) => text);
  expect(disabled).toEqual(missing?.split(' and ') ?? []);
});

test('without sections of the lake no style means the shallows', () => {
  const { vm, uiStore } = start(testLake({ hasSectionOfLakeMap: true }));
  const chosenStyle = () =>
    vm.sections
      .find(({ field }) => field === 'style')!
      .rows.filter(({ value }) => vm.isSelected('style', value))
      .map(({ text }) => text);
  expect(chosenStyle()).toEqual(['Any']);
  runInAction(() => (uiStore.selectedLake = testLake()));
  expect(chosenStyle()).toEqual(['Shallow']);
  vm.select('style', 'Shallow');
  expect(uiStore.patternOptions.style).toBe('Shallow');
});
