import { FakeAccountService } from './testing/FakeAccountService';
import { type FakeApp, FakeDevice } from './testing/FakeDevice';
import { during, useFakeClock, wait } from './testing/fakeClock';
import { FakeNetwork, goodNetwork, seededRandom } from './testing/FakeNetwork';
import { FAVORITES } from '@/services/userProperties/lists';
import type { PropertyValue } from '@/services/userProperties/types';

const ACCOUNT = 'angler';
const HOUR = 3_600_000;
const badNetwork = { maxDelayMs: 15_000, dropped: 0.2, cut: 0.15, failed: 0.05, refused: 0.03 };

/** What the app does whenever it comes to the front. */
function activate({ account, properties }: FakeApp) {
  void account.ensureActiveAccessToken();
  void account.fetchCommunicationPreferences();
  void properties.checkForServerChanges();
}

const listOf = ({ properties }: FakeApp, key: string) => (properties.getCachedValue(key) ?? []) as number[];

/** Stars a lake, or takes its star away, as the lake list does. */
async function toggleFavorite(app: FakeApp, lake: number) {
  const { properties } = app;
  const favorites = listOf(app, FAVORITES);
  const isFavorite = favorites.includes(lake);
  const next = isFavorite ? favorites.filter((id) => id !== lake) : [...favorites, lake];
  await properties.setProperty(FAVORITES, next);
}

useFakeClock();

test('a refused star leaves alone what another device starred meanwhile', async () => {
  const service = new FakeAccountService();
  const [phone, tablet] = [0, 1].map(() => new FakeDevice(new FakeNetwork(service.answer, () => 0.5))) as [
    FakeDevice,
    FakeDevice,
  ];
  const [onPhone, onTablet] = [await phone.start(), await tablet.start()];
  for (const { account } of [onPhone, onTablet]) await during(service.signIn(account, ACCOUNT));

  phone.network.conditions = { ...goodNetwork, maxDelayMs: 15_000, failed: 1 };
  const refused = expect(onPhone.properties.setProperty(FAVORITES, [11])).rejects.toThrow('503');
  await wait(100);
  phone.network.conditions = goodNetwork;
  await during(onTablet.properties.setProperty(FAVORITES, [1, 2]));
  await during(onPhone.properties.checkForServerChanges());
  await during(refused);
  expect(listOf(onPhone, FAVORITES)).toEqual([1, 2]);

  await during(onPhone.properties.setProperty(FAVORITES, [1, 2, 12]));
  await wait(HOUR);
  expect(service.valuesOf(ACCOUNT)).toEqual({ [FAVORITES]: [1, 2, 12] });
});

test('the next account gets only what was done while nobody was signed in', async () => {
  const service = new FakeAccountService();
  const device = new FakeDevice(new FakeNetwork(service.answer));
  const { account, properties } = await device.start();
  await during(service.signIn(account, 'ann'));
  await during(properties.setProperties({ [FAVORITES]: [36], species: 'of Ann' }));
  device.network.isOnline = false;
  await during(properties.setProperty('late', 'of Ann'));
  await during(account.clearAllTokens());
  expect(properties.getCachedValue(FAVORITES)).toEqual([36]);
  await during(properties.setProperty(FAVORITES, [36, 7]));

  device.network.isOnline = true;
  await during(service.signIn(account, 'bob'));
  await wait(HOUR);
  expect(service.valuesOf('bob')).toEqual({ [FAVORITES]: [7] });
  expect(properties.getCachedValue('species')).toBeNull();

  await during(account.clearAllTokens());
  await during(service.signIn(account, 'ann'));
  await wait(HOUR);
  expect(service.valuesOf('ann')).toEqual({ [FAVORITES]: [36], species: 'of Ann', late: 'of Ann' });
});

/** SEED=7 plays another run, SEED=1-1000 the first thousand. */
const [firstSeed = 1, lastSeed = firstSeed] = (process.env.SEED ?? '1-3').split('-').map(Number);
const seeds = Array.from({ length: lastSeed - firstSeed + 1 }, (_, index) => firstSeed + index);

test.each(seeds)(
  'two devices on a bad network end with the newest values, seed %i',
  { timeout: 60_000 },
  async (seed) => {
    const random = seededRandom(seed);
    const pick = <T>(items: readonly T[]) => items[Math.floor(random() * items.length)]!;
    const service = new FakeAccountService();

    /** The newest value of each key, and of each lake whether it has a star. */
    const newest = new Map<string, PropertyValue | null>();
    const starred = new Map<number, boolean>();

    const devices = [0, 1].map((index) => ({
      device: new FakeDevice(new FakeNetwork(service.answer, random)),
      app: null as FakeApp | null,
      keys: ['species', 'product', 'lake'].map((name) => `${name}_${index}`),
      lakes: [1, 2, 3, 4].map((id) => 10 * index + id),
    }));
    const [first, second] = devices;
    for (const each of devices) {
      each.app = await each.device.start();
      await during(service.signIn(each.app.account, ACCOUNT));
      each.device.network.conditions = badNetwork;
    }
    // Only now: packages draw numbers as well when they first load.
    vi.spyOn(Math, 'random').mockImplementation(random);

    let inHand = first;
    for (let step = 0; step < 60; step++) {
      const each = pick(devices);
      if (each !== inHand) await wait(60_000); // one person, two devices
      inHand = each;
      const { device, keys, lakes } = each;
      const app = (each.app ??= await device.start());
      await wait(100); // nobody taps before the app shows
      const action = random();
      if (action < 0.35) {
        const key = pick(keys);
        const shown = () => newest.set(key, app.properties.getCachedValue(key));
        const work =
          random() < 0.8
            ? app.properties.setProperty(key, `${key} in step ${step}`)
            : app.properties.deleteProperty(key);
        shown();
        work.catch(shown);
      } else if (action < 0.7) {
        const lake = pick(lakes);
        const shown = () => starred.set(lake, listOf(app, FAVORITES).includes(lake));
        const work = toggleFavorite(app, lake);
        shown();
        work.catch(shown);
      } else if (action < 0.8) {
        device.kill();
        each.app = null;
      } else if (action < 0.9) {
        device.network.isOnline = !device.network.isOnline;
      } else {
        activate(app);
      }
      await wait(100 + random() * pick([500, 5000, 60_000, 60_000, 3 * HOUR]));
    }

    for (const each of devices) {
      Object.assign(each.device.network, { isOnline: true, conditions: goodNetwork });
      each.app ??= await each.device.start();
    }
    for (let round = 0; round < 4; round++) {
      await wait(HOUR);
      for (const { app } of devices) activate(app!);
      await wait(60_000);
    }

    const favorites = [...starred].filter(([, isStarred]) => isStarred).map(([lake]) => lake);
    const inOrder = (list: unknown) => [...((list ?? []) as number[])].sort((a, b) => a - b);
    const wanted = { ...Object.fromEntries(newest), favorites: inOrder(favorites) };
    const valuesOf = (read: (key: string) => PropertyValue | null | undefined) => ({
      ...Object.fromEntries([...newest.keys()].map((key) => [key, read(key) ?? null])),
      favorites: inOrder(read(FAVORITES)),
    });
    expect({
      server: valuesOf((key) => service.valueOf(ACCOUNT, key)),
      first: valuesOf(first!.app!.properties.getCachedValue),
      second: valuesOf(second!.app!.properties.getCachedValue),
    }).toEqual({ server: wanted, first: wanted, second: wanted });
  },
);
