import type { ValueOf } from '@/types';

/** Both the stored preference and the option texts of the theme settings. */
export const UITheme = { Light: 'Light', Dark: 'Dark', Auto: 'Auto' } as const;
export type UITheme = ValueOf<typeof UITheme>;
