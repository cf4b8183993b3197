const EARTH_RADIUS_IN_MILES = 3958.8;
const directions = ['N', 'NE', 'E', 'SE', 'S', 'SW', 'W', 'NW'] as const;

export function deg2rad(degrees: number) {
  return (degrees * Math.PI) / 180;
}

/** Along the great circle, not rounded. */
export function getDistanceFromLatLonInMiles(lat1: number, lon1: number, lat2: number, lon2: number) {
  const a =
    Math.sin(deg2rad(lat2 - lat1) / 2) ** 2 +
    Math.cos(deg2rad(lat1)) * Math.cos(deg2rad(lat2)) * Math.sin(deg2rad(lon2 - lon1) / 2) ** 2;
  return EARTH_RADIUS_IN_MILES * 2 * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a));
}

/** The nearest of eight directions. Any angle will do; a boundary belongs to the direction clockwise of it. */
export function degreesToCardinalDirection(degrees: number) {
  const fromNorth = (((degrees % 360) + 360) % 360) + 22.5;
  return directions[Math.floor((fromNorth % 360) / 45)]!;
}
