import { commonColors, darkColors, lightColors } from './palettes';

test('no theme colour hides a common one', () => {
  expect(Object.keys(commonColors).filter((name) => name in darkColors)).toEqual([]);
});

// Views blend these or append an alpha.
const sixDigits = [
  ...(['white', 'vibrantBlue', 'textTertiary', 'warning', 'panelSeptenary', 'panelNonary', 'water', 'rain'] as const),
  ...(['majorFeedingWindow', 'minorFeedingWindow', 'pressureFalling', 'pressureSteady', 'pressureRising'] as const),
];

test.each([
  ['dark', darkColors],
  ['light', lightColors],
])('colours to blend have six digits: %s', (_, themeColors) => {
  const colors = { ...commonColors, ...themeColors };
  for (const name of sixDigits) expect(colors[name], name).toMatch(/^#[\da-f]{6}$/i);
});

test('the tide graph starts at the lowest tide, the areas at the highest', () => {
  const { areas, graph } = darkColors.map.tides;
  expect([areas[0], areas.at(-1), graph[0], graph.at(-1)]).toEqual(['#00f3ff', '#ff0000', '#ff0000', '#00f3ff']);
});
