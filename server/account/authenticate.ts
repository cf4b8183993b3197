import type { Request } from 'express';
import { Refusal } from '../refusals';
import type { Account, State, StateFile } from '../state';
import { findAccount } from './tokens';

function tokenOf(request: Request) {
  const [, token] = /^Bearer (\S+)$/.exec(request.get('Authorization') ?? '') ?? [];
  if (!token) throw new Refusal(401, 'Please sign in.');
  return token;
}

/** Changes the account that a request acts for. */
export function changeAccount<Result>(
  request: Request,
  state: StateFile,
  edit: (account: Account, current: State) => Result,
): Result {
  const token = tokenOf(request);
  return state.change((current) => {
    const { account, session, isArrival } = findAccount(current, token);
    if (isArrival) session.refreshTokens = session.refreshTokens.slice(-1);
    return edit(account, current);
  });
}

/** The account that a request acts for, to be read only. */
export function accountOf(request: Request, state: StateFile): Account {
  const { account, isArrival } = findAccount(state.current, tokenOf(request));
  return isArrival ? changeAccount(request, state, (changed) => changed) : account;
}
