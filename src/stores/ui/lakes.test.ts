import { runInAction } from 'mobx';
import { Places } from '@/lakes/Places';
import { StatusTypeCode, type UserLake } from '@/lakes/UserLake';
import { testStrategy } from '@/patterns/testStrategy';
import { keyValue } from '@/platform/keyValue';
import { oneAtATime } from '@/platform/oneAtATime';
import { AppMetricTypeCode } from '@/services/metrics';
import { testLake } from '../testing/testLake';
import { startApp } from '../testing/startApp';
import { SelectedLakeSource } from './vocabulary';

beforeEach(async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  // The last test's app lives on. It may have read its favourites, and would write them back after the clearing.
  await oneAtATime('user-properties', keyValue.clear);
});

async function started() {
  const app = startApp();
  await vi.waitFor(() => expect(app.uiStore.selectedLake).not.toBeNull());
  return app;
}

test("the default lake is the app's own choice, another one the user's", async () => {
  const { uiStore, stores, lake } = await started();
  const add = vi.spyOn(stores.appMetricsStore, 'add').mockResolvedValue();
  expect([uiStore.selectedLake?.id, uiStore.hasUserSelectedAnyLake, uiStore.recentLakeIds]).toEqual([36, false, []]);
  expect(await keyValue.get('selectedLake')).toBeNull();

  const { mapBounds } = uiStore;
  expect(uiStore.defaultLake?.id).toBe(36);
  uiStore.setSelectedLake(lake(2), false, false, SelectedLakeSource.Map);
  uiStore.setSelectedLake(lake(2), false, true, SelectedLakeSource.LakeList);
  expect(uiStore.mapBounds).toBe(mapBounds);
  const choices = add.mock.calls.filter(([metric]) => metric.userInteractionType === AppMetricTypeCode.SelectLake);
  expect(choices.map(([{ details, lakeId }]) => [details, lakeId])).toEqual([[{ source: 'Map' }, 2]]);
  await vi.waitFor(async () => expect(JSON.parse((await keyValue.get('selectedLake'))!)).toMatchObject({ id: 2 }));
});

test('the pattern that was open at the last lake is closed', async () => {
  const { uiStore, lake } = await started();
  uiStore.selectPatternFromStrategy(testStrategy());
  uiStore.setSelectedLake(lake(2), false);
  expect(uiStore.selectedPattern).toBeNull();
});

test('the maps go to a lake of unknown bounds, too', async () => {
  const { uiStore } = await started();
  uiStore.setSelectedLake(testLake({ location: { longitude: -86, latitude: 34 }, bounds: null }), false);
  const around = { min: { longitude: -86.05, latitude: 33.95 }, max: { longitude: -85.95, latitude: 34.05 } };
  expect([uiStore.mapPreviewBounds, uiStore.mapBounds, uiStore.mapRouteTargetBounds]).toEqual([around, around, around]);
});

test('a restored lake is brought up to date by the catalogue', async () => {
  const { uiStore } = await started();
  await keyValue.set('selectedLake', JSON.stringify(uiStore.lakes![1]).replace('High Lake', 'Old Name'));
  const next = await started();
  expect(next.uiStore.selectedLake?.name).toBe('High Lake');
  await vi.waitFor(async () => expect(await keyValue.get('selectedLake')).toContain('High Lake'));
});

test('of two lakes that share a polygon the nearer one is meant', async () => {
  const { uiStore } = await started();
  expect(uiStore.getClosestLakeIdWithPolygonId('shared', [-87, 34])).toBe(3);
  expect(uiStore.getClosestLakeIdWithPolygonId('own-2', [-87, 34])).toBe(2);
  expect(uiStore.getClosestLakeIdWithPolygonId('unknown', [-87, 34])).toBeNull();
});

test('quick taps on the stars all count, and a removed one is marked', async () => {
  const { uiStore, stores } = startApp();
  await Promise.all([
    uiStore.addFavoriteLake(2),
    uiStore.addFavoriteLake(3),
    uiStore.removeFavoriteLake(2),
    uiStore.addFavoriteLake(36),
    uiStore.removeFavoriteLake(9),
  ]);
  expect(uiStore.favoriteLakeIds).toEqual([3, 36]);
  expect(stores.userPropertiesService.getCachedValue('deleted_favorite_lake_ids')).toEqual([2]);
});

test.each([
  ['join the others', '[3, "3", 2, "x"]', [2, 3], '1', null],
  ['stay for another try when they are unreadable', '[3', [2], null, '[3'],
])('the favourites of older versions %s', async (_, legacy, expected, flag, left) => {
  await startApp().uiStore.addFavoriteLake(2);
  await vi.waitFor(async () => expect(await keyValue.get('@migrated:favorites:v1')).toBe('1'));
  await keyValue.remove(['@migrated:favorites:v1']);
  await keyValue.set('favoriteLakeIds', legacy);
  const { uiStore } = startApp();
  await vi.waitFor(() => expect(uiStore.favoriteLakeIds).toEqual(expected));
  await uiStore.initFavoriteLakes();
  expect(await keyValue.getMany(['@migrated:favorites:v1', 'favoriteLakeIds'])).toEqual([flag, left]);
});

