import { distance } from '@turf/distance';
import { toMercator } from '@turf/projection';
import { makeAutoObservable, reaction, runInAction } from 'mobx';
import type { Box, CameraState, MapHandle } from '@/platform/mapView/types';
import { MapType } from '@/stores/mapVocabulary';
import { boxOfBounds, getLakeScreenMetrics, isLakeInFocus, type MapScreenMetrics } from './lakeScreenMetrics';
import type { MapViewModel } from './MapViewModel';

/** How long the map must rest after a gesture before it asks which imagery there is. */
const satelliteDelay = 500;
/** While the camera flies to bounds that were just set, their lake stays in focus. */
const flightTime = 1000;
/** Screen points; short enough for the ground to be flat. */
const measuredLength = 30;

/** Tells the stores where the camera of a map is. */
export class CameraTracker {
  private visibleBounds: Box | null = null;
  /** Set by a gesture; the glide after it still counts. */
  private isMovedByUser = false;
  private satelliteTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(readonly view: MapViewModel) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  activate() {
    const stop = reaction(
      () => this.showsImagery && this.visibleBounds !== null,
      (isDue) => {
        if (isDue) this.fetchSatelliteDates();
      },
    );
    return () => {
      stop();
      clearTimeout(this.satelliteTimer);
    };
  }

  private get showsImagery() {
    return !this.view.isPreview && this.view.inputs.mapType === MapType.RecentSatellite;
  }

  onCamera({ center, pitch, bounds, isGesture }: CameraState) {
    const { view } = this;
    view.cameraCenter = center[0] && center[1] ? center : null;
    this.visibleBounds = bounds;
    if (isGesture) {
      view.inputs.onUserGesture?.();
      // Whoever moves the map under a sheet wants to stay there.
      if (view.stores.uiStore.activeMapSubPanel !== null) view.savedCenter = null;
      this.isMovedByUser = true;
    }
    if (this.isMovedByUser) {
      clearTimeout(this.satelliteTimer);
      this.satelliteTimer = setTimeout(this.onRest, satelliteDelay);
    }
    if (!view.isMapPanel) return;
    this.measureLake().catch((error) => console.error('[MapView] The lake could not be measured', error));
    this.followPitch(pitch);
  }

  private onRest() {
    this.isMovedByUser = false;
    if (this.showsImagery) this.fetchSatelliteDates();
  }

  private fetchSatelliteDates() {
    if (!this.visibleBounds) return;
    const { sw, ne } = this.visibleBounds;
    void this.view.stores.mapStore.fetchRecentSatelliteDates({ west: sw[0], south: sw[1], east: ne[0], north: ne[1] });
  }

  private followPitch(pitch: number) {
    const { mapStore } = this.view.stores;
    this.view.cameraPitch = pitch;
    if (!pitch) return;
    // In between it keeps its value, or it would flicker.
    if (pitch < 10) mapStore.isCamera3D = false;
    else if (pitch > 11) mapStore.isCamera3D = true;
  }

  /** Whether the selected lake is framed on the screen. */
  private async measureLake() {
    const { map, stores } = this.view;
    const { uiStore, deviceStore } = stores;
    this.view.mapScreenMetrics = map && (await measureScreen(map, deviceStore.window));
    const screen = this.view.mapScreenMetrics;
    if (!screen) return;
    const bounds = uiStore.selectedLake?.bounds;
    runInAction(() => {
      if (!bounds) {
        uiStore.selectedLakeScreenMetrics = null;
        uiStore.selectedLakeInFocus = null;
        return;
      }
      const metrics = getLakeScreenMetrics(boxOfBounds(bounds), screen);
      uiStore.selectedLakeScreenMetrics = metrics;
      const isInFocus = isLakeInFocus(metrics.screenPercent, metrics.distanceFromCenter);
      const setAt = uiStore.mapBoundsSetTimestamp;
      const isFlying = setAt !== null && Date.now() - setAt < flightTime;
      if (isFlying && uiStore.selectedLakeInFocus && !isInFocus) return;
      uiStore.selectedLakeInFocus = isInFocus;
      if (isInFocus || !isFlying) uiStore.mapBoundsSetTimestamp = null;
    });
  }
}

async function measureScreen(
  map: MapHandle,
  { width, height }: { width: number; height: number },
): Promise<MapScreenMetrics> {
  const [middle, right] = await Promise.all([
    map.toCoordinate([width / 2, height / 2]),
    map.toCoordinate([width / 2 + measuredLength, height / 2]),
  ]);
  const pixelsPerMeter = measuredLength / distance(middle, right, { units: 'meters' });
  const [x, y] = toMercator(middle);
  const [halfWidth, halfHeight] = [width / 2 / pixelsPerMeter, height / 2 / pixelsPerMeter];
  return { center: [x, y], screenBox: [x - halfWidth, y - halfHeight, x + halfWidth, y + halfHeight], pixelsPerMeter };
}
