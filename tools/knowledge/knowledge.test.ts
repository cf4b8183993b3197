import { readFileSync } from 'node:fs';
import { createDatabase } from './database';
import { Line } from './Page';
import { writeStrategies } from './strategies';

test.each([
  ['strategy.sqlite', 'largemouth'],
  ['smallmouth.sqlite', 'smallmouth'],
])('%s is what the tables for %s say; if not, run "npm run knowledge"', async (file, folder) => {
  const db = await createDatabase();
  writeStrategies(db, folder);
  expect(Buffer.from(db.bytes()).equals(readFileSync(`assets/databases/${file}`))).toBe(true);
});

const line = (cell: string) => new Line('baits.md, "Lakes"', { Bait: 'Popper', Color: cell });
const colors = ['Black', 'Bone', 'White'] as const;

test('a list names what it wants, what it does not want, or everything', () => {
  const read = (cell: string) => line(cell).many('Color', colors);
  expect([read('White, Black'), read('not Bone'), read('Any')]).toEqual([
    ['Black', 'White'],
    ['Black', 'White'],
    colors,
  ]);
});

test.each<[string, string, (cell: Line) => unknown]>([
  ['Bonne', '"Bonne" is not a name for "Color"', (cell) => cell.one('Color', colors)],
  ['Bone, Wite', '"Wite" is not a name for "Color"', (cell) => cell.many('Color', colors)],
  ['', '"Color" is empty', (cell) => cell.many('Color', colors)],
  ['6', '"Color" should be 1 to 5 or a dash', (cell) => cell.rating('Color')],
  ['4', '"Color" should look like "4 - 12"', (cell) => cell.range('Color')],
])('a mistake is told in a sentence: %s', (cell, message, read) => {
  expect(() => read(line(cell))).toThrow(`baits.md, "Lakes", line Popper: ${message}`);
});
