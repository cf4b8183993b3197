import { takeTurns } from '@/helpers/takeTurns';

const inTurn = takeTurns();

/** Without a secure address browsers give pages no locks, and tabs can't wait for each other. */
export const oneAtATime = <T>(name: string, work: () => Promise<T>): Promise<T> =>
  'locks' in navigator ? navigator.locks.request(name, work) : inTurn(work, name);
