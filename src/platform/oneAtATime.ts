import { takeTurns } from '@/helpers/takeTurns';

const inTurn = takeTurns();

/** Work under one name runs one after another. In a browser that counts for all tabs. */
export const oneAtATime = <T>(name: string, work: () => Promise<T>): Promise<T> => inTurn(work, name);
