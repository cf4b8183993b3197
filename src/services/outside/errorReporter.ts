import type { Breadcrumb } from '@sentry/react-native';
import { config } from '@/config';

type Sentry = typeof import('@sentry/react-native');
type Work = (sentry: Sentry) => void;

const ignore = (): void => undefined;
let ask: (work: Work) => void = ignore;

/** The reporter must not fail its caller, nor report what it logs itself. */
function askSafely(sentry: Sentry): typeof ask {
  let isAsking = false;
  return (work) => {
    if (isAsking) return;
    isAsking = true;
    try {
      work(sentry);
    } catch (error) {
      console.warn('[errorReporter]', error);
    } finally {
      isAsking = false;
    }
  };
}

/** Reports of errors in the script. Its large package loads only in a build that has an address to report to. */
export const errorReporter = {
  /** `isWanted` is asked for the message of each uncaught error. What is reported while the package loads waits. */
  async start(isWanted: (message: unknown) => boolean): Promise<void> {
    if (!config.errorReporterDsn) return;
    const waiting: Work[] = [];
    ask = (work) => waiting.push(work);
    try {
      const sentry = await import('@sentry/react-native');
      sentry.init({
        dsn: config.errorReporterDsn,
        sendDefaultPii: config.sendDefaultPii,
        enableLogs: true,
        attachStacktrace: true,
        environment: 'production',
        beforeSend: (event) => {
          const uncaught = event.exception?.values?.filter(({ mechanism }) => mechanism?.handled === false) ?? [];
          return uncaught.every(({ value }) => isWanted(value)) ? event : null;
        },
      });
      ask = askSafely(sentry);
      waiting.forEach(ask);
    } catch (error) {
      ask = ignore;
      console.warn('[errorReporter] Failed to start', error);
    }
  },
  captureException(error: unknown, about?: { tags?: Record<string, string>; extra?: Record<string, unknown> }): void {
    ask((sentry) => sentry.captureException(error, about));
  },
  /** Takes what went to the error log: an error that comes first stands alone, anything else becomes one text. */
  captureLog(args: readonly unknown[]): void {
    const [first] = args;
    if (first instanceof Error) this.captureException(first);
    else ask((sentry) => sentry.captureMessage(args.map(String).join(' '), 'error'));
  },
  addBreadcrumb(breadcrumb: Pick<Breadcrumb, 'category' | 'message' | 'level' | 'data'>): void {
    ask((sentry) => sentry.addBreadcrumb(breadcrumb));
  },
  setUser(user: { id: string; email?: string } | null): void {
    ask((sentry) => sentry.setUser(user));
  },
  setContext(name: string, context: Record<string, unknown>): void {
    ask((sentry) => sentry.setContext(name, context));
  },
};
