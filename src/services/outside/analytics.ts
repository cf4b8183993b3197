import { config } from '@/config';
import { untilLoaded } from '@/helpers/untilLoaded';

type Amplitude = typeof import('@amplitude/analytics-react-native');
type Properties = Readonly<Record<string, string | number | boolean>>;

let amplitude: Promise<Amplitude> | undefined;

/** Calls keep their order. Without a key there is nobody to ask. */
function ask(work: (amplitude: Amplitude) => unknown): void {
  amplitude?.then(work).catch((error: unknown) => console.warn('[analytics]', error));
}

/** Product analytics. The package loads only in a build that has a key. */
export const analytics = {
  start(appVersion: string): void {
    if (!config.analyticsKey) return;
    amplitude = untilLoaded(() => import('@amplitude/analytics-react-native'));
    ask(({ init }) => init(config.analyticsKey, undefined, { appVersion, disableCookies: true }));
  },
  setUserId(userId: string): void {
    ask((sdk) => sdk.setUserId(userId));
  },
  /** Properties of the user. `setOnce` keeps the first value that ever arrived. */
  identify(changes: { set?: Properties; setOnce?: Properties; unset?: readonly string[] }): void {
    ask((sdk) => {
      const identity = new sdk.Identify();
      for (const [name, value] of Object.entries(changes.set ?? {})) identity.set(name, value);
      for (const [name, value] of Object.entries(changes.setOnce ?? {})) identity.setOnce(name, value);
      for (const name of changes.unset ?? []) identity.unset(name);
      sdk.identify(identity);
    });
  },
  track(event: string, properties: Readonly<Record<string, unknown>>): void {
    ask((sdk) => sdk.track(event, properties));
  },
};
