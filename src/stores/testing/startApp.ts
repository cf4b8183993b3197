import { DateTime } from 'luxon';
import { autorun } from 'mobx';
import { baseApi } from '@/services/api';
import { RootStore } from '../RootStore';
import type { UIStore } from '../ui/UIStore';
import { FakeNetwork, type FakeRequest } from './FakeNetwork';

const zone = 'America/Chicago';

const lakes = [
  { id: 36, name: 'Default Lake', lakeType: 2, longitude: -95.6, latitude: 32.9 },
  { id: 2, name: 'High Lake', lakeType: 1, longitude: -92.5, latitude: 36.4 },
  { id: 3, name: 'River Lake', lakeType: 7, longitude: -86.2, latitude: 34.5 },
].map((lake) => ({
  ...lake,
  state: 'Texas',
  county: 'Wood',
  fullPoolFtAMSL: 400,
  averageDischarge: 1000,
  hasTurbidityMap: true,
  hasSectionOfLakeMap: true,
  tidalAreaKey: 'bay',
  surfaceAcres: 9000,
  polygonIds: ['shared', `own-${lake.id}`],
}));

/** The service puts this number into whatever it says of a lake and a day, so that a mix of two shows. */
const markOf = (lakeId: number, date: string | null) => lakeId + (date ? Date.parse(date) / 86_400_000 : 0);

function conditionsOf(lake: (typeof lakes)[number], date: string | null) {
  const mark = markOf(lake.id, date);
  const day = (date ? DateTime.fromISO(date, { zone }) : DateTime.now().setZone(zone)).startOf('day');
  return {
    ...lake,
    lakeName: lake.name,
    hasDocks: true,
    lakeLevels: [{ date: day.toISO(), level: mark, discharge: 0 }],
    // Nobody keeps old ones.
    tidalAreaMap: day.year < 2025 ? null : { cycle: day.toFormat('yyyyMMdd_00'), tilePath: 'tides/bay_h024_f048' },
    weather: Array.from({ length: 9 * 24 }, (_hour, index) => ({
      dateTime: day.plus({ hours: index - 48 }).toISO(),
      temperature: mark,
      cloudCoverPercentage: 10,
      uvIndex: 3,
      pressure: 30,
      precipitationProbability: 0,
      windSpeed: 7,
      windDirectionDegrees: 180,
      skyCondition: 'Sunny',
    })),
  };
}

/** At a place that isn't in the catalogue, below a dam. */
function placeConditionsOf(date: string | null) {
  const { weather } = conditionsOf(lakes[0]!, date);
  const generationSchedule = [{ date: weather[48]!.dateTime, generators: 2 }];
  return { weather, outflowGenerationSchedule: { generationSchedule } };
}

function answer({ path }: FakeRequest) {
  const { pathname, searchParams } = new URL(path, 'http://service');
  if (pathname === '/v1/Lakes') return { status: 200, data: lakes };
  if (pathname === '/v1.0/Conditions') return { status: 200, data: placeConditionsOf(searchParams.get('date')) };
  const lake = lakes.find(({ id }) => pathname === `/v1.0/Conditions/${id}`);
  return lake ? { status: 200, data: conditionsOf(lake, searchParams.get('date')) } : { status: 404 };
}

/** Collects every moment at which the screen would show one lake or day with the weather or water of another. */
function watchForMixes(uiStore: UIStore) {
  const mixes: unknown[] = [];
  autorun(() => {
    const { selectedLake, backCastDay, currentWeather, selectedLakeRecentLakeLevels } = uiStore;
    const marks = [currentWeather?.temperature, selectedLakeRecentLakeLevels?.[0]?.level];
    const expected = selectedLake && markOf(selectedLake.id, backCastDay);
    if (marks.some((mark) => mark !== undefined && mark !== expected))
      mixes.push([selectedLake?.id, backCastDay, marks]);
  });
  return mixes;
}

/** Starts the app with its real stores and databases over what the device holds. Its lakes lie behind the network. */
export function startApp({ isOnline = true } = {}) {
  // Without a network every request fails at once.
  const network: FakeNetwork = new FakeNetwork(answer, () => (network.isOnline ? Math.random() : 0));
  network.isOnline = isOnline;
  network.conditions = { ...network.conditions, maxDelayMs: 20 };
  baseApi.defaults.adapter = network.adapter;
  const stores = new RootStore();
  const { uiStore } = stores;
  const lake = (id: number) => uiStore.lakes!.find((each) => each.id === id)!;
  const hasAdvice = () =>
    vi.waitFor(() =>
      expect([uiStore.strategies, uiStore.currentStrategies, uiStore.tournamentPatterns]).not.toContain(null),
    );
  return { stores, uiStore, network, lake, hasAdvice, mixes: watchForMixes(uiStore) };
}
