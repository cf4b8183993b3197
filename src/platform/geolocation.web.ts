import { AppState } from 'react-native';
import type { Geolocation, Position } from './geolocation';

// `expo-location` has a browser version, but its watch asks for a rough position only, and it hears nothing when the
// browser counts its watches otherwise than the package does.

const positionOf = ({ coords }: GeolocationPosition): Position => [coords.longitude, coords.latitude];

const ask = (options: PositionOptions) =>
  new Promise<Position>((resolve, reject) => {
    navigator.geolocation.getCurrentPosition((position) => resolve(positionOf(position)), reject, options);
  });

const findStatus = () => navigator.permissions?.query({ name: 'geolocation' }).catch(() => null);
/** A browser that can't tell counts as one that hasn't asked yet. */
const nameOf = (status: PermissionStatus | null | undefined) =>
  !status || status.state === 'prompt' ? 'undetermined' : status.state;
const getPermission = async () => nameOf(await findStatus());

/** The browser shows its question when it is asked for a position. The answer may come long before that. */
async function requestPermission() {
  const status = await findStatus();
  if (nameOf(status) !== 'undetermined') return nameOf(status);
  const answer = new Promise<string>((resolve) => {
    if (status) status.onchange = () => resolve(nameOf(status));
  });
  const position = ask({ maximumAge: Infinity }).then(
    () => 'granted',
    ({ code }: GeolocationPositionError) => (code === 1 ? 'denied' : getPermission()),
  );
  return Promise.race([answer, position]);
}

/** Where the device is that the page follows. Chromium answers no other question until that moves. */
let followed: Position | null = null;
// In the background the page hears of no move. When it comes back, the browser tells it anew where it is.
AppState.addEventListener('change', () => {
  followed = null;
});

export const geolocation: Geolocation = {
  getPermission,
  requestPermission,
  getLastKnownPosition: () => ask({ maximumAge: Infinity, timeout: 0 }),
  getPosition: async (accuracy) => followed ?? ask({ enableHighAccuracy: accuracy !== 'low' }),
  watchPosition: async (onPosition) => {
    const follow = (position: GeolocationPosition) => {
      followed = positionOf(position);
      onPosition(followed);
    };
    const id = navigator.geolocation.watchPosition(follow, undefined, { enableHighAccuracy: true });
    return {
      remove: () => {
        navigator.geolocation.clearWatch(id);
        followed = null;
      },
    };
  },
};
