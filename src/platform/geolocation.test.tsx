import { geolocation } from '@/platform/geolocation';

const at = (longitude: number) => ({ coords: { longitude, latitude: 0 } });
type Hear = (position: ReturnType<typeof at>) => void;

test('a browser that follows the device says at once where it is, unless it was in the background', async () => {
  const getCurrentPosition = vi.fn((hear: Hear) => hear(at(2)));
  const watchPosition = vi.fn<(hear: Hear) => number>();
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition, watchPosition, clearWatch() {} } });
  const find = async () => (await geolocation.getPosition('balanced'))?.[0];

  const watch = await geolocation.watchPosition(() => {});
  const [tell] = watchPosition.mock.lastCall!;
  tell(at(1));
  expect([await find(), getCurrentPosition.mock.calls.length]).toEqual([1, 0]);
  document.dispatchEvent(new Event('visibilitychange'));
  expect(await find()).toBe(2);
  tell(at(3));
  expect(await find()).toBe(3);
  watch.remove();
  expect(await find()).toBe(2);
  vi.unstubAllGlobals();
});
