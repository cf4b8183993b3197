import type { SubMenuItem } from './SubMenuItem';

/** What a screen may be opened with. */
export type RouteParams = Partial<Record<string, string>>;

/** What every settings screen is given. Most use nothing of it. */
export interface SettingsScreenProps {
  navigation: { navigate(route: string, params?: RouteParams): void; goBack(): void };
  route: { params?: RouteParams };
  /** Opens one of the routes that are marked for it; others stay closed. */
  navigate(item: SubMenuItem, params?: RouteParams): void;
  /** Goes back one screen. */
  onClose(): void;
}
