import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Browsers need to be told where the focus goes when something opens; phones see to it themselves. */
export const useOpeningFocus = <Target = View>(_isBesideOthers = false): RefObject<Target | null> | undefined =>
  undefined;

export function ifFocusIsBelowScreen(_onBelow: () => void) {}
