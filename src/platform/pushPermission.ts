export interface PushPermissionSource {
  /** 'granted', 'denied', or 'default' while nobody has asked. */
  get(): string;
  /** Shows the system's question, if it still may. */
  request(): Promise<string>;
}

/** Phones ask through the messages' SDK, which isn't built in. */
export const pushPermission: PushPermissionSource | null = null;
