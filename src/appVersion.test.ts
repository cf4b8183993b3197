import { getAppVersion } from '@/appVersion';

test('a build without version and build number', () => {
  expect(getAppVersion()).toBe('v0.0.0.0');
});
