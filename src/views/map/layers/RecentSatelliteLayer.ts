/*
 * Shows satellite pictures of a chosen day over a dimmed base map, with faint outlines of open
 * water on top. The model reads the picture address and the water tiles from the map store, and
 * either may still be missing: the shade is drawn regardless, the rest joins when its address is
 * there. `sources` and `layers` must agree on ids, since a layer finds its data by the id of its
 * source. The exported overlay joins the model with its tools and help texts.
 */
import { makeAutoObservable } from 'mobx';
import type { LayerProps, LayerSpecification, SourceProps, SourceSpecification } from '@/platform/mapView/types';
import { Basemap, MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { Legend, SatelliteHistory } from '../tools/toolBars';
import type { LayerModel, MapLayerProps, Overlay } from './layerView';
import { baseLayerId, openWater } from './NHDMap';
import { hydrographyTiles } from './SharedSources';
import { above, isLight, isOneOf } from './style';

/**
 * In `layers` a bare `shade` is this layer id, which others are placed on, while `this.shade` is
 * the layer itself.
 */
const shadeSource = 'recent-satellite-bg-source';
const shade = 'recent-satellite-bg-fill';
const imagery = 'recent-satellite-layer';
const areaOutline = 'recent-satellite-area-outline';

/**
 * One rectangle around the whole globe. GeoJSON wants a closed ring, so the first corner is
 * repeated at the end.
 */
const world: SourceSpecification = {
  type: 'geojson',
  data: {
    type: 'FeatureCollection',
    features: [
      {
        type: 'Feature',
        properties: {},
        geometry: {
          type: 'Polygon',
          coordinates: [
            [
              [-180, -90],
              [180, -90],
              [180, 90],
              [-180, 90],
              [-180, -90],
            ],
          ],
        },
      },
    ],
  },
};

export class ViewModel implements LayerModel {
  /**
   * Hangs below the same base style layer as the water of `NHDMap`, so what the base style draws
   * from there upwards stays visible over the pictures.
   */
  readonly anchors = [{ layerId: MapLayer.RecentSatelliteBase, belowLayerId: baseLayerId }];

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get sources(): SourceProps[] {
    const url = this.stores.mapStore.recentSatelliteTileUrl;
    const sources: SourceProps[] = [{ id: shadeSource, spec: world }];
    // The address doubles as the id, so another day makes a new source instead of changing the old
    // one. Beyond zoom 13 the map enlarges the tiles of zoom 13.
    if (url) {
      sources.push({
        id: url,
        spec: { type: 'raster', tiles: [url], tileSize: 256, minzoom: 7, maxzoom: 13 },
      });
    }
    return sources;
  }

  /** Dims the base map, so that it isn't taken for the recent pictures. */
  get shade(): LayerSpecification {
    const simpleColor = isLight(this.stores.uiStore) ? '#999' : '#333';
    // Over the satellite basemap the shade is the same in light and dark themes, and denser, 0.8
    // against 0.7. Only the other basemaps take the gray that depends on the theme.
    const [color, opacity] = this.props.basemap === Basemap.Satellite ? ['#555', 0.8] : [simpleColor, 0.7];
    return {
      id: shade,
      type: 'fill',
      source: shadeSource,
      paint: { 'fill-color': color, 'fill-opacity': opacity },
    };
  }

  /**
   * Both outlines use the types that `NHDMap` counts as open water, so swamps, canals and the like
   * get no line here.
   */
  private outline(id: string, source: string, sourceLayer: string): LayerSpecification {
    return {
      id,
      type: 'line',
      source,
      'source-layer': sourceLayer,
      filter: isOneOf('ftype', openWater),
      paint: { 'line-color': this.stores.uiStore.colors.vibrantBlue, 'line-width': 1, 'line-opacity': 0.3 },
    };
  }

  get layers(): LayerProps[] {
    const { recentSatelliteTileUrl } = this.stores.mapStore;
    const water = hydrographyTiles(this.stores.mapStore);
    const layers = [above(MapLayer.RecentSatelliteBase, this.shade)];
    // The two outlines come together or not at all, as the second is placed on the first.
    if (water) {
      layers.push(
        above(shade, this.outline(areaOutline, water, 'nhdarea')),
        above(areaOutline, this.outline('recent-satellite-waterbody-outline', water, 'nhdwaterbody')),
      );
    }
    // Last, and so below the outlines, whenever the first date comes.
    if (recentSatelliteTileUrl) {
      // Placed directly on the shade, the picture slips under outlines that are already there.
      // From the bottom the stack is shade, picture, area outline, waterbody outline. The source
      // must be the same address that `sources` uses as id, and below zoom 7 nothing is drawn, as
      // the source has no tiles there.
      layers.push(above(shade, { id: imagery, type: 'raster', source: recentSatelliteTileUrl, minzoom: 7 }));
    }
    return layers;
  }
}

/** What satellites saw on the chosen day. */
export const recentSatellite: Overlay = {
  Model: ViewModel,
  isPicture: true,
  tools: [Legend, SatelliteHistory],
  page: {
    route: 'AboutToolsRecentSatellite',
    summary: {
      text: 'The latest satellite pass over your water, for its current state, color and vegetation.',
      facts: { 'Best For': 'More advanced angler', Coverage: 'All lakes' },
    },
    howToUse: [
      { subtitle: 'Map' },
      'You look at the lake as it was a few days ago at most, not years ago. Zoomed in, the picture is softer than an ordinary satellite map.',
      { subtitle: '30-Day History Timeline' },
      'The slider at the bottom goes through the passes of the last 30 days, older ones to the left. Every pass that was received is there, even if clouds cover the lake.',
      { subtitle: 'Tips' },
      'Read the color of the water. Bright green can be algae, brown streaks are muddy inflows, and dark green along the banks is often vegetation.',
      'This is the newest view, not the sharpest. For docks and laydowns use the Satellite Only basemap, which is crisper but often much older.',
      'Compare it with the Water Clarity layer. One shows what changed, the other how clear the water is.',
    ],
    more: [
      { title: 'Benefits' },
      'After a storm you see which creeks run muddy and where clean water is left.',
      'You can follow grass as it grows through the season, and find the mats before you launch.',
      'And when the lake is low, bars and flats that other maps hide come into view.',
      { title: "How It's Made" },
      'Our imagery provider sends a new pass every few days.',
      'Its satellites trade detail for frequent visits. Older base maps are put together from the sharpest images of several years.',
    ],
  },
};
