/*
 * Draws anglers from the chest up as SVG text, alone, before a lake, or in the round top of a map
 * marker. A key is hashed into the seed of a number sequence, and the numbers drawn from it choose
 * colours, beard, hat, glasses and tilt. The photo and the markers wrap that portrait, while the
 * pictures for a missing photo reuse the hat shapes or the shield. Later shapes cover earlier
 * ones, so the order in which the strings are joined matters as much as the coordinates.
 */
import { sequence } from './noise';
import { area, dot, gradient, line, shade } from './paint';
import { type Drawing, hash, place, symbol } from './svg';

/** Invented anglers: nobody real is shown. */

const shirts = '#1f6f8b #2f5aa8 #5c4b8a #b23a48 #d9822b #4f7a2e #1f7a5c #8a3f2d #34465c #c9a227 #e8ecef #20242c'.split(
  ' ',
);
/**
 * From light to dark, the opposite of the hair list. The portrait compares positions in this list
 * with 2, so a new colour has to go in at its place.
 */
const skins = '#f3d3b8 #eabf9c #dba57d #c48a60 #9a6544 #704a33'.split(' ');
/** From dark to light, so that a darker skin can take the first ones only. */
const hairs = '#1b1b1f #2a201b #3a2a20 #5a3c26 #6e4a2c #8d8f93 #a8783f #c9a66b'.split(' ');
const women = /(Nora|Megan|Tessa|Faye|Dana|Carla|Leah|Erin|Beth|Sadie|Kara|Gwen|Jill|Abby|Paige|Hannah)$/;

const head = 'M82 92C80 128 92 152 108 160C116 164 124 164 132 160C148 152 160 128 158 92C156 60 84 60 82 92Z';
const cap = 'M77 90C73 52 94 34 120 34S167 52 163 90C140 78 100 78 77 90Z';
const brim = 'M72 92C84 72 156 72 168 92C172 99 164 101 156 98C134 91 106 91 84 98C76 101 68 99 72 92Z';
const beards = [
  '',
  '',
  '',
  // Full, around the chin, and a moustache
  'M82 104C82 134 92 154 108 162C116 166 124 166 132 162C148 154 158 134 158 104C152 124 146 130 136 130C128 126 112 126 104 130C94 130 88 124 82 104ZM110 139Q120 145 130 139Q120 135 110 139Z',
  'M104 136C104 156 112 165 120 165S136 156 136 136C130 130 110 130 104 136ZM111 139Q120 146 129 139Q120 136 111 139Z',
  'M104 134C108 126 116 126 120 128C124 126 132 126 136 134C128 133 112 133 104 134Z',
];

/** Somebody from the chest up, 240 × 240, without a background. The same face for the same key. */
export function portrait(key: string) {
  // The draws happen in a fixed order, so one that is added, removed or moved changes all that
  // follow it, and with them the faces of existing keys. A new trait disturbs nothing if it is
  // drawn last.
  const next = sequence(hash(key) * 7919);
  const pick = (list: readonly string[]) => list[Math.floor(next() * list.length)] ?? '';
  const isWoman = women.test(key);
  const [shirt, trim, skin, beard] = [pick(shirts), pick(shirts), pick(skins), pick(beards)];
  // Positions 3 to 5 of the skins take one of the first three hair colours: #c48a60 is at 3, so
  // its hair is #1b1b1f, #2a201b or #3a2a20.
  const hair = pick(skins.indexOf(skin) > 2 ? hairs.slice(0, 3) : hairs);
  // About six in ten hats match the shirt. The others use up a second number for their own colour,
  // which moves the draws below one number on in the sequence.
  const hat = next() < 0.6 ? shirt : pick(['#20242c', '#e8ecef', '#c8b48a', trim]);
  const [hasHat, hasGlasses, tilt] = [next() < 0.86, next() < 0.45, next() * 6 - 3];
  const dark = shade(skin, -0.2);

  const longHair = 'M78 84C66 128 70 172 78 190C96 198 144 198 162 190C170 172 174 128 162 84Z';
  const bare = isWoman
    ? 'M78 104C72 56 96 40 122 40S170 58 162 104C158 84 142 72 128 68C112 82 90 84 78 104Z'
    : 'M79 98C72 58 94 42 122 42S168 58 161 98C156 80 146 74 120 72S86 80 79 98Z';
  const eyes = hasGlasses
    ? area('M86 100H154L150 116C146 123 130 123 125 110H115C110 123 94 123 90 116Z', '#14181d') +
      line('M95 105L104 105M131 105L140 105', '#5fb8e0', 4, 'opacity=".8"')
    : dot(104, 108, 4, '#20242c') +
      dot(136, 108, 4, '#20242c') +
      line('M96 99Q104 95 111 99M129 99Q136 95 144 99', shade(hair, -0.2), 3.4);

  // Painted from back to front: the head hides the inner halves of the ears, and the beard lies
  // under eyes, nose and mouth. Half of the beards are empty paths, which draw nothing. With
  // evenodd, an outline inside a beard becomes a hole for the mouth.
  const face =
    dot(82, 110, 9, dark) +
    dot(158, 110, 9, dark) +
    area(head, skin) +
    // Shade on one cheek and under the hat
    area('M158 92C160 128 148 152 132 160C124 163 120 163 120 163C142 150 148 120 146 84Z', dark, 'opacity=".45"') +
    (hasHat ? area('M82 92C96 84 144 84 158 92V102C140 94 100 94 82 102Z', dark, 'opacity=".7"') : '') +
    (isWoman ? '' : area(beard, shade(hair, -0.1), 'fill-rule="evenodd" opacity=".92"')) +
    eyes +
    line('M119 112Q115 124 121 126', dark, 3.4) +
    line('M109 139Q120 147 131 139', isWoman ? '#b0494a' : shade(skin, -0.5), 3.6);
  // The badge has the trim colour but turns white when the hat has it too, because it would vanish
  // there. That happens if shirt and trim came out alike, or if the hat was picked in the trim
  // colour.
  const top = hasHat
    ? area(
        'M78 88C80 100 82 108 84 112L80 112C76 104 76 96 78 88ZM162 88C160 100 158 108 156 112L160 112C164 104 164 96 162 88Z',
        hair,
      ) +
      area(cap, hat) +
      line('M120 36V76M97 42Q92 60 94 78M143 42Q148 60 146 78', shade(hat, -0.25), 1.6) +
      area(brim, shade(hat, -0.3)) +
      dot(120, 60, 9, trim === hat ? '#ffffff' : trim)
    : area(bare, hair);
  const body =
    area('M92 140H148V186H92Z', dark) +
    area('M14 240C18 200 50 182 94 168C104 184 136 184 146 168C190 182 222 200 226 240Z', shirt) +
    area('M14 240C18 200 50 182 80 172L64 240ZM226 240C222 200 190 182 160 172L176 240Z', trim) +
    line('M94 168C104 186 136 186 146 168', shade(shirt, -0.35), 6) +
    area('M84 212H108V222H84ZM134 212H156V222H134Z', '#ffffff', 'opacity=".55"');
  // Long hair goes behind everything and stays upright with the body. The head and what is on it
  // turn around a point in the neck.
  return `${isWoman ? area(longHair, shade(hair, -0.12)) : ''}${body}
    <g transform="rotate(${tilt.toFixed(1)} 120 170)">${face}${top}</g>`;
}

