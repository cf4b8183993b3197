import { BackHandler } from 'react-native';

let goBack: (() => void) | undefined;
let subscription: ReturnType<typeof BackHandler.addEventListener> | undefined;

function listen() {
  subscription?.remove();
  subscription =
    goBack &&
    BackHandler.addEventListener('hardwareBackPress', () => {
      goBack?.();
      return true;
    });
}

/** Calls `listener` in place of what the device's back button would do. Returns what ends that. */
export function onBackButton(listener: () => void): () => void {
  goBack = listener;
  listen();
  return () => {
    goBack = undefined;
    listen();
  };
}

/** Navigators listen to the button, too, and the last one to come is asked first. */
export const expectBack = (_steps: number): void => listen();
