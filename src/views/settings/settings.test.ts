import { SkyCondition } from '@/lakes/weather';
import { ImageAssets } from '@/theme/images';
import { UITheme } from '@/theme/UITheme';
import { imageForWeatherCondition } from './imageForWeatherCondition';
import { pieces } from './legendEntries';
import { settingsRoutes, titleOf, type RouteParams } from './routes';

vi.mock('expo', () => ({}));

test.each<[route: string, params: RouteParams | undefined, title: string]>([
  ['BaitDescription', undefined, 'Bait Retrieve Video'],
  ['BaitDescription', { bait: 'Crankbait' }, 'Crankbait'],
  ['FAQCategory', undefined, 'FAQ Category'],
  ['FAQCategory', { category: 'lake-level' }, 'Lake Level'],
  ['FAQCategory', { category: 'tournament-patterns' }, 'Proven Patterns'],
  ['FAQCategory', { category: 'subscriptions-account' }, 'Subscriptions & Account'],
])('%s with %o is titled "%s"', (name, params, title) => {
  expect(
    titleOf(
      settingsRoutes.find((route) => route.name === name)!,
      params,
    ),
  ).toBe(title);
});

test('the pieces of a bar are solid and have gaps between them', () => {
  expect(pieces(['red', 'green', 'blue'])).toBe(
    'linear-gradient(90deg, red 0%, red 32%, transparent 32%, transparent 32.5%, green 32.5%, green 65.5%, ' +
      'transparent 65.5%, transparent 66%, blue 66%, blue 100%)',
  );
});

test.each([
  [SkyCondition.Hot, UITheme.Dark, true, ImageAssets.weatherIconClearNightDarkMode],
  [SkyCondition.FairMostlyClear, UITheme.Light, false, ImageAssets.weatherIconFairMostlySunnyLightMode],
  // No picture of its own by night.
  [SkyCondition.Cloudy, UITheme.Light, true, ImageAssets.weatherIconCloudyLightMode],
  [null, UITheme.Light, false, undefined],
  ['Locusts' as SkyCondition, UITheme.Light, false, undefined],
])('the picture of %s (%s, night: %s)', (condition, theme, isNight, picture) => {
  expect(imageForWeatherCondition(condition, theme, isNight)).toBe(picture);
});
