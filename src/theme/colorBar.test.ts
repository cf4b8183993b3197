import { pieces } from './colorBar';

test('the pieces of a bar are solid and have gaps between them', () => {
  expect(pieces(['red', 'green', 'blue'])).toBe(
    'linear-gradient(90deg, red 0%, red 32%, transparent 32%, transparent 32.5%, green 32.5%, green 65.5%, ' +
      'transparent 65.5%, transparent 66%, blue 66%, blue 100%)',
  );
});

test('a bar has as many pieces as there are colours', () => {
  expect(pieces(['red'])).toBe('linear-gradient(90deg, red 0%, red 100%)');
  expect(pieces(['red', 'blue'])).toBe(
    'linear-gradient(90deg, red 0%, red 49.75%, transparent 49.75%, transparent 50.25%, blue 50.25%, blue 100%)',
  );
});
