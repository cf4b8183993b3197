import type { ValueOf } from '@/types';
import { flag, id, list, number, oneOf, or, record, text } from '@/helpers/reading';
import { decodeLakeType, Lake } from './Lake';

export const StatusTypeCode = { Active: 1, Archived: 2, Deleted: 3 } as const;
export type StatusTypeCode = ValueOf<typeof StatusTypeCode>;

/** Ids from here up are those of lakes that users added. */
const FIRST_USER_LAKE_ID = 1_000_000;
export const isUserLake = ({ id }: Pick<Lake, 'id'>) => id >= FIRST_USER_LAKE_ID;

export interface PolygonComponent {
  source: string | null;
  /** A waterbody of the map's hydrography. */
  polygonId: string;
}

/** A lake that a user added, as it is stored and exchanged with the web service. */
export interface UserLake {
  /** The web service's id; absent until the lake has reached it. */
  id?: number | string;
  /** Set by the web service, only copied here. */
  lakeId?: unknown;
  /** The id of the `Lake` made from this record, from 1,000,000 up. */
  userLakeId: number;
  /** The installation that added the lake. */
  userId: string;
  name: string;
  latitude: number;
  longitude: number;
  state: string;
  county: string;
  surfaceAcres: number;
  /** A code for `decodeLakeType`. */
  lakeType: number;
  minLatitude: number;
  maxLatitude: number;
  minLongitude: number;
  maxLongitude: number;
  isNameManuallyEntered: boolean;
  isStateManuallyEntered: boolean;
  isCountyManuallyEntered: boolean;
  lakeQuestions: unknown[];
  polygonComponents: PolygonComponent[];
  createdAt?: string;
  updatedAt?: string;
  status: StatusTypeCode;
  /** Whose lake it is, for this device only. Absent until somebody has signed in. */
  accountId?: number | string;
}

/** Owns the lakes that an older version left here of an account that hasn't signed in since. No real id is empty. */
export const UNKNOWN_ACCOUNT = '';

/** What stands for a state or county that couldn't be looked up. */
export const UNKNOWN_PLACE = 'unknown';

const anything = (sent: unknown) => sent;

/** Own lakes, from the web service or from the device. */
export const readUserLakes = list(
  record<UserLake>({
    id: or(id, undefined),
    lakeId: anything,
    userLakeId: number,
    userId: or(text, ''),
    name: text,
    latitude: number,
    longitude: number,
    state: or(text, UNKNOWN_PLACE),
    county: or(text, UNKNOWN_PLACE),
    surfaceAcres: or(number, 0),
    lakeType: or(number, 0),
    minLatitude: or(number, 0),
    maxLatitude: or(number, 0),
    minLongitude: or(number, 0),
    maxLongitude: or(number, 0),
    isNameManuallyEntered: or(flag, false),
    isStateManuallyEntered: or(flag, false),
    isCountyManuallyEntered: or(flag, false),
    lakeQuestions: or(list(anything), []),
    polygonComponents: or(list(record<PolygonComponent>({ source: or(text, null), polygonId: text })), []),
    createdAt: or(text, undefined),
    updatedAt: or(text, undefined),
    status: or(oneOf(StatusTypeCode), StatusTypeCode.Active),
    accountId: or(id, undefined),
  }),
);

/** Every lake there is of one type. */
export const isFlorida = (state: string | undefined) => state === 'Florida';

/**
 * The account keeps a lake as it was added, perhaps without a signal. A device that has found out since where it lies
 * knows better.
 */
export const withPlaceOf = (kept: UserLake, { state, county, lakeType }: UserLake): UserLake =>
  kept.state === UNKNOWN_PLACE ? { ...kept, state, county, lakeType } : kept;

export function convertUserLakeToLake(userLake: UserLake): Lake {
  const { longitude, latitude, minLongitude, minLatitude, maxLongitude, maxLatitude } = userLake;
  // The web service writes unknown bounds as 0.
  const hasBounds = Boolean(minLongitude && minLatitude && maxLongitude && maxLatitude);
  return new Lake({
    id: userLake.userLakeId,
    name: userLake.name,
    location: { longitude, latitude },
    state: userLake.state,
    county: userLake.county,
    lakeType: decodeLakeType(userLake.lakeType),
    fullPool: null,
    averageDischarge: null,
    hasTurbidityMap: false,
    hasSectionOfLakeMap: false,
    tidalAreaKey: null,
    bounds: hasBounds
      ? {
          min: { longitude: minLongitude, latitude: minLatitude },
          max: { longitude: maxLongitude, latitude: maxLatitude },
        }
      : null,
    surfaceAcres: userLake.surfaceAcres,
    polygonIds: userLake.polygonComponents.map((component) => component.polygonId),
  });
}
