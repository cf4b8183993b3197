import { observer } from 'mobx-react-lite';
import { Suspense } from 'react';
import { View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { Loading } from '@/views/shared/Loading';
import type { AppVM } from './AppVM';
import { ErrorBoundary } from './ErrorBoundary';
import { panels, type PanelRow } from './panels';

/** Draws every panel that the stores say is open. */
export function PanelHost({ styles, rows = panels }: { styles: AppVM['styles']; rows?: PanelRow[] }) {
  return rows.map((row) => <PanelSlot key={row.id} row={row} styles={styles} />);
}

const PanelSlot = observer(function PanelSlot({ row, styles }: { row: PanelRow; styles: AppVM['styles'] }) {
  const stores = useStores();
  if (!row.isOpen(stores)) return null;
  const close = () => row.close(stores);
  const panel = (
    <ErrorBoundary onClose={close}>
      <Suspense fallback={<Loading onClose={row.isLocked ? undefined : close} />}>
        <row.view onClose={close} />
      </Suspense>
    </ErrorBoundary>
  );
  return row.frame ? <View style={styles[row.frame]}>{panel}</View> : panel;
});
