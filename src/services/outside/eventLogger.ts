interface EventLogger {
  logEvent(event: string, properties: Readonly<Record<string, unknown>>): Promise<void>;
}

/** The analytics of the platform's vendor. Its SDK needs a project file in the native builds: nothing is recorded. */
export const eventLogger: EventLogger = {
  logEvent: async () => undefined,
};
