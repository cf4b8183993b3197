import axios from 'axios';
import type { FakeNetwork } from './FakeNetwork';

const never = new Promise<never>(() => undefined);

/**
 * A phone whose app can be started and killed at any moment. Each start loads the app's modules anew; only the storage
 * stays. What a killed app still waits for never comes.
 */
export class FakeDevice {
  readonly keyValue = new Map<string, string>();
  readonly secureStore = new Map<string, string>();
  /** By name: the work that the next one waits for. */
  private readonly turns = new Map<string, Promise<unknown>>();
  /** What each tab does when another one has stored something. */
  private readonly tabs = new Map<FakeDevice, (() => void)[]>();
  private run = 0;
  /** Whoever waits for work of a killed app goes on. */
  private end = Promise.resolve();
  private finish = () => {};

  constructor(readonly network: FakeNetwork) {}

  /** A second tab of the same browser: an app of its own with the same storage. */
  openTab(): FakeDevice {
    const { keyValue, secureStore, turns, tabs } = this;
    return Object.assign(new FakeDevice(this.network), { keyValue, secureStore, turns, tabs });
  }

  async start() {
    const run = ++this.run;
    this.end = new Promise((resolve) => (this.finish = resolve));
    const whileRunning = async <T>(work: () => T | Promise<T>, delayMs = 0): Promise<T> => {
      await new Promise((resolve) => setTimeout(resolve, delayMs));
      try {
        return await (run === this.run ? work() : never);
      } finally {
        if (run !== this.run) await never;
      }
    };
    const texts = (store: Map<string, string>) => ({
      getMany: (keys: string[]) => whileRunning(() => keys.map((key) => store.get(key) ?? null), 1),
      get: (key: string) => whileRunning(() => store.get(key) ?? null, 1),
      set: (key: string, value: string) => whileRunning(() => void store.set(key, value), 3),
      remove: (keys: string | string[]) => whileRunning(() => [keys].flat().forEach((key) => store.delete(key)), 3),
    });
    vi.resetModules();
    vi.doMock('@/platform/keyValue', () => ({ keyValue: texts(this.keyValue) }));
    vi.doMock('@/platform/secureStore', () => ({ secureStore: texts(this.secureStore) }));
    const oneAtATime = (name: string, work: () => Promise<unknown>) => {
      if (run !== this.run) return never;
      const turn = (this.turns.get(name) ?? Promise.resolve()).then(work, work);
      this.turns.set(name, Promise.race([turn.catch(() => undefined), this.end]));
      return turn;
    };
    vi.doMock('@/platform/oneAtATime', () => ({ oneAtATime }));
    const otherTabs = {
      notify: () => this.tabs.forEach((listeners, tab) => tab !== this && listeners.forEach((listen) => listen())),
      onNotified: (listener: () => void) => this.tabs.set(this, [...(this.tabs.get(this) ?? []), listener]),
    };
    vi.doMock('@/platform/otherTabs', () => ({ otherTabs }));
    // Every client that the modules make takes this over.
    axios.defaults.adapter = (config) => whileRunning(() => this.network.adapter(config));
    const [{ CustomerIOService }, { AccountStore }, { ApplicationUserPropertiesService }] = await Promise.all([
      import('@/services/CustomerIOService'),
      import('../AccountStore'),
      import('@/services/ApplicationUserPropertiesService'),
    ]);
    const account = new AccountStore(new CustomerIOService());
    return { account, properties: new ApplicationUserPropertiesService(account) };
  }

  /** Ends the app without a word. */
  kill(): void {
    this.run++;
    this.finish();
    this.tabs.delete(this);
  }
}

export type FakeApp = Awaited<ReturnType<FakeDevice['start']>>;
