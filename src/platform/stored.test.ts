/*
 * Stores raw texts in the real key-value store and reads them back with `readJson`. The sample in
 * each row decides which kind of value counts as found.
 */
import { keyValue } from './keyValue';
import { readJson } from './stored';

const options = { season: 'Fall', isWindy: false };

test.each<[string, string | null, Parameters<typeof readJson>[1], unknown]>([
  ['nothing', null, [], null],
  ['an empty text', '', [], null],
  ['no JSON', '{oops', [], null],
  ['a list', '[1]', [], [1]],
  ['a record in place of a list', '{"0":1}', [], null],
  ['a list in place of a record', '[1]', options, null],
  ['a text in place of a flag', '"true"', false, null],
  ['a record that lacks a field', '{"isWindy":true}', options, { season: 'Fall', isWindy: true }],
  ['whatever there is', '"Quarro"', null, 'Quarro'],
])('reads %s', async (_, text, sample, expected) => {
  // Rows share one key, so without clearing, the first row could find a text left there earlier.
  await keyValue.clear();
  if (text !== null) await keyValue.set('key', text);
  expect(await readJson('key', sample)).toEqual(expected);
});
