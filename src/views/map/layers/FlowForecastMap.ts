/*
 * Draws the forecast flow of streams as colored, outlined lines with moving arrows. The selected
 * time becomes a forecast hour, the hour becomes the name of a tile property, and the colors,
 * widths and arrow kinds are expressions over that property. A separate timer advances a frame
 * counter that only the arrow pictures depend on, so the layers need not be rebuilt for each tick.
 * The owner has to call activate to start this and call the function it returns to stop it. On the
 * satellite base map the selected lake is darkened as well.
 */
import { makeAutoObservable, reaction, runInAction } from 'mobx';
import { AppState } from 'react-native';
import { HOUR } from '@/helpers/time';
import { startOfRun } from '@/lakes/mapData';
import type { ExpressionSpecification, LayerProps, LayerSpecification, SourceProps } from '@/platform/mapView/types';
import { MapType } from '@/stores/mapLayers';
import { Basemap, MapLayer } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { Route } from '@/stores/ui/vocabulary';
import { Url } from '@/addresses';
import { clamp } from '@/helpers/numbers';
import { Legend, scrubberOf } from '../tools/toolBars';
import { flowStops } from './flowClasses';
import type { LayerModel, MapLayerProps, Overlay } from './layerView';
import { hourTimeline, inflowBenefits, inflowTips } from './pageTexts';
import { lakeTiles } from './SharedSources';
import { above, allOf, firstOf, growing, has, hourKey, interpolated, mapColorsOf, tileUrl, vectorTiles } from './style';

/** A tick of the arrows, in milliseconds. */
const tick = 1000 / 30;

/** The sizes at the stops of the flow, at zoom 6 and 11. */
const lineWidths = { far: [1.05, 1.2, 1.35, 1.5, 1.695, 1.89], near: [3, 3.75, 4.5, 6, 7.5, 9] };
/**
 * As with the line widths, byFlow reads these lists by index next to flowStops, so each list needs
 * an entry for every stop, in the same order.
 */
const arrowSizes = { far: [0.35, 0.4, 0.42, 0.45, 0.48, 0.5], near: [0.4, 0.45, 0.5, 0.55, 0.6, 0.65] };

/** Paths through lakes have no flow of their own, which a negative one tells. */
const isStream: ExpressionSpecification = ['>=', ['get', 'f000'], 0];
/**
 * The exact opposite of isStream for any number. Both read f000 whatever hour is selected, so a
 * line doesn't jump between the dashed and the solid layers while the user moves through time.
 */
const isThroughLake: ExpressionSpecification = ['<', ['get', 'f000'], 0];

/**
 * Holds the animation state and derives everything else from the stores and props through computed
 * getters.
 */
