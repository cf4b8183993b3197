import { filterUncaughtErrors } from '@/platform/uncaughtErrors';
import { errorReporter } from './outside/errorReporter';

/** A refused request is no fault of the app, wherever its failure surfaces. */
const isWanted = (message: unknown) => !String(message).includes('403');

/** Sends the error log and the uncaught errors to the error reporter. Call it once. */
export function installErrorReporting(): void {
  void errorReporter.start(isWanted);

  const log = console.error;
  console.error = (...args: unknown[]) => {
    log(...args);
    errorReporter.captureLog(args);
  };

  filterUncaughtErrors(isWanted);
}
