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
