import { keyHours, speedAfter, wheelShift } from './timelineStripMotion';

test.each([
  ['a trackpad swiped sideways', { deltaX: 30, deltaY: 4 }, 30],
  ['a swipe that is more up than sideways', { deltaX: 30, deltaY: -40 }, 0],
  ['a mouse wheel', { deltaX: 0, deltaY: 100 }, 0],
  ['a mouse wheel with Shift', { deltaX: 0, deltaY: 100, shiftKey: true }, 100],
  ['the same where the browser turns it', { deltaX: -100, deltaY: 0, shiftKey: true }, -100],
  ['a mouse wheel where nothing else scrolls', { deltaX: 0, deltaY: 100 }, 20, false],
])('%s', (_, turn, expected, doesPageScroll = true) => {
  expect(wheelShift({ shiftKey: false, ...turn }, doesPageScroll)).toBe(expected);
});

test('keys pass over hours and days', () => {
  expect(['ArrowLeft', 'PageUp', 'End', 'Tab'].map(keyHours)).toEqual([-1, 24, Infinity, 0]);
});

test('a hand has the speed of its last moves, and none after a pause', () => {
  let speed = 0;
  for (let move = 0; move < 20; move++) speed = speedAfter(speed, 8, 16);
  expect(speed).toBeGreaterThan(450);
  expect(speed).toBeLessThan(600);
  expect(speedAfter(speed, 0, 200)).toBeLessThan(20);
});