export class ViewModel implements LayerModel {
  readonly anchors = [
    {
      layerId: [MapLayer.FlowForecastLakePolygonBase, MapLayer.FlowForecastBase],
      aboveLayerId: MapLayer.OverlayBase,
    },
  ];
  /**
   * Pictures are numbered from arrowFrame1 to arrowFrame13; the count must agree with the pictures
   * that exist under those names.
   */
  readonly arrowFrameCount = 13;
  /**
   * Counts ticks and is never reset, so the arrows go on from where they were after a pause.
   * arrowFrame wraps it into the range of pictures.
   */
  currentFrame = 1;
  /**
   * Assumed true until the first AppState change arrives.
   */
  appIsActive = true;

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    // Makes currentFrame and appIsActive observable, which the reaction in activate and the
    // picture getters rely on.
    makeAutoObservable(this, {}, { deep: false });
  }

  // The moment

  /** A forecast has a value for every third hour from 66 before its start until 180 after it. */
  get selectedFlowForecastHour(): number | null {
    const { uiStore, mapStore } = this.stores;
    // Previews follow the present time, the full map follows the timeline.
    const time = this.props.isPreview ? uiStore.effectiveNow.toMillis() : uiStore.timelineMoment;
    const start = startOfRun(mapStore.latestFlowForecastMap?.cycle);
    // No time or no known start of the run means no hour, and then no streams are drawn.
    if (!time || start === null) return null;
    // Rounds down to a multiple of three hours, then limits the result. For example, 7.5 hours
    // after the start gives floor(2.5) * 3 = 6, one hour before it gives floor(-0.33) * 3 = -3,
    // and 200 hours after it gives 198, which is cut to 180.
    return clamp(Math.floor((time - start) / HOUR / 3) * 3, -66, 180);
  }
  get selectedFlowForecastProperty(): string | null {
    const hour = this.selectedFlowForecastHour;
    return hour === null ? null : hourKey(hour);
  }

  // The arrows

  private arrowFrame(ticks: number) {
    // Shows each picture for the given number of ticks and starts again after the last. At
    // currentFrame 40, a value of 3 gives floor(13.3) % 13 + 1 = 1, a value of 4 gives 11 and a
    // value of 6 gives 7. A smaller value therefore means faster arrows: at 30 ticks a second, 3
    // changes the picture about ten times a second and 6 about five times.
    return `arrowFrame${(Math.floor(this.currentFrame / ticks) % this.arrowFrameCount) + 1}`;
  }
  get currentFrameFast() {
    return this.arrowFrame(3);
  }
  get currentFrameMedium() {
    return this.arrowFrame(4);
  }
  get currentFrameSlow() {
    return this.arrowFrame(6);
  }
  /**
   * The keys are the icon names that the arrows layer picks from. The names stay the same while
   * the pictures behind them change.
   */
  get movingPictures() {
    return { arrowFast: this.currentFrameFast, arrowMedium: this.currentFrameMedium, arrowSlow: this.currentFrameSlow };
  }
  /** Cards show one frame a second at most, too few for arrows to flow. */
  get shouldRunAnimation() {
    return this.appIsActive && !this.props.isPreview && this.stores.uiStore.activeTab === Route.Map;
  }
  /** Moves the arrows while they can be seen; returns the way to stop. */
  activate() {
    // Shared by the reaction, which sets it, and the returned function, which clears it.
    let timer: ReturnType<typeof setInterval> | undefined;
    const subscription = AppState.addEventListener('change', (state) =>
      runInAction(() => (this.appIsActive = state === 'active')),
    );
    // Tracks only the yes or no of shouldRunAnimation, so the ticks themselves don't trigger it.
    // Firing immediately starts the timer when the arrows are already visible at the time of the
    // call.
    const stopReaction = reaction(
      () => this.shouldRunAnimation,
      (isRunning) => {
        // Clearing first means there is never more than one timer. On the first run the timer is
        // undefined, which clearInterval accepts.
        clearInterval(timer);
        if (isRunning) timer = setInterval(() => runInAction(() => this.currentFrame++), tick);
      },
      { fireImmediately: true },
    );
    return () => {
      // The reaction goes first, so that nothing can start a new timer after the last one is
      // cleared.
      stopReaction();
      subscription.remove();
      clearInterval(timer);
    };
  }

  // The rules

  get tilePath(): string | null {
    // Without a forecast map the whole chain gives undefined, and the getter returns null. The
    // file ending is removed because the path goes into a tile address.
    const path = this.stores.mapStore.latestFlowForecastMap?.tilePath.replace('.pmtiles', '');
    return path ? tileUrl(path, Url.MapTilesV2) : null;
  }
  get lakePolygonTilePath() {
    return lakeTiles(this.stores.mapStore);
  }
  /**
   * The fallback to f000 keeps the expression valid when no hour is known; the layers that use it
   * are left out in that case.
   */
  get selectedFlow(): ExpressionSpecification {
    return ['get', this.selectedFlowForecastProperty ?? 'f000'];
  }
  /**
   * Pairs each flow stop with the output at the same index, for sizes and colors alike.
   */
  private byFlow(outputs: readonly (string | number)[]) {
    return interpolated(
      this.selectedFlow,
      flowStops.map((stop, index) => [stop, outputs[index]!]),
    );
  }
  /**
   * Interpolates by flow within each zoom stop. Zoom has to be the outer step, since map styles
   * accept it in paint and layout properties only as the input of an outermost step or
   * interpolation. The margin is added to every size: 3 with a margin of 1 becomes 4.
   */
  private bySize({ far, near }: { far: readonly number[]; near: readonly number[] }, margin = 0) {
    const sizes = (each: readonly number[]) => this.byFlow(each.map((size) => size + margin));
    return growing([6, sizes(far)], [11, sizes(near)]);
  }
  /**
   * One flat color for the tapped stream, colors by flow for the others. With nothing selected it
   * compares with -1, so the expression keeps the same form.
   */
  private unlessSelected(selectedColor: string, colors: readonly string[]) {
    const comid = this.stores.uiStore.selectedFlowline?.comid ?? -1;
    return firstOf([[has('comid', comid), selectedColor]], this.byFlow(colors));
  }

  /**
   * Values shared by the outline, the line and the arrows, so that they match. The halo width also
   * serves as the margin of the outline: on satellite the smallest line of 1.05 gets an outline of
   * 2.55, which leaves 0.75 on each side.
   */
  get flowline() {
    const { line, outline } = mapColorsOf(this.stores.uiStore, this.props.basemap).flowForecastAbsolute;
    const iconHaloWidth = this.props.basemap === Basemap.Satellite ? 1.5 : 1;
    return {
      lineWidth: this.bySize(lineWidths),
      outlineWidth: this.bySize(lineWidths, iconHaloWidth),
      iconSize: this.bySize(arrowSizes),
      iconHaloWidth,
      lineColor: this.unlessSelected('white', line),
      outlineColor: this.unlessSelected('black', outline),
    };
  }

  /**
   * Lists only the flow tiles. The mask draws from the lake tiles, whose source has to be on the
   * map already.
   */
  get sources(): SourceProps[] {
    return this.tilePath ? [vectorTiles(this.tilePath)] : [];
  }

  /** Streams stand out against dark water. */
  get lakeMask(): LayerSpecification {
    return {
      id: MapLayer.FlowForecastLakePolygon,
      type: 'fill',
      source: this.lakePolygonTilePath!,
      'source-layer': 'lake_polygon',
      filter: has('lake_id', this.stores.uiStore.selectedLake?.id ?? -1),
      paint: { 'fill-color': 'black', 'fill-opacity': growing([6, 0.7], [16, 0.2]) },
    };
  }
  /**
   * Thin dashes that keep the same width and color at every hour, because these lines have no flow
   * to show.
   */
  get pathsThroughLakes(): LayerSpecification {
    return {
      id: MapLayer.FlowForecastLineArtificialPath,
      type: 'line',
      source: this.tilePath!,
      'source-layer': 'nwm-flowlines',
      filter: isThroughLake,
      paint: {
        'line-color': mapColorsOf(this.stores.uiStore, this.props.basemap).flowForecast.internalLine,
        'line-width': 1,
        'line-dasharray': [2, 4],
      },
    };
  }
  /**
   * Used twice with the same filter, first wide for the outline and then narrower for the line
   * itself.
   */
  private stream(id: string, color: ExpressionSpecification, width: ExpressionSpecification): LayerSpecification {
    return {
      id,
      type: 'line',
      source: this.tilePath!,
      'source-layer': 'nwm-flowlines',
      filter: isStream,
      layout: { 'line-cap': 'round' },
      paint: { 'line-color': color, 'line-width': width },
    };
  }
  /**
   * Streams below a flow of 0.5 at the selected hour get no arrow. The picture is the first match,
   * so the higher threshold must come first: 150 passes both tests and gets the fast arrow, 50 the
   * medium one and 10 the slow one.
   */
  get arrows(): LayerSpecification {
    const { iconSize, iconHaloWidth, lineColor, outlineColor } = this.flowline;
    return {
      id: MapLayer.FlowForecastArrow,
      type: 'symbol',
      source: this.tilePath!,
      'source-layer': 'nwm-flowlines',
      filter: allOf(isStream, ['>=', this.selectedFlow, 0.5]),
      layout: {
        'symbol-placement': 'line',
        'symbol-spacing': 1,
        // By this size the map kit reckons how much of a line an arrow takes, though there is no text.
        'text-size': 10,
        'icon-image': firstOf(
          [
            [['>=', this.selectedFlow, 100], 'arrowFast'],
            [['>=', this.selectedFlow, 30], 'arrowMedium'],
          ],
          'arrowSlow',
        ),
        'icon-size': iconSize,
        'icon-allow-overlap': true,
        'icon-rotation-alignment': 'map',
        'icon-pitch-alignment': 'map',
      },
      paint: { 'icon-color': lineColor, 'icon-halo-color': outlineColor, 'icon-halo-width': iconHaloWidth },
    };
  }

  get layers(): LayerProps[] {
    const { FlowForecastLakePolygonBase, FlowForecastBase, FlowForecastOutline, FlowForecastLine } = MapLayer;
    const layers: LayerProps[] = [];
    // Needs only the lake tiles, so the mask appears even while there is no forecast. This check
    // also makes the non-null assertion in lakeMask hold.
    if (this.props.basemap === Basemap.Satellite && this.lakePolygonTilePath) {
      layers.push(above(FlowForecastLakePolygonBase, this.lakeMask));
    }
    // From here on both the tiles and the hour are known, which the stream and arrow layers below
    // depend on.
    if (!this.tilePath || !this.selectedFlowForecastProperty) return layers;
    const { lineWidth, outlineWidth, lineColor, outlineColor } = this.flowline;
    // From bottom to top: dashed paths, outlines, lines, arrows. If the outlines came above the
    // lines they would hide the flow colors.
    layers.push(
      above(FlowForecastBase, this.pathsThroughLakes),
      above(FlowForecastBase, this.stream(FlowForecastOutline, outlineColor, outlineWidth)),
      above(FlowForecastOutline, this.stream(FlowForecastLine, lineColor, lineWidth)),
      above(FlowForecastLine, this.arrows),
    );
    return layers;
  }
}

/** How much water every stream carries at the selected hour, and which way it flows. */
export const streamflow: Overlay = {
  Model: ViewModel,
  tools: [Legend, scrubberOf('streamflowTimeline')],
  page: {
    route: 'AboutToolsStreamflow',
    badge: 'Exclusive',
    video: ['streamflow', '0:36'],
    summary: {
      text: 'How strongly the rivers and streams around your lake will flow, and where they run into it.',
      facts: { 'Best For': 'Everyone', Coverage: 'All lakes' },
    },
    howToUse: [
      { subtitle: 'Map' },
      'Streams run from grey for little water to orange for a lot. Tap one and a graph shows its flow hour by hour and over the week, next to what is normal for the time of year.',
      { subtitle: 'Legend' },
      { legend: MapType.Streamflow },
      ...hourTimeline(),
      ...inflowTips,
    ],
    more: [
      { title: 'Benefits' },
      'You see a pulse of fresh water coming before it reaches the lake, and can be at the right creek when it does.',
      ...inflowBenefits,
      { title: "How It's Made" },
      'The forecast comes from the National Water Model of NOAA. It covers mainly the larger rivers and streams; the Water Inflows layer also shows small creeks.',
    ],
  },
};
