import type { Map as BrowserMap } from 'maplibre-gl';
import { retryDelay } from './browserMap';
import { PictureDesk } from './PictureDesk';

vi.mock('./browserMap', () => ({ retryDelay: 5000 }));
vi.mock('expo-asset', () => ({ Asset: { fromModule: () => ({ uri: '/wave.png', width: 1, height: 1 }) } }));

test('a picture that was wanted without a connection comes when there is one', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const fetch = vi.fn().mockRejectedValue(new TypeError('Failed to fetch'));
  const pixels = { width: 1, height: 1 };
  vi.stubGlobal('fetch', fetch);
  vi.stubGlobal('createImageBitmap', async () => pixels);
  vi.stubGlobal(
    'OffscreenCanvas',
    class {
      getContext = () => ({ drawImage: () => undefined, getImageData: () => pixels });
    },
  );
  const updateImage = vi.fn();
  const map = {
    style: {},
    on: (_type: string, ask: (event: { id: string }) => void) => ask({ id: 'wave' }),
    addImage: () => undefined,
    hasImage: () => true,
    updateImage,
    triggerRepaint: () => undefined,
  };
  const desk = new PictureDesk();
  desk.setPictures({ wave: { image: 1 } });
  desk.attach(map as unknown as BrowserMap);
  await desk.settle();
  expect(updateImage).not.toHaveBeenCalled();

  fetch.mockResolvedValue(new Response());
  await vi.advanceTimersByTimeAsync(retryDelay);
  expect(updateImage).toHaveBeenCalledWith('wave', pixels);
});
