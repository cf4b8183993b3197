/** The browser's other tabs with this app. A phone has none. */
export interface OtherTabs {
  /** Has them look at what this tab has stored. */
  notify(): void;
  onNotified(listener: () => void): void;
}

export const otherTabs: OtherTabs = { notify: () => undefined, onNotified: () => undefined };
