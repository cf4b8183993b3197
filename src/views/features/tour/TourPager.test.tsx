import { act, fireEvent, render, screen } from '@testing-library/react';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { AppMetricTypeCode } from '@/services/metrics';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import type { TourRoutes } from './tourSections';
import { TourPager } from './TourPager';

vi.mock('expo', () => ({}));
vi.mock('@gorhom/bottom-sheet', async () => ({ BottomSheetScrollView: (await import('react-native')).ScrollView }));
vi.mock('@/theme/controls/VideoPlayer', () => ({ VideoPlayer: () => null }));
afterEach(() => void vi.useRealTimers());

test('only a page on which the reader stays counts as viewed', async () => {
  vi.useFakeTimers();
  const stores = new RootStore();
  const { appMetricsStore, userEducationStore, deviceStore } = stores;
  const window = { width: 400, height: 800, scale: 1, fontScale: 1 };
  deviceStore.onDimensionsChange(window, window);
  const record = vi.spyOn(appMetricsStore, 'add').mockResolvedValue();
  const params = { sectionId: 'findFishFaster', initialIndex: 0 };
  const props = { route: { params } } as NativeStackScreenProps<TourRoutes, 'Details'>;
  const view = render(
    <StoresContext value={stores}>
      <TourPager {...props} />
    </StoresContext>,
  );
  const pages = [...view.container.querySelectorAll('div')].find(
    (each) => getComputedStyle(each).overflowX === 'auto',
  )!;
  const turnTo = (page: number) => fireEvent.scroll(pages, { target: { scrollLeft: page * window.width } });
  const wait = (time: number) => act(() => vi.advanceTimersByTimeAsync(time));

  await wait(400);
  turnTo(1);
  await wait(400);
  turnTo(3);
  expect(screen.getByRole('heading').textContent).toBe('Water Clarity');
  await wait(600);
  expect(screen.getByRole('heading').textContent).toBe('Water Inflows');

  const { windEffects, waterClarity, streamflow, waterInflows } = userEducationStore.getToKnowOrvelItemsViewed;
  expect([windEffects, waterClarity, streamflow, waterInflows]).toEqual([false, false, false, true]);
  const views = record.mock.calls.filter(
    ([{ userInteractionType: type }]) => type === AppMetricTypeCode.UserEducationFeatureViewed,
  );
  expect(views.map(([{ details }]) => details)).toEqual([{ feature: 'Water Inflows' }]);
});
