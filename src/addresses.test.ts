import { EMAIL_REGULAR_EXPRESSION } from '@/addresses';

test.each([
  ['a@b.co', true],
  ['Bass.Angler+lake_1@Mail-2.example.COM', true],
  ['two..dots@example.com', true],
  ['a@example.c', false],
  ['a@example.c0m', false],
  ['a@example', false],
  ['a@example.com.', false],
  ['.a@example.com', false],
  ['a.@example.com', false],
  [' a@example.com', false],
  ['a@example.com\n', false],
  ['ä@example.com', false],
])('"%s" as an e-mail address: %s', (text, expected) => {
  expect(EMAIL_REGULAR_EXPRESSION.test(text)).toBe(expected);
});
