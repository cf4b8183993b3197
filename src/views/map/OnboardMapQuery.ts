import { bbox } from '@turf/bbox';
import { runInAction } from 'mobx';
import { Places } from '@/lakes/Places';
import type { Box, LngLat, MapHandle, ScreenPoint } from '@/platform/mapView/types';
import { MapLayer } from '@/stores/mapVocabulary';
import { Panels } from '@/stores/panels';
import type { NHDPolygon, OnboardMapQueryResult } from '@/stores/ui/records';
import { coveredArea } from './coveredArea';
import { around } from './mapFeatures';
import type { MapViewModel } from './MapViewModel';

const restDelay = 300;
const panDuration = 100;
/** After a place couldn't be looked up. */
const retryDelay = 3000;
/** How far around the crosshair the water may lie, in points. */
const reach = 10;
const acresPerSquareMeter = 0.000247105;
const waterLayers = [MapLayer.NHDWaterbodyFill, MapLayer.NHDAreaFill];

/** Finds the water under the crosshair of the lake-picking map: a lake, or unmapped water and the name of its place. */
export class OnboardMapQuery {
  private timer: ReturnType<typeof setTimeout> | undefined;
  /** Only the newest run may write. */
  private newestRun = 0;

  constructor(readonly view: MapViewModel) {}

  /** To be called whenever the camera moves. */
  onCamera() {
    this.runIn(restDelay);
  }

  /** With a slow connection the water comes long after the camera has stopped. */
  onIdle() {
    this.runIn(0);
  }

  stop() {
    clearTimeout(this.timer);
    this.newestRun++;
  }

  /** Brings a tapped place under the crosshair: a user's own move, like any other. */
  panMapToOnboard(center: LngLat) {
    this.view.inputs.onUserGesture?.();
    const offset = 2 * this.view.inputs.queryCenterYOffset;
    const [paddingTop, paddingBottom] = [Math.max(0, offset), Math.max(0, -offset)];
    const padding = { paddingTop, paddingBottom, paddingLeft: 0, paddingRight: 0 };
    this.view.map?.move({ center, padding, duration: panDuration });
    this.runIn(2 * panDuration);
  }

  /** A picked lake stays until the user moves on, a water that they add until the wizard has closed. */
  private get isResting() {
    const { activePanel, skipOnboardMapQuery } = this.view.stores.uiStore;
    return skipOnboardMapQuery || activePanel === Panels.ADD_LAKE_WIZARD;
  }

  private runIn(delay: number) {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => {
      this.run().catch((error) => console.error('[MapView] The water on the map could not be identified', error));
    }, delay);
  }

  private async run() {
    const { view } = this;
    const { map, stores } = view;
    const { uiStore, userLakeStore } = stores;
    if (!view.isMapReady || this.isResting || !map) return;
    const run = ++this.newestRun;
    const write = (result: OnboardMapQueryResult | null) => {
      // The user may have chosen meanwhile.
      if (run === this.newestRun && !this.isResting) runInAction(() => (uiStore.onboardMapQueryResult = result));
    };
    const writeLake = (lakeId: number) => {
      if (uiStore.onboardMapQueryResult?.lakeId !== lakeId) write({ lakeId });
    };

    const point = this.crosshair;
    const [coordinate, hits] = await Promise.all([
      map.toCoordinate(point),
      map.findFeatures([MapLayer.LakeFill, ...waterLayers], around(point, reach)),
    ]);
    if (run !== this.newestRun) return;
    const properties = hits[0]?.properties;
    if (!properties) return write(null);
    if (properties.lake_id !== undefined) return writeLake(properties.lake_id);
    const polygonId = properties.permanent_identifier;
    if (polygonId === undefined) return;

    const lakeId = uiStore.getClosestLakeIdWithPolygonId(polygonId, coordinate);
    if (lakeId !== null) return writeLake(lakeId);
    const nhdPolygon = await this.measure(map, polygonId, coordinate);
    if (!nhdPolygon || run !== this.newestRun) return;
    const userLake = userLakeStore.userLakes.find(({ polygonIds }) => polygonIds?.includes(polygonId));
    if (userLake) return write({ lakeId: userLake.id, nhdPolygon });
    // The name that was found for it stays.
    if (uiStore.onboardMapQueryResult?.nhdPolygon?.id === polygonId) return;

    write({ nhdPolygon });
    await this.findPlace(nhdPolygon);
  }

  /**
   * Asks until the service answers or something else lies under the crosshair. Newer runs over the same water wait for this
   * answer, too. Without it the water can't be chosen: its state, if it lies in one, decides on the advice for it.
   */
  private async findPlace(water: NHDPolygon) {
    const { uiStore } = this.view.stores;
    const isWanted = () => uiStore.onboardMapQueryResult?.nhdPolygon === water;
    while (isWanted()) {
      const placeResult = await Places.lookup(water.location);
      if (!isWanted()) return;
      if (placeResult) {
        runInAction(() => (uiStore.onboardMapQueryResult = { nhdPolygon: water, placeResult }));
        return;
      }
      await new Promise((resolve) => setTimeout(resolve, retryDelay));
    }
  }

  private get crosshair(): ScreenPoint {
    const { size, inputs, stores } = this.view;
    const { width, height } = size.width && size.height ? size : stores.deviceStore.window;
    return [width / 2, height / 2 + inputs.queryCenterYOffset];
  }

  /** Puts the parts together that the window shows of a polygon. */
  private async measure(map: MapHandle, id: string, location: LngLat): Promise<NHDPolygon | null> {
    const { width, height } = this.view.stores.deviceStore.window;
    const window = { left: 0, top: 0, right: width, bottom: height };
    const found = await map.findFeatures(waterLayers, window);
    const features = found.filter(({ properties }) => properties?.permanent_identifier === id);
    if (features.length === 0) return null;
    const bounds = bbox({ type: 'FeatureCollection', features }) as Box;
    return { id, bounds, area: coveredArea(features, bounds) * acresPerSquareMeter, location };
  }
}
