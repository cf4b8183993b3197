import axios, { type AxiosAdapter, type AxiosResponse } from 'axios';
import { DateTime } from 'luxon';
import { autorun } from 'mobx';
import { lakeCharacteristics } from '@/lakes/conditions';
import { getLakeConditions, getPlaceConditions, getWeatherHistory } from '@/lakes/conditionsApi';
import { LakeService } from '@/lakes/LakeService';
import { getBaseMaps, getFlowForecastMap, getSatelliteDates } from '@/lakes/mapData';
import { Places } from '@/lakes/Places';
import { readUserLakes } from '@/lakes/UserLake';
import { baseApi } from '@/services/api';
import { RootStore } from '@/stores/RootStore';
import { testLake } from '@/stores/testing/testLake';
import { HomeVM } from '@/views/home/HomeVM';
import { GenerationReleasesVM } from '@/views/map/sheets/generation/GenerationReleasesVM';
import { GraphType } from '@/views/map/sheets/lakeLevel/levelChart';
import { MapPanelVM } from '@/views/map/MapPanelVM';
import { BaitsVM } from '@/views/baits/BaitsVM';
import { ChartModalVM } from '@/views/map/sheets/lakeLevel/ChartModalVM';
import { WeatherVM } from '@/views/weather/WeatherVM';
import { startService } from '../../server/testService';

// Takes real answers of the local service and lets each of their fields go missing in turn.

type Damage = (value: unknown, names: readonly string[]) => unknown;

/** All of them are read alike, so one will do. */
const skipped = new Set<string>(lakeCharacteristics.slice(1));

/** The fields of an answer, as the names that lead to them. Those of a list's items count once. */
function fieldsOf(answer: unknown, path: string[] = []): string[][] {
  if (Array.isArray(answer)) return answer.length ? fieldsOf(answer[0], path) : [];
  if (typeof answer !== 'object' || answer === null) return [];
  return Object.entries(answer)
    .filter(([name]) => !skipped.has(name))
    .flatMap(([name, value]) => [[...path, name], ...fieldsOf(value, [...path, name])]);
}

const withField = (change: (fields: Record<string, unknown>, name: string) => void): Damage => {
  const damage: Damage = (value, [name, ...names]) => {
    if (Array.isArray(value)) return value.map((each) => damage(each, [name!, ...names]));
    if (typeof value !== 'object' || value === null) return value;
    const fields: Record<string, unknown> = { ...value };
    if (names.length) fields[name!] = damage(fields[name!], names);
    else change(fields, name!);
    return fields;
  };
  return damage;
};
/** Of these, null says something else than nothing. */
const tellsByNull = new Set<string>(['isCloudy', ...lakeCharacteristics]);
const toNull = withField((fields, name) => (fields[name] = null));
const ways = {
  'left out': withField((fields, name) => delete fields[name]),
  'an empty list': withField((fields, name) => (fields[name] = [])),
  'of another kind': withField((fields, name) => (fields[name] = [[]])),
};

const service = await startService();
afterAll(() => service.stop());
const account = { email: 'ann@lake.example', password: 'secret' };
const { accessToken: token } = (await service.call('POST /v1.0/Account/register', { body: account })).body;
const pond = {
  ...{ userLakeId: 1_000_001, userId: 'device', name: 'Pond', state: 'Texas', county: 'Wood', lakeType: 8 },
  ...{ latitude: 33, longitude: -95, minLatitude: 32, maxLatitude: 34, minLongitude: -96, maxLongitude: -94 },
  ...{ isNameManuallyEntered: true, isStateManuallyEntered: true, isCountyManuallyEntered: true, surfaceAcres: 9 },
  ...{ lakeQuestions: [], polygonComponents: [{ source: null, polygonId: '7' }] },
};
await service.call('POST /v1.0/ApplicationUserLakes', { body: pond, token });

const answers = new Map<string, unknown>();
let damage = (answer: unknown) => answer;
const adapter: AxiosAdapter = async (config) => {
  const { pathname, search } = new URL(axios.getUri(config), 'http://localhost');
  const path = pathname + search;
  if (!answers.has(path)) answers.set(path, (await service.call(`GET ${path}`, { token })).body);
  return { status: 200, data: damage(answers.get(path)), statusText: '', headers: {}, config } as AxiosResponse;
};
baseApi.defaults.adapter = adapter;

