/*
 * Mounts the tool bars of two overlays over a fresh `RootStore`, moves their sliders and counts
 * React's commits with a `Profiler`. The value has to reach the store without a single commit of
 * the tool.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { runInAction } from 'mobx';
import { Profiler } from 'react';
import { MapType } from '@/stores/mapLayers';
import { MapTool } from '@/stores/mapVocabulary';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { MapPanelVM } from '../MapPanelVM';
import { overlays } from '.';

test.each([
  [MapType.AnnualAverageFlow, 'Least inflow to show', 'flowFilterValue'],
  [MapType.WaterClarity, 'Water clarity to show', 'waterClarityFilterValue'],
] as const)('React draws no tool of %s while its filter moves', (layer, name, field) => {
  const stores = new RootStore();
  const vm = new MapPanelVM(stores);
  runInAction(() => (vm.selectedWaterClarityTool = MapTool.Filter));
  const ToolBar = overlays[layer].tools[0]!;
  const draws = vi.fn();
  render(
    <StoresContext value={stores}>
      <Profiler id="tools" onRender={draws}>
        <ToolBar vm={vm} layer={layer} />
      </Profiler>
    </StoresContext>,
  );
  // Mounting has already called `onRender`, so the count starts afresh here.
  draws.mockClear();
  for (const value of ['0.3', '0.4', '0.5'])
    fireEvent.input(screen.getByRole('slider', { name }), { target: { value } });
  // The events carry text, yet the store must hold the number 0.5.
  expect([stores.uiStore[field], draws.mock.calls.length]).toEqual([0.5, 0]);
});
