/*
 * Draws what the wind does to a lake: waves and calm water as icons on dots, banks as discs along
 * the shore, plus wind arrows and eddies. The nested area model supplies the wind in effect and
 * the expressions for the dots, while this class scores the shore points itself. That score is the
 * open water in eight directions, weighted by the wind, and it is compared with levels that grow
 * with the lake. The list of layers then combines these parts according to the user's switches,
 * the basemap and the tile paths that are available.
 */
import { makeAutoObservable } from 'mobx';
import { boxOf } from '@/lakes/Lake';
import { config } from '@/config';
import type {
  Box,
  ExpressionSpecification,
  LayerProps,
  LayerSpecification,
  SourceProps,
} from '@/platform/mapView/types';
import { MapType } from '@/stores/mapLayers';
import { Basemap, MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { deg2rad } from '@/helpers/geo';
import { lerp } from '@/helpers/numbers';
import { BBoxToMercator } from '../lakeScreenMetrics';
import { scrubberOf, WaveOptions } from '../tools/toolBars';
import { AreaViewModel } from './AreaViewModel';
import type { LayerModel, MapLayerProps, Overlay } from './layerView';
import { hourTimeline } from './pageTexts';
import { lakeTiles } from './SharedSources';
import {
  above,
  allOf,
  firstOf,
  growing,
  has,
  interpolated,
  isLight,
  mapColorsOf,
  naming,
  squareKilometresOf,
  tileUrl,
  vectorTiles,
  weightedSum,
} from './style';

/**
 * Refers to a variable, so it is valid only inside an expression wrapped by naming('score', ...).
 * Used elsewhere, the style would not compile.
 */
const score: ExpressionSpecification = ['var', 'score'];
/** A picture of one size in all directions, lying flat on the map. */
const flat = {
  'icon-allow-overlap': true,
  'icon-ignore-placement': true,
  'icon-rotation-alignment': 'map',
} as const;

/** The sizes of a bank's disc at zoom 6 and at zoom 12, by its level. A black one, larger by the rim, lies below. */
const bankSizes = { high: [0.6, 1.2], medium: [0.45, 0.975], low: [0.3, 0.75] } as const;
/**
 * Added to the icon size, not multiplied: a low bank at zoom 12 has a disc of 0.75 on a black one
 * of 1.05.
 */
const rim = 0.3;

export class ViewModel implements LayerModel {
  readonly area: AreaViewModel;

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    // Has to come before makeAutoObservable, which only takes in the properties that exist when it
    // is called.
    this.area = new AreaViewModel(stores, props);
    // Getters become computed values. The two private helpers become actions that still track what
    // they read when a getter calls them, so the banks follow changes of wind and lake.
    makeAutoObservable(this, {}, { deep: false });
  }

  // What hangs on the later ones covers the rest.
  readonly anchors = [
    { layerId: MapLayer.WindEffectsBase, aboveLayerId: MapLayer.OverlayBase },
    { layerId: MapLayer.WindEffectsWavesBase, aboveLayerId: MapLayer.WindEffectsBase },
    { layerId: MapLayer.WindEffectsBanksBase, aboveLayerId: MapLayer.WindEffectsWavesBase },
    { layerId: MapLayer.WindEffectsLakePolygonBase, aboveLayerId: MapLayer.WindEffectsBase },
    { layerId: MapLayer.WindEffectsCalmBase, aboveLayerId: MapLayer.WindEffectsBanksBase },
    { layerId: MapLayer.WindEffectsArrow, aboveLayerId: MapLayer.WindEffectsCalmBase },
    { layerId: MapLayer.WindEffectsEddiesBase, aboveLayerId: MapLayer.WindEffectsArrow },
  ];

  get windEffects() {
    return this.area.windEffects;
  }
  get windEffectsLayers() {
    return this.stores.uiStore.bestAreasOptions.layer;
  }

  /** How much the open water in each direction counts for a bank. The shores' angles run counter-clockwise from east. */
  get windVector() {
    // The wind's direction is a compass angle, clockwise from north, and 90 minus it converts it
    // to the shores' counting. A wind of 20 mph from 315 degrees gives -225, the same as 135, and
    // so the full weight 1 at index 3.
    const wind = this.windEffects;
    // The cosine is cut off at 0 before the fourth power, because an even power would make the
    // sheltered side count as much as the windward one. The power narrows the effect: 45 degrees
    // off the wind leaves a quarter. Speed counts in proportion, with weight 1 at 20 mph and 2 at
    // 40. Without wind all eight weights are 0.
    return Array.from({ length: 8 }, (_, index) =>
      wind ? (wind.speed / 20) * Math.max(0, Math.cos(deg2rad(90 - wind.direction - index * 45))) ** 4 : 0,
    );
  }
  get windEffectsScoreExpression() {
    // The property names follow the index of windVector, from direction_0 to direction_315, so
    // both must keep the same order and step.
    return weightedSum(this.windVector, (index) => `direction_${index * 45}`);
  }

  /** Large lakes need more open water for the same level. */
  get windImpactSizeScale() {
    const area = squareKilometresOf(this.stores.uiStore.selectedLake);
    // An unknown area counts as 0 and brings all the levels down to 0.
    if (area === 0) return 0;
    // The side of a square with the lake's area, in kilometres. From 4.5 on, that is 20.25 square
    // kilometres, lakes no longer raise the levels.
    const side = Math.min(4.5, Math.sqrt(area));
    // Linear in the side. A side of 2.01 gives about 0.518, and the cap of 4.5 gives about 1.008,
    // the largest scale possible.
    return 0.39 + ((side - 1.361419068) / 1.955205722) * 0.385;
  }
  get windImpactThresholds() {
    // One factor scales all three, so high stays above medium and medium above low for any scale
    // greater than 0. At 0.518 the levels are about 673, 363 and 52.
    const [high, medium, low] = [1300, 700, 100].map((metres) => metres * this.windImpactSizeScale);
    return { high: high!, medium: medium!, low: low! };
  }

  get lakeBounds(): Box {
    const bounds = this.stores.uiStore.selectedLake?.bounds;
    // Without a lake the box shrinks to a point. As the filter compares strictly, nothing can lie
    // inside it, and neither banks nor arrows appear.
    return bounds ? boxOf(bounds) : [0, 0, 0, 0];
  }
  /** In metres, as the points tell their places. */
  get lakeBounds3857() {
    return BBoxToMercator(this.lakeBounds);
  }
  get windEffectsArrowFilter() {
    const [minX, minY, maxX, maxY] = this.lakeBounds3857;
    const x: ExpressionSpecification = ['get', 'x'];
    const y: ExpressionSpecification = ['get', 'y'];
    // Compares with the lake's box and not with its outline, so every point within the box passes.
    return allOf(['>', x, minX], ['<', x, maxX], ['>', y, minY], ['<', y, maxY]);
  }
  get windEffectsFilter() {
    // Scores equal to the low level or below are dropped here, which is why the later choice of a
    // level needs no case for them.
    const isHit = naming('score', this.windEffectsScoreExpression, ['>', score, this.windImpactThresholds.low]);
    return allOf(this.windEffectsArrowFilter, isHit);
  }

  get shoreFetchTilePath() {
    // The configured path steps in when the base map has none, so banks and arrows do not depend
    // on the base map paths being loaded.
    return tileUrl(this.stores.mapStore.baseMapUrls?.windEffects ?? config.shoreTilePath);
  }

  get lakePolygonTilePath() {
    return lakeTiles(this.stores.mapStore);
  }

  get sources(): SourceProps[] {
    const shores = vectorTiles(this.shoreFetchTilePath, 6, 14);
    // The dots join only when the area model has a path for them. The lake polygons are not
    // listed, so the mask relies on their source being provided separately.
    return this.area.tilePath ? [shores, vectorTiles(this.area.tilePath, 6, 15)] : [shores];
  }

  /** Icons show up better on black water than on a photo of it. */
  get lakeMask(): LayerSpecification {
    // Read only after layers has checked lakePolygonTilePath, on which the assertion below
    // depends. With no lake selected the filter looks for the id -1.
    return {
      id: MapLayer.WindEffectsLakeFill,
      type: 'fill',
      source: this.lakePolygonTilePath!,
      'source-layer': 'lake_polygon',
      filter: has('lake_id', this.stores.uiStore.selectedLake?.id ?? -1),
      paint: { 'fill-color': 'black' },
    };
  }
  get waves(): LayerSpecification {
    const { area } = this;
    // Every expression comes from the area model, so filter, picture, size, rotation and opacity
    // judge a dot by the same wind. The asserted tile path holds because layers asks for dots
    // first.
    return {
      id: 'wind-direction-icons-waves-all',
      type: 'symbol',
      source: this.area.tilePath!,
      'source-layer': 'lake-dots',
      filter: area.waveFilterExpression,
      layout: {
        ...flat,
        'icon-image': area.waveIconExpression,
        'icon-size': area.waveSizeExpression,
        'icon-rotate': area.waveIconRotationExpression,
      },
      paint: { 'icon-opacity': area.waveOpacityExpression },
    };
  }
  get calm(): LayerSpecification {
    // Shares the tiles and the size expression with the waves, so both kinds of icon cover the
    // water at the same scale. These are not rotated, and their opacity is fixed.
    return {
      id: 'wind-direction-icons',
      type: 'symbol',
      source: this.area.tilePath!,
      'source-layer': 'lake-dots',
      filter: this.area.calmFilterExpression,
      layout: {
        ...flat,
        'icon-image': this.area.calmIconExpression,
        'icon-size': this.area.waveSizeExpression,
      },
      paint: { 'icon-opacity': 0.8 },
    };
  }
  get eddies(): LayerSpecification {
    const { area } = this;
    // Leaves out the shared flat settings on purpose: overlap stays forbidden, so the map drops
    // colliding icons and the sort key decides which one remains. Low keys are placed first, hence
    // the negated score.
    return {
      id: 'wind-eddies-icons-all',
      type: 'symbol',
      source: this.area.tilePath!,
      'source-layer': 'lake-dots',
      filter: area.eddiesFilterExpression,
      layout: {
        'icon-image': area.eddiesIconExpression,
        'icon-size': interpolated(
          ['zoom'],
          [
            [8, 0.5],
            [15, 1.8],
          ],
        ),
        'icon-rotate': area.waveIconRotationExpression,
        'icon-rotation-alignment': 'map',
        // Where they collide the strongest stays.
        'symbol-sort-key': ['-', 0, area.eddiesScoreExpression],
      },
    };
  }

  /**
   * Picks a value by the score, so the result must be wrapped in naming('score', ...) by the
   * caller. High is tested before medium, since a score above high is above medium as well.
   * Everything else is low.
   */
  private ofBankLevel<Value extends string | number>(values: Record<'high' | 'medium' | 'low', Value>) {
    const { high, medium } = this.windImpactThresholds;
    return firstOf(
      [
        [['>', score, high], values.high],
        [['>', score, medium], values.medium],
      ],
      values.low,
    );
  }
  private bankDisc(id: string, color: ExpressionSpecification | string, margin: number): LayerSpecification {
    // Index 0 is the size at zoom 6 and index 1 the one at zoom 12. The margin is added at both,
    // so the rim does not vanish when zooming.
    const sizeAt = (index: 0 | 1) =>
      this.ofBankLevel({
        high: bankSizes.high[index] + margin,
        medium: bankSizes.medium[index] + margin,
        low: bankSizes.low[index] + margin,
      });
    // The levels are chosen inside each zoom stop and not around them, because the style language
    // accepts the zoom only in an outermost interpolation, which may be wrapped in a variable
    // binding. A high bank grows from 0.6 to 1.2, and its black disc from 0.9 to 1.5.
    return {
      id,
      type: 'symbol',
      source: this.shoreFetchTilePath,
      'source-layer': 'fetch',
      filter: this.windEffectsFilter,
      layout: {
        ...flat,
        'icon-image': 'circleSDF',
        'icon-size': naming('score', this.windEffectsScoreExpression, growing([6, sizeAt(0)], [12, sizeAt(1)])),
        'icon-pitch-alignment': 'map',
      },
      paint: { 'icon-color': color },
    };
  }
  get banks(): LayerProps[] {
    const { waveImpactsHigh, waveImpactsMedium, waveImpactsLow } = mapColorsOf(this.stores.uiStore, this.props.basemap);
    const color = naming(
      'score',
      this.windEffectsScoreExpression,
      this.ofBankLevel({ high: waveImpactsHigh, medium: waveImpactsMedium, low: waveImpactsLow }),
    );
    // The black discs form a layer of their own below all the coloured ones, so where neighbours
    // overlap no rim cuts through a colour. Both layers use the same filter and therefore the same
    // points.
    return [
      above(MapLayer.WindEffectsBanksBase, this.bankDisc('banks-circle-background-all', 'black', rim)),
      above('banks-circle-background-all', this.bankDisc('banks-circle-foreground-all', color, 0)),
    ];
  }

  get arrows(): LayerSpecification {
    const { uiStore } = this.stores;
    // The zeros only satisfy the types when there is no wind, as layers returns before it reads
    // the arrows in that case.
    const { speed, direction } = this.windEffects ?? { speed: 0, direction: 0 };
    // Black is used only on the simple basemap in its light look; all other combinations take the
    // white icon.
    const isBlack = this.props.basemap === Basemap.Simple && isLight(uiStore);
    // The direction tells where the wind comes from, so half a turn is added: wind from 0 degrees
    // rotates the icon by 180. Its size is 0.4 at 10 mph. Below 1 mph the layer stays in place but
    // is fully transparent, so other layers can still refer to it.
    return {
      id: 'windIconSymbol',
      type: 'symbol',
      source: this.shoreFetchTilePath,
      'source-layer': 'wind_labels',
      filter: this.windEffectsArrowFilter,
      layout: {
        'icon-image': isBlack ? 'mapWindIconBlack' : 'mapWindIconWhite',
        'icon-size': lerp(0.3, 0.5, speed / 20),
        'icon-rotate': 180 + direction,
        'icon-rotation-alignment': 'map',
        'icon-allow-overlap': true,
      },
      paint: { 'icon-opacity': speed < 1 ? 0 : 0.5 },
    };
  }

  get layers(): LayerProps[] {
    // Nobody knows whether the water is calm.
    if (!this.windEffects) return [];
    const { Waves, Banks, Calm, Eddies } = this.windEffectsLayers;
    // Guards waves, calm and eddies together, as each of them asserts that the area's tile path is
    // set.
    const hasDots = this.area.tilePath !== null;
    // Limited to the satellite basemap, and to the case where the lake polygons have tiles, which
    // lakeMask takes for granted.
    const hasMask = this.props.basemap === Basemap.Satellite && this.lakePolygonTilePath;
    // Each part hangs on its own anchor, so switching one off leaves the others where they are.
    // The arrows have no switch and are drawn whenever the wind is known.
    return [
      ...(hasMask ? [above(MapLayer.WindEffectsLakePolygonBase, this.lakeMask)] : []),
      ...(Waves && hasDots ? [above(MapLayer.WindEffectsWavesBase, this.waves)] : []),
      ...(Banks ? this.banks : []),
      ...(Calm && hasDots ? [above(MapLayer.WindEffectsCalmBase, this.calm)] : []),
      above(MapLayer.WindEffectsArrow, this.arrows),
      ...(Eddies && hasDots ? [above(MapLayer.WindEffectsEddiesBase, this.eddies)] : []),
    ];
  }
}

