type Properties = Readonly<Record<string, string | number | boolean>>;

interface Analytics {
  start(appVersion: string): void;
  setUserId(userId: string): void;
  /** Properties of the user. `setOnce` keeps the first value that ever arrived. */
  identify(changes: { set?: Properties; setOnce?: Properties; unset?: readonly string[] }): void;
  track(event: string, properties: Readonly<Record<string, unknown>>): void;
}

/** Product analytics. No SDK is connected yet: nothing is recorded. */
export const analytics: Analytics = {
  start: () => undefined,
  setUserId: () => undefined,
  identify: () => undefined,
  track: () => undefined,
};
