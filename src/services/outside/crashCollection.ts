interface CrashCollection {
  setCollectionEnabled(isEnabled: boolean): Promise<void>;
  setUserId(userId: string): Promise<void>;
  setAttribute(key: string, value: string): Promise<void>;
  setAttributes(attributes: Readonly<Record<string, string>>): Promise<void>;
  log(message: string): void;
  recordError(error: Error): void;
  /** Ends the app. */
  crash(): void;
}

/** Reports of native crashes. Its SDK needs a project file in the native builds: nothing is collected. */
export const crashCollection: CrashCollection = {
  setCollectionEnabled: async () => undefined,
  setUserId: async () => undefined,
  setAttribute: async () => undefined,
  setAttributes: async () => undefined,
  log: () => undefined,
  recordError: () => undefined,
  crash: () => undefined,
};
