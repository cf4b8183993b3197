/*
 * Shows the anglers that the user placed on the map, each with a picture and a name in two lines.
 * Placed ids are looked up among the anglers of the selected tournament series and become GeoJSON
 * points. Each point then gets a symbol layer of its own, stacked from north to south. The series
 * also chooses the style and the id of the source. Nothing is drawn in previews, without a series,
 * or while the settings turn the anglers off.
 */
import { makeAutoObservable } from 'mobx';
import type { ExpressionSpecification, LayerProps, LayerSpecification, SourceProps } from '@/platform/mapView/types';
import { MapLayer, TournamentSeries } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { anglers, imageNameOf, type Angler } from './anglers';
import { layerView, type LayerModel, type MapLayerProps } from './layerView';
import { above, has } from './style';

/**
 * Inside an expression a bare array would be read as an expression itself, so the font list needs
 * 'literal'.
 */
const bold = { 'text-font': ['literal', ['Open Sans Bold']] };
/** First name above last name. */
const twoLines = (first: object, last: object) =>
  ['format', ['get', 'firstName'], first, '\n', {}, ['get', 'lastName'], last] as unknown as ExpressionSpecification;

/**
 * Only the parts that differ by series; the id, source and filter are added in layers.
 */
type Style = Pick<Extract<LayerSpecification, { type: 'symbol' }>, 'layout' | 'paint'>;

/**
 * Shared by two of the series, which add their own icon. The text offset is measured in ems, so
 * -0.92 at size 23 lifts the name about 21 pixels, onto the picture.
 */
const plate: Style['layout'] = {
  'icon-size': 0.7,
  'text-field': twoLines(
    { 'font-scale': 0.8, 'text-color': 'rgba(250,215,108,1)' },
    { 'font-scale': 1, 'text-color': 'rgba(255,255,255,1)' },
  ),
  'text-font': ['Open Sans SemiBold Italic'],
  'text-size': 23,
  'text-line-height': 1.2,
  'text-offset': [0, -0.92],
};

/**
 * The Record type requires an entry for each series, so a new one doesn't compile until it has a
 * style.
 */
const styles: Record<TournamentSeries, Style> = {
  [TournamentSeries.Tavrel]: { layout: { ...plate, 'icon-image': ['get', 'markerId'] } },
  [TournamentSeries.Pelion]: {
    layout: { ...plate, 'icon-image': ['get', 'imageName'] },
    // Most have no marker: their names stand on the bare map.
    paint: { 'text-halo-width': 2, 'text-halo-color': '#14202c' },
  },
  [TournamentSeries.Quarro]: {
    layout: {
      'icon-image': ['get', 'markerId'],
      'icon-size': 0.4,
      'text-field': twoLines({ 'font-scale': 0.45, ...bold }, { 'font-scale': 0.65, ...bold }),
      'text-font': ['Open Sans Bold'],
      'text-size': 24,
      'text-line-height': 0.9,
      'text-offset': [0, -1.6],
    },
    paint: { 'text-halo-width': 1, 'text-halo-color': 'white' },
  },
};

/**
 * Derives the points first and then the source and layers from them, so that all three agree.
 */
export class ViewModel implements LayerModel {
  readonly anchors = [{ layerId: MapLayer.AnglersBase }];

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get tournamentSeries(): TournamentSeries | null {
    return this.stores.settingsStore.selectedTournamentSeries;
  }
  /**
   * An empty map when no series is selected, so lookups simply find nothing.
   */
  get anglers(): ReadonlyMap<string, Angler> {
    return this.tournamentSeries === null ? new Map() : anglers[this.tournamentSeries];
  }

  /**
   * An angler's own marker comes first. Without one, a single series falls back to a common shield
   * and the others get null.
   */
  private markerName({ markerId }: Angler) {
    if (markerId) return `angler${markerId}`;
    return this.tournamentSeries === TournamentSeries.Quarro ? 'quarroMapShield' : null;
  }
  /**
   * Null when nobody is placed. Ids that are not in the selected series are dropped, so the
   * collection can also be empty.
   */
  get labelPositions(): GeoJSON.FeatureCollection | null {
    const placed = this.stores.uiStore.anglersOnMap;
    if (placed.length === 0) return null;
    const features = placed.flatMap(({ anglerId, position }): GeoJSON.Feature[] => {
      const angler = this.anglers.get(anglerId);
      if (!angler) return [];
      // The latitude is stored negated for sorting: 35 north becomes -35 and comes before -34, so
      // an ascending sort runs from north to south. The image name also identifies the angler in
      // the layer filters, so it has to differ between the placed anglers.
      const properties = {
        firstName: angler.firstName,
        lastName: angler.lastName.toUpperCase(),
        imageName: imageNameOf(angler),
        latitude: -position[1],
        markerId: this.markerName(angler),
      };
      return [{ type: 'Feature', geometry: { type: 'Point', coordinates: position }, properties }];
    });
    return { type: 'FeatureCollection', features };
  }

  get isShown() {
    const { isAnglerLocationsEnabled, showAnglerLocations } = this.stores.settingsStore;
    return !this.props.isPreview && isAnglerLocationsEnabled && showAnglerLocations;
  }
  /**
   * The single gate for drawing: layers checks only whether a source is here.
   */
  get sources(): SourceProps[] {
    const { tournamentSeries: series, labelPositions: data } = this;
    if (!this.isShown || series === null || !data) return [];
    // Finds the name of the series from its value, so each series has its own source id.
    const [name] = Object.entries(TournamentSeries).find(([, value]) => value === series)!;
    return [{ id: `anglers_source_${name.toLowerCase()}`, spec: { type: 'geojson', data, maxzoom: 12 } }];
  }

  /** One for each angler: within a layer, browsers draw all names over all faces. */
  get layers(): LayerProps[] {
    // A source exists only with a series and with positions, which is why the non-null assertions
    // below hold.
    const [source] = this.sources;
    if (!source) return [];
    const { layout, paint = {} } = styles[this.tournamentSeries!];
    // Whoever stands further south is in front.
    const northFirst = [...this.labelPositions!.features].sort(
      (a, b) => a.properties!.latitude - b.properties!.latitude,
    );
    // The first layer has the plain id and later ones count from 2, so the second place ends in 2
    // and the third in 3.
    const idOf = (place: number) => (place === 0 ? MapLayer.AnglersLabel : `${MapLayer.AnglersLabel}${place + 1}`);
    // Each layer is anchored to the one before it, which puts the southernmost on top. The style
    // of the series is spread last in the layout, so it wins over the shared values.
    return northFirst.map(({ properties }, place) =>
      above(place === 0 ? MapLayer.AnglersBase : idOf(place - 1), {
        id: idOf(place),
        type: 'symbol',
        source: source.id,
        filter: has('imageName', properties!.imageName),
        layout: {
          'icon-anchor': 'bottom',
          'icon-offset': [0, 19.33],
          'icon-allow-overlap': true,
          'text-anchor': 'bottom',
          'text-allow-overlap': true,
          'text-ignore-placement': true,
          ...layout,
        },
        paint,
      }),
    );
  }
}

/** The tournament anglers whom the user placed on the map. */
export const LakeNameLabels = layerView(ViewModel);
