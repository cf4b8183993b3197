// @vitest-environment happy-dom
import { LayerStack } from './LayerStack';
import { keepDrawn } from './stillMap';

/** A map that draws when told to. */
const kit = vi.hoisted(() => {
  let onIdle = () => undefined as void;
  const listeners: Record<string, (event: object) => void> = {};
  const sources = new Set<string>();
  const map = {
    addSource: (id: string) => {
      if (sources.has(id)) throw new Error(`Source "${id}" already exists.`);
      sources.add(id);
    },
    removeSource: (id: string) => void sources.delete(id),
    on: (type: string, listener: () => void) => (listeners[type] = listener),
    once: (_type: string, listener: () => void) => (onIdle = listener),
    getContainer: () => ({ style: {}, remove: () => undefined }),
    remove: () => undefined,
    getLayersOrder: () => [],
    getCanvas: () => ({ width: 330, height: 200 }),
    triggerRepaint: () => undefined,
    redraw: () => undefined,
  };
  const receiveTile = () => listeners.sourcedata!({ tile: {}, source: { type: 'vector' } });
  const failTile = (status: number) => listeners.error!({ error: { status } });
  return { map, sources, receiveTile, failTile, finish: () => onIdle() };
});
vi.mock('./browserMap', () => ({
  faultDelay: (earlierFaults: number) => 15_000 * 2 ** earlierFaults,
  createMap: async () => {
    kit.sources.clear();
    return kit.map;
  },
  loadStyle: (_map: object, _url: string, onLoad: () => void) => onLoad(),
}));
vi.mock('./browserCamera', () => ({ moveCamera: () => undefined }));
vi.mock('./cardEdge', () => ({ takeEdge: () => undefined }));

function createCard() {
  const [drawImage, clearRect] = [vi.fn(), vi.fn()];
  const canvas = { getContext: () => ({ drawImage, clearRect }) } as unknown as HTMLCanvasElement;
  const stack = new LayerStack();
  stack.setSource('lakes', { type: 'vector' });
  const onReady = vi.fn();
  const onFail = vi.fn();
  const show = (longitude: number) => {
    const camera = { center: [longitude, 33] as [number, number] };
    return keepDrawn({ stack, styleURL: '/hybrid.json', camera, width: 330, height: 200, canvas }, onReady, onFail);
  };
  return { show, drawImage, clearRect, onReady, onFail };
}

beforeEach(() => void vi.useFakeTimers());

test('a card that had to do without some tiles gets them later, and one without any says so', async () => {
  const { show, drawImage, onReady, onFail } = createCard();
  show(-95);
  await vi.advanceTimersByTimeAsync(5000);
  expect(drawImage).not.toHaveBeenCalled();
  expect(onFail).toHaveBeenCalled();

  await vi.advanceTimersByTimeAsync(15_000);
  kit.receiveTile();
  await vi.advanceTimersByTimeAsync(5000);
  expect(drawImage).toHaveBeenCalledTimes(1);
  expect(onReady).toHaveBeenLastCalledWith(true);

  await vi.advanceTimersByTimeAsync(15_000);
  kit.finish();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(drawImage).toHaveBeenCalledTimes(2);
});

test.each([
  ['a server in trouble', 503, [0, 15, 45, 105]],
  ['a lost signal', 0, [0, 15, 30, 45, 60, 75, 90, 105]],
])('when a card with a hole asks again after %s', async (_, status, seconds) => {
  const { show } = createCard();
  const asked: number[] = [];
  const start = Date.now();
  vi.spyOn(kit.map, 'triggerRepaint').mockImplementation(() => {
    asked.push(Math.round((Date.now() - start) / 1000));
    kit.failTile(status);
    kit.finish();
  });
  const leave = show(-95);
  await vi.advanceTimersByTimeAsync(110_000);
  leave();
  vi.mocked(kit.map.triggerRepaint).mockRestore();
  expect(asked).toEqual(seconds);
});

test('a card whose screen comes back shows what it had, and WebKit is made to notice', async () => {
  const { show, drawImage, clearRect } = createCard();
  const leave = show(-95);
  await vi.advanceTimersByTimeAsync(10);
  kit.finish();
  await vi.advanceTimersByTimeAsync(10);
  leave();
  clearRect.mockClear();
  show(-95);
  await vi.advanceTimersByTimeAsync(10);
  expect(drawImage).toHaveBeenCalledTimes(1);
  expect(clearRect).toHaveBeenCalledOnce();
});

test("the last lake's picture, finished late, doesn't stand under the new one's name", async () => {
  const { show, drawImage } = createCard();
  const stop = show(-95);
  await vi.advanceTimersByTimeAsync(10);
  stop();
  show(-87);
  kit.finish();
  await vi.advanceTimersByTimeAsync(10);
  expect(drawImage).not.toHaveBeenCalled();
  kit.finish();
  await vi.advanceTimersByTimeAsync(10);
  expect(drawImage).toHaveBeenCalledTimes(1);
});

test('a card that fails and leaves its sources on the map stops no other, and gets another chance', async () => {
  const [first, second] = [createCard(), createCard()];
  first.show(-95);
  second.show(-95);
  await vi.advanceTimersByTimeAsync(10);
  vi.spyOn(kit.map, 'removeSource').mockImplementationOnce(() => {
    throw new TypeError('The graphics have gone');
  });
  kit.finish();
  await vi.advanceTimersByTimeAsync(10);
  expect(first.onReady).not.toHaveBeenCalledWith(true);
  kit.finish();
  await vi.advanceTimersByTimeAsync(10);
  expect(second.onReady).toHaveBeenCalledWith(true);
  await vi.advanceTimersByTimeAsync(15_000);
  expect(first.onReady).toHaveBeenCalledWith(true);
});
