import { HOUR } from '@/helpers/time';
import type { WeatherDay } from '@/lakes/weather';
import { curveOf } from '../hourly';
import { testHours, testScale } from '../testHours';
import { shownPercent } from './percent';
import { pressureLines, pressureRange, pressureTrends, trendLabel } from './pressure';
import { dryDays, formatRainAmount, getRainAmountAxisStep } from './rain';
import { dayExtremes, getColorForTemperature, temperatureLines, temperatureRange, yOfTemperature } from './temperature';
import { getColorForUvIndex, uvPeaks } from './uvIndex';
import { barsOf, gustLabels, slotsOf, windText } from './wind';

/** A day with these temperatures or pressures in its periods. */
const day = (measure: 'temperature' | 'pressure', values: number[]) =>
  ({ weatherBlocks: values.map((value) => ({ weather: { [measure]: value } })) }) as unknown as WeatherDay;

test('an hour of which nothing is known is skipped, and more of them leave a gap', () => {
  const hours = testHours([{ temperature: 3 }, null, { temperature: 5 }, {}, null, null, { temperature: 9 }]);
  const curve = curveOf(
    testScale(7, 10),
    hours,
    ({ temperature }) => temperature,
    (value) => value,
  );
  expect(curve).toEqual({ xs: [0, 20, 40, 60], ys: [3, 5, NaN, 9] });
});

describe('temperature', () => {
  test.each([
    [-40, '#41258b'],
    [50, '#65d4ce'],
    [60, '#91d296'],
    [140, '#951208'],
  ])('%d° has its colour', (temperature, color) => {
    expect(getColorForTemperature(temperature)).toBe(color);
  });

  test.each([
    [[52, 88], 40, 100, [45, 60, 75, 90]],
    [[], 50, 70, [50, 55, 60, 65, 70]],
  ])('the axis for %j', (temperatures, min, max, lines) => {
    const range = temperatureRange([day('temperature', temperatures)]);
    expect(range).toEqual({ min, max });
    expect(temperatureLines(range)).toEqual(lines);
  });

  /** Where the highs and lows of some hours stand: the kind, the number and the hour. */
  const marksOf = (days: number[][], now = 0) => {
    const scale = testScale(24 * days.length, 15);
    const hours = days.map((temperatures, index) =>
      testHours(
        temperatures.map((temperature) => ({ temperature })),
        24 * index,
      ),
    );
    const range = { min: 40, max: 90 };
    const curve = curveOf(
      scale,
      hours.flat(),
      ({ temperature }) => temperature,
      (value) => yOfTemperature(range, value),
    );
    return dayExtremes(scale, curve, hours, scale.min + now * HOUR).map(
      ({ kind, temperature, x }) => `${kind} ${Math.round(temperature)} at ${x / 15}`,
    );
  };
  const hours = (start: number[], rest: number) => [...start, ...Array.from({ length: 24 - start.length }, () => rest)];

  test.each([
    [
      'the high stands at the last hour that reads so',
      [hours([50, 50, 50, 74, 75.4, 74.6, 75.2, 73, 75, 60], 60)],
      'high 75 at 8',
    ],
    ['the low stands in the middle of the longest time', [hours([60, 58, 58.3, 58, 58, 61], 70)], 'low 58 at 2.5'],
    ['a day without change has one mark', [hours([], 60)], 'low 60 at 11.5'],
  ])('%s', (_, days, expected) => {
    expect(marksOf(days)).toContain(expected);
    if (expected.endsWith('11.5')) expect(marksOf(days)).toHaveLength(1);
  });

  test('of two lows too close to each other, what is to come stays, then the lower', () => {
    const days = [hours([70, 80], 60).with(23, 50), hours([51, 60, 80], 60)];
    expect(marksOf(days).filter((mark) => mark.startsWith('low'))).toEqual(['low 50 at 23']);
    expect(marksOf(days, 24).filter((mark) => mark.startsWith('low'))).toEqual(['low 51 at 24']);
  });
});

