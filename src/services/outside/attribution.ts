type Listener<Result> = (result: Result) => void;
type Remove = () => void;

export interface DeepLinkResult {
  deepLinkStatus: 'FOUND' | 'NOT_FOUND' | 'ERROR';
  data?: Readonly<Record<string, unknown>>;
}

interface Attribution {
  start(options: { devKey: string; appId: string; isDebug: boolean; onDeepLinkListener: boolean }): Promise<void>;
  setCustomerUserId(userId: string): void;
  logEvent(event: string, values: Readonly<Record<string, unknown>>): void;
  onInstallConversion(listener: Listener<unknown>): Remove;
  onAppOpenAttribution(listener: Listener<unknown>): Remove;
  onDeepLink(listener: Listener<DeepLinkResult>): Remove;
}

const neverCalls = () => () => undefined;

/** Which advertisement led to an install. Its SDK needs changes to the native builds: nothing is sent or found. */
export const attribution: Attribution = {
  start: async () => undefined,
  setCustomerUserId: () => undefined,
  logEvent: () => undefined,
  onInstallConversion: neverCalls,
  onAppOpenAttribution: neverCalls,
  onDeepLink: neverCalls,
};
