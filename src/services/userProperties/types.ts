/** Any JSON value but null: a key without a value is absent. */
export type PropertyValue = string | number | boolean | PropertyValue[] | { [key: string]: PropertyValue | null };

/** What the web service last said of a property. */
export interface PropertyCacheEntry {
  key: string;
  value: PropertyValue;
  /** When it said so, in milliseconds since the epoch. */
  lastSynced: number;
  /** Older versions kept values here, too, that the web service had yet to confirm. */
  isDirty: boolean;
  createdAt?: string;
  updatedAt?: string;
}

/** A property as the web service keeps it. */
export interface UserPropertyRecord {
  id: number;
  applicationUserId: number;
  key: string;
  value: PropertyValue;
  createdAt: string;
  updatedAt: string;
}

export type List = readonly PropertyValue[];

/** What was done to the favourites. Doing it twice is the same as doing it once. */
export interface ListChanges {
  added: List;
  removed: List;
  /** Favourites that only this device knows of. Where another one removed such a lake, it stays away. */
  offered?: List;
}

/** A change that the web service has yet to hear of. */
export interface PendingOperation {
  id: string;
  type: 'set' | 'delete';
  key: string;
  value?: PropertyValue;
  /** The changes of a key are numbered. Some that older versions stored are not. */
  seq?: number;
  timestamp: number;
  /** Failed attempts. */
  retryCount: number;
  /** Those of them that the web service answered. */
  refusalCount?: number;
  lastAttempt?: number;
  error?: string;
  /** For the favourites: what this device did to them. */
  changes?: ListChanges;
  /**
   * An older version queued lists whole, and what it did to them is yet to be found out. This is the key of the marks if
   * they were among them, or else that of the favourites.
   */
  wholeList?: string;
  /**
   * When the web service took the favourites over, by its own clock. The change stays queued until a later look shows
   * that no other device undid it by writing at the same moment.
   */
  storedAt?: number;
  /** How often that look found something lost. */
  repairCount?: number;
  /** The value only counts when the web service has none. */
  isFallback?: boolean;
  /** The web service won't have the value. It stays on this device, until the user changes it or signs in again. */
  isGivenUp?: boolean;
}
