import { act, render, screen } from '@testing-library/react';
import { Keyboard, Platform, TextInput, type KeyboardEventListener } from 'react-native';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { createScreenWrapper } from './createScreenWrapper';

vi.mock('expo', () => ({}));

test('on Android a page ends where the keyboard begins', () => {
  const tell: Record<string, KeyboardEventListener> = {};
  vi.spyOn(Keyboard, 'addListener').mockImplementation((event, hear) => {
    tell[event] = hear;
    return { remove: () => delete tell[event] } as never;
  });
  const stores = new RootStore();
  stores.uiStore.updateSafeAreaInsets({ left: 0, right: 0, top: 30, bottom: 24 });
  const system = Platform.OS;
  Platform.OS = 'android';
  const Page = createScreenWrapper(() => <TextInput />);
  const view = render(
    <StoresContext value={stores}>
      <Page navigation={{} as never} route={{} as never} />
    </StoresContext>,
  );
  const room = () => getComputedStyle(view.container.firstElementChild!).marginBottom;

  act(() => tell.keyboardDidShow!({ endCoordinates: { height: 300 } } as never));
  expect([room(), screen.getAllByRole('textbox').length]).toEqual(['324px', 1]);
  act(() => tell.keyboardDidHide!({} as never));
  expect(room()).toBe('0px');
  view.unmount();
  expect(tell).toEqual({});
  Platform.OS = system;
  vi.restoreAllMocks();
});
