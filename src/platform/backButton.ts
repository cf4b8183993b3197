import { BackHandler } from 'react-native';

/**
 * Calls `listener` in place of what the device's back button would do, and of the listeners before it. Returns what ends
 * that.
 */
export function onBackButton(listener: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    listener();
    return true;
  });
  return () => subscription.remove();
}

/** Browsers need to know whether there is something to close; phones ask the listener each time. */
export const expectBack = (_hasSomethingToClose: boolean): void => undefined;
