import { fireEvent, render, screen } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { StoresContext } from '@/stores/StoresContext';
import { PatternListBottomSheetView } from './PatternListBottomSheetView';
import { storesWith } from './testPatterns';

const expand = vi.hoisted(() => vi.fn());
vi.mock('@/views/shared/Sheet', () => ({ Sheet: ({ children }: PropsWithChildren) => children }));
vi.mock('@gorhom/bottom-sheet', async () => ({
  BottomSheetScrollView: (await import('react-native')).ScrollView,
  useBottomSheet: () => ({ expand, close: () => undefined }),
  useBottomSheetInternal: () => ({ animatedAnimationState: { get: () => ({ nextIndex: 0 }) } }),
}));

test.each([
  ['raises the low list', { deltaX: 4, deltaY: 60 }, 1],
  ['that goes up leaves it', { deltaX: 0, deltaY: -60 }, 0],
  ['that goes sideways leaves it', { deltaX: 60, deltaY: 4 }, 0],
])('a turn of the wheel %s', async (_, turn, times) => {
  expand.mockClear();
  render(
    <StoresContext value={storesWith([])}>
      <PatternListBottomSheetView onClose={() => undefined} />
    </StoresContext>,
  );
  fireEvent.wheel((await screen.findAllByRole('button'))[0]!, turn);
  expect(expand).toHaveBeenCalledTimes(times);
});
