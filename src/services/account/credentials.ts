import { keyValue } from '@/platform/keyValue';
import { otherTabs } from '@/platform/otherTabs';
import { StorageKey } from '@/platform/StorageKey';
import { secureStore } from '@/platform/secureStore';
import { addAuthBreadcrumb, reportCredentialsFailure } from './authReports';

/** The account's credentials as they are stored. The expiries are ISO texts in UTC. */
export interface StoredAuthData {
  accessToken: string;
  refreshToken: string;
  accessTokenExpirationISO: string;
  refreshTokenExpirationISO: string;
  accountId: string;
  email: string;
  isOptedInToEmailMarketing?: boolean;
  isOptedInToPushNotifications?: boolean;
}

/** Names the record in the secure store, and the copy in the clear that older versions kept in the key-value store. */
const KEY = StorageKey.credentials;
const LOAD_ATTEMPTS = 3;

/** The stored text as this app last read or wrote it. */
let known: string | null = null;

const isBoolean = (value: unknown) => typeof value === 'boolean';

/** Fails without repeating anything of the text: it may hold tokens. */
function validateAndParseAuthData(text: string): StoredAuthData {
  let data: Partial<StoredAuthData> | null;
  try {
    data = JSON.parse(text) as typeof data;
  } catch {
    throw new Error('Stored auth data is not valid JSON');
  }
  const { accessToken, refreshToken, accessTokenExpirationISO, refreshTokenExpirationISO, accountId, email } =
    data ?? {};
  if (
    !accessToken ||
    !refreshToken ||
    !accessTokenExpirationISO ||
    !refreshTokenExpirationISO ||
    !accountId ||
    !email
  ) {
    throw new Error('Stored auth data is missing required fields');
  }
  if ([accessTokenExpirationISO, refreshTokenExpirationISO].some((time) => Number.isNaN(Date.parse(time)))) {
    throw new Error('Stored auth data contains invalid expiration dates');
  }
  const { isOptedInToEmailMarketing, isOptedInToPushNotifications } = data ?? {};
  return {
    accessToken,
    refreshToken,
    accessTokenExpirationISO,
    refreshTokenExpirationISO,
    accountId,
    email,
    ...(isBoolean(isOptedInToEmailMarketing) && { isOptedInToEmailMarketing }),
    ...(isBoolean(isOptedInToPushNotifications) && { isOptedInToPushNotifications }),
  };
}

/** The credentials' place on the device. Nothing here rejects: failures are reported. */
export const credentials = {
  async load(): Promise<StoredAuthData | null> {
    const secure = await loadFromSecureStore();
    if (secure.record) {
      void removeClearCopy();
      return secure.record;
    }
    if (secure.hasFailed) {
      addAuthBreadcrumb(
        'Secure store failed, falling back to the clear copy',
        { attempts: secure.attempts },
        'warning',
      );
    }
    const copy = await loadClearCopy();
    if (copy.record) {
      if (await save(copy.record, 'secure_store_self_heal')) await removeClearCopy();
      return copy.record;
    }
    try {
      // A record that couldn't be read may be sound: the next start tries again.
      if (secure.isInvalid) {
        await secureStore.remove(KEY);
        known = null;
      }
      if (copy.isInvalid) await keyValue.remove([KEY]);
    } catch (error) {
      console.error('[AccountStore] Failed to clear corrupted data:', error);
    }
    addAuthBreadcrumb(
      'No valid auth data found in storage',
      { hadSecureValue: secure.isInvalid, hadClearCopy: copy.isInvalid, hadSecureStoreFailure: secure.hasFailed },
      'warning',
    );
    return null;
  },

  save,

  /** What another tab of the browser has stored since: null when it removed the record, undefined when nothing. */
  async loadChange(): Promise<StoredAuthData | null | undefined> {
    try {
      const text = await secureStore.get(KEY);
      if (text === known) return undefined;
      const record = text ? validateAndParseAuthData(text) : null;
      known = text;
      return record;
    } catch {
      return undefined;
    }
  },

  async remove(): Promise<void> {
    try {
      await secureStore.remove(KEY);
      known = null;
      otherTabs.notify();
    } catch (error) {
      reportCredentialsFailure('Failed to clear the secure store.', 'secure_store_clear', error);
    }
    await removeClearCopy();
  },
};

async function save(record: StoredAuthData, operation: string): Promise<boolean> {
  try {
    const text = JSON.stringify(record);
    await secureStore.set(KEY, text);
    known = text;
    otherTabs.notify();
    return true;
  } catch (error) {
    reportCredentialsFailure('CRITICAL: Failed to persist tokens to secure store.', operation, error);
    return false;
  }
}

async function loadFromSecureStore() {
  for (let attempts = 1; ; attempts++) {
    let text: string | null = null;
    try {
      text = await secureStore.get(KEY);
      known = text;
      return {
        record: text ? validateAndParseAuthData(text) : null,
        isInvalid: false,
        hasFailed: attempts > 1,
        attempts,
      };
    } catch (error) {
      if (attempts === LOAD_ATTEMPTS) {
        reportCredentialsFailure('Failed to load from the secure store.', 'secure_store_load', error, { attempts });
        return { record: null, isInvalid: text !== null, hasFailed: true, attempts };
      }
      console.warn(`[AccountStore] Loading from the secure store failed, attempt ${attempts} of ${LOAD_ATTEMPTS}`);
      await new Promise((resolve) => setTimeout(resolve, 500));
    }
  }
}

async function loadClearCopy() {
  let text: string | null = null;
  try {
    text = await keyValue.get(KEY);
    return { record: text ? validateAndParseAuthData(text) : null, isInvalid: false };
  } catch (error) {
    addAuthBreadcrumb('Loading from the clear copy failed', undefined, 'error');
    reportCredentialsFailure('Failed to load from the clear copy.', 'clear_copy_load', error);
    return { record: null, isInvalid: text !== null };
  }
}

async function removeClearCopy(): Promise<void> {
  try {
    await keyValue.remove([KEY]);
  } catch (error) {
    reportCredentialsFailure('Failed to clear the copy outside the secure store.', 'clear_copy_clear', error);
  }
}
