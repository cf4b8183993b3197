import { restingPlace } from './imageViewerMotion';

const screen = { width: 400, height: 800 };

test.each([
  ['stays where it is within the bounds', { scale: 3, x: 300, y: -700 }, { scale: 3, x: 300, y: -700 }],
  ['comes back to its nearest edge', { scale: 3, x: 520, y: -900 }, { scale: 3, x: 400, y: -800 }],
  ['shrinks to five times its size, and its bounds with it', { scale: 7, x: 1000, y: 0 }, { scale: 5, x: 800, y: 0 }],
  ['fills the screen again when it was made smaller', { scale: 0.6, x: 50, y: -20 }, { scale: 1, x: 0, y: 0 }],
])('a released picture %s', (_, released, { scale, x, y }) => {
  const place = restingPlace(released, screen);
  expect(place.scale).toBe(scale);
  expect(place.x).toBeCloseTo(x);
  expect(place.y).toBeCloseTo(y);
});
