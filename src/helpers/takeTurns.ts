/** Gives what runs work one after another, whatever becomes of each. Under another name work takes turns of its own. */
export function takeTurns() {
  const last = new Map<string, Promise<unknown>>();
  return <T>(work: () => Promise<T>, name = ''): Promise<T> => {
    const turn = (last.get(name) ?? Promise.resolve()).then(work, work);
    last.set(name, turn);
    return turn;
  };
}
