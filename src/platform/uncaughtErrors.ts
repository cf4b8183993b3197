/** Drops the uncaught errors whose message is not wanted. The others go on to the handler that was there before. */
export function filterUncaughtErrors(isWanted: (message: unknown) => boolean): void {
  const previous = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error: Error | undefined, isFatal) => {
    if (isWanted(error?.message)) previous(error, isFatal);
  });
}
