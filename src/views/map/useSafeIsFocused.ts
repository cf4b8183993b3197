import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useSyncExternalStore } from 'react';
import { MapContainerType } from '@/stores/mapVocabulary';

/** Whether the screen that holds a map is in front. The onboarding map stands outside the navigator, above it. */
export function useSafeIsFocused(containerType: MapContainerType) {
  const navigation = useContext(NavigationContext);
  const subscribe = useCallback(
    (onChange: () => void) => {
      const stops = [navigation?.addListener('focus', onChange), navigation?.addListener('blur', onChange)];
      return () => {
        for (const stop of stops) stop?.();
      };
    },
    [navigation],
  );
  return useSyncExternalStore(subscribe, () => navigation?.isFocused() ?? containerType === MapContainerType.Onboard);
}