test('a deleted lake is not selected any more, and does not come back', async () => {
  const { uiStore, stores } = await started();
  const own = { userLakeId: 1_000_007, name: 'My Pond', latitude: 33, longitude: -95, lakeType: 2, status: 1 };
  const lake = await stores.userLakeStore.addUserLake({ ...own, polygonComponents: [] } as unknown as UserLake);
  uiStore.setSelectedLake(lake, false);
  expect([uiStore.isSelectedLakeUserLake, uiStore.selectedLakeMaps?.['Water Inflows'].hasMap]).toEqual([true, true]);
  await uiStore.deleteUserLake(lake);
  expect(uiStore.selectedLake?.id).toBe(36);
  expect(await keyValue.get('selectedLake')).toBeNull();
});

test('an added lake stays starred and selected when the account has that water already, even if the app was closed', async () => {
  const { uiStore, stores } = await started();
  const pond = { name: 'My Pond', latitude: 33, longitude: -95, lakeType: 2, status: StatusTypeCode.Active };
  const [own, joined] = [1_000_007, 1_000_009].map((userLakeId) => {
    return { ...pond, userLakeId, polygonComponents: [{ source: null, polygonId: 'water' }] } as unknown as UserLake;
  });
  const lake = await stores.userLakeStore.addUserLake(own!);
  uiStore.setSelectedLake(lake, false);
  await uiStore.addFavoriteLake(lake.id);
  await vi.waitFor(async () => expect(await keyValue.get('selectedLake')).toContain('My Pond'));
  // As a sync leaves them.
  await keyValue.set('userLakesV2', JSON.stringify([{ ...own, status: StatusTypeCode.Deleted }, joined]));

  const next = (await started()).uiStore;
  await vi.waitFor(() => expect([next.selectedLake?.id, next.favoriteLakeIds]).toEqual([1_000_009, [1_000_009]]));
  await vi.waitFor(() => expect(next.storedFavoriteLakeIds).toEqual([1_000_009]));
});

test('a star stays away from a lake that was deleted and added again on another device', async () => {
  const { uiStore } = await started();
  await uiStore.addFavoriteLake(1_000_007);
  const [old, again] = [1_000_007, 1_000_009].map((userLakeId) => {
    const pond = { id: userLakeId, userLakeId, name: 'My Pond', latitude: 33, longitude: -95, lakeType: 2 };
    return { ...pond, polygonComponents: [{ source: null, polygonId: 'water' }] };
  });
  // As a sync leaves them.
  await keyValue.set('userLakesV2', JSON.stringify([{ ...old, status: StatusTypeCode.Deleted }, again]));

  const next = (await started()).uiStore;
  await vi.waitFor(() => expect(next.userLakes).toMatchObject([{ id: 1_000_009 }]));
  await next.storeJoinedFavorites();
  expect(next.favoriteLakes).toEqual([]);
  expect(next.storedFavoriteLakeIds).toEqual([1_000_007]);
});

test('a lake without the chosen species gets advice for largemouth bass, and the choice stays stored', async () => {
  const { uiStore, lake } = await started();
  uiStore.updatePatternOptions({ ...uiStore.patternOptions, species: 'Spotted Bass' });
  uiStore.setSelectedLake(lake(3), false);
  expect(uiStore.speciesForSelectedLake).toEqual(['Largemouth Bass', 'Smallmouth Bass']);
  expect(uiStore.patternOptions.species).toBe('Largemouth Bass');
  expect(await keyValue.get('patternOptions')).toContain('Spotted Bass');
});

test('the slider over the water clarity maps', async () => {
  const { uiStore, stores } = await started();
  const { waterClaritySlider: slider } = uiStore;
  const maps = [0, 3, 15, 31].map((days) => ({
    date: uiStore.effectiveDay.minus({ days }).toISODate()!,
    minTurbidity: 0.25,
    maxTurbidity: 0.75,
  }));
  runInAction(() => (stores.mapStore.lakeMaps = { waterClarityMaps: maps } as never));
  slider.setValue(0.95);
  expect([slider.ageText, uiStore.maxWaterClaritySliderWidth]).toEqual(['3 days ago', '25%']);
  slider.setValue(0.2);
  expect(slider.ageText).toBe('2+ weeks ago');
  runInAction(() => (stores.mapStore.lakeMaps = { waterClarityMaps: maps.slice(3) } as never));
  expect([uiStore.selectedWaterClarityMap, uiStore.waterClarityHistoryUnavailable]).toEqual([null, true]);
});

test('a lake that was added without a signal gets its state, and with it its type', async () => {
  const { uiStore } = await started();
  const nhdPolygon = { id: 'pond', bounds: [-82, 28, -81, 29], area: 12, location: [-81.5, 28.5] } as never;
  runInAction(() => (uiStore.onboardMapQueryResult = { nhdPolygon }));
  await uiStore.addLakeWizardComplete('Quiet Pond', 'Lowland Reservoir', []);
  expect(uiStore.selectedLake).toMatchObject({ state: 'unknown', lakeType: 'Lowland Reservoir' });

  const lookup = vi.spyOn(Places, 'lookup').mockResolvedValueOnce(null);
  await uiStore.placeUserLakes();
  expect(uiStore.selectedLake?.state).toBe('unknown');
  lookup.mockResolvedValue({ state: 'Florida', county: 'Lake', name: 'Mill Pond' });
  await uiStore.placeUserLakes();
  const known = { name: 'Quiet Pond', state: 'Florida', county: 'Lake', lakeType: 'Florida Lake' };
  expect(uiStore.selectedLake).toMatchObject(known);
  await vi.waitFor(async () => expect(JSON.parse((await keyValue.get('selectedLake'))!)).toMatchObject(known));
  await uiStore.placeUserLakes();
  expect(lookup).toHaveBeenCalledTimes(2);
});
