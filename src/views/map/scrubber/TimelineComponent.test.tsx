import { act, fireEvent, render, screen } from '@testing-library/react';
import { autorun, runInAction } from 'mobx';
import { Profiler } from 'react';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { testLake } from '@/stores/testing/testLake';
import { TimelineComponent } from './TimelineComponent';

const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time));

test('React draws nothing while the strip moves, and the time is selected when it rests', async () => {
  vi.useFakeTimers();
  const stores = new RootStore();
  const { mapStore, uiStore } = stores;
  runInAction(() => (uiStore.selectedLake = testLake()));
  const start = mapStore.selectedMapTimestamp!;
  const draws = vi.fn();
  render(
    <StoresContext value={stores}>
      <Profiler id="timeline" onRender={draws}>
        <TimelineComponent />
      </Profiler>
    </StoresContext>,
  );
  const previews: unknown[] = [];
  autorun(() => previews.push(mapStore.timelinePreviewTimestamp));
  await pass(50);
  draws.mockClear();

  const strip = screen.getByRole('slider', { name: 'Time on the map' });
  for (let day = 0; day < 3; day++) {
    fireEvent.keyDown(strip, { key: 'PageUp' });
    await pass(60);
  }
  expect(previews.length).toBeGreaterThan(2);
  expect([mapStore.selectedMapTimestamp, draws.mock.calls.length]).toEqual([start, 0]);

  await pass(300);
  expect(mapStore.selectedMapTimestamp).toBe(Math.floor((start + 3 * 86_400_000) / 60_000) * 60_000);
  vi.useRealTimers();
});
