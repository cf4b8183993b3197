import { act, fireEvent, render, screen } from '@testing-library/react';
import { runInAction } from 'mobx';
import { Text } from 'react-native';
import { goBack } from '@/platform/wayBack';
import { MapType } from '@/stores/mapLayers';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { MapSubPanel, OnboardPanel, Panels, panels } from '@/stores/panels';
import { HelpPanel } from '@/stores/ui/vocabulary';
import { AppVM } from './AppVM';
import { PanelHost, type Panel } from './PanelHost';

const row = (panel: Panels, view: Panel['view']): Panel => ({
  id: panel,
  isOpen: ({ uiStore }) => uiStore.activePanel === panel,
  pageName: panel,
  close: ({ uiStore }) => uiStore.closePanel(),
  view,
});

const never = new Promise(() => undefined);
function Slow(): never {
  throw never;
}

test.each([undefined, true])('a panel that loads can be closed unless it is locked: %s', async (isLocked) => {
  const stores = new RootStore();
  stores.uiStore.openSurveyPanel();
  render(
    <StoresContext value={stores}>
      <PanelHost rows={[{ ...row(Panels.SURVEY, Slow), isLocked }]} styles={new AppVM(stores).styles} />
    </StoresContext>,
  );
  await screen.findByRole('status');
  expect(screen.queryAllByRole('button', { name: 'Close' })).toHaveLength(isLocked ? 0 : 1);
});

function Broken(): never {
  throw new Error('broken view');
}

test('the host follows the store, and a panel that fails can be closed', () => {
  const stores = new RootStore();
  const { uiStore } = stores;
  const rows = [
    row(Panels.SURVEY, ({ onClose }) => <Text onPress={onClose}>survey</Text>),
    { ...row(Panels.UPDATE, Broken), pageName: undefined },
  ];
  render(
    <StoresContext value={stores}>
      <PanelHost rows={rows} styles={new AppVM(stores).styles} />
    </StoresContext>,
  );
  expect(screen.queryByText('survey')).toBeNull();
  act(() => uiStore.openSurveyPanel());
  fireEvent.click(screen.getByText('survey'));
  expect(uiStore.activePanel).toBeNull();
  expect(screen.queryByText('survey')).toBeNull();

  const error = vi.spyOn(console, 'error').mockReturnValue();
  act(() => uiStore.openUpdatePanel());
  // A sheet has no frame: its message must lie over the tabs, not beside them.
  expect(getComputedStyle(screen.getByRole('alert')).position).toBe('absolute');
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  expect(uiStore.activePanel).toBeNull();
  expect(screen.queryByRole('alert')).toBeNull();
  error.mockRestore();
});

test('the way back closes what is in front, one by one, and never onboarding', () => {
  const stores = new RootStore();
  const { uiStore, mapStore } = stores;
  render(
    <StoresContext value={stores}>
      <PanelHost rows={panels.map((each) => ({ ...each, view: () => null }))} styles={new AppVM(stores).styles} />
    </StoresContext>,
  );
  const open = () =>
    Object.entries({
      page: uiStore.activeOnboardPanel,
      sheet: uiStore.activeMapSubPanel,
      panel: uiStore.activePanel,
      info: mapStore.selectedMapInfoLayerType,
      help: uiStore.activeHelpPanel,
    })
      .filter(([, value]) => value !== null)
      .map(([name]) => name)
      .join();
  const change = (values: Partial<typeof uiStore>) => act(() => runInAction(() => void Object.assign(uiStore, values)));
  change({
    activeOnboardPanel: OnboardPanel.SignIn,
    activeMapSubPanel: MapSubPanel.Flowline,
    activePanel: Panels.FEATURE_UNAVAILABLE,
    activeHelpPanel: HelpPanel.PatternOptionsSeason,
  });
  act(() => uiStore.openMapInfoPanel(MapType.Streamflow));
  const expectAfterBack = (left: string) => {
    act(goBack);
    expect(open()).toBe(left);
  };
  expectAfterBack('page,sheet,panel,info');
  expectAfterBack('page,sheet,panel');
  expectAfterBack('page,sheet');
  expectAfterBack('page,sheet');
  change({ activeOnboardPanel: null });
  expectAfterBack('');
});

test('every panel that the app opens has a row', () => {
  const stores = new RootStore();
  const withoutRow = Object.values(Panels).filter((panel) => {
    runInAction(() => (stores.uiStore.activePanel = panel));
    return !panels.some(({ id, isOpen }) => id === panel || isOpen(stores));
  });
  // Nothing opens these.
  const names = 'onboardSpeciesSelection userProfileQuestions requestPushNotificationAccess strategy settings units';
  expect(withoutRow).toEqual([...names.split(' '), 'about', 'legend', 'developerMode', 'map']);
});

test('the keyboard stays out of what lies behind a panel', () => {
  const stores = new RootStore();
  const { uiStore } = stores;
  const help: Panel = {
    ...row(Panels.UPDATE, () => <Text>help</Text>),
    isOpen: () => uiStore.activeHelpPanel !== null,
  };
  const rows = [row(Panels.SURVEY, () => <Text>survey</Text>), help];
  render(
    <StoresContext value={stores}>
      <PanelHost rows={rows} styles={new AppVM(stores).styles} />
    </StoresContext>,
  );
  const isCovered = (text: string) => screen.getByText(text).closest('[inert]') !== null;
  act(() => uiStore.openSurveyPanel());
  expect(isCovered('survey')).toBe(false);
  act(() => void runInAction(() => (uiStore.activeHelpPanel = HelpPanel.PatternOptionsSeason)));
  expect([isCovered('survey'), isCovered('help')]).toEqual([true, false]);
});
