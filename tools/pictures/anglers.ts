import { readFileSync } from 'node:fs';

export interface Angler {
  first: string;
  last: string;
  city: string;
  state: string;
  /** By which the app looks pictures up: the last word of the surname, then the first name. */
  key: string;
  photo?: string;
  marker?: string;
}

interface Circuit {
  name: 'tavrel' | 'pelion' | 'quarro';
  /** File names, from the two halves of the key. */
  photoName: (first: string, last: string) => string;
  markerName: (first: string, last: string) => string;
  /** What the roster tells of an angler beside the name. */
  details: (angler: Angler) => Record<string, string | undefined>;
}

const capitalized = (word: string) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase();
const firstLast = (first: string, last: string) => `${first}_${last}.png`.toLowerCase();
const pelionSite = 'https://pelion.example/anglers';

export const circuits: Circuit[] = [
  { name: 'tavrel', photoName: firstLast, markerName: firstLast, details: () => ({}) },
  {
    name: 'pelion',
    photoName: (first, last) => `${capitalized(last)}_${capitalized(first)}.jpg`,
    markerName: (first, last) => `${last}_${first}.png`.toLowerCase(),
    details: ({ key, photo }) => ({
      profile_url: `${pelionSite}/${key}`,
      photo_url: photo && `${pelionSite}/${key}/${photo}`,
      photo_filename: photo,
    }),
  },
  {
    name: 'quarro',
    photoName: firstLast,
    markerName: firstLast,
    details: ({ first, last, city, state, photo, marker }) => ({
      full_name: `${first} ${last}`,
      city,
      state,
      photo_filename: photo,
      marker_filename: marker,
    }),
  },
];

/**
 * The circuit's anglers in roster order, all of them invented. The circuit's column in anglers.csv says what it has of
 * an angler: nothing (not in this circuit), `listed` (no pictures), `photo`, or `marker` (a photo and a map marker).
 * Anything else is a file name: both pictures are there, under a nickname.
 */
export function anglersOf({ name, photoName, markerName }: Circuit): Angler[] {
  const [head = '', ...lines] = readFileSync(new URL('anglers.csv', import.meta.url), 'utf8')
    .trim()
    .split('\n');
  const column = head.split(',').indexOf(name);
  return lines.flatMap((line) => {
    const cells = line.split(',');
    const [first = '', last = '', city = '', state = ''] = cells;
    const pictures = cells[column];
    if (!pictures) return [];
    const surname = last.split(' ').at(-1) ?? '';
    const angler: Angler = { first, last, city, state, key: surname.toLowerCase() + capitalized(first) };
    if (pictures === 'listed') return [angler];
    if (pictures === 'photo') return [{ ...angler, photo: photoName(first, surname) }];
    if (pictures === 'marker')
      return [{ ...angler, photo: photoName(first, surname), marker: markerName(first, surname) }];
    return [{ ...angler, photo: `${pictures}.png`, marker: `${pictures}.png` }];
  });
}
