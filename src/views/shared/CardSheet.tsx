import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores/StoresContext';
import { Sheet } from './Sheet';

interface Props {
  /** What screen readers call the sheet. */
  label: string;
  /** On tablets it takes the middle half of the window. */
  isNarrow?: boolean;
  onClose: () => void;
  children: ReactNode;
}

const WHOLE = ['100%'];

/** A sheet that floats over the middle of the screen. Only its handle drags it: what it holds moves by itself. */
export const CardSheet = observer(function CardSheet({ isNarrow, ...props }: Props) {
  const { uiStore, deviceStore } = useStores();
  const { window, isLow, isTablet } = deviceStore;
  const inset = isLow ? 10 : 100;
  return (
    <Sheet
      {...props}
      color={uiStore.colors.panelHeader}
      detached
      topInset={inset}
      bottomInset={inset}
      snapPoints={WHOLE}
      enableContentPanningGesture={false}
      style={[styles.card, isNarrow && isTablet && { marginHorizontal: window.width / 4 }]}
    />
  );
});

const styles = StyleSheet.create({ card: { marginHorizontal: 20, borderRadius: 20, overflow: 'hidden' } });
