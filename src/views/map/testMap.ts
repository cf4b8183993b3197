/*
 * Builds real stores and a real map view model around a map that draws nothing, so that tests can
 * move the camera, tap and read what was asked of the map. Two lakes far enough apart not to
 * overlap stand ready, and requests to the web service are answered with an empty list. A test
 * gets the stores, the view model and the fake map from one call.
 */
import { runInAction } from 'mobx';
import type { CameraMove, CameraState, Feature, LngLat, MapHandle } from '@/platform/mapView/types';
import { baseApi } from '@/services/api';
import type { MapType } from '@/stores/mapLayers';
import { MapContainerType } from '@/stores/mapVocabulary';
import { RootStore } from '@/stores/RootStore';
import { testLake } from '@/stores/testing/testLake';
import { Route } from '@/stores/ui/vocabulary';
import { MapViewModel } from './MapViewModel';

// A map without a picture, for tests of what listens to it.

/** A thousand points of the screen show one degree. */
const pointsPerDegree = 1000;

class FakeMap implements MapHandle {
  /**
   * In the order of the calls, for a test to read.
   */
  moves: CameraMove[] = [];
  /** By layer, as if they lay everywhere. */
  features: Record<string, Feature[]> = {};

  move(to: CameraMove) {
    this.moves.push(to);
  }
  async toPoint([longitude, latitude]: LngLat): Promise<[number, number]> {
    // Points count downwards and latitude upwards, hence the minus: [-95, 33] lies at [-95000,
    // -33000].
    return [longitude * pointsPerDegree, -latitude * pointsPerDegree];
  }
  async toCoordinate([x, y]: [number, number]): Promise<LngLat> {
    return [x / pointsPerDegree, -y / pointsPerDegree];
  }
  async findFeatures(layerIds: readonly string[]) {
    // The place is ignored. What is found comes in the order of the asked layers, and a layer
    // without features adds nothing.
    return layerIds.flatMap((id) => this.features[id] ?? []);
  }
}

export const feature = (properties: object, at: LngLat = [0, 0]): Feature => ({
  type: 'Feature',
  properties,
  geometry: { type: 'Point', coordinates: at },
});

/**
 * The bounds reach 0.1 degrees to each side, so lakes at -95 and -92 stay apart.
 */
export const lakeAt = (id: number, longitude: number, polygonIds: string[] = []) =>
  testLake({
    id,
    location: { longitude, latitude: 33 },
    tidalAreaKey: `tides-${id}`,
    bounds: {
      min: { longitude: longitude - 0.1, latitude: 32.9 },
      max: { longitude: longitude + 0.1, latitude: 33.1 },
    },
    polygonIds,
  });

/**
 * Given values come last and replace the defaults.
 */
export const camera = (state: Partial<CameraState> = {}): CameraState => ({
  center: [-95, 33],
  zoom: 10,
  pitch: 0.00001,
  bounds: [-96, 32, -94, 34],
  isGesture: false,
  ...state,
});

/** The stores with two lakes, the first one selected, and a map that is ready and in front. */
export function openMap(mapType: MapType | null, container: MapContainerType = MapContainerType.MapPanel) {
  // The stores ask the web service as they start.
  baseApi.defaults.adapter = async (config) => ({ config, data: [], status: 200, statusText: 'OK', headers: {} });
  // Work meant for the next frame runs at once, so a test need not wait for it.
  vi.stubGlobal('requestAnimationFrame', (callback: () => void) => callback());
  const stores = new RootStore();
  // The polygon "shared" belongs to both lakes, the others to one.
  const lakes = [lakeAt(1, -95, ['one', 'shared']), lakeAt(2, -92, ['two', 'shared'])] as const;
  const inputs = { mapType, isFocused: true, queryCenterYOffset: 0, onUserGesture: undefined };
  // One action, so reactions see the lake, its bounds and the tab together and not a state in
  // between.
  runInAction(() => {
    stores.uiStore.lakes = [...lakes];
    stores.uiStore.selectedLake = lakes[0];
    stores.uiStore.mapBounds = lakes[0].bounds;
    stores.uiStore.activeTab = Route.Map;
    if (mapType) stores.mapStore.selectedMapLayer = mapType;
  });
  const view = new MapViewModel(stores, container, inputs);
  const map = new FakeMap();
  // The map comes before the news that it is ready, so whatever answers to that finds a map to
  // move.
  view.map = map;
  view.setMapReady(true);
  const { uiStore, mapStore, settingsStore, deviceStore } = stores;
  return { stores, uiStore, mapStore, settingsStore, deviceStore, lakes, view, map, inputs };
}
