import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
  watchPositionAsync,
  type LocationObject,
} from 'expo-location';

/** Longitude first, then latitude. */
export type Position = readonly [longitude: number, latitude: number];

export interface PositionWatch {
  remove(): void;
}

/** Where the device is, while the app is in use. */
export interface Geolocation {
  getPermission(): Promise<string>;
  /** Shows the system's question, if it still may. */
  requestPermission(): Promise<string>;
  getLastKnownPosition(): Promise<Position | null>;
  getPosition(accuracy: 'low' | 'balanced'): Promise<Position | null>;
  /** Follows the device as exactly as it can. */
  watchPosition(onPosition: (position: Position) => void): Promise<PositionWatch>;
}

const positionOf = ({ coords }: LocationObject): Position => [coords.longitude, coords.latitude];

export const geolocation: Geolocation = {
  getPermission: async () => (await getForegroundPermissionsAsync()).status,
  requestPermission: async () => (await requestForegroundPermissionsAsync()).status,
  getLastKnownPosition: async () => {
    const location = await getLastKnownPositionAsync();
    return location && positionOf(location);
  },
  getPosition: async (accuracy) =>
    positionOf(await getCurrentPositionAsync({ accuracy: accuracy === 'low' ? Accuracy.Low : Accuracy.Balanced })),
  watchPosition: (onPosition) =>
    watchPositionAsync({ accuracy: Accuracy.Highest }, (location) => onPosition(positionOf(location))),
};
