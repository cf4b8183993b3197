import './browserFixes';

test('a picture that had no signal is asked for again with the next one, while somebody waits for it', () => {
  const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const request = (src: string) => Object.assign(new window.Image(), { onload: () => undefined, src });
  const awaited = request('jig.png');
  const abandoned: HTMLImageElement = request('worm.png');
  const ask = vi.spyOn(HTMLImageElement.prototype, 'src', 'set');
  awaited.dispatchEvent(new Event('error'));
  abandoned.dispatchEvent(new Event('error'));
  abandoned.onload = null;
  expect(ask).not.toHaveBeenCalled();
  dispatchEvent(new Event('online'));
  expect(ask.mock.contexts).toEqual([awaited]);
  isOnline.mockRestore();
});
