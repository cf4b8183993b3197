import { act, render } from '@testing-library/react';
import { Image } from 'react-native';
import { FullWidthImage } from './FullWidthImage';

const shapeOf = (container: HTMLElement) =>
  (container.firstElementChild!.firstElementChild as HTMLElement).style.aspectRatio;

test.each([
  ['the ratio first', { ratio: 0.5, width: 600, height: 523 }, '2 / 1'],
  ['then the given size', { width: 600, height: 300 }, '2 / 1'],
])('a picture takes its height from %s', (_, props, shape) => {
  const { container } = render(<FullWidthImage source="lake.png" {...props} />);
  expect(shapeOf(container)).toBe(shape);
});

test('a picture of unknown size is measured, and a late answer for the one before it is dropped', () => {
  const answers: Record<string, (width: number, height: number) => void> = {};
  vi.spyOn(Image, 'getSize').mockImplementation((uri, answer) => void (answers[uri] = answer!));
  const { container, rerender } = render(<FullWidthImage source="old.png" />);
  rerender(<FullWidthImage source={{ uri: 'new.png' }} />);
  act(() => answers['new.png']!(400, 100));
  act(() => answers['old.png']!(100, 100));
  expect(shapeOf(container)).toBe('4 / 1');
});
