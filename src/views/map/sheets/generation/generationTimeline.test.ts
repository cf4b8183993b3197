import type { GenerationTimelinePoint } from '@/lakes/generationSchedule';
import { darkColors } from '@/theme/palettes';
import { xOf } from '@/views/timeline/timeScale';
import {
  blockIndexAt,
  createScale,
  formatTimeLabel,
  generatorBlocks,
  getGeneratorColor,
  hourTicks,
  isAtNow,
  turnTime,
} from './generationTimeline';

const HOUR = 3_600_000;
const zone = 'UTC-6';
/** The 6th of January 2025 is a Monday. */
const time = (text: string) => Date.parse(`2025-01-${text}-06:00`);
const scale = (from: string, to: string) => createScale({ min: time(from), max: time(to) }, zone, false);

test('equal neighbours are one block, and a gap parts them', () => {
  const point = (hour: number, generators: number, isOrMore = false, isDataMissing = false) =>
    ({ timestamp: hour * HOUR, generators, isOrMore, isDataMissing }) satisfies GenerationTimelinePoint;
  const points = [
    point(0, 5),
    point(2, 3, true),
    point(3, 3),
    point(4, 0, false, true),
    point(5, 3),
    point(6, 0),
    point(7, 0, false, true),
    point(9, 1),
  ];
  const blocks = generatorBlocks(points, { min: 2.5 * HOUR, max: 8 * HOUR });
  expect(
    blocks.map(({ start, end, generators, isOrMore, isMissing }) => [
      start / HOUR,
      end / HOUR,
      isMissing ? null : generators,
      isOrMore,
    ]),
  ).toEqual([
    [2.5, 4, 3, true],
    [4, 5, null, false],
    [5, 6, 3, false],
    [6, 7, 0, false],
    [7, 8, null, false],
  ]);
  const starts = blocks.map(({ start }) => start);
  expect([0, 4, 5.9, 99].map((hour) => blockIndexAt(starts, hour * HOUR))).toEqual([0, 1, 2, 4]);
});

test.each([
  ['whole hours', '05T10:00', '05T18:00', ['0 10AM', '90 1PM', '180 4PM']],
  ['an hour that the range cuts', '05T10:20', '05T14:20', ['20 11AM', '110 2PM']],
])('each tick stands at its own time: %s', (_, from, to, expected) => {
  const hours = scale(from, to);
  expect(hourTicks(hours).map(({ time: hour, text }) => `${xOf(hours, hour)} ${text}`)).toEqual(expected);
});

test('a time goes by its day', () => {
  expect(formatTimeLabel(time('06T14:00'), zone, time('06T00:00'))).toBe('Today 2 PM');
  expect(formatTimeLabel(time('06T23:00'), zone, null)).toBe('Mon 11 PM');
});

test('a line leaves now after twelve minutes and is back within eight', () => {
  const minutes = [7, 9, 11, 13];
  expect(minutes.map((minute) => isAtNow(minute * 60_000, 0, true))).toEqual([true, true, true, false]);
  expect(minutes.map((minute) => isAtNow(0, minute * 60_000, false))).toEqual([true, false, false, false]);
});

test('more generators turn faster and are bluer, up to four', () => {
  expect([0, 1, 2, 3, 4, 7].map(turnTime)).toEqual([null, 10_000, 7500, 5000, 1200, 1200]);
  const colors = [0, 1, 2, 3, 4, 7].map((generators) => getGeneratorColor(generators, darkColors.map));
  expect(colors).toEqual(['#818181', '#6C8AAC', '#569CE8', '#0A7FFF', '#0D45EC', '#0D45EC']);
});
