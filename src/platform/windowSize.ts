import type { ScaledSize } from 'react-native';

/** How much room the app has, by what the toolkit takes for the window. */
export const windowSizeOf = (window: ScaledSize): { width: number; height: number } => window;
