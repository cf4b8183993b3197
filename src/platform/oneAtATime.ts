const turns = new Map<string, Promise<unknown>>();

/** Work under one name runs one after another. In a browser that counts for all tabs. */
export function oneAtATime<T>(name: string, work: () => Promise<T>): Promise<T> {
  const turn = (turns.get(name) ?? Promise.resolve()).then(work, work);
  turns.set(name, turn);
  return turn;
}
