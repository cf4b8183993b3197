import { act, fireEvent, render, screen } from '@testing-library/react';
import { runInAction } from 'mobx';
import { Freeze } from 'react-freeze';
import { testStrategy } from '@/patterns/testStrategy';
import { AppMetricTypeCode } from '@/services/metrics';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { testLake } from '@/stores/testing/testLake';
import { BaitsView } from './BaitsView';

// The stores say that they can't reach the web service.
beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue());

test('on a phone another lake begins with its name and its best bait, and so does the first tooltip', () => {
  const stores = new RootStore();
  const { toolTipStore, uiStore } = stores;
  runInAction(() => (stores.deviceStore.window = { width: 390, height: 844 }));
  const view = (isAway: boolean) => (
    <StoresContext value={stores}>
      <Freeze freeze={isAway}>
        <BaitsView />
      </Freeze>
    </StoresContext>
  );
  const { container, rerender } = render(view(false));
  const page = [...container.querySelectorAll('div')].find((each) => getComputedStyle(each).overflowY === 'auto')!;
  const placeAfter = (change: () => void) => {
    page.scrollTop = 900;
    act(() => runInAction(change));
    return page.scrollTop;
  };

  expect(placeAfter(() => (uiStore.selectedLake = testLake({ id: 1 })))).toBe(0);
  // Fresh conditions bring a new record of the same lake.
  expect(placeAfter(() => (uiStore.selectedLake = testLake({ id: 1 })))).toBe(900);
  expect(placeAfter(() => (toolTipStore.activeTooltipId = 'baitToolList'))).toBe(0);
  expect(placeAfter(() => (toolTipStore.activeTooltipId = 'baitToolYourConditions'))).toBe(900);

  // Most lakes are picked on other tabs, while this one rests.
  rerender(view(true));
  expect(placeAfter(() => (uiStore.selectedLake = testLake({ id: 2 })))).toBe(900);
  rerender(view(false));
  expect(page.scrollTop).toBe(0);
});

test('beside the list the opened bait follows the day, and counts as opened once', () => {
  const stores = new RootStore();
  const { uiStore } = stores;
  const addAppMetric = vi.spyOn(uiStore.appMetricsStore, 'add').mockResolvedValue();
  const openings = () =>
    addAppMetric.mock.calls.filter(
      ([{ userInteractionType }]) => userInteractionType === AppMetricTypeCode.PatternOpened,
    );
  runInAction(() => {
    stores.deviceStore.window = { width: 1024, height: 768 };
    uiStore.strategies = [testStrategy()];
  });
  render(
    <StoresContext value={stores}>
      <BaitsView />
    </StoresContext>,
  );
  const press = () => fireEvent.click(screen.getByRole('button', { name: /, effectiveness 8 of 10/ }));
  press();
  expect(openings()).toHaveLength(1);
  const opened = uiStore.selectedPattern;
  act(() => runInAction(() => void (uiStore.strategies = [testStrategy()])));
  expect(uiStore.selectedPattern).not.toBe(opened);
  expect(openings()).toHaveLength(1);
  press();
  expect(openings()).toHaveLength(2);
});
