import { makeAutoObservable } from 'mobx';
import { getTidalAreaMapFrameRange, startOfRun, type TidalAreaMap } from '@/lakes/mapData';
import type { ExpressionSpecification, LayerProps, LayerSpecification, SourceProps } from '@/platform/mapView/types';
import { MapType } from '@/stores/mapLayers';
import { Basemap, MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { Url } from '@/addresses';
import { clamp } from '@/helpers/numbers';
import { darkColors } from '@/theme/palettes';
import { overlayView, type LayerModel, type MapLayerProps } from './layerView';
import { above, firstOf, has, mapColorsOf, never, sizeOnWater, tileUrl, vectorTiles } from './style';

const HOUR = 3_600_000;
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
    const time = this.props.isPreview ? uiStore.effectiveNow.toMillis() : uiStore.timelineMoment;
    return time === null || this.cycleTimestamp === null ? null : (time - this.cycleTimestamp) / HOUR;
  }
  /** The hour that the map shows: the nearest one that it has. */
  get selectedForecastHourClamped(): number | null {
    const { selectedForecastHour: hour, forecastHourRange: range } = this;
    return hour === null || !range ? null : clamp(Math.round(hour), range.min, range.max);
  }
  get isOutsideForecastRange() {
    return Math.abs((this.selectedForecastHour ?? 0) - (this.selectedForecastHourClamped ?? 0)) > 0.75;
  }
  get timeStepProperty() {
    return String((this.selectedForecastHourClamped ?? 0) - (this.forecastHourRange?.min ?? 0));
  }

  get isSelectedHour(): ExpressionSpecification {
    return has('time_step', this.timeStepProperty);
  }
  get isInsideForecastRangeFilter() {
    return this.isOutsideForecastRange ? never : this.isSelectedHour;
  }
  get isOutsideForecastRangeFilter() {
    return this.isOutsideForecastRange ? this.isSelectedHour : never;
  }

  /** From the lowest band to the highest. */
  get tideColor(): ExpressionSpecification {
    const [highest, ...lower] = mapColorsOf(this.stores.uiStore, this.props.basemap).tides.areas;
    const bands = lower
      .reverse()
      .map(
        (color, index) => [['<=', ['get', 'tide_max'], (index - 9) / 10] as ExpressionSpecification, color] as const,
      );
    return firstOf(bands, highest!);
  }

  get crosshairColors() {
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

  get isDrawn() {
    return this.tilePath !== null && this.selectedForecastHourClamped !== null;
  }

  get sources(): SourceProps[] {
    if (!this.isDrawn) return [];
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
    const contours = { source: this.tilePath!, 'source-layer': contourLayerName };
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
    if (this.crosshairSource) layers.push(above(TideLine, this.crosshair));
    return layers;
  }
}

/** The tide of the selected hour, from low water in red to high water in cyan. */
export const TidesMap = overlayView(ViewModel);
