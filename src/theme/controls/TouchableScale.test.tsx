import { fireEvent, render, screen } from '@testing-library/react';
import { TouchableScale } from './TouchableScale';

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

test('calls its actions at once', () => {
  const direct = renderButton({});
  fireEvent.mouseDown(direct.button, { buttons: 1 });
  expect(direct.calls).toEqual(['in']);
  fireEvent.mouseUp(direct.button);
  fireEvent.click(direct.button);
  expect(direct.calls).toEqual(['in', 'out', 'press']);
});

test('takes no touches while disabled', () => {
  const { button, calls } = renderButton({ disabled: true });
  fireEvent.mouseDown(button, { buttons: 1 });
  fireEvent.mouseUp(button);
  fireEvent.click(button);
  expect(calls).toEqual([]);
});
