import * as Application from 'expo-application';
import Constants from 'expo-constants';

/** "v", the version of the app and the number of its build: "v2.21.0.114". Browsers have no build number. */
export function getAppVersion() {
  return `v${Constants.expoConfig?.version || '0.0.0'}.${Application.nativeBuildVersion || '0'}`;
}
