import { pieces } from './colorBar';

test('the pieces of a bar are solid and have gaps between them', () => {
  expect(pieces(['red', 'green', 'blue'])).toBe(
    'linear-gradient(90deg, red 0%, red 32%, transparent 32%, transparent 32.5%, green 32.5%, green 65.5%, ' +
      'transparent 65.5%, transparent 66%, blue 66%, blue 100%)',
  );
});