const dammed = testLake({ id: 18 });
const { signal } = new AbortController();
const now = DateTime.utc().startOf('hour');
const authenticatedApi = axios.create({ baseURL: '/v1.0/', adapter });
const requests: Record<string, () => Promise<unknown>> = {
  catalogue: () => new LakeService().getLakes(true),
  'conditions of a lake with dams': async () => {
    const { describe: describeLake, ...answer } = await getLakeConditions(dammed, null, signal);
    return { ...answer, lake: describeLake(dammed) };
  },
  'conditions of a lake with tides': async () => (await getLakeConditions(testLake({ id: 38 }), null, signal)).maps,
  'conditions of a place': () => getPlaceConditions(dammed, null, signal),
  'weather history': () => getWeatherHistory(dammed, now.minus({ hours: 2 }), now, signal),
  'base maps': getBaseMaps,
  'forecast run': () => getFlowForecastMap(),
  'satellite dates': () => getSatelliteDates(authenticatedApi, [-95.7, 32.8, -95.5, 33]),
  'own lakes': async () => {
    const { data } = await authenticatedApi.get('ApplicationUserLakes');
    // These two may hold anything.
    return readUserLakes(data).map(({ lakeId: _lakeId, lakeQuestions: _lakeQuestions, ...lake }) => lake);
  },
  place: () => Places.lookup([-95.6, 32.89]),
};

/** Null and an empty list say the same. */
const meaningOf = (value: unknown) =>
  JSON.stringify(value, (_, inner) => (Array.isArray(inner) && !inner.length ? null : inner));

test.each(Object.entries(requests))(
  '%s: whichever way a field is missing, the answer reads the same',
  async (_, ask) => {
    answers.clear();
    damage = (answer) => answer;
    const whole = meaningOf(await ask());
    expect(whole).not.toBe('null');
    for (const path of fieldsOf([...answers.values()][0])) {
      if (tellsByNull.has(path.at(-1)!)) continue;
      damage = (answer) => toNull(answer, path);
      const expected = meaningOf(await ask());
      for (const [way, damageField] of Object.entries(ways)) {
        damage = (answer) => damageField(answer, path);
        expect(meaningOf(await ask()), `${path.join('.')} ${way}`).toBe(expected);
      }
    }
  },
);

/** Works out everything that a store or a view's model knows. */
function readAll(model: object) {
  for (let type = model; type !== Object.prototype; type = Object.getPrototypeOf(type) as object) {
    for (const { get } of Object.values(Object.getOwnPropertyDescriptors(type))) get?.call(model);
  }
}

/** Both lakes have most fields, and each takes the whole app a while. */
const tried = new Set<string>();

test.each([18, 38])('without any one field, the tabs of lake %i know what to show', async (lakeId) => {
  answers.clear();
  damage = (answer) => answer;
  const stores = new RootStore();
  const { uiStore } = stores;
  await vi.waitFor(() => expect(uiStore.lakes).toBeTruthy());
  uiStore.setSelectedLake(
    uiStore.lakes!.find(({ id }) => id === lakeId)!,
    false,
  );
  await vi.waitFor(() => expect(uiStore.weatherForDays).toBeTruthy());

  const models = [
    ...[uiStore, stores.mapStore, new HomeVM(stores), new MapPanelVM(stores), new BaitsVM(stores)],
    ...[new WeatherVM(stores), new GenerationReleasesVM(stores)],
    ...Object.values(GraphType).map((type) => new ChartModalVM(type, stores)),
  ];
  const failures: unknown[] = [];
  onTestFinished(autorun(() => models.forEach(readAll), { onError: (error) => failures.push(error) }));
  const conditions = [...answers].find(([path]) => path.includes(`/Conditions/${lakeId}?`))![1];
  for (const path of fieldsOf(conditions)) {
    if (tried.has(path.join('.'))) continue;
    tried.add(path.join('.'));
    damage = (answer) => toNull(answer, path);
    expect(await uiStore.updateCurrentConditions(uiStore.selectedLake), path.join('.')).toBe(true);
    expect(failures, path.join('.')).toEqual([]);
  }
});
