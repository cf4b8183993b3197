/*
 * Answers requests for tokens and user properties from memory, in the form in which `FakeNetwork`
 * calls a service. Tokens aren't stored: `accountReply` writes the account and the end into the
 * text and `accountOf` reads them back, so several tokens of one account hold side by side until
 * the clock passes their ends. `answer` works on the same `properties` that `put`, `valueOf` and
 * `valuesOf` reach without a token, which lets a test prepare or inspect what the service holds.
 */
import { authenticatedEndpoints, endpoints } from '@/services/endpoints';
import type { PropertyValue, UserPropertyRecord } from '@/services/userProperties/types';
import type { AccountStore } from '../AccountStore';
import type { FakeAnswer, FakeRequest } from './FakeNetwork';

const userProperties = `/v1.0/${authenticatedEndpoints.userProperties}`;
/**
 * One hour; the refresh token below lasts 30 * 24 of these, which is 30 days.
 */
const ACCESS_MS = 3_600_000;
const REFRESH_MS = 30 * 24 * ACCESS_MS;

/** The web service as far as accounts and their properties go. A token names its account and when it ends. */
export class FakeAccountService {
  readonly properties = new Map<string, Map<string, UserPropertyRecord>>();

  /** What signing in and refreshing answer. */
  accountReply(accountId: string) {
    // With the clock at 0, account `7` gets `access:7:3600000`. The ISO dates in the reply come
    // from the same two numbers, so they agree with the tokens.
    const [accessEnd, refreshEnd] = [Date.now() + ACCESS_MS, Date.now() + REFRESH_MS];
    return {
      isSuccess: true,
      accessToken: `access:${accountId}:${accessEnd}`,
      refreshToken: `refresh:${accountId}:${refreshEnd}`,
      accessTokenExpiration: new Date(accessEnd).toISOString(),
      refreshTokenExpiration: new Date(refreshEnd).toISOString(),
      accountId,
      email: `${accountId}@example.com`,
      isEmailVerified: true,
      isOptedInToEmailMarketing: true,
      isOptedInToPushNotifications: false,
    };
  }

  /** Signs a store in as if the user had typed the right password. */
  async signIn(account: AccountStore, accountId: string): Promise<void> {
    await account.initializationPromise;
    await account.login(this.accountReply(accountId));
  }

  /**
   * An arrow function in a field, so it can be handed over as a plain function and keep `this`.
   */
  readonly answer = ({ method, path, token, body }: FakeRequest): FakeAnswer => {
    // Comes before the access check, because a client refreshes when its access token may have
    // ended already.
    if (path === endpoints.refreshToken) {
      const accountId = accountOf('refresh', body.refreshToken);
      return accountId ? { status: 200, data: this.accountReply(accountId) } : { status: 401 };
    }
    const accountId = accountOf('access', token);
    if (!accountId) return { status: 401 };
    if (path === userProperties) return { status: 200, data: [...this.recordsOf(accountId).values()] };
    if (path.startsWith(userProperties)) {
      // The extra 1 skips the slash: what follows it, say `a%20b`, becomes the key `a b`.
      const key = decodeURIComponent(path.slice(userProperties.length + 1));
      if (method === 'PUT') return { status: 200, data: this.put(accountId, key, body.value) };
      // Read before the deletion, so a DELETE answers with the record it removes, and a second one
      // gets 404.
      const record = this.recordsOf(accountId).get(key);
      if (method === 'DELETE') this.recordsOf(accountId).delete(key);
      return record ? { status: 200, data: record } : { status: 404 };
    }
    return { status: 404 };
  };

  put(accountId: string, key: string, value: PropertyValue): UserPropertyRecord {
    const now = new Date().toISOString();
    // Overwriting keeps the first creation time; just `updatedAt` moves on.
    const createdAt = this.recordsOf(accountId).get(key)?.createdAt ?? now;
    const record = { id: 1, applicationUserId: 1, key, value, createdAt, updatedAt: now };
    this.recordsOf(accountId).set(key, record);
    return record;
  }

  valueOf(accountId: string, key: string): PropertyValue | undefined {
    return this.recordsOf(accountId).get(key)?.value;
  }

  valuesOf(accountId: string): Record<string, PropertyValue> {
    return Object.fromEntries([...this.recordsOf(accountId)].map(([key, { value }]) => [key, value]));
  }

  /**
   * Stores the new map at once, so that a later write to the returned map lands in `properties`.
   * Even a mere read therefore leaves an empty map for an unknown account.
   */
  private recordsOf(accountId: string): Map<string, UserPropertyRecord> {
    const records = this.properties.get(accountId) ?? new Map<string, UserPropertyRecord>();
    this.properties.set(accountId, records);
    return records;
  }
}

/**
 * The kind must match, so an access token can't refresh. A missing token or end fails too, as
 * `Number(undefined)` is NaN and no comparison with it holds. Account ids must not contain a
 * colon, or the parts shift.
 */
function accountOf(kind: string, token: string | null): string | null {
  const [tokenKind, accountId, end] = token?.split(':') ?? [];
  return tokenKind === kind && Number(end) > Date.now() ? accountId! : null;
}
