import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores/StoresContext';
import { Sheet } from './Sheet';

interface Props {
  /** What screen readers call the sheet. */
  label: string;
  onClose: () => void;
  children: ReactNode;
}

const INSET = 100;
const WHOLE = ['100%'];

/** A sheet that floats over the middle of the screen. Only its handle drags it: what it holds moves by itself. */
export const CardSheet = observer(function CardSheet(props: Props) {
  const { colors } = useStores().uiStore;
  return (
    <Sheet
      {...props}
      color={colors.panelHeader}
      detached
      topInset={INSET}
      bottomInset={INSET}
      snapPoints={WHOLE}
      enableContentPanningGesture={false}
      style={styles.card}
    />
  );
});

const styles = StyleSheet.create({ card: { marginHorizontal: 20, borderRadius: 20, overflow: 'hidden' } });
