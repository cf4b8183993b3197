/*
 * Issues random tokens for sessions and for links, and later finds what a presented token belongs
 * to. The state keeps just a SHA-256 hash and an expiry, so a lookup hashes the presented text and
 * compares. Opening, refreshing, issuing and redeeming change the state object they are given,
 * while the find functions only read it. A refresh leaves two refresh tokens in the session until
 * findAccount reports the arrival, upon which its caller can drop the older one.
 */
import { createHash, randomBytes } from 'node:crypto';
import { Refusal } from '../refusals';
import type { Account, State, Ticket } from '../state';

const minute = 60_000;
const day = 24 * 60 * minute;
const lifetimes = { access: 15 * minute, refresh: 90 * day };

export const hashOf = (token: string) => createHash('sha256').update(token).digest('base64url');
const isAlive = ({ expires }: { expires: number }) => expires > Date.now();

function makeToken(lifetime: number) {
  const token = randomBytes(32).toString('base64url');
  return { token, stored: { hash: hashOf(token), expires: Date.now() + lifetime } };
}

/** Who signs in on more devices is signed out on the first. */
const maxSessions = 50;

type Session = Account['sessions'][number];

function issuePair(session: Session) {
  const access = makeToken(lifetimes.access);
  const refresh = makeToken(lifetimes.refresh);
  // Older access tokens stay valid until they expire, so requests already under way survive a
  // refresh. The new one must come last, because findAccount takes the last as the newest.
  session.accessTokens = [...session.accessTokens.filter(isAlive), access.stored];
  session.refreshTokens.push(refresh.stored);
  return {
    accessToken: access.token,
    refreshToken: refresh.token,
    accessTokenExpiration: new Date(access.stored.expires).toISOString(),
    refreshTokenExpiration: new Date(refresh.stored.expires).toISOString(),
  };
}

function findSession(state: State, kind: 'accessTokens' | 'refreshTokens', token: string) {
  const hash = hashOf(token);
  for (const account of state.accounts) {
    for (const session of account.sessions) {
      // Searching one kind keeps a refresh token from passing as an access token. The stored
      // object itself is returned, not a copy, so callers can compare it by identity.
      const used = session[kind].find((stored) => stored.hash === hash && isAlive(stored));
      if (used) return { account, session, used };
    }
  }
  throw new Refusal(401, 'Please sign in again.');
}

export function openSession(account: Account) {
  const session: Session = { accessTokens: [], refreshTokens: [] };
  const others = account.sessions.filter(({ refreshTokens }) => refreshTokens.some(isAlive));
  // The new session goes last, so the cut takes the oldest: with 50 live others, the first of the
  // 51 goes.
  account.sessions = [...others, session].slice(-maxSessions);
  return issuePair(session);
}

/** The used token stays good until the new pair has been used, in case the answer gets lost. */
export function refreshSession(state: State, refreshToken: string) {
  const { account, session, used } = findSession(state, 'refreshTokens', refreshToken);
  // Keeps the presented token alone; issuePair then adds the new one, which makes the length of 2
  // that findAccount looks for.
  session.refreshTokens = [used];
  return { account, pair: issuePair(session) };
}

/** The account that an access token belongs to. `isArrival`: the newest pair is in use, so it has arrived. */
export function findAccount(state: State, accessToken: string) {
  const { account, session, used } = findSession(state, 'accessTokens', accessToken);
  return { account, session, isArrival: session.refreshTokens.length > 1 && used === session.accessTokens.at(-1) };
}

/** The returned text is the only copy. */
export function issueTicket(state: State, ticket: Pick<Ticket, 'purpose' | 'email' | 'accountId'>) {
  const { token, stored } = makeToken(ticket.purpose === 'verify' ? 7 * day : 60 * minute);
  state.tickets = [...state.tickets.filter(isAlive), { ...stored, ...ticket }];
  return token;
}

export function findTicket(state: State, purpose: Ticket['purpose'], token: string) {
  const hash = hashOf(token);
  const ticket = state.tickets.find((known) => known.purpose === purpose && known.hash === hash && isAlive(known));
  if (!ticket) throw new Refusal(401, 'This link has expired or was used before.');
  return ticket;
}

/** For links that work once. */
export function redeemTicket(state: State, purpose: Ticket['purpose'], token: string) {
  const ticket = findTicket(state, purpose, token);
  state.tickets = state.tickets.filter((known) => known !== ticket);
  return ticket;
}
