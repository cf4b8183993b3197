export interface Visits {
  /** Whether the app greeted its user in an earlier run. Known at once, unlike anything that is stored. */
  wasHere(): boolean;
  remember(): void;
}

/** On phones the splash screen stays until the app knows for sure. */
export const visits: Visits = { wasHere: () => false, remember: () => undefined };
