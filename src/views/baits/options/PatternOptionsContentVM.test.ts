/*
 * Checks the options view model on real stores: which species a lake disables, what an unset
 * fishing style means, and how long a season lasts. The last test starts the app's stores anew on
 * several dates, so that only saved preferences link one start to the next.
 */
import { runInAction } from 'mobx';
import { LakeType } from '@/lakes/vocabulary';
import type { Lake } from '@/lakes/Lake';
import { keyValue } from '@/platform/keyValue';
import { RootStore } from '@/stores/RootStore';
import { testLake } from '@/stores/testing/testLake';
import { PatternOptionsContentVM } from './PatternOptionsContentVM';

/**
 * Sets the lake before the view model is made. Each call builds new stores, so the tests share no
 * choices in memory.
 */
function start(lake: Lake | null) {
  const { uiStore } = new RootStore();
  runInAction(() => (uiStore.selectedLake = lake));
  return { uiStore, vm: new PatternOptionsContentVM(uiStore) };
}

// The third column lists the missing species in the view model's order, joined by " and ". The
// test splits it again to get the disabled rows. Null means that all three are there.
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
  // Returns every selected row rather than the first, so the test also fails if two are selected
  // at once.
  const chosenStyle = () =>
    vm.sections
      .find(({ field }) => field === 'style')!
      .rows.filter(({ value }) => vm.isSelected('style', value))
      .map(({ text }) => text);
  expect(chosenStyle()).toEqual(['Any']);
  // The stored style is still unset. The new lake has no sections, so the "Any" row goes and
  // Shallow counts as selected.
  runInAction(() => (uiStore.selectedLake = testLake()));
  expect(chosenStyle()).toEqual(['Shallow']);
  vm.select('style', 'Shallow');
  expect(uiStore.patternOptions.style).toBe('Shallow');
});

test('only a season that was picked outlasts the calendar', async () => {
  await keyValue.clear();
  // Only Date is faked: real timers and promises must keep running for the awaited restore.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const startOn = async (day: string) => {
    vi.setSystemTime(`${day}T18:00Z`);
    const app = start(testLake({ lakeType: LakeType.HighlandReservoir }));
    await app.uiStore.restorePreferences();
    return app;
  };

  const christmas = await startOn('2026-12-25');
  // Choosing a species must not save the winter that the calendar supplied, or July would still
  // show it.
  christmas.vm.select('species', 'Spotted Bass');
  expect(christmas.uiStore.patternOptions.season).toBe('Winter');

  const july = await startOn('2027-07-15');
  expect(july.uiStore.patternOptions).toMatchObject({ species: 'Spotted Bass', season: 'Summer' });
  // Also the one that is shown already can be picked, and later choices keep it.
  july.vm.select('season', 'Summer');
  // A later choice of another field has to carry the picked season along, which December then
  // confirms.
  july.vm.select('windProtected', true);

  const december = await startOn('2027-12-25');
  expect(december.uiStore.patternOptions).toMatchObject({ season: 'Summer', windProtected: true });
});
