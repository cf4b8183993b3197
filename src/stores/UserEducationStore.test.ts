import { keyValue } from '@/platform/keyValue';
import { UserEducationStore } from './UserEducationStore';

const key = 'userEducation_getToKnowOrvelItemsViewed';
const saved = async () => JSON.parse((await keyValue.get(key)) ?? 'null');

afterEach(async () => {
  vi.restoreAllMocks();
  await keyValue.clear();
});

async function loaded(stored?: string) {
  if (stored !== undefined) await keyValue.set(key, stored);
  const store = new UserEducationStore();
  await store.init();
  return store;
}

test.each([
  ['nothing', undefined, false, false],
  ['what an older version stored', '{"LakeConditions":true,"bestAreas":true}', true, true],
  ['both names', '{"LakeConditions":true,"LakeWeather":false}', false, false],
  ['no record', '[1]', false, false],
  ['no JSON', '{oops', false, false],
])('restores %s', async (_, stored, LakeWeather, bestAreas) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const { getToKnowOrvelItemsViewed } = await loaded(stored);
  expect(getToKnowOrvelItemsViewed).toMatchObject({ LakeWeather, bestAreas, tides: false });
  expect(getToKnowOrvelItemsViewed).not.toHaveProperty('LakeConditions');
});

test('what was viewed outlasts the app until it is reset', async () => {
  const store = await loaded('{"bestAreas":true,"ofANewerVersion":true}');
  store.markGetToKnowOrvelItemViewed('tides');
  await vi.waitFor(async () => expect(await saved()).toMatchObject({ bestAreas: true, tides: true }));
  expect((await loaded()).getToKnowOrvelItemsViewed).toMatchObject({ ofANewerVersion: true, tides: true });

  await store.resetGetToKnowOrvelItemsViewed();
  expect(Object.values(store.getToKnowOrvelItemsViewed)).toEqual(Array(16).fill(false));
  await vi.waitFor(async () => expect(await saved()).toEqual(store.getToKnowOrvelItemsViewed));
});
