import { FakeAccountService } from './testing/FakeAccountService';
import { type FakeApp, FakeDevice } from './testing/FakeDevice';
import { during, useFakeClock, wait } from './testing/fakeClock';
import { FakeNetwork, goodNetwork, seededRandom } from './testing/FakeNetwork';
import { FAVORITES } from '@/services/userProperties/lists';
import type { PropertyValue } from '@/services/userProperties/types';

const ACCOUNT = 'ann';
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

/**
 * Two devices that change the stars in the same seconds can undo each other. The next look, within minutes, shows that.
 * Hours later nobody could tell it from a change of mind, so until then the device keeps its signal and its user.
 */
const isSettling = ({ keyValue }: FakeDevice) => [...keyValue.values()].some((text) => text.includes('"storedAt"'));

const inOrder = (list: unknown) => [...((list ?? []) as number[])].sort((a, b) => a - b);

/** What a user did last: the newest value of each key, and of each lake whether it has a star. */
class Wanted {
  readonly newest = new Map<string, PropertyValue | null>();
  readonly starred = new Map<number, boolean>();

  get values() {
    const favorites = [...this.starred].filter(([, isStarred]) => isStarred).map(([lake]) => lake);
    return { ...Object.fromEntries(this.newest), favorites: inOrder(favorites) };
  }
  valuesOf(read: (key: string) => PropertyValue | null | undefined) {
    const values = [...this.newest.keys()].map((key) => [key, read(key) ?? null] as const);
    return { ...Object.fromEntries(values), favorites: inOrder(read(FAVORITES)) };
  }
}

test.each(seeds)(
  'a phone that two share and a browser with two tabs end with the newest values, seed %i',
  { timeout: 120_000 },
  async (seed) => {
    const random = seededRandom(seed);
    const pick = <T>(items: readonly T[]) => items[Math.floor(random() * items.length)]!;
    const service = new FakeAccountService();
    const wanted = { ann: new Wanted(), bob: new Wanted() };

    const [phone, browser] = [0, 1].map(() => new FakeDevice(new FakeNetwork(service.answer, random)));
    const places = [phone!, browser!, browser!.openTab()].map((device, index) => ({
      device,
      app: null as FakeApp | null,
      keys: ['species', 'product', 'lake'].map((name) => `${name}_${Math.min(index, 1)}`),
      lakes: [1, 2, 3, 4].map((id) => 10 * Math.min(index, 1) + id),
    }));
    for (const place of places) {
      place.app = await place.device.start();
      await during(service.signIn(place.app.account, 'ann'));
    }
    for (const { device } of places) device.network.conditions = badNetwork;
    // Only now: packages draw numbers as well when they first load.
    vi.spyOn(Math, 'random').mockImplementation(random);

    const signIn = async ({ account, properties }: FakeApp, accountId: string) => {
      await during(account.clearAllTokens());
      void service.signIn(account, accountId);
      while (properties.accountId !== accountId) await wait(100);
    };

    let inHand = places[0]!;
    for (let step = 0; step < 60; step++) {
      const place = pick(places);
      if (place.device.network !== inHand.device.network) await wait(60_000); // nobody uses two devices at once
      inHand = place;
      const { device, keys, lakes } = place;
      const app = (place.app ??= await device.start());
      await wait(100); // nobody taps before the app shows
      const accountId = app.account.accountId as keyof typeof wanted;
      const { newest, starred } = wanted[accountId];
      const action = random();
      if (action < 0.35) {
        const key = pick(keys);
        const shown = () => newest.set(key, app.properties.getCachedValue(key));
        // At a sign-in the phone gives back what the account has lost, and the browser may have deleted it.
        const work =
          device !== phone || random() < 0.8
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
      } else if (action >= 0.95 || isSettling(device)) {
        device.network.isOnline ||= isSettling(device);
        activate(app);
      } else if (action < 0.8) {
        device.kill();
        place.app = null;
      } else if (action < 0.9) {
        device.network.isOnline = !device.network.isOnline;
      } else if (device === phone) {
        await signIn(app, accountId === 'ann' ? 'bob' : 'ann');
      }
      await wait(100 + random() * pick([500, 5000, 60_000, 60_000, 3 * HOUR]));
    }

    for (const place of places) {
      Object.assign(place.device.network, { isOnline: true, conditions: goodNetwork });
      place.app ??= await place.device.start();
    }
    // What waits on the phone for one of the two goes out once that one is back.
    for (const accountId of ['ann', 'bob', 'ann']) {
      await wait(HOUR);
      await signIn(places[0]!.app!, accountId);
      for (const { app } of places) activate(app!);
      await wait(60_000);
    }

    const { ann, bob } = wanted;
    expect({
      service: ann.valuesOf((key) => service.valueOf('ann', key)),
      places: places.map(({ app }) => ann.valuesOf(app!.properties.getCachedValue)),
      bob: bob.valuesOf((key) => service.valueOf('bob', key)),
    }).toEqual({ service: ann.values, places: places.map(() => ann.values), bob: bob.values });
  },
);
