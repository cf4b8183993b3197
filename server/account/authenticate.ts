import type { Request } from 'express';
import { Refusal } from '../refusals';
import type { Account, State, StateFile } from '../state';
import { findAccount } from './tokens';

function tokenOf(request: Request) {
  const [, token] = /^Bearer (\S+)$/.exec(request.get('Authorization') ?? '') ?? [];
  if (!token) throw new Refusal(401, 'Please sign in.');
  return token;
}

/** In characters of the state file: a thousand lakes of one's own, or more. */
const maxSize = 1_000_000;
const sizeOf = (account: Account) => JSON.stringify(account).length;

/** Changes the account that a request acts for. One that is full can only shrink. */
export function changeAccount<Result>(
  request: Request,
  state: StateFile,
  edit: (account: Account, current: State) => Result,
): Result {
  const token = tokenOf(request);
  return state.change((current) => {
    const { account, session, isArrival } = findAccount(current, token);
    if (isArrival) session.refreshTokens = session.refreshTokens.slice(-1);
    const size = sizeOf(account);
    const result = edit(account, current);
    if (sizeOf(account) > Math.max(size, maxSize)) throw new Refusal(413, 'This account is full.');
    return result;
  });
}

/** The account that a request acts for, to be read only. */
export function accountOf(request: Request, state: StateFile): Account {
  const { account, isArrival } = findAccount(state.current, tokenOf(request));
  return isArrival ? changeAccount(request, state, (changed) => changed) : account;
}
