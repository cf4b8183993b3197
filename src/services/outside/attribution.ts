export interface DeepLinkResult {
  deepLinkStatus: 'FOUND' | 'NOT_FOUND' | 'ERROR';
  data?: Readonly<Record<string, unknown>>;
}

interface Attribution {
  start(options: { devKey: string; appId: string; isDebug: boolean; onDeepLinkListener: boolean }): Promise<void>;
  setCustomerUserId(userId: string): void;
  logEvent(event: string, values: Readonly<Record<string, unknown>>): void;
  /** Returns what ends it. */
  onDeepLink(listener: (result: DeepLinkResult) => void): () => void;
}

/** Which advertisement led to an install. Its SDK needs changes to the native builds: nothing is sent or found. */
export const attribution: Attribution = {
  start: async () => undefined,
  setCustomerUserId: () => undefined,
  logEvent: () => undefined,
  onDeepLink: () => () => undefined,
};
