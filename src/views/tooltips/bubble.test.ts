import { openingOf, placeBubble } from './bubble';
import { tooltipSteps } from './steps';

const phone = { width: 390, height: 844, isTablet: false, mapSheetWidth: 390 };
const low = { width: 844, height: 390, isTablet: true, mapSheetWidth: 380 };
const tablet = { width: 1024, height: 768, isTablet: true, mapSheetWidth: 512 };

test.each([
  ['a strip at the foot of the map', 'above', { x: 10, y: 700, width: 370, height: 60 }, phone, 'above', 185],
  ['a header', 'above', { x: 10, y: 60, width: 370, height: 60 }, phone, 'below', 185],
  ['an icon at the left', 'right', { x: 10, y: 60, width: 40, height: 40 }, phone, 'right', 30],
  ['a wide control on a phone', 'right', { x: 10, y: 300, width: 300, height: 60 }, phone, 'below', 150],
  ['a button in a corner', 'left', { x: 330, y: 650, width: 44, height: 44 }, phone, 'left', 32],
  ['a button in the corner of a tablet', 'below', { x: 960, y: 60, width: 44, height: 44 }, tablet, 'below', 368],
  ['a slider in a low window', 'above', { x: 10, y: 160, width: 360, height: 80 }, low, 'right', 50],
] as const)('the bubble points at %s', (_, wanted, opening, frame, side, arrow) => {
  const place = placeBubble(wanted, opening, frame);
  expect([place.side, place.arrow]).toEqual([side, arrow]);
  expect(place.box.left).toBeGreaterThanOrEqual(10);
  expect(place.box.left + place.box.width).toBeLessThanOrEqual(frame.width - 10);
});

test('without a target of its own a tooltip shows the middle of the map, and none before its target is there', () => {
  expect(openingOf(tooltipSteps.tidesMap, null, phone)).toMatchObject({ y: 324.5, width: 195, height: 195 });
  const onTablet = openingOf(tooltipSteps.tidesMap, null, tablet)!;
  expect(placeBubble('above', onTablet, tablet).side).toBe('above');
  expect(openingOf(tooltipSteps.tidesTimeline, null, phone)).toBeNull();
});

test('the outline of what reaches to the edge of the screen stays in sight', () => {
  const sheet = { x: 0, y: 500, width: 390, height: 250 };
  expect(openingOf(tooltipSteps.tidesGraph, sheet, phone)).toEqual({ x: 3, y: 492, width: 384, height: 349 });
});
