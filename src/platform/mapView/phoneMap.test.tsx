import { act, render } from '@testing-library/react';
import { Image, Platform } from 'react-native';
import type * as phoneMap from './index';
import type { MapCanvasProps, MapHandle } from './types';

/** What the app has given the kit's views. */
const kit: Record<'map' | 'camera' | 'images' | 'source' | 'layer', any> = {
  map: {},
  camera: {},
  images: {},
  source: {},
  layer: {},
};
const setCamera = vi.fn<(stop: object) => void>();
vi.mock('@rnmapbox/maps', async () => {
  const { useImperativeHandle } = await import('react');
  return {
    default: {
      setAccessToken: async () => undefined,
      Logger: { setLogLevel: () => undefined, setLogCallback: () => undefined },
      MapView: (props: any) => {
        kit.map = props;
        return props.children;
      },
      Camera: ({ ref, ...props }: any) => {
        useImperativeHandle(ref, () => ({ setCamera }));
        kit.camera = props;
      },
      Images: ({ images }: any) => {
        kit.images = images;
      },
      ShapeSource: (props: any) => {
        kit.source = props;
      },
      SymbolLayer: (props: any) => {
        kit.layer = props;
      },
    },
  };
});

const size = { width: 400, height: 800 };
const padding = { paddingLeft: 0, paddingTop: 100, paddingBottom: 300, paddingRight: 0 };

/** What the kit tells of the camera. */
const restingAt = (center: [number, number], zoom = 10) => ({
  center,
  zoom,
  pitch: 0,
  bounds: { sw: [center[0] - 1, center[1] - 1], ne: [center[0] + 1, center[1] + 1] },
});

const tell = (event: string, report?: object) =>
  act(() => {
    kit.map[event](report);
  });

async function openMap(os: 'ios' | 'android', props: Partial<MapCanvasProps> = {}) {
  Platform.OS = os as never;
  // Without its ending it would be the browsers' file.
  const { MapCanvas } = await vi.importActual<typeof phoneMap>('./index.tsx');
  const map = { current: null as MapHandle | null };
  const all = { styleURL: 'a', pictures: {}, getSize: () => size, minZoom: 4, maxZoom: 20, ...props };
  const view = render(<MapCanvas ref={map} {...all} />);
  return { map, show: (next: Partial<MapCanvasProps>) => view.rerender(<MapCanvas ref={map} {...all} {...next} />) };
}

test('a lake is fitted by the app, as the kit would add its padding to the one that stands', async () => {
  const camera = { bounds: [-1, -1, 1, 1] as [number, number, number, number], padding };
  const { map } = await openMap('ios', { camera });
  map.current!.move({ center: [0, 0], padding });
  map.current!.move(camera);
  for (const stop of [kit.camera, setCamera.mock.lastCall![0]]) {
    expect(stop).toMatchObject({ zoomLevel: expect.closeTo(7.13, 1), padding });
    expect(stop.centerCoordinate.map(Math.round).map(Math.abs)).toEqual([0, 0]);
    expect(stop).not.toHaveProperty('bounds');
  }
});

test('the app hears where a jump has ended, of which Android reports only the beginning', async () => {
  const onCamera = vi.fn();
  await openMap('android', { onCamera });
  tell('onCameraChanged', { properties: restingAt([-95, 33], 4), gestures: { isGestureActive: false } });
  for (let drawing = 0; drawing < 2; drawing++) tell('onMapIdle', { properties: restingAt([-95, 33], 12) });
  expect(onCamera.mock.calls.map(([{ zoom }]) => zoom)).toEqual([4, 12]);
});

test('a map that rests where it was tells the app nothing, though iOS puts its reports in another order each time', async () => {
  const onCamera = vi.fn();
  await openMap('ios', { onCamera });
  const place = restingAt([-95, 33]);
  tell('onCameraChanged', { properties: place, gestures: { isGestureActive: false } });
  const { sw, ne } = place.bounds;
  tell('onMapIdle', { properties: { bounds: { ne, sw }, pitch: place.pitch, zoom: place.zoom, center: place.center } });
  expect(onCamera).toHaveBeenCalledTimes(1);
});

test('a double tap is a gesture, though not to the kit on Android, and what the app does after a tap is none', async () => {
  const onCamera = vi.fn();
  const { map } = await openMap('android', { onCamera });
  const zoomTo = (zoom: number) => {
    tell('onCameraChanged', { properties: restingAt([-95, 33], zoom), gestures: { isGestureActive: false } });
    return onCamera.mock.lastCall![0].isGesture;
  };
  const seen = [zoomTo(10)];
  tell('onTouchStart');
  seen.push(zoomTo(11));
  map.current!.move({ zoom: 12 });
  seen.push(zoomTo(12));
  expect(seen).toEqual([false, true, false]);
});

test('a base map that does not come counts as failed on Android, where the kit never says so', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const onFail = vi.fn();
  const { show } = await openMap('android', { onFail });
  tell('onDidFinishLoadingStyle');
  vi.advanceTimersByTime(60_000);
  expect(onFail).not.toHaveBeenCalled();
  show({ onFail, styleURL: 'b' });
  vi.advanceTimersByTime(60_000);
  expect(onFail).toHaveBeenCalledTimes(1);
  vi.useRealTimers();
});

test('a place is marked by a layer, which lets taps through and moves with the map, at its size in points', async () => {
  Object.assign(Image, { resolveAssetSource: () => ({ width: 96 }) });
  const { Marker } = await vi.importActual<typeof phoneMap>('./index.tsx');
  const at = (place: [number, number]) => <Marker at={place} image={1} size={24} />;
  const { rerender } = render(at([-95, 33]));
  const { layer, images } = kit;
  rerender(at([-95, 34]));
  expect(kit.source.shape.geometry.coordinates).toEqual([-95, 34]);
  expect(layer).toMatchObject({ sourceID: kit.source.id, style: { iconSize: 0.25, iconAllowOverlap: true } });
  // The kit loads pictures anew whenever it is given others.
  expect(kit.images).toBe(images);
  expect(images).toHaveProperty([layer.style.iconImage, 'image'], 1);
  // Base maps would draw it at shops and offices, in place of their own.
  expect(images).not.toHaveProperty('marker');
});
