import { fireEvent, render, screen } from '@testing-library/react';
import { TouchableScale } from './TouchableScale';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function renderButton(props: Partial<Parameters<typeof TouchableScale>[0]>) {
  const calls: string[] = [];
  const { unmount } = render(
    <TouchableScale
      {...props}
      onPressIn={() => calls.push('in')}
      onPressOut={() => calls.push('out')}
      onPress={() => calls.push('press')}
    >
      Save
    </TouchableScale>,
  );
  return { calls, unmount, button: screen.getByRole('button', { name: 'Save' }) };
}

test('calls its actions at once, or after their delays', () => {
  const direct = renderButton({});
  fireEvent.mouseDown(direct.button, { buttons: 1 });
  expect(direct.calls).toEqual(['in']);
  fireEvent.mouseUp(direct.button);
  fireEvent.click(direct.button);
  expect(direct.calls).toEqual(['in', 'out', 'press']);
  direct.unmount();

  const delayed = renderButton({ delayPressIn: 200, delayPressOut: 100 });
  fireEvent.mouseDown(delayed.button, { buttons: 1 });
  vi.advanceTimersByTime(199);
  expect(delayed.calls).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(delayed.calls).toEqual(['in']);
  fireEvent.mouseUp(delayed.button);
  vi.advanceTimersByTime(100);
  expect(delayed.calls).toEqual(['in', 'out']);
});

test('calls nothing after it was removed', () => {
  const { button, calls, unmount } = renderButton({ delayPressIn: 200, delayPressOut: 100 });
  fireEvent.mouseDown(button, { buttons: 1 });
  unmount();
  vi.advanceTimersByTime(1000);
  expect(calls).toEqual([]);
});

test('takes no touches while disabled', () => {
  const { button, calls } = renderButton({ disabled: true });
  fireEvent.mouseDown(button, { buttons: 1 });
  fireEvent.mouseUp(button);
  fireEvent.click(button);
  expect(calls).toEqual([]);
});
