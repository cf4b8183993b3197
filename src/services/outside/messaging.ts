import { pushPermission } from '@/platform/pushPermission';
import type { ValueOf } from '@/types';

export const PushPermission = { Granted: 'GRANTED', Denied: 'DENIED', NotDetermined: 'NOTDETERMINED' } as const;
export type PushPermission = ValueOf<typeof PushPermission>;

type Properties = Readonly<Record<string, unknown>>;

interface Messaging {
  start(options: {
    cdpApiKey: string;
    region: 'US' | 'EU';
    logLevel: 'none' | 'error' | 'info' | 'debug';
    trackApplicationLifecycleEvents: boolean;
    inApp: { siteId: string };
  }): Promise<void>;
  identify(userId: string): Promise<void>;
  clearIdentity(): Promise<void>;
  track(event: string, properties: Properties): Promise<void>;
  setProfileAttributes(attributes: Properties): Promise<void>;
  /** Null: push messages can't come, so there is nothing to ask for. */
  getPushPermission(): Promise<PushPermission | null>;
  /** Shows the system's question. The rights matter on iOS only. */
  requestPushPermission(rights: { sound: boolean; badge: boolean }): Promise<PushPermission | null>;
  /** Null until the system has given the device a token. */
  getDeviceToken(): Promise<string | null>;
  registerDeviceToken(token: string): Promise<void>;
}

const answers: Record<string, PushPermission> = { granted: PushPermission.Granted, denied: PushPermission.Denied };
const permissionOf = (answer: string | undefined) =>
  answer === undefined ? null : (answers[answer] ?? PushPermission.NotDetermined);

/** Push and in-app messages. Their SDK needs push set up in the native builds: nothing is sent. */
export const messaging: Messaging = {
  start: async () => undefined,
  identify: async () => undefined,
  clearIdentity: async () => undefined,
  track: async () => undefined,
  setProfileAttributes: async () => undefined,
  getPushPermission: async () => permissionOf(pushPermission?.get()),
  requestPushPermission: async () => permissionOf(await pushPermission?.request()),
  getDeviceToken: async () => null,
  registerDeviceToken: async () => undefined,
};