const mornings = [
  { sky: '#f6d9b4', water: '#7fa9bd' },
  { sky: '#cfe4ef', water: '#5f93ad' },
  { sky: '#e3dcef', water: '#7c8fb0' },
] as const;
/** Before a lake in the morning. */
export const portraitPhoto: Drawing = (key) => {
  // The 3 is the number of mornings and has to change with the list.
  const { sky, water } = mornings[hash(key) % 3] ?? mornings[0];
  return `${gradient('sky', [
    [0, shade(sky, -0.15)],
    [1, sky],
  ])}<rect width="240" height="240" fill="url(#sky)"/>${area('M0 118Q50 96 100 112T200 104T240 110V150H0Z', shade(water, -0.35))}
    ${area('M0 134H240V240H0Z', water)}${line('M10 156H70M150 150H226M24 178H60M180 176H232', '#ffffff', 2.5, 'opacity=".4"')}
    ${portrait(key)}`;
};

/** For an angler without a photo. The app tints it. */
export const anglerMissing: Drawing = () =>
  area('M30 240C34 196 66 178 98 168C108 180 132 180 142 168C174 178 206 196 210 240Z', '#fff') +
  area('M82 106C84 132 94 150 108 158C116 162 124 162 132 158C146 150 156 132 158 106C134 98 106 98 82 106Z', '#fff') +
  area(cap, '#fff') +
  area(brim, '#fff');

/** A round picture at the top of a marker. */
const medallion = (x: number, radius: number, ring: string, content: string) => {
  // The ring is 6 wider than the picture, so 7 keeps it one unit below the upper edge. Scaled by
  // radius / 96, the point (120, 107) of the content falls on the centre, as 120 / 96 is 1.25 and
  // 107 / 96 about 1.12. Content should therefore have its middle there.
  const y = radius + 7;
  return `<clipPath id="medallion"><circle cx="${x}" cy="${y}" r="${radius}"/></clipPath>
    ${dot(x, y, radius + 6, ring)}${dot(x, y, radius, '#cfe0ea')}
    <g clip-path="url(#medallion)">${place(x - radius * 1.25, y - radius * 1.12, radius / 96, content)}</g>`;
};

/**
 * The map writes an angler's name over the marker, in two lines at a fixed height: light ones on the plate, dark ones
 * on the shield. The tip, 19 pixels above the lower edge, shows where the angler is.
 */
export const plateMarker: Drawing = (key) => {
  // The plate begins at 122 while the ring reaches down to 137, so it is painted after the
  // medallion and covers its lower edge.
  const plate =
    'M20 122H236A16 16 0 0 1 252 138V196A16 16 0 0 1 236 212H147L128 237L109 212H20A16 16 0 0 1 4 196V138A16 16 0 0 1 20 122Z';
  return `${gradient('plate', [
    [0, '#26384c'],
    [1, '#0f1822'],
  ])}${medallion(128, 62, '#fad76c', portrait(key))}${area(plate, 'url(#plate)', 'stroke="#fad76c" stroke-width="4"')}`;
};

const shield = (content: string) =>
  `${medallion(160, 80, '#b3261e', content)}
  ${area('M10 164Q160 146 310 164V250Q280 304 160 341Q40 304 10 250Z', '#fff', 'stroke="#b3261e" stroke-width="9" stroke-linejoin="round"')}
  ${area('M31 268Q70 296 160 322Q250 296 289 268Q266 300 160 334Q54 300 31 268Z', '#b3261e')}`;
export const shieldMarker: Drawing = (key) => shield(portrait(key));
/** For an angler without a photo. */
export const emptyShield: Drawing = () => shield(symbol('fish', 120, 107, 150, '#b3261e'));