/** Where the wind raises waves, which banks they hit and where the water stays calm. */
export const waveImpacts: Overlay = {
  Model: ViewModel,
  tools: [WaveOptions, scrubberOf('windEffectsTimeline')],
  page: {
    route: 'AboutToolsWindEffects',
    badge: 'Exclusive',
    summary: {
      text: 'Rough and calm water and banks at a glance, and how the waves change through the day.',
      facts: { 'Best For': 'Everyone', Coverage: 'All lakes' },
    },
    howToUse: [
      { subtitle: 'Map' },
      'You can switch two layers on and off:',
      { bullets: ['Waves & Banks', 'Calm'] },
      '**Waves & Banks** draws waves on the water and dots along the banks that they hit. Both go from brown through orange to red, and red is the roughest.',
      '**Calm** marks the water that stays quiet.',
      {
        note: 'The shorelines come from the National Hydrography Dataset (NHD). When the lake is unusually high or low, waves and banks may not line up with the real shore. Which banks get hit still holds.',
      },
      { subtitle: 'Legend' },
      { legend: MapType.WindEffects },
      ...hourTimeline(),
    ],
    more: [
      { title: 'Benefits' },
      'Rough water and wave-hit banks help you for the same reasons:',
      {
        bullets: [
          'Waves pile up baitfish and stir the bottom. Predators hunt there, with broken light as their cover.',
          'Waves mix oxygen into the water. In hot weather, when the rest of the lake runs low, that draws fish.',
        ],
      },
      { subtitle: 'Waves' },
      {
        bullets: [
          'Fish may be scattered, following bait that drifts with the surface current. Chop is hard to fish, but it pays where waves push food along.',
          'Look for baitfish, birds or a broken surface. Try drifting, or heavier lures that hold their line in the chop.',
        ],
      },
      { subtitle: 'Banks' },
      {
        bullets: [
          'Waves that run straight into a bank trap baitfish, muddy the edge and pile debris on the shore.',
          'Food, cover and oxygen come together here, and predators patrol the edge. It is a good place for a big one.',
          'Cast parallel to the shore, along the debris and the bait. Rocks, vegetation and drop-offs make a bank even better.',
        ],
      },
      { subtitle: 'Calm' },
      {
        bullets: [
          'Bass find prey more easily where nothing disturbs the water, and you can present a lure properly. Calm shallows also warm up first, which brings in feeding fish.',
        ],
      },
      { title: "How It's Made" },
      'Waves grow with the "fetch", the open water that the wind has to build them. Formulas combine it with the wind\'s direction and speed, for every spot within the shores of your lake.',
    ],
  },
};
