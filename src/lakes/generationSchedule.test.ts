/*
 * Checks how a dam's schedule becomes a timeline: sorted points, a shared range, marked gaps, the
 * choice between message and timeline, and the text for the selected time. The helpers below write
 * and print times as short texts in Chicago winter time, so that the tables stay readable.
 */
import type { GenerationSchedule } from './conditions';
import {
  fillGaps,
  findFirstValidScheduleIndex,
  getGeneratorText,
  mapScheduleToData,
  sharedTimelineRange,
  willScheduleRenderTimeline,
} from './generationSchedule';

const zone = 'America/Chicago';
/**
 * Takes day, hour and minute, such as "05T12:30". The fixed offset is right because Chicago is on
 * winter time throughout January.
 */
const time = (text: string) => Date.parse(`2025-01-${text}-06:00`);
const schedule = (hours: [text: string, generators: number][]): GenerationSchedule => ({
  messages: [],
  generationSchedule: hours.map(([text, generators]) => ({
    date: `2025-01-${text}:00-06:00`,
    generators,
    isOrMore: false,
  })),
});
/** As "day hour generators", with a dash for an unknown time. */
const briefly = (points: ReturnType<typeof fillGaps>) =>
  points.map(({ timestamp, generators, isDataMissing }) => {
    // toISOString prints UTC, so six hours are taken off first to make it show Chicago time.
    // Characters 8 to 15 are then day, hour and minute, such as "05T12:00".
    const local = new Date(timestamp - 6 * 3_600_000).toISOString();
    return `${local.slice(8, 16)} ${isDataMissing ? '-' : generators}`;
  });

// In "a gap" the entries come unsorted. Now is 12:30, so the range starts at the first entry,
// 10:00, which is earlier than 10:30, and ends at 15:00, an hour after the last entry and later
// than 14:30. In "a past day" the -1 is raised to 0, and the point at 05:00 on the 6th is pulled
// back to midnight, the end of the range.
test.each([
  ['nothing is known', [], '05T12:30', false, ['05T00:00', '06T00:00'], ['05T00:00 -', '06T00:00 -']],
  [
    'a gap',
    [
      ['05T14:00', 1],
      ['05T10:00', 2],
      ['05T11:00', 3],
    ],
    '05T12:30',
    false,
    ['05T10:00', '05T15:00'],
    ['05T10:00 2', '05T11:00 3', '05T12:00 -', '05T14:00 1', '05T15:00 -'],
  ],
  [
    'two hours around now',
    [['05T10:00', 1]],
    '05T09:00',
    false,
    ['05T07:00', '05T11:00'],
    ['05T07:00 -', '05T10:00 1', '05T11:00 -'],
  ],
  [
    'a past day',
    [
      ['04T23:00', -1],
      ['05T00:00', 1],
      ['06T05:00', 2],
    ],
    '05T06:00',
    true,
    ['05T00:00', '06T00:00'],
    ['04T23:00 0', '05T00:00 1', '05T01:00 -', '06T00:00 2'],
  ],
] as [string, [string, number][], string, boolean, [string, string], string[]][])(
  'range and gaps: %s',
  (_, hours, now, isPastDay, [min, max], expected) => {
    const points = mapScheduleToData(schedule(hours));
    // The empty timeline stands for a dam without entries, which must not affect the shared range.
    const range = sharedTimelineRange([[], points], time(now), zone, isPastDay);
    expect(range).toEqual({ min: time(min), max: time(max) });
    expect(briefly(fillGaps(points, range))).toEqual(expected);
  },
);

test('a day on which the clocks change has 23 hours', () => {
  // Midnight is 06:00 UTC before the change and 05:00 UTC after it, so adding a calendar day gives
  // 23 hours where a fixed 24 would overshoot.
  const { min, max } = sharedTimelineRange([], Date.parse('2025-03-09T12:00Z'), zone, true);
  expect((max - min) / 3_600_000).toBe(23);
});

test('a message may stand in place of the timeline', () => {
  const says = (...flags: boolean[]): GenerationSchedule => ({
    messages: flags.map((displayGeneration) => ({ message: 'Careful', displayGeneration })),
    generationSchedule: [],
  });
  const schedules = [says(false), says(true, false), says(true, true), says()];
  // One false flag is enough to hide the timeline, while a schedule without messages shows it.
  expect(schedules.map(willScheduleRenderTimeline)).toEqual([false, false, true, true]);
  expect(findFirstValidScheduleIndex(schedules)).toBe(2);
  expect([null, [], [says(false)]].map(findFirstValidScheduleIndex)).toEqual([null, null, null]);
});

// The inputs are generators, selected time, "or more", now selected, now and missing. "Or more" is
// dropped for a single generator, and a missing entry wins over everything else.
test.each([
  [[5, 0, true, true, 9, true], 'No Data'],
  [[0, 9, true, true, 9, false], '0 generators running'],
  [[1, 0, true, false, 9, false], '1 generator ran'],
  [[4, 10, true, false, 9, false], '4 or more generators will run'],
  [[3, 10, false, true, 9, false], '3 generators running'],
] as [Parameters<typeof getGeneratorText>, string][])('getGeneratorText%j', (input, expected) => {
  expect(getGeneratorText(...input)).toBe(expected);
});
