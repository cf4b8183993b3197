import { CrashlyticsService } from './CrashlyticsService';
import { crashCollection } from './outside/crashCollection';

test('a recorded error carries its context and the platform', async () => {
  const calls: unknown[] = [];
  vi.spyOn(crashCollection, 'log').mockImplementation((message) => void calls.push(message));
  vi.spyOn(crashCollection, 'setAttribute').mockImplementation(async (...attribute) => void calls.push(attribute));
  vi.spyOn(crashCollection, 'recordError').mockImplementation((error) => void calls.push(error));
  const failure = new Error('no disk');
  await CrashlyticsService.getInstance().recordError(failure, 'saving');
  const platform = [
    ['platform', 'web'],
    ['platform_version', expect.any(String)],
  ];
  expect(calls).toEqual(['Error context: saving', ...platform, failure]);
});

test('a failing service is logged, never thrown, and collection counts as off', async () => {
  const failure = new Error('unavailable');
  vi.spyOn(crashCollection, 'setCollectionEnabled').mockRejectedValue(failure);
  const log = vi.spyOn(console, 'error').mockReturnValue();
  const service = new CrashlyticsService();
  await service.initialize();
  expect(log).toHaveBeenCalledWith('Failed to initialize Crashlytics:', failure);
  expect(service.isEnabled()).toBe(false);
});
