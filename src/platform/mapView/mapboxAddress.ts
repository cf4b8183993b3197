import { config } from '@/config';

/** Where the map service keeps what "mapbox://" addresses name. Phones' map kit knows that, browsers' kit doesn't. */
const places: [name: RegExp, place: string][] = [
  [/^mapbox:\/\/styles\/(.+)/, 'styles/v1/$1'],
  [/^mapbox:\/\/sprites\/(.+?)(@2x)?(\.\w+)$/, 'styles/v1/$1/sprite$2$3'],
  [/^mapbox:\/\/fonts\/(.+)/, 'fonts/v1/$1'],
  [/^mapbox:\/\/(.+)/, 'v4/$1.json?secure'],
];

/** The address at which a browser finds what a map's style or one of its parts names. */
export function webAddressOf(address: string): string {
  const known = places.find(([name]) => name.test(address));
  if (!known) return address;
  const web = new URL(address.replace(...known), 'https://api.mapbox.com');
  web.searchParams.set('access_token', config.mapAccessToken);
  return web.href;
}
