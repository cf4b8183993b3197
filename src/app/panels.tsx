import { lazy, type ReactNode } from 'react';
import type { RootStore } from '@/stores/RootStore';
import { Panels } from '@/stores/ui/vocabulary';
import type { AppVM } from './AppVM';

export interface PanelRow {
  id: string;
  isOpen(stores: RootStore): boolean;
  /** How the host places it; sheets place themselves. */
  frame?: Extract<keyof AppVM['styles'], `popup${string}`>;
  close(stores: RootStore): void;
  render(close: () => void, stores: RootStore): ReactNode;
}

// Views load when they open.
const SignInBottomSheetView = lazy(() =>
  import('@/views/account/SignInBottomSheetView').then((view) => ({ default: view.SignInBottomSheetView })),
);

/** Everything that can cover the tabs, from back to front. */
export const panels: PanelRow[] = [
  {
    id: Panels.LOGIN,
    isOpen: ({ uiStore }) => uiStore.activePanel === Panels.LOGIN,
    close: ({ uiStore }) => uiStore.closePanel(),
    render: (close) => <SignInBottomSheetView onClose={close} />,
  },
];
