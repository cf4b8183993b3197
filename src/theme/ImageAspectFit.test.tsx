import { render } from '@testing-library/react';
import { ImageAspectFit } from './ImageAspectFit';

const source = { uri: 'bass.png', width: 300, height: 200 };

test.each([
  ['by height', { targetHeight: 50 }, 75, 50],
  ['by width', { targetWidth: 150 }, 150, 100],
  ['height before width', { targetHeight: 50, targetWidth: 150 }, 75, 50],
  ['a height of 0 counts as none', { targetHeight: 0, targetWidth: 150 }, 150, 100],
  ['over the given style', { targetHeight: 50, style: { width: 10, height: 10 } }, 75, 50],
])('ImageAspectFit: %s', (_, props, width, height) => {
  const { container } = render(<ImageAspectFit source={source} {...props} />);
  expect(getComputedStyle(container.firstElementChild!)).toMatchObject({ width: `${width}px`, height: `${height}px` });
});

test('ImageAspectFit needs a target', () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  expect(() => render(<ImageAspectFit source={source} />)).toThrow('Require prop targetWidth OR targetHeight');
});
