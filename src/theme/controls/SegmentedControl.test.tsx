import { act, fireEvent, render, screen } from '@testing-library/react';
import { SegmentedControl } from './SegmentedControl';

const segments = ['Sunrise', 'Morning', 'Afternoon', 'Sunset'];

/** Gives the control a width, which the test's browser can't measure. */
function layOut(width: number) {
  const row = screen.getByRole('tablist').parentElement as HTMLElement & {
    __reactLayoutHandler(event: object): void;
  };
  act(() => row.__reactLayoutHandler({ nativeEvent: { layout: { width } } }));
}

test('every press is told, also on the selected and on a disabled segment', () => {
  const onChange = vi.fn();
  render(
    <SegmentedControl
      segments={segments}
      currentIndex={2}
      onChange={onChange}
      segmentEnabledStyle={[true, false, true]}
    />,
  );
  for (const name of ['Afternoon', 'Morning', 'Sunset']) fireEvent.click(screen.getByRole('tab', { name }));
  expect(onChange.mock.calls).toEqual([[2], [1], [3]]);
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe('Afternoon');
  expect(document.querySelector('[aria-disabled]')?.textContent).toBe('Morning');
});

test('the tile lies under the selected segment', async () => {
  render(<SegmentedControl segments={segments} currentIndex={2} onChange={() => {}} />);
  layOut(300);
  const tile = screen.getByRole('tablist').firstElementChild as HTMLElement;
  await vi.waitFor(() => expect(tile.style.width).toBe('71px'));
  expect(tile.style.transform).toBe('translateX(150px)');
});
