import { act, fireEvent, render, screen } from '@testing-library/react';
import { runInAction } from 'mobx';
import type { Lake } from '@/lakes/Lake';
import { AppMetricTypeCode } from '@/services/metrics';
import { Basemap, MapActionType } from '@/stores/mapVocabulary';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { testLake } from '@/stores/testing/testLake';
import { Panels } from '@/stores/panels';
import { UITheme } from '@/theme/UITheme';
import { LakeNameHeader } from './LakeNameHeader';

const bounds = { min: { longitude: 1, latitude: 2 }, max: { longitude: 3, latitude: 4 } };
const lake = (name: string, hasBounds = true) => testLake({ id: name.length, name, bounds: hasBounds ? bounds : null });

// The web service can't be reached.
beforeEach(() => void vi.spyOn(XMLHttpRequest.prototype, 'send').mockReturnValue());
afterEach(() => void vi.restoreAllMocks());

function open(selectedLake: Lake, isOverMap?: boolean) {
  const stores = new RootStore();
  stores.uiStore.setSelectedLake(selectedLake, true);
  render(
    <StoresContext value={stores}>
      <LakeNameHeader isOverMap={isOverMap} />
    </StoresContext>,
  );
  return stores;
}

test('the icon leads to the lakes, the name shows the whole lake on the map', () => {
  const { mapStore, uiStore } = open(lake('Lake Fork'));
  const addAppMetric = vi.spyOn(uiStore.appMetricsStore, 'add').mockResolvedValue();
  fireEvent.click(screen.getByRole('button', { name: 'Choose a lake' }));
  expect(uiStore.activePanel).toBe(Panels.LAKE_BOTTOM_SHEET);

  fireEvent.click(screen.getByText('Lake Fork'));
  expect(mapStore.mapAction).toMatchObject({ type: MapActionType.FitBounds, bounds: [1, 2, 3, 4] });
  expect(addAppMetric.mock.lastCall?.[0]).toMatchObject({
    userInteractionType: AppMetricTypeCode.MapCameraButtonPressed,
    details: { button: 'resetView' },
  });

  addAppMetric.mockClear();
  act(() => uiStore.setSelectedLake(lake('Small Pond', false), true));
  fireEvent.click(screen.getByText('Small Pond'));
  expect(addAppMetric).not.toHaveBeenCalled();
});

test.each([
  ['Lake Tarrow', 25, 25],
  ['Pilgrim Bend Lake', 22.31, 22.31],
  ['Lake of the Three Crooked Rivers', 18, 18],
  // Its long word would go on in the next line.
  ['Barrowcliff Lake', 22.85, 15.26],
])('the size of "%s" on phones', (name, size, onSmallOnes) => {
  const { deviceStore } = open(lake(name));
  const resize = (width: number) => act(() => runInAction(() => void (deviceStore.window = { width, height: 800 })));
  const text = () => parseFloat(getComputedStyle(screen.getByText(name)).fontSize);
  resize(390);
  expect(text()).toBeCloseTo(size, 2);
  resize(320);
  expect(text()).toBeCloseTo(onSmallOnes, 2);
  resize(1024);
  expect(text()).toBe(26);
});

test.each([
  [Basemap.Simple, UITheme.Light, false, false],
  [Basemap.Simple, UITheme.Dark, false, true],
  [Basemap.Satellite, UITheme.Light, true, true],
])('over the basemap "%s", theme %s', (basemap, theme, isWhite, hasShadow) => {
  const { settingsStore, uiStore } = open(lake('Lake Fork'), true);
  act(() =>
    runInAction(() => {
      settingsStore.selectedBasemap = basemap;
      uiStore.uiThemePreference = theme;
    }),
  );
  const { color, textShadow } = getComputedStyle(screen.getByText('Lake Fork'));
  expect([color === 'rgba(255, 255, 255, 1.00)', textShadow.includes('px')]).toEqual([isWhite, hasShadow]);
});
