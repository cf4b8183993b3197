import { DateTime, Settings } from 'luxon';
import './platformFixes';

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

test('an iPhone in Canada names the days', async () => {
  Settings.defaultLocale = 'en-CA';
  // There the engine doesn't say which part of a date is the day's name.
  vi.spyOn(Intl.DateTimeFormat.prototype, 'formatToParts').mockReturnValue([{ type: 'literal', value: 'Sunday' }]);
  vi.doMock('react-native', () => ({ Platform: { OS: 'ios' } }));
  // Without its ending it would be the browsers' file.
  await vi.importActual('./platformFixes.ts');
  expect(DateTime.fromISO('2025-12-28T13:27').toFormat('cccc, MMMM d, h:mm a')).toBe('Sunday, December 28, 1:27 PM');
});
