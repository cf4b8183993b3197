import { autorun, runInAction } from 'mobx';
import { keyValue } from '@/platform/keyValue';
import { darkColors, lightColors, satelliteColors } from '@/theme/palettes';
import { UITheme } from '@/theme/UITheme';
import { Basemap } from '../mapVocabulary';
import { RootStore } from '../RootStore';
import { MapSubPanel, Panels } from '../panels';

test('colours follow the preference, the system and the base map', async () => {
  const { uiStore, settingsStore } = new RootStore();
  uiStore.updateSystemTheme(UITheme.Light);
  expect(uiStore.colors.panelPrimary).toBe(lightColors.panelPrimary);
  expect(uiStore.mapColors).toBe(satelliteColors.map);
  runInAction(() => (settingsStore.selectedBasemap = Basemap.Simple));
  expect(uiStore.mapColors).toBe(lightColors.map);
  uiStore.updateTheme(UITheme.Dark);
  expect(uiStore.mapColors).toBe(darkColors.map);
  expect(uiStore.colors.offWhite).toBe('#d8d8d8');

  await vi.waitFor(async () => expect(await keyValue.get('uiTheme')).toBe('Dark'));
  const next = new RootStore().uiStore;
  await vi.waitFor(() => expect(next.uiThemePreference).toBe(UITheme.Dark));
});

test('each showing of the lake survey joins those that are stored', async () => {
  const shown = { lakeId: 36, presentedMillisSinceEpoch: 1, answerCount: 0, closeType: 'CloseButtonTapped' } as const;
  const again = { ...shown, presentedMillisSinceEpoch: 2 };
  await keyValue.set('lakeSurveyPresentations', JSON.stringify([shown]));
  const { uiStore } = new RootStore();
  await vi.waitFor(() => expect(uiStore.lakeSurveyPresentations).toEqual([shown]));
  await uiStore.submitLakeSurvey({ UserId: 'device', LakeId: 36 }, again);
  await vi.waitFor(async () =>
    expect(await keyValue.get('lakeSurveyPresentations')).toBe(JSON.stringify([shown, again])),
  );
});

test('equal insets wake nobody', () => {
  const { uiStore } = new RootStore();
  const tops: number[] = [];
  autorun(() => tops.push(uiStore.safeAreaInsets.top));
  uiStore.updateSafeAreaInsets({ top: 47, bottom: 34, left: 0, right: 0 });
  uiStore.updateSafeAreaInsets({ top: 47, bottom: 34, left: 0, right: 0 });
  expect(tops).toEqual([200, 47]);
});

test('one panel is open at a time, apart from the sheets over the map', () => {
  const { uiStore } = new RootStore();
  const { closePanel } = uiStore;
  uiStore.openLakeBottomSheetPanel();
  uiStore.openPanel(Panels.WEATHER_MODAL);
  runInAction(() => {
    uiStore.activeMapSubPanel = MapSubPanel.LayerOptions;
    uiStore.selectedLakeFeature = { type: 1 };
    uiStore.selectedFlowline = { comid: 1, cycle: undefined, forecast: [], monthlyAverages: [] };
  });
  closePanel();
  expect([uiStore.activePanel, uiStore.activeMapSubPanel]).toEqual([null, MapSubPanel.LayerOptions]);

  uiStore.closeMapSubPanel();
  expect([uiStore.selectedFlowline, uiStore.selectedLakeFeature]).toEqual([null, { type: 1 }]);
  uiStore.closeMapSubPanel(MapSubPanel.PatternList);
  expect(uiStore.selectedLakeFeature).toBeNull();
});

test('adding a dismissed notice is seen, and what the store holds stays the same object', () => {
  const { uiStore } = new RootStore();
  const counts: number[] = [];
  autorun(() => counts.push(uiStore.dismissedGrowls.size));
  runInAction(() => uiStore.dismissedGrowls.add('offline'));
  expect(counts).toEqual([0, 1]);
  const area = { bait: 'Tube', patterns: [] } as const;
  runInAction(() => (uiStore.tournamentPatterns = [area as never]));
  expect(uiStore.tournamentPatterns?.[0]).toBe(area);
});
