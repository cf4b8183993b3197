import type { ReactNode } from 'react';
import type { RootStore } from '@/stores/RootStore';
import type { AppVM } from './AppVM';

export interface PanelRow {
  id: string;
  isOpen(stores: RootStore): boolean;
  /** How the host places it; sheets place themselves. */
  frame?: Extract<keyof AppVM['styles'], `popup${string}`>;
  close(stores: RootStore): void;
  render(close: () => void, stores: RootStore): ReactNode;
}

/**
 * Everything that can cover the tabs, from back to front. Views load when they open:
 * `const LoginSheet = lazy(() => import('@/views/account/LoginSheet'))`.
 */
export const panels: PanelRow[] = [];
