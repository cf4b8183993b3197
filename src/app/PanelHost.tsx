import { observer } from 'mobx-react-lite';
import { Suspense, useEffect, useState, type ComponentType } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { CoverableView } from '@/platform/CoverableView';
import { useOpeningFocus } from '@/platform/openingFocus';
import { useWayBack, WayBackPlace } from '@/platform/wayBack';
import { useStores } from '@/stores/StoresContext';
import { isCovering, panels, type PanelRow } from '@/stores/panels';
import { laterView } from '@/views/laterView';
import { Loading } from '@/views/shared/Loading';
import type { AppVM } from './AppVM';
import { ErrorBoundary } from './ErrorBoundary';

/** A panel with the view that its row names. */
export interface Panel extends Omit<PanelRow, 'view'> {
  view: ComponentType<{ onClose: () => void }>;
}

type Views = typeof import('@/views/later');
type NamedView = (typeof panels)[number]['view'];
/** What rows name though `later.ts` lacks it, or it can't be closed. */
type UnfitView = { [Name in NamedView]: Views extends Record<Name, Panel['view']> ? never : Name }[NamedView];

// An unfit view is the type here, so that the compiler says which.
const allPanels: [UnfitView] extends [never] ? Panel[] : UnfitView = panels.map((row) => ({
  ...row,
  view: laterView(row.view),
}));

/** Draws every panel that the stores say is open. */
export function PanelHost({ styles, rows = allPanels }: { styles: AppVM['styles']; rows?: Panel[] }) {
  return (
    <>
      {rows.map((row, index) => (
        <PanelSlot key={row.id} row={row} inFront={rows.slice(index + 1)} place={index + 1} styles={styles} />
      ))}
      <DoubleTapGuard rows={rows} />
    </>
  );
}

interface SlotProps {
  row: Panel;
  inFront: Panel[];
  place: number;
  styles: AppVM['styles'];
}

const PanelSlot = observer(function PanelSlot({ row, inFront, place, styles }: SlotProps) {
  const stores = useStores();
  const isOpen = row.isOpen(stores);
  const close = () => row.close(stores);
  const wayBack = row.isLocked ? null : close;
  useWayBack(isOpen ? wayBack : undefined, place);
  if (!isOpen) return null;
  const panel = (
    <ErrorBoundary onClose={close}>
      <Suspense fallback={<Loading onClose={row.isLocked ? undefined : close} />}>
        <WayBackPlace value={place + 0.5}>
          <row.view onClose={close} />
        </WayBackPlace>
      </Suspense>
    </ErrorBoundary>
  );
  return (
    <CoverableView isCovered={inFront.some((other) => isCovering(other, stores))} style={slot}>
      {row.pageName ? (
        <Page aria-label={row.pageName} style={styles.page}>
          {panel}
        </Page>
      ) : (
        panel
      )}
    </CoverableView>
  );
});

/** Beside a sheet that leaves them in use, the tabs get what is pressed. Browsers know "box-none" only in a style sheet. */
const { slot } = StyleSheet.create({ slot: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' as const } });

const Page = (props: ViewProps) => <View ref={useOpeningFocus()} role="dialog" {...props} />;

/** So quickly two taps follow each other, in milliseconds. */
const DOUBLE_TAP_TIME = 400;

/** Catches the second of two quick taps on a page's last button. It would press what lies there on the next page. */
const DoubleTapGuard = observer(function DoubleTapGuard({ rows }: { rows: Panel[] }) {
  const stores = useStores();
  const page = rows.findLast((row) => row.pageName && row.isOpen(stores))?.id;
  const [settledPage, settle] = useState(page);
  useEffect(() => {
    const timer = setTimeout(() => settle(page), DOUBLE_TAP_TIME);
    return () => clearTimeout(timer);
  }, [page]);
  // Phones would leave out a view that only takes up room.
  return settledPage && settledPage !== page ? <View collapsable={false} style={StyleSheet.absoluteFill} /> : null;
});