describe('wind', () => {
  const wind = (speeds: number[], gusts = speeds) =>
    testHours(speeds.map((windSpeed, index) => ({ windSpeed, windGust: gusts[index], windDirection: 'NW' })));

  test('as many bars as there is room for, spread over the whole timeline', () => {
    const scale = testScale(72, 1053 / 72);
    const slots = slotsOf(scale, wind(Array.from({ length: 72 }, () => 45)));
    expect(slots).toHaveLength(174);
    const bars = barsOf(scale, slots, scale.min + 24 * HOUR);
    expect(bars.findIndex((bar) => !bar!.isPast)).toBe(58);
    expect(bars[173]).toMatchObject({ x: expect.closeTo((173 / 174) * 1053), height: 60 });
  });

  test.each([
    [1.49, 5, 'Calm'],
    [1.5, 5, 'NW 2 / Gust 5'],
    [12, 18, 'NW 12 / Gust 18'],
  ])('%d mph with gusts of %d', (speed, gust, text) => {
    expect(windText({ speed, gust }, wind([9])[0]!.weather)).toBe(text);
  });

  test('an hour without a wind speed is no calm, and takes nothing from the hours beside it', () => {
    const hours = testHours([{ windSpeed: 12, windGust: 18 }, {}, {}, {}]);
    const slots = slotsOf(testScale(4, 6), hours);
    expect(slots).toEqual([{ speed: 12, gust: 18 }, { speed: 12, gust: 18 }, null, null]);
    expect(hours.map(({ weather }, index) => windText(slots[index]!, weather))).toEqual([
      '12 / Gust 18',
      '--',
      '--',
      '--',
    ]);
  });

  test('the strongest gusts are labelled, as long as their labels have room', () => {
    const slot = (gust: number) => ({ speed: 5, gust });
    const labelsOf = (gusts: number[]) =>
      gustLabels({ ...testScale(24, 0), width: gusts.length * 10 }, gusts.map(slot), () => 0).map(
        ({ x, text }) => `${text} at ${x}`,
      );
    expect(labelsOf([5, 5, 20, 5, 5, 5, 5, 5, 22, 5])).toEqual(['Gust 22 at 85']);
    expect(labelsOf([5, 5, 20, 5, 5, 5, 5, 5, 5, 22, 5])).toEqual(['Gust 20 at 25', 'Gust 22 at 95']);
    expect(labelsOf([5, 5, 5, 5])).toEqual([]);
  });
});

describe('pressure', () => {
  const hours = testHours([30, 30.05, 30.12, 30.12, 30.1, 30, 29.95, 29.97].map((pressure) => ({ pressure })));

  test('what moves one way by more than 0.1 is a trend', () => {
    const trends = pressureTrends(hours);
    expect(trends.map(({ change, points }) => [change, points.length])).toEqual([
      [1, 3],
      [3, 2],
      [2, 4],
      [3, 2],
    ]);
    const scale = testScale(8, 100);
    const labels = [trends[0]!, trends[2]!].map((trend) => trendLabel(scale, { min: 29, max: 31 }, trend));
    expect(labels.map(({ text, x }) => [text, x])).toEqual([
      ['+0.12', 100],
      ['-0.17', 450],
    ]);
  });

  test.each([
    [[29.87, 30.21], 29, 31],
    [[30], 29.5, 31],
    [[], -0.5, 2],
  ])('the axis for %j', (pressures, min, max) => {
    const range = pressureRange([day('pressure', pressures)]);
    expect(range).toEqual({ min, max });
    expect(pressureLines(range).at(-1)).toBe(max);
  });
});

describe('rain', () => {
  test.each([
    [0, 0.05],
    [0.03, 0.01],
    [0.051, 0.02],
    [0.3, 0.1],
    [1.2, 0.25],
    [25, 5],
    [26, 10],
  ])('%d inches at most need steps of %d', (most, step) => {
    expect(getRainAmountAxisStep(most)).toBe(step);
  });

  test.each([
    [undefined, 40, null],
    [0, 0, '0.00 in'],
    [0, 40, 'Trace'],
    [0.004, 40, 'Trace'],
    [0.004, 0, '0.00 in'],
    [0.005, 0, '0.01 in'],
    [0.123, 9, '0.12 in'],
  ])('%s inches with a chance of %d %%', (precipitationAmountInches, precipitationProbability, text) => {
    const [hour] = testHours([{ precipitationAmountInches, precipitationProbability }]);
    expect(formatRainAmount(hour!.weather!)).toBe(text);
  });

  test('a day is dry from now on, if every hour of it is known to be', () => {
    const dry = testHours([0, 0, 0].map((precipitationProbability) => ({ precipitationProbability })));
    const [first, second] = [dry[0]!.timestamp, dry[1]!.timestamp];
    const end = first + 3 * HOUR;
    expect(dryDays([dry], second)).toEqual([{ start: second, end }]);
    expect(dryDays([dry], end)).toEqual([]);
    expect(dryDays([[...dry, { ...dry[0]!, weather: null }]], second)).toEqual([]);
  });

  test.each([
    [0, 0],
    [0.5, 1.5],
    [3, 3.25],
    [60, 60],
  ])('a chance of %d is drawn as %d', (chance, shown) => {
    expect(shownPercent(chance)).toBe(shown);
  });
});

describe('UV index', () => {
  test.each([
    [3, '#b1d156'],
    [6, '#eebd43'],
    [8, '#ef8e3a'],
    [11, '#d7483a'],
    [14, '#cd3b3b'],
  ])('%d has its colour', (uv, color) => {
    expect(getColorForUvIndex(uv)).toBe(color);
  });

  test('a peak stands in the middle of the highest hours, the earlier one of two', () => {
    const peaks = (uvs: number[]) =>
      uvPeaks([testHours(uvs.map((uvIndex) => ({ uvIndex })))]).map(({ hour, uv }) => [hour.local.hour, uv]);
    expect(peaks([5, 7, 7.03, 6])).toEqual([[1, 7.03]]);
    expect(peaks([0, 4, 4, 4, 0])).toEqual([[2, 4]]);
    expect(peaks([0, 0])).toEqual([]);
  });
});
