/** Call it once in a test file: each test runs by a clock of its own and keeps the log quiet. */
export function useFakeClock(): void {
  beforeEach(() => {
    vi.useFakeTimers({ now: Date.UTC(2026, 4, 1), toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    for (const method of ['error', 'warn'] as const) vi.spyOn(console, method).mockReturnValue();
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });
}

export const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** Lets the clock run until the work is done, for an hour at most. */
export async function during<T>(work: Promise<T>): Promise<T> {
  let isDone = false;
  void work.catch(() => undefined).then(() => (isDone = true));
  for (const end = Date.now() + 3_600_000; !isDone && Date.now() < end;) await wait(100);
  return work;
}
