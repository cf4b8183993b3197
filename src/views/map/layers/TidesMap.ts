/*
 * Draws the tide of a selected lake at the hour chosen on the timeline. The description of the
 * lake's tide map gives the tile address, the range of hours and the start of the run. From these
 * the chosen moment becomes an hour, then the nearest hour on the map, then a filter on the tiles.
 * `isDrawn` guards both `sources` and `layers`, so they appear and vanish together. The exported
 * overlay adds the tools and help texts.
 */
import { makeAutoObservable } from 'mobx';
import { HOUR } from '@/helpers/time';
import { getTidalAreaMapFrameRange, startOfRun, type TidalAreaMap } from '@/lakes/mapData';
import type { ExpressionSpecification, LayerProps, LayerSpecification, SourceProps } from '@/platform/mapView/types';
import { MapType } from '@/stores/mapLayers';
import { Basemap, MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { Url } from '@/addresses';
import { clamp } from '@/helpers/numbers';
import { darkColors } from '@/theme/palettes';
import { Legend, scrubberOf } from '../tools/toolBars';
import type { LayerModel, MapLayerProps, Overlay } from './layerView';
import { hourTimeline } from './pageTexts';
import { above, firstOf, has, mapColorsOf, never, sizeOnWater, tileUrl, vectorTiles } from './style';

const contourLayerName = 'tide_contours';
const crosshairSourceId = 'tideCrosshairSource';

export class ViewModel implements LayerModel {
  readonly anchors = [{ layerId: MapLayer.TidesBase, aboveLayerId: MapLayer.OverlayBase }];

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /**
   * Null when no lake is selected or it has no tide map. The address, the range and the start of
   * the run then become null too, and nothing is drawn.
   */
  get tideMapMetaData(): TidalAreaMap | null {
    const tides = this.stores.uiStore.selectedLakeMaps?.[MapType.Tides];
    return tides?.hasMap ? tides.description : null;
  }
  get tilePath(): string | null {
    const path = this.tideMapMetaData?.tilePath;
    return path ? tileUrl(path, Url.MapTilesV2) : null;
  }
  get forecastHourRange() {
    const path = this.tideMapMetaData?.tilePath;
    return path ? getTidalAreaMapFrameRange(path) : null;
  }
  get cycleTimestamp(): number | null {
    return startOfRun(this.tideMapMetaData?.cycle);
  }

  /** Hours since the start of the map's run. */
  get selectedForecastHour(): number | null {
    const { uiStore } = this.stores;
    // A preview has no timeline of its own and shows the present. A moment 5.5 hours after the
    // start of the run gives 5.5, and one before it is negative.
    const time = this.props.isPreview ? uiStore.effectiveNow.toMillis() : uiStore.timelineMoment;
    return time === null || this.cycleTimestamp === null ? null : (time - this.cycleTimestamp) / HOUR;
  }
  /** The hour that the map shows: the nearest one that it has. */
  get selectedForecastHourClamped(): number | null {
    const { selectedForecastHour: hour, forecastHourRange: range } = this;
    // Rounded first, then held in the range: with hours -24 to 48, 5.4 becomes 5 and 50.2 becomes
    // 48.
    return hour === null || !range ? null : clamp(Math.round(hour), range.min, range.max);
  }
  get isOutsideForecastRange() {
    // Rounding alone moves the hour by 0.5 at most, so a larger gap means that the range has
    // ended. With 48 as the last hour, 48.6 still passes as inside, while 49 is outside.
    return Math.abs((this.selectedForecastHour ?? 0) - (this.selectedForecastHourClamped ?? 0)) > 0.75;
  }
  get timeStepProperty() {
    // Steps in the tiles count from the first hour of the range, not from the start of the run. If
    // the range begins at -24, hour 5 is step "29". The result is text, not a number.
    return String((this.selectedForecastHourClamped ?? 0) - (this.forecastHourRange?.min ?? 0));
  }

  get isSelectedHour(): ExpressionSpecification {
    return has('time_step', this.timeStepProperty);
  }
  get isInsideForecastRangeFilter() {
    // This filter and the next are opposites: one selects the hour while the other matches
    // nothing. Both fills can therefore stay on the map, and only their filters change.
    return this.isOutsideForecastRange ? never : this.isSelectedHour;
  }
  get isOutsideForecastRangeFilter() {
    return this.isOutsideForecastRange ? this.isSelectedHour : never;
  }

  /** From the lowest band to the highest. */
  get tideColor(): ExpressionSpecification {
    // The palette runs from the highest band to the lowest. `lower` is a new array, so reversing
    // it leaves the palette as it was.
    const [highest, ...lower] = mapColorsOf(this.stores.uiStore, this.props.basemap).tides.areas;
    // The bounds rise by 0.1 from -0.9, the lowest band. The first match wins, so they must
    // ascend: a `tide_max` of 0.05 fails at 0 and takes the band up to 0.1. What exceeds the last
    // bound gets the highest color.
    const bands = lower
      .reverse()
      .map(
        (color, index) => [['<=', ['get', 'tide_max'], (index - 9) / 10] as ExpressionSpecification, color] as const,
      );
    return firstOf(bands, highest!);
  }

  get crosshairColors() {
    // Only the simple basemap follows the theme. Over others the crosshair keeps the dark palette,
    // whatever the theme is.
    const { textPrimary, panelPrimary } =
      this.props.basemap === Basemap.Simple ? this.stores.uiStore.colors : darkColors;
    return { icon: textPrimary, halo: panelPrimary };
  }
  get crosshairSource(): SourceProps | null {
    const position = this.stores.uiStore.selectedTideForecast?.position;
    return position && this.tilePath
      ? {
          id: crosshairSourceId,
          spec: {
            type: 'geojson',
            data: { type: 'Feature', properties: {}, geometry: { type: 'Point', coordinates: position } },
          },
        }
      : null;
  }

  /**
   * Both values must be there before `tilePath` may be asserted in `sources`, `dots` and `layers`.
   */
  get isDrawn() {
    return this.tilePath !== null && this.selectedForecastHourClamped !== null;
  }

  get sources(): SourceProps[] {
    if (!this.isDrawn) return [];
    // Zoom levels 8 and 11 stand in when the description gives none.
    const { minZoomLevel = 8, maxZoomLevel = 11 } = this.tideMapMetaData ?? {};
    const tiles = vectorTiles(this.tilePath!, minZoomLevel, maxZoomLevel);
    return this.crosshairSource ? [tiles, this.crosshairSource] : [tiles];
  }

  /** Can't be seen, but a finger finds the levels. */
  get dots(): LayerSpecification {
    return {
      id: MapLayer.TideDots,
      type: 'symbol',
      source: this.tilePath!,
      'source-layer': 'water-level-dots',
      layout: {
        'icon-image': 'circleSDF',
        'icon-size': sizeOnWater(4, 7, 20),
        'icon-allow-overlap': true,
        'icon-ignore-placement': true,
        'icon-rotation-alignment': 'map',
        'icon-pitch-alignment': 'map',
      },
      // At 0 the map would leave them out.
      paint: { 'icon-color': '#000000', 'icon-opacity': 0.0001 },
    };
  }
  get crosshair(): LayerSpecification {
    // Color and halo work only on icons that are distance fields, so another image here must be
    // one as well.
    return {
      id: 'tideCrosshairSymbol',
      type: 'symbol',
      source: crosshairSourceId,
      layout: {
        'icon-image': 'crosshairSDF',
        'icon-size': 1.5,
        'icon-allow-overlap': true,
        'icon-rotation-alignment': 'map',
        'icon-pitch-alignment': 'map',
      },
      paint: {
        'icon-color': this.crosshairColors.icon,
        'icon-halo-color': this.crosshairColors.halo,
        'icon-halo-width': 5,
        'icon-halo-blur': 3,
      },
    };
  }

  get layers(): LayerProps[] {
    if (!this.isDrawn) return [];
    const { TidesBase, TideFill, TideFillPattern, TideLine } = MapLayer;
    // The three contour layers read the same shapes and differ only in filter and paint.
    const contours = { source: this.tilePath!, 'source-layer': contourLayerName };
    // Within the range the hour is filled with its colors. Outside it the nearest hour is hatched
    // instead, so that it isn't taken for the chosen time. The line is fully transparent, but the
    // dots and the crosshair are placed on it.
    const layers = [
      above(TidesBase, {
        id: TideFill,
        type: 'fill',
        ...contours,
        filter: this.isInsideForecastRangeFilter,
        paint: { 'fill-color': this.tideColor },
      }),
      above(TideFill, {
        id: TideFillPattern,
        type: 'fill',
        ...contours,
        filter: this.isOutsideForecastRangeFilter,
        paint: { 'fill-pattern': 'diagonalPattern' },
      }),
      above(TideFillPattern, {
        id: TideLine,
        type: 'line',
        ...contours,
        filter: this.isSelectedHour,
        paint: { 'line-width': 0.1, 'line-opacity': 0 },
      }),
      above(TideLine, this.dots),
    ];
    // Uses the same condition as `sources`, so the crosshair never lacks its source. Placed
    // directly on the line after the dots, it lies below them, which doesn't hide it as they are
    // almost transparent.
    if (this.crosshairSource) layers.push(above(TideLine, this.crosshair));
    return layers;
  }
}

/** The tide of the selected hour, from low water in red to high water in cyan. */
export const tides: Overlay = {
  Model: ViewModel,
  tools: [Legend, scrubberOf('tidesTimeline')],
  page: {
    route: 'AboutToolsTides',
    summary: {
      text: 'Follow the tide across the whole fishery, with exact times and heights for any point on the water.',
      facts: { 'Best For': 'Everyone', 'Fisheries Available': 'Select tidal fisheries' },
    },
    howToUse: [
      { subtitle: 'Map' },
      'Red water is at low tide, blue water at high tide. Tap anywhere on the water for a graph of the next highs and lows, and of how far the level moves from normal.',
      { subtitle: 'Legend' },
      { legend: MapType.Tides },
      ...hourTimeline('a day back', 'two days ahead'),
      { subtitle: 'Tips' },
      {
        bullets: [
          'Be on the water around mid-tide, rising or falling. That is when it moves most and fish feed best.',
          'At high tide, bass spread out over flooded grass flats and into mangroves.',
          'At low tide, they drop into deeper pockets, channels and structure, and wait for prey to be swept past.',
          '**Incoming Tide (Flood Tide):** Bass follow the rising water into the shallows to hunt. Try marsh edges, grass beds and oyster bars.',
          '**Outgoing Tide (Ebb Tide):** Draining water funnels baitfish out of creeks, backwaters and estuaries. Bass wait at choke points such as inlets, river mouths and bridge pilings.',
        ],
      },
    ],
    more: [
      { title: 'Benefits' },
      'Bass eat when the water moves, because it stirs up baitfish and crabs. Time your trip by the tide and you fish the best hours instead of waiting for them.',
      { title: "How It's Made" },
      "The map is built from the Operational Forecast System (OFS) of NOAA's National Ocean Service.",
    ],
  },
};
