import { settingsRoutes, titleOf } from './routes';
import type { RouteParams } from './SettingsScreenProps';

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
