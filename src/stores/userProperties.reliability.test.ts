import { FakeAccountService } from './testing/FakeAccountService';
import { type FakeApp, FakeDevice } from './testing/FakeDevice';
import { during, useFakeClock, wait } from './testing/fakeClock';
import { FakeNetwork, goodNetwork, seededRandom } from './testing/FakeNetwork';
import { FAVORITES, SETTLING_MS } from '@/services/userProperties/lists';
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

/**
 * SEED=7 plays another run, SEED=1-1000 the first thousand. Five of those fail, for the service can neither take both
 * lists at once nor refuse an outdated write: a device's last look finds half of another one's change to the same lake
 * and takes that for a loss, or the request of a killed app arrives after a newer one.
 */
const [firstSeed = 1, lastSeed = firstSeed] = (process.env.SEED ?? '1-6').split('-').map(Number);
const seeds = Array.from({ length: lastSeed - firstSeed + 1 }, (_, index) => firstSeed + index);

const LAKES = [1, 2, 3, 4];

interface Tap {
  lake: number;
  isStarred: boolean;
  network: FakeNetwork;
  time: number;
  /** When its device had nothing left to send. */
  arrivedAt?: number;
}

/** What a user did: the newest value of each key, and every tap on a star that wasn't refused. */
class Wanted {
  readonly newest = new Map<string, PropertyValue | null>();
  readonly taps = new Set<Tap>();

  /** The service keeps no order of taps. One on another device is the later one once the first has arrived and settled. */
  private outcomesOf(lake: number): boolean[] {
    const taps = [...this.taps].filter((tap) => tap.lake === lake);
    const last = taps.filter(({ network, arrivedAt = Infinity }, index) =>
      taps.slice(index + 1).every((later) => later.network !== network && later.time <= arrivedAt + SETTLING_MS),
    );
    return last.length ? last.map(({ isStarred }) => isStarred) : [false];
  }

  /** Where either of two taps may win, the one counts that the service has. */
  valuesBeside(stored: unknown) {
    const favorites = LAKES.filter((lake) => {
      const isStored = inOrder(stored).includes(lake);
      return this.outcomesOf(lake).includes(isStored) ? isStored : !isStored;
    });
    return { ...Object.fromEntries(this.newest), favorites };
  }
  valuesOf(read: (key: string) => PropertyValue | null | undefined) {
    const values = [...this.newest.keys()].map((key) => [key, read(key) ?? null] as const);
    return { ...Object.fromEntries(values), favorites: inOrder(read(FAVORITES)) };
  }
}

const inOrder = (list: unknown) => [...((list ?? []) as number[])].sort((a, b) => a - b);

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
    }));
    for (const place of places) {
      place.app = await place.device.start();
      await during(service.signIn(place.app.account, 'ann'));
    }
    // Only now: packages draw numbers as well when they first load.
    vi.spyOn(Math, 'random').mockImplementation(random);

    const signIn = async ({ account, properties }: FakeApp, accountId: string) => {
      await during(account.clearAllTokens());
      void service.signIn(account, accountId);
      while (properties.accountId !== accountId) await wait(100);
    };
    const wantedIn = ({ account }: FakeApp) => wanted[account.accountId as keyof typeof wanted];

    const noteArrivals = () => {
      for (const { app, device } of places) {
        if (!app || app.properties.pendingOperationsCount) continue;
        for (const tap of wantedIn(app).taps) if (tap.network === device.network) tap.arrivedAt ??= Date.now();
      }
    };

    const act = async (place: (typeof places)[number]) => {
      const { device, keys } = place;
      const { network } = device;
      const app = (place.app ??= await device.start());
      await wait(100); // nobody taps before the app shows
      const { newest, taps } = wantedIn(app);
      const action = random();
      if (action < 0.15) {
        const key = pick(keys);
        const shown = () => newest.set(key, app.properties.getCachedValue(key));
        // At a sign-in the phone gives back what the account has lost, and the browser may have deleted it.
        const work =
          device !== phone || random() < 0.8
            ? app.properties.setProperty(key, `${key} at ${Date.now()}`)
            : app.properties.deleteProperty(key);
        shown();
        work.catch(shown);
      } else if (action < 0.6) {
        const lake = pick(LAKES);
        const tap = { lake, isStarred: !listOf(app, FAVORITES).includes(lake), network, time: Date.now() };
        taps.add(tap);
        toggleFavorite(app, lake).catch(() => taps.delete(tap));
      } else if (action < 0.72) {
        device.kill();
        place.app = null;
      } else if (action < 0.84) {
        network.isOnline = !network.isOnline;
      } else if (action < 0.89) {
        network.conditions = pick([goodNetwork, badNetwork]);
      } else if (action < 0.95) {
        activate(app);
      } else if (device === phone) {
        await signIn(app, app.account.accountId === 'ann' ? 'bob' : 'ann');
      }
    };

    const comeToRest = async () => {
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
        noteArrivals();
      }
    };

    // The next tap on a lake would hide what went wrong with it, so there are several short rounds.
    for (let round = 0; round < 6; round++) {
      for (const { device } of places) device.network.conditions = pick([goodNetwork, badNetwork]);
      let place = pick(places);
      for (let step = 0; step < 25; step++) {
        await act(place);
        await wait(100 + random() * pick([500, 5000, 5000, 60_000]));
        noteArrivals();
        if (random() < 0.7) continue;
        // The device is put away: perhaps closed, perhaps to be opened again without a signal.
        if (random() < 0.5) {
          place.device.kill();
          place.app = null;
          place.device.network.isOnline = random() < 0.5;
        }
        await wait(random() * pick([0, 300_000, 3 * HOUR]));
        place = pick(places);
      }
      await comeToRest();

      const { ann, bob } = wanted;
      const ofAnn = ann.valuesBeside(service.valueOf('ann', FAVORITES));
      expect({
        service: ann.valuesOf((key) => service.valueOf('ann', key)),
        places: places.map(({ app }) => ann.valuesOf(app!.properties.getCachedValue)),
        bob: bob.valuesOf((key) => service.valueOf('bob', key)),
      }).toEqual({
        service: ofAnn,
        places: places.map(() => ofAnn),
        bob: bob.valuesBeside(service.valueOf('bob', FAVORITES)),
      });
    }
  },
);
