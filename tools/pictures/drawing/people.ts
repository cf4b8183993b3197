import { type Drawing, hash, place, symbol } from './svg';

const shirts = '#1f6f8b #3b5b92 #5c4b8a #8a4b5f #8a5a2b #5f7a2e #2d7a5c #7a3f2d #44566c #2f6f9f'.split(' ');
const skins = '#f0cdb0 #e3b48f #c68f68 #9a6544 #6f4630'.split(' ');

/** Somebody in a cap, 240 × 240, without a background. */
export const portrait = (key: string) => {
  const shirt = shirts[hash(key) % shirts.length];
  const skin = skins[hash(`${key}.`) % skins.length];
  return `<path d="M24 240C28 184 70 168 100 160H140C170 168 212 184 216 240Z" fill="${shirt}"/>
    <path d="M102 130h36v34q-18 16 -36 0Z" fill="${skin}"/><ellipse cx="120" cy="104" rx="38" ry="44" fill="${skin}"/>
    <path d="M78 92Q76 44 120 42T162 92Q190 92 196 104Q160 96 120 96T78 92Z" fill="${shirt}" stroke="#ffffff59"
    stroke-width="2"/>`;
};
export const portraitPhoto: Drawing = (key) => `<rect width="240" height="240" fill="#b9d3e0"/>${portrait(key)}`;

/** A round picture at the top of a marker. */
const medallion = (x: number, radius: number, colour: string, content: string) => {
  const circle = `cx="${x}" cy="${radius + 6}" r="${radius}"`;
  return `<clipPath id="medallion"><circle ${circle}/></clipPath>
    <circle ${circle} fill="#cfe0ea" stroke="${colour}" stroke-width="10"/>
    <g clip-path="url(#medallion)">${place(x - radius * 1.25, 0, radius / 96, content)}</g>`;
};

/**
 * The map writes an angler's name over the marker, in two lines at a fixed height: light ones on the plate, dark ones
 * on the shield. The tip, 19 pixels above the lower edge, shows where the angler is.
 */
export const plateMarker: Drawing = (key) =>
  `${medallion(128, 62, '#14202c', portrait(key))}
  <rect x="4" y="122" width="248" height="90" rx="16" fill="#14202c"/><path d="M110 211H146L128 237Z" fill="#14202c"/>`;

const shield = (content: string) =>
  `${medallion(160, 80, '#b3261e', content)}<path d="M10 162H310V250Q280 304 160 341Q40 304 10 250Z" fill="#fff"
  stroke="#b3261e" stroke-width="8" stroke-linejoin="round"/>`;
export const shieldMarker: Drawing = (key) => shield(portrait(key));
/** For an angler without a photo. */
export const emptyShield: Drawing = () => shield(symbol('fish', 120, 103, 150, '#b3261e'));
