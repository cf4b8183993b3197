import { act, fireEvent, render, screen } from '@testing-library/react';
import { runInAction } from 'mobx';
import { Profiler } from 'react';
import { startWithForecast } from '@/stores/testing/forecast';
import { StoresContext } from '@/stores/StoresContext';
import { Route } from '@/stores/ui/vocabulary';
import { WeatherSections } from './WeatherSections';
import { WeatherTimelineProvider, WeatherTimelineScrubArea } from './WeatherTimeline';
import { WeatherVM } from './WeatherVM';

const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time));

test('React draws nothing while the charts move within an hour, and headers alone when it changes', async () => {
  vi.useFakeTimers();
  const { stores, uiStore } = startWithForecast('10:10');
  runInAction(() => {
    uiStore.activeTab = Route.Weather;
    stores.deviceStore.window = { width: 390, height: 844 };
  });
  const draws = vi.fn();
  render(
    <StoresContext value={stores}>
      <Profiler id="weather" onRender={draws}>
        <WeatherTimelineProvider vm={new WeatherVM(stores)}>
          <WeatherTimelineScrubArea>
            <WeatherSections />
          </WeatherTimelineScrubArea>
        </WeatherTimelineProvider>
      </Profiler>
    </StoresContext>,
  );
  await pass(100);
  expect(screen.getAllByRole('heading').map(({ textContent }) => textContent)).toEqual([
    'Feeding Windows',
    'Temperature',
    'Wind',
    'Pressure',
    'Rain',
    'Cloud Cover',
    'UV Index',
  ]);
  // All but the moon, which is small.
  const drawings = () =>
    [...document.querySelectorAll('svg')]
      .filter((svg) => Number(svg.getAttribute('width')) > 100)
      .map(({ innerHTML }) => innerHTML)
      .join();
  const charts = drawings();
  draws.mockClear();

  const strip = screen.getByRole('slider', { name: 'Time of the weather' });
  for (let move = 0; move < 5; move++) fireEvent.wheel(strip, { deltaX: 1 });
  await pass(50);
  expect(draws).not.toHaveBeenCalled();

  fireEvent.wheel(strip, { deltaX: 60 });
  await pass(50);
  expect(screen.getByText('14°')).toBeTruthy();
  expect(draws.mock.calls.length).toBeLessThanOrEqual(2);
  expect(drawings() === charts).toBe(true);
  vi.useRealTimers();
});
