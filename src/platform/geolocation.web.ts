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

export const geolocation: Geolocation = {
  getPermission,
  requestPermission,
  getLastKnownPosition: () => ask({ maximumAge: Infinity, timeout: 0 }),
  getPosition: (accuracy) => ask({ enableHighAccuracy: accuracy !== 'low' }),
  watchPosition: async (onPosition) => {
    const id = navigator.geolocation.watchPosition((position) => onPosition(positionOf(position)), undefined, {
      enableHighAccuracy: true,
    });
    return { remove: () => navigator.geolocation.clearWatch(id) };
  },
};
