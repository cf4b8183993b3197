import type { Box, LngLat, Padding } from '@/platform/mapView/types';
import type { ValueOf } from '@/types';

/** Stored by value: "Satellite" is the imagery without labels. */
export const Basemap = {
  Simple: 'Simple',
  Satellite: 'Hybrid',
  SatelliteOnly: 'Satellite',
} as const;
export type Basemap = ValueOf<typeof Basemap>;

export const MapActionType = {
  Tilt: 1,
  MoveToLocation: 2,
  FitBounds: 3,
} as const;
export type MapActionType = ValueOf<typeof MapActionType>;

/** The places that mount a map view. */
export const MapContainerType = {
  MapPanel: 'MapPanel',
  HomeTabPreview: 'HomeTabPreview',
  Onboard: 'Onboard',
} as const;
export type MapContainerType = ValueOf<typeof MapContainerType>;

/** A camera command that a map view runs once. */
export type MapAction = {
  /** Absent means the Map tab's. */
  targetMap?: MapContainerType;
} & (
  | { type: typeof MapActionType.Tilt; pitch: number }
  | {
      type: typeof MapActionType.MoveToLocation;
      location: LngLat;
      /** Absent keeps the zoom. */
      zoomLevel?: number;
      pitch?: number;
      padding?: Padding;
    }
  | { type: typeof MapActionType.FitBounds; bounds: Box; padding: Padding }
);

/** What the controls of the Map tab cover of its map, until they have been laid out. */
export const mapPanelPadding: Padding = { paddingLeft: 30, paddingTop: 180, paddingBottom: 150, paddingRight: 30 };

/** The tools of the water-clarity layer: all water, or only that near one clarity. */
export const MapTool = {
  Overview: 'Overview',
  Filter: 'Filter',
} as const;
export type MapTool = ValueOf<typeof MapTool>;

/** Ids of the layers on the map, in the order of their families. The anchors among them draw nothing and hold a place in the stack, above which late layers land. */
export const MapLayer = {
  NHDSeparatorBase: 'NHDSeparatorBase',
  NHDWaterbodyFillBase: 'NHDWaterbodyFillBase',
  NHDAreaFill: 'NHDAreaFill',
  NHDAreaLine: 'NHDAreaLine',
  NHDWaterbodyFill: 'NHDWaterbodyFill',
  NHDWaterbodyLine: 'NHDWaterbodyLine',
  UserLakeSeparator: 'UserLakeSeparator',
  UserLakeLabel: 'UserLakeLabel',
  LakeSeparator: 'LakeSeparator',
  LakeLabel: 'LakeLabel',
  LakePolygonSeparator: 'Separator',
  LakeFill: 'LakeFill',
  LakeLine: 'LakeLine',
  SelectedLakeFill: 'SelectedLakeFill',
  SelectedLakeLine: 'SelectedLakeLine',
  OverlayBase: 'OverlayBase',
  WaterClarityBase: 'WaterClarityBase',
  TournamentPatternsBase: 'TournamentPatternsBase',
  BestAreasBase: 'BestAreasBase',
  WindEffectsBase: 'WindEffectsBase',
  WindEffectsLakePolygonBase: 'WindEffectsLakePolygonBase',
  WindEffectsWavesBase: 'WindEffectsWavesBase',
  WindEffectsBanksBase: 'WindEffectsBanksBase',
  WindEffectsCalmBase: 'WindEffectsCalmBase',
  WindEffectsEddiesBase: 'WindEffectsEddiesBase',
  WindEffectsArrow: 'WindEffectsArrow',
  WindEffectsLakeFill: 'WindEffectsLakeFill',
  AnglersBaseOuter: 'AnglersBaseOuter',
  AnglersBase: 'AnglersBase',
  AnglersLabel: 'AnglersLabel',
  FlowForecastLakePolygonBase: 'FlowForecastLakePolygonBase',
  FlowForecastLakePolygon: 'FlowForecastLakePolygon',
  FlowForecastBase: 'FlowForecastBase',
  FlowForecastLine: 'FlowForecastLine',
  FlowForecastOutline: 'FlowForecastOutline',
  FlowForecastArrow: 'FlowForecastArrow',
  FlowForecastLineArtificialPath: 'FlowForecastLineArtificialPath',
  InflowPointsBase: 'InflowPointsBase',
  DrawingToolsBase: 'DrawingToolsBase',
  RecentSatelliteBase: 'RecentSatelliteBase',
  TidesBase: 'TidesBase',
  TideFill: 'TideFill',
  TideFillPattern: 'TideFillPattern',
  TideLine: 'TideLine',
  TideDots: 'TideDots',
} as const;
export type MapLayer = ValueOf<typeof MapLayer>;

export const WaveImpactsLayer = {
  Banks: 'Banks',
  Waves: 'Waves',
  Calm: 'Calm',
  Eddies: 'Eddies',
} as const;
export type WaveImpactsLayer = ValueOf<typeof WaveImpactsLayer>;

/** The professional circuits whose anglers the map can show. */
export const TournamentSeries = {
  Tavrel: 0,
  Pelion: 1,
  Quarro: 2,
} as const;
export type TournamentSeries = ValueOf<typeof TournamentSeries>;

/** What the best-areas layer takes into account. */
export interface BestAreaOptionSet {
  layer: Record<WaveImpactsLayer, boolean>;
  windEnabled: boolean;
  wind: { direction: number; speed: number };
  bankWavesEnabled: boolean;
  eddyLevelsEnabled: boolean;
  eddyLevels: { low: number; medium: number; high: number };
}

export const defaultBestAreaOptions: BestAreaOptionSet = {
  layer: { Banks: true, Waves: true, Calm: true, Eddies: false },
  windEnabled: false,
  wind: { direction: 90, speed: 10 },
  bankWavesEnabled: true,
  eddyLevelsEnabled: false,
  eddyLevels: { low: 75, medium: 125, high: 500 },
};
