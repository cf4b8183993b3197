import { NavigationContainer } from '@react-navigation/native';
import { act, configure, fireEvent, render, screen } from '@testing-library/react';
import { runInAction } from 'mobx';
import { Freeze } from 'react-freeze';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { SettingsStack } from './SettingsStack';

vi.mock('expo', () => ({}));
// The first drawing of the tab takes a while on a busy machine.
configure({ asyncUtilTimeout: 4000 });

beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'warn').mockReturnValue();
});
afterEach(() => void vi.restoreAllMocks());

const tab = (stores: RootStore, isAway: boolean) => (
  <StoresContext value={stores}>
    <NavigationContainer>
      <Freeze freeze={isAway}>
        <SettingsStack />
      </Freeze>
    </NavigationContainer>
  </StoresContext>
);

test('other tabs open a settings screen by its name, also after the tab has rested', async () => {
  const stores = new RootStore();
  const view = render(tab(stores, false));
  await screen.findByText('Search Lake List');
  view.rerender(tab(stores, true));
  stores.navigationStore.openAccountManagement();
  view.rerender(tab(stores, false));

  await screen.findByText('Log In or Create Account', { selector: '[role=button] *' });
  expect(screen.getByRole('heading', { name: 'Manage Account' })).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'Back' }));
  expect(screen.queryByRole('heading', { name: 'Manage Account' })).toBeNull();
});

test('choosing another circuit takes the anglers off the map', async () => {
  const stores = new RootStore();
  const { settingsStore, uiStore } = stores;
  render(tab(stores, false));
  act(() => void runInAction(() => (uiStore.anglersOnMap = [{ anglerId: 'barcroftJoel', position: [-95, 32] }])));
  fireEvent.click(await screen.findByRole('tab', { name: 'None' }));
  expect(uiStore.anglersOnMap).toHaveLength(1);
  fireEvent.click(screen.getByRole('tab', { name: 'Quarro' }));
  expect(uiStore.anglersOnMap).toEqual([]);
  expect(settingsStore.selectedTournamentSeries).toBe(2);
  expect(screen.getByRole('heading', { name: 'Quarro' })).toBeTruthy();
});
