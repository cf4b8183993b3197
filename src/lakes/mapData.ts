/** Tile paths of the base data layers; the web service may leave any out. */
export interface BaseMapUrls {
  /** Water bodies, water areas and flowlines. */
  baseMapUrl?: string;
  /** Lake outlines and labels. */
  lakePolygonsUrl?: string;
  inflowsUrl?: string;
  /** Shore fetch and wind arrows. */
  windEffects?: string;
  /** Waves, calm water and eddies. */
  windEffectsV2?: string;
}

/** One run of the streamflow forecast. */
export interface FlowForecastMapInfo {
  /** The start of the run as yyyyMMddHH in UTC. */
  cycle: string;
  /** Ends in ".pmtiles". */
  tilePath: string;
}

/** A day with recent satellite imagery. */
export interface SatelliteDate {
  /** ISO text. */
  date: string;
}

export interface WaterClarityMap {
  revision: number;
  /** The day of the map, as ISO text. */
  date: string;
  tilePath: string;
  /** 0 is clear, 1 dirty. */
  minTurbidity: number;
  maxTurbidity: number;
  /** `date` in milliseconds since the epoch. */
  timestamp: number;
}

export interface TidalAreaMap {
  id: number;
  /** The start of the run as yyyyMMdd_HH in UTC. */
  cycle?: string;
  /** Ends in the hours that the run covers, such as "_h024_f048": 24 back to 48 ahead. */
  tilePath?: string;
  minZoomLevel: number;
  maxZoomLevel: number;
}

/** The maps of one lake. The order of the fields is that of the stored JSON. */
export interface LakeMaps {
  sectionOfLakeMap: { tilePath: string } | null;
  waterClarityMaps: WaterClarityMap[] | null;
  lakePolygonMap: { tilePath: string } | null;
  tidalAreaMap: TidalAreaMap | null;
}
