/** The browser's other tabs with this app. A phone has none. */
export interface OtherTabs {
  /** Has them look at what this tab has stored. */
  notify(): void;
  onNotified(listener: () => void): void;
  /** Has them start anew: what they still know would be stored again. */
  restart(): void;
}

export const otherTabs: OtherTabs = {
  notify: () => undefined,
  onNotified: () => undefined,
  restart: () => undefined,
};
