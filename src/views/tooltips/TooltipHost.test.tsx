import { act, render } from '@testing-library/react';
import { runInAction } from 'mobx';
import { getAppVersion } from '@/appVersion';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import { MapType } from '@/stores/mapLayers';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import type { TooltipId } from '@/stores/tooltipFeatures';
import { Route } from '@/stores/ui/vocabulary';
import { TooltipHost } from './TooltipHost';

afterEach(() => vi.useRealTimers());

test.each<[TooltipId, TooltipId, number]>([
  ['windEffectsMap', 'windEffectsTimeline', 2],
  // With a weak signal the map finds what the chart shows after up to four seconds, and the chart has to open.
  ['streamflowGraph', 'streamflowTimeline', 7],
  ['tidesGraph', 'tidesTimeline', 7],
])('a tour waits for what %s points at, but not for ever', async (id, next, seconds) => {
  // The stores say that they can't reach the web service.
  vi.spyOn(console, 'error').mockReturnValue();
  // Nothing greets a known user.
  await keyValue.set(StorageKey.userGuid, 'known');
  await keyValue.set(StorageKey.lastVersionUsed, getAppVersion());
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
  const stores = new RootStore();
  const { toolTipStore, uiStore } = stores;
  runInAction(() => {
    uiStore.activeTab = Route.Map;
    stores.mapStore.selectedMapLayer = MapType.WaterClarity;
    toolTipStore.activeTooltipId = id;
  });
  render(
    <StoresContext value={stores}>
      <TooltipHost />
    </StoresContext>,
  );
  const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time * 1000));
  await pass(seconds - 0.5);
  expect(toolTipStore.activeTooltipId).toBe(id);
  await pass(1);
  expect(toolTipStore.activeTooltipId).toBe(next);
});
