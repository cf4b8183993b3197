import { BackHandler } from 'react-native';

let listener: () => boolean = () => true;
let subscription: ReturnType<typeof BackHandler.addEventListener> | undefined;

/** Navigators listen to the button, too, and the last one to come is asked first. */
function comeLast() {
  subscription?.remove();
  subscription = BackHandler.addEventListener('hardwareBackPress', listener);
}

/** From now on the device's back button calls `goBack`, and nothing else. */
export function onBackButton(goBack: () => void) {
  listener = () => {
    goBack();
    return true;
  };
  comeLast();
}

/** Browsers need to know how many steps back there are to take. */
export const expectBack = (_steps: number) => comeLast();
