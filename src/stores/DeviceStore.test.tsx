import { DeviceStore } from './DeviceStore';

test("a keyboard over a browser's page takes nothing from the window, a turned screen does", () => {
  const height = vi.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(844);
  const store = new DeviceStore();
  vi.stubGlobal('visualViewport', { width: 390, height: 508, scale: 1 });
  dispatchEvent(new Event('resize'));
  expect(store.window.height).toBe(844);
  height.mockReturnValue(390);
  dispatchEvent(new Event('resize'));
  expect(store.window.height).toBe(390);
});
