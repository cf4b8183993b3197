import { act, fireEvent, render, screen } from '@testing-library/react';
import { runInAction } from 'mobx';
import { StoresContext } from '@/stores/StoresContext';
import { startWithForecast } from '@/stores/testing/forecast';
import { DayAndPeriodBar } from './DayAndPeriodBar';
import { DayAndPeriodVM } from './DayAndPeriodVM';

afterEach(() => vi.useRealTimers());

test('a day that the forecast no longer reaches leads back to now', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const { stores, uiStore } = startWithForecast('15:00');
  uiStore.selectDay(6);
  runInAction(() => (uiStore.weatherForDays = uiStore.weatherForDays!.slice(0, 5)));
  render(
    <StoresContext value={stores}>
      <DayAndPeriodBar vm={new DayAndPeriodVM(uiStore)} />
    </StoresContext>,
  );
  expect(screen.queryByRole('button', { name: 'Next day' })).toBeNull();
  act(() => void fireEvent.click(screen.getByRole('button', { name: 'Back to now' })));
  expect(screen.getByText('Today')).toBeTruthy();
});
