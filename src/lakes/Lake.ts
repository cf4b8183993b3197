import type { Box } from '@/platform/mapView/types';
import { LakeType } from './vocabulary';

/** A geographic point in degrees. */
export interface Location {
  longitude: number;
  latitude: number;
}

/** A box: `min` holds the least longitude and latitude, `max` the greatest. */
export interface Bounds {
  min: Location;
  max: Location;
}

/** As the map takes it. */
export const boxOf = ({ min, max }: Bounds): Box => [min.longitude, min.latitude, max.longitude, max.latitude];

const isSamePoint = (a: Location | undefined, b: Location | undefined) =>
  a?.latitude === b?.latitude && a?.longitude === b?.longitude;

const compared = [
  'id',
  'name',
  'state',
  'county',
  'lakeType',
  'fullPool',
  'averageDischarge',
  'hasTurbidityMap',
  'hasSectionOfLakeMap',
  'tidalAreaKey',
] as const;

export type LakeRecord = Omit<Lake, 'isEqual'>;

/** One waterbody. A value: it is replaced, never changed in place. */
export class Lake {
  /** Lakes that a user added have ids from 1,000,000 up. */
  readonly id!: number;
  readonly name!: string;
  readonly location!: Location;
  readonly state!: string;
  readonly county!: string;
  readonly lakeType!: LakeType;
  /** Feet above mean sea level. */
  readonly fullPool!: number | null;
  readonly averageDischarge!: number | null;
  readonly hasTurbidityMap!: boolean;
  readonly hasSectionOfLakeMap!: boolean;
  /** A lake with a key has tides. */
  readonly tidalAreaKey!: string | null;
  readonly bounds!: Bounds | null;
  readonly surfaceAcres!: number;
  /** The map's hydrography polygons that make up the lake. */
  readonly polygonIds!: string[] | null;

  constructor(record: LakeRecord) {
    Object.assign(this, record);
  }

  /** Whether a refreshed copy says the same. Area and polygons don't count: not every answer carries them. */
  isEqual(other: Lake) {
    return (
      // Stored lakes may lack a field that is null.
      compared.every((field) => (this[field] ?? null) === (other[field] ?? null)) &&
      isSamePoint(this.location, other.location) &&
      isSamePoint(this.bounds?.min, other.bounds?.min) &&
      isSamePoint(this.bounds?.max, other.bounds?.max)
    );
  }
}

/** "Marshall County, Alabama", as far as that is known. An added lake may say "unknown". */
export const regionOf = ({ county, state }: { county?: string; state?: string }) =>
  [county && `${county} County`, state].filter(Boolean).join(', ');

/** The numbers by which the web service names a lake type are the places in this list, from 1. */
const codes: LakeType[] = [
  LakeType.HighlandReservoir,
  LakeType.LowlandReservoir,
  LakeType.RiverSystem,
  LakeType.NaturalLake,
  LakeType.FloridaLake,
  LakeType.GreatLake,
  LakeType.TVA,
  LakeType.SmallReservoir,
  LakeType.CoosaRiver,
  LakeType.BluebackHerring,
];

/** A code that this version doesn't know reads as a highland reservoir. */
export const decodeLakeType = (code: unknown): LakeType =>
  (typeof code === 'number' ? codes[code - 1] : undefined) ?? LakeType.HighlandReservoir;

export function encodeLakeType(lakeType: string): number {
  const index = codes.findIndex((type) => type === lakeType);
  return index < 0 ? -1 : index + 1;
}
