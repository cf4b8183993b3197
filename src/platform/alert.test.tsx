import { act, fireEvent, render, screen } from '@testing-library/react';
import type { AlertButton } from 'react-native';
import { commonColors, darkColors } from '@/theme/palettes';
import { Alert, AlertHost } from './alert';

test('in browsers alerts wait for each other and call the pressed button', () => {
  const calls: string[] = [];
  render(<AlertHost colors={{ ...commonColors, ...darkColors }} />);
  act(() => {
    Alert.alert('First', 'Really?', [
      { text: 'Keep', onPress: () => calls.push('kept') },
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

test.each<[string, AlertButton[], string]>([
  ['cancels a question', [{ text: 'Delete' }, { text: 'Cancel', style: 'cancel' }], 'Cancel'],
  ['confirms a message', [{ text: 'OK' }], 'OK'],
])('the Escape key %s', (_, buttons, pressed) => {
  const calls: string[] = [];
  render(<AlertHost colors={{ ...commonColors, ...darkColors }} />);
  act(() =>
    Alert.alert(
      'Title',
      undefined,
      buttons.map((button) => ({ ...button, onPress: () => calls.push(button.text!) })),
    ),
  );
  fireEvent.animationEnd(document.body.lastElementChild!.firstElementChild!);
  fireEvent.keyUp(document, { key: 'Escape' });
  expect(screen.queryByRole('alertdialog')).toBeNull();
  expect(calls).toEqual([pressed]);
});
