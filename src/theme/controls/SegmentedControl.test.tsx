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

test.each([
  ['four segments', segments, 0, 2, 300, 71, 150],
  ['two segments and two empty places', ['Day', 'Week'], 1, 1, 400, 96, 100],
])('the tile lies under the selected one of %s', async (_, labels, padding, currentIndex, width, tileWidth, offset) => {
  render(
    <SegmentedControl
      segments={labels}
      currentIndex={currentIndex}
      onChange={() => {}}
      leftPaddedSectionCount={padding}
      rightPaddedSectionCount={padding}
    />,
  );
  layOut(width);
  const tile = screen.getByRole('tablist').firstElementChild as HTMLElement;
  await vi.waitFor(() => expect(tile.style.width).toBe(`${tileWidth}px`));
  expect(tile.style.transform).toBe(`translateX(${offset}px)`);
});

test('badges are drawn only where there is something to say', () => {
  render(<SegmentedControl segments={segments} currentIndex={0} onChange={() => {}} badgeValues={[3, 0, '', 'new']} />);
  expect(screen.getAllByRole('tab').map((tab) => tab.textContent)).toEqual([
    'Sunrise3',
    'Morning',
    'Afternoon',
    'Sunsetnew',
  ]);
});
