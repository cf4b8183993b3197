/** Drops the uncaught errors whose message is not wanted, before the page's other handlers and the console see them. */
export function filterUncaughtErrors(isWanted: (message: unknown) => boolean): void {
  const filter = (event: Event, message: unknown) => {
    if (isWanted(message)) return;
    event.stopImmediatePropagation();
    event.preventDefault();
  };
  addEventListener('error', (event) => filter(event, event.message), { capture: true });
  addEventListener('unhandledrejection', (event) => filter(event, event.reason?.message), { capture: true });
}
