import type { BottomSheetProps } from '@gorhom/bottom-sheet';
import { render } from '@testing-library/react';
import { runInAction } from 'mobx';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { LakeListBottomSheetView } from './LakeListBottomSheetView';

const BottomSheet = vi.hoisted(() => vi.fn<(props: BottomSheetProps) => null>(() => null));
vi.mock('@gorhom/bottom-sheet', async (load) => ({ ...(await load<object>()), default: BottomSheet }));

test.each([
  // the window's height, its inset, where the sheet begins
  ['a phone', 840, 50, 84],
  ['a tablet on its side', 760, 24, 76],
  ['a phone on its side', 390, 50, 50],
])('on %s the lake list begins below the clock, and leaves sideways moves to its rows', (_, height, top, start) => {
  const stores = new RootStore();
  runInAction(() => (stores.deviceStore.window = { width: 400, height }));
  stores.uiStore.updateSafeAreaInsets({ left: 0, right: 0, top, bottom: 0 });
  render(
    <StoresContext value={stores}>
      <LakeListBottomSheetView onClose={() => {}} />
    </StoresContext>,
  );
  const { topInset = 0, snapPoints, activeOffsetY } = BottomSheet.mock.lastCall![0];
  // A keyboard pushes the sheet up to the inset.
  expect(topInset).toBe(top);
  const [sheetHeight] = snapPoints as number[];
  expect(Math.max(topInset, height - sheetHeight!)).toBe(start);
  expect(activeOffsetY).toEqual([-10, 10]);
});
