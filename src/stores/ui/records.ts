import type { MajorSectionOfLake, SectionOfLake } from '@/lakes/vocabulary';
import type { Box, LngLat } from '@/platform/mapView/types';
import type { LakeFeatureType, LakeSurveyPresentationCloseType } from './vocabulary';

// Records that screens put into the central store for one another.

/** One showing of the lake information request. */
export interface LakeSurveyPresentation {
  lakeId: number | null;
  presentedMillisSinceEpoch: number;
  /** How many questions were answered. */
  answerCount: number;
  closeType: LakeSurveyPresentationCloseType;
}

/** The open user survey. */
export interface UserSurveyMetaData {
  id: number | string;
  title: string;
  message: string;
  url: string;
}

/** The water under the centre of the lake-picking map. */
export interface OnboardMapQueryResult {
  /** A lake of the catalogue or of the user. */
  lakeId?: number;
  nhdPolygon?: NHDPolygon;
  placeResult?: { name?: string; county?: string; state?: string };
}

/** An unmapped waterbody of the map's hydrography. */
export interface NHDPolygon {
  id: string;
  bounds: Box;
  /** Acres. */
  area: number;
  location: LngLat;
}

export type SelectedLakeFeature =
  | { type: typeof LakeFeatureType.Lake }
  | {
      type: typeof LakeFeatureType.SectionOfLake;
      /** Of the map's shape, where the user tapped one. */
      id?: string | number;
      majorSectionOfLake: MajorSectionOfLake;
      minorSectionOfLake: SectionOfLake;
    };

interface HourlyValue {
  hour: number;
  value: number;
}

export interface SelectedFlowline {
  comid: number;
  /** The forecast run that it tells of. The map may have a newer one by now. */
  cycle: string | undefined;
  /** Cubic feet per second, by hours from the start of the run. */
  forecast: HourlyValue[];
  /** From January; a month without data is missing. */
  monthlyAverages: (number | undefined)[];
}

export interface SelectedTideForecast {
  position: LngLat;
  /** The run of the tide map from which the hours count. The map may have a newer one by now. */
  cycle: string | undefined;
  waterLevels: HourlyValue[];
  forecast: (HourlyValue & { tidePercent: number })[];
  /** `kind`: high water, low water or neither. */
  extrema: { time: number; value: number; kind: 0 | 1 | 2 }[];
}

/** A tournament angler whom the user placed on the map. */
export interface AnglerOnMap {
  anglerId: string;
  position: LngLat;
}
