export interface PushPermissionSource {
  /** 'granted', 'denied', or 'default' while nobody has asked. */
  get(): string;
  /** Shows the system's question, if it still may. */
  request(): Promise<string>;
}

/** The messages' SDK asks on phones. Without it there is nothing to ask for. */
export const pushPermission: PushPermissionSource = { get: () => 'denied', request: async () => 'denied' };
