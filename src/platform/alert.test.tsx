import { act, fireEvent, render, screen } from '@testing-library/react';
import { TextInput } from 'react-native';
import { commonColors, darkColors } from '@/theme/palettes';
import { Alert, AlertHost } from './alert';
import { onBackButton } from './backButton';

test('in browsers alerts wait for each other and call the pressed button', () => {
  const calls: string[] = [];
  render(<AlertHost colors={{ ...commonColors, ...darkColors }} />);
  act(() => {
    Alert.alert('First', 'Really?', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Delete', style: 'destructive', onPress: () => calls.push('deleted') },
    ]);
    Alert.alert('Second', undefined, undefined, { cancelable: true, onDismiss: () => calls.push('dismissed') });
  });

  fireEvent.keyUp(document, { key: 'Escape' });
  expect(screen.getByRole('alertdialog', { name: 'First' })).toBeTruthy();
  expect(screen.queryByText('Second')).toBeNull();

  fireEvent.click(screen.getByRole('button', { name: 'Delete' }));
  expect(screen.queryByText('First')).toBeNull();
  expect(screen.getByRole('button', { name: 'OK' })).toBeTruthy();

  fireEvent.animationEnd(document.body.lastElementChild!.firstElementChild!); // it has faded in
  fireEvent.keyUp(document, { key: 'Escape' });
  expect(screen.queryByRole('alertdialog')).toBeNull();
  expect(calls).toEqual(['deleted', 'dismissed']);
});

test('the Escape key closes an alert before it leads back, and what is in front before the rest', () => {
  const goBack = vi.fn();
  const stop = onBackButton(goBack);
  const closeFront = vi.fn();
  const stopFront = onBackButton(closeFront);
  const pressEscape = (on: Node = document) => {
    fireEvent.keyDown(on, { key: 'Escape' });
    fireEvent.keyUp(on, { key: 'Escape' });
  };
  render(<AlertHost colors={{ ...commonColors, ...darkColors }} />);
  act(() => Alert.alert('Saved', undefined, undefined, { cancelable: true }));
  fireEvent.animationEnd(document.body.lastElementChild!.firstElementChild!);

  pressEscape();
  expect(screen.queryByRole('alertdialog')).toBeNull();
  expect(closeFront).not.toHaveBeenCalled();
  pressEscape();
  expect(closeFront).toHaveBeenCalledOnce();
  expect(goBack).not.toHaveBeenCalled();
  stopFront();
  pressEscape();
  expect(goBack).toHaveBeenCalledOnce();

  // A page with a text field stays, and with it what was typed.
  render(<TextInput aria-label="Email" />);
  pressEscape(screen.getByLabelText('Email'));
  expect(goBack).toHaveBeenCalledOnce();
  stop();
});
