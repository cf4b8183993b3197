/*
 * Films a bait on its way to the rod, as a clip whose end runs into its beginning. The bait, the
 * bed and the drifting specks are made once; then a function builds the SVG of a frame from the
 * moment with the same index. The bait keeps its place across the picture in most scenes, and the
 * surroundings slide to the right by the way it has covered. Sky and waves depend on the frame
 * alone, through an angle that makes one full turn in a clip.
 */
import { deg2rad } from '@/helpers/geo';
import { lure } from './baits';
import { film } from './film';
import { sequence } from './noise';
import { area, curve, dot, gradient, line, type Point } from './paint';
import { framesPerSecond, isNearBoat, type Moment, momentsOf, period, retrieves } from './retrieves';
import { type Drawing, place } from './svg';

const [width, height] = [960, 540];
/**
 * The height of the still water in the picture. Since y grows downwards, smaller values are in the
 * air.
 */
const surface = 122;

/** Repeats a drawing that is one period wide, moved to the right by `shift`. */
const tiled = (content: string, shift: number) =>
  [-1, 0, 1, 2].map((tile) => place(+((shift % period) + tile * period).toFixed(1), 0, 1, content)).join('');

function scenery(floor: number) {
  const next = sequence(5);
  // Starts and ends at the same height, so that neighbouring tiles meet without a step.
  const ground: Point[] = [
    [0, floor],
    [120, floor - 7],
    [240, floor + 3],
    [360, floor - 5],
    [period, floor],
  ];
  const grass = Array.from({ length: 24 }, (_, index) => {
    // The squared sine gathers the grass in clumps: blades stay near 14 where it is close to 0 and
    // reach up to 60 where it is close to 1, as at index 6.
    const [x, tall, lean] = [
      index * 20 + next() * 12,
      14 + next() * 46 * Math.sin(index / 4) ** 2,
      (next() - 0.5) * 20,
    ];
    // The roots lie 14 below the floor, deeper than the ground dips, so no blade floats.
    return area(
      `M${x - 4} ${floor + 14}L${x + lean} ${floor - tall}L${x + 5} ${floor + 14}Z`,
      index % 3 ? '#2c5a45' : '#3b7052',
    );
  });
  const stones = Array.from({ length: 9 }, (_, index) => {
    const [x, radius] = [index * 53 + next() * 30, 9 + next() * 16];
    return `<ellipse cx="${x}" cy="${floor + 12 + next() * 16}" rx="${radius}" ry="${radius / 2}" fill="#3c4a48" opacity=".8"/>`;
  });
  const near = area(`${curve(ground)}V${height + 40}H0Z`, '#6b6146') + stones.join('') + grass.join('');
  const motes = Array.from({ length: 22 }, () =>
    dot(
      next() * period,
      surface + 10 + next() * (floor - surface),
      1 + next() * 2,
      '#fff',
      `opacity="${0.15 + next() * 0.35}"`,
    ),
  );
  return { near, motes: motes.join('') };
}

/**
 * Drawn around x = 0, because the shift of the tiles alone decides where it stands.
 */
const stump = (floor: number) =>
  area(
    `M-26 ${floor + 12}Q-12 ${floor - 40} -16 ${floor - 118}L0 ${floor - 128}L16 ${floor - 116}Q14 ${floor - 40} 30 ${floor + 12}Z`,
    '#54432f',
  ) + line(`M-4 ${floor - 104}Q-6 ${floor - 50} -10 ${floor}M8 ${floor - 90}V${floor - 20}`, '#3b2e20', 4);

/** A tree that stands in the water: bass wait beside it. */
const tree = (x: number, floor: number) =>
  area(
    `M${x - 26} ${floor + 16}Q${x - 14} ${floor - 120} ${x - 16} ${surface - 90}L${x + 10} ${surface - 104}Q${x + 16} ${floor - 120} ${x + 34} ${floor + 16}Z`,
    '#54432f',
  ) +
  line(
    `M${x + 6} ${surface + 60}Q${x + 60} ${surface + 40} ${x + 110} ${surface - 24}M${x - 8} ${surface + 120}Q${x + 70} ${surface + 130} ${x + 130} ${surface + 90}`,
    '#54432f',
    11,
  ) +
  line(`M${x - 6} ${surface - 70}V${floor - 20}M${x + 8} ${surface + 40}V${floor}`, '#3b2e20', 4);

/** Sky, far shore and water; `turn` runs once around the circle while the clip plays. */
function lake(turn: number) {
  const swell = Array.from({ length: 17 }, (_, index): Point => {
    const x = index * 60;
    const along = (x / width) * Math.PI * 2;
    // The turn is multiplied by whole numbers, so both waves are back at their start when the clip
    // repeats. Fractions would make the water jump.
    return [x, surface + 3 * Math.sin(turn * 2 + along * 3) + 1.5 * Math.sin(along * 5 - turn * 3)];
  });
  const waterline = curve(swell);
  const rays = [60, 300, 470, 760].map((x, index) =>
    area(`M${x + Math.sin(turn + index) * 14} ${surface}h70l-130 330h-90Z`, 'url(#ray)'),
  );
  const backdrop = `${gradient('sky', [
    [0, '#a9cfe2'],
    [1, '#f0e2c8'],
  ])}${gradient('water', [
    [0, '#6db7b8'],
    [0.4, '#4593a0'],
    [1, '#1f5168'],
  ])}${gradient('ray', [
    [0, '#fff', 0.2],
    [1, '#fff', 0],
  ])}<rect width="${width}" height="${surface + 20}" fill="url(#sky)"/>
    ${area(`M0 ${surface}Q180 82 360 104T700 92T960 ${surface - 14}V${surface + 10}H0Z`, '#7fa08c')}
    ${area(`${waterline}V${height}H0Z`, 'url(#water)')}${rays.join('')}
    ${area('M0 400Q120 340 260 392T520 372T760 398T960 376V540H0Z', '#1d4c5a', 'opacity=".35"')}`;
  // The edge is returned apart from the backdrop, because it has to be painted over the bait.
  return { backdrop, edge: line(waterline, '#ffffff', 3, 'opacity=".65"') };
}

/** The bow of a boat with a rod in somebody's hand. It bends towards the bait while it pulls. */
function tackle(x: number, { rod, reel, turns }: Moment, isSpinning: boolean) {
  const y = 98;
  // From 14 degrees with the rod at 0 to 46 with it at 1.
  const lift = deg2rad(14 + 32 * rod);
  const [along, up] = [Math.cos(lift), Math.sin(lift)];
  const pull = 8 + 16 * reel + 20 * rod;
  // The pull draws the tip forwards and down, against the lift. With reel at 0, a rod at 0 puts it
  // about 216 to the right of x at height 69, and a rod at 1 about 161 to the right at height 14.
  const tip: Point = [x + 220 * along + pull * 0.3, y - 136 * up + pull * 0.5];
  // A spinning reel hangs below the rod, a casting reel sits on it.
  const [reelX, reelY] = [x + 44 * along, y - 35 * up + (isSpinning ? 17 : -13)];
  const [knobX, knobY] = [reelX + 17 * Math.cos(turns * Math.PI * 2), reelY + 17 * Math.sin(turns * Math.PI * 2)];
  const deck = `M${x - 200} 84H${x + 10}Q${x + 50} 88 ${x + 76} 98`;
  const content = [
    area(`${deck}Q${x + 50} 126 ${x + 20} 136H${x - 200}Z`, '#b23a48'),
    area(`${deck}H${x - 200}Z`, '#e8ecef'),
    line(`M${x} ${y}Q${x + 121 * along} ${y - 110 * up} ${tip[0]} ${tip[1]}`, '#20242c', 5),
    line(`M${x - 8} ${y + 3}L${x + 40 * along} ${y - 34 * up}`, '#c9a27a', 10),
    dot(reelX, reelY, 13, '#34465c', 'stroke="#e8ecef" stroke-width="2"'),
    line(`M${reelX} ${reelY}L${knobX} ${knobY}`, '#e8ecef', 4),
    dot(knobX, knobY, 5.5, '#e0a33a'),
  ];
  return { tip, content: content.join('') };
}

/** What the bait leaves behind at x: mud from the floor, rings and drops on the surface. */
function trail(moments: readonly Moment[], frame: number, x: number, floor: number) {
  // The way at the end of the clip is the length of one round. Infinity stands in for 0, since a
  // remainder of a division by 0 is not a number.
  const journey = moments.at(-1)?.way || Infinity;
  // A negative index counts from the end: at frame 0, an age of 2 takes the last moment but one,
  // so the trail of the previous round is still there when the clip repeats.
  const at = (age: number) => moments.at((frame - age) % moments.length);
  const marks = Array.from({ length: 11 }, (_, index) => {
    const age = 2 + index * 3;
    const [now, then, before] = [at(0), at(age), at(age + 1)];
    if (!now || !then || !before) return '';
    // A jump by the whole journey, where the way starts anew, leaves a remainder of 0 and doesn't
    // count as speed. Without a way, rising or sinking counts instead: 0.05 gives 3, enough for
    // full strength below.
    const pace = Math.abs(then.way - before.way) % journey || Math.abs(then.up - before.up) * 60;
    const opacity = (1 - age / 36) * Math.min(1, pace / 3);
    // A mark stays where it was made while the bait moves on, so it slides to the right. If the
    // clip has begun again since, the journey is added: with 900, a mark made at 890 lies 30
    // behind a bait at 20.
    const left = x + (now.way < then.way ? now.way - then.way + journey : now.way - then.way);
    if (then.up < 0.04) return dot(left, floor - 4 - age * 0.4, 7 + age * 0.9, '#a3946c', `opacity="${opacity * 0.4}"`);
    if (then.up < 0.95 || then.up > 1.05) return '';
    // A snap of the rod throws water.
    const drops = (then.rod - before.rod > 0.03 ? [1, 2.2, 3.4] : []).map((speed) => {
      // The drops fly ahead of the bait and fall back to the surface after 10 frames for each unit
      // of speed: at 10, 22 and 34.
      const [dropX, dropY] = [left - 110 - speed * age * 1.1, surface - speed * age * 1.7 + age * age * 0.17];
      return dot(dropX, dropY, 4, '#fff', `opacity="${opacity}"`);
    });
    return `${drops.join('')}<ellipse cx="${left}" cy="${surface + 3}" rx="${12 + age * 2.6}" ry="${2 + age * 0.16}"
      fill="none" stroke="#fff" stroke-width="3" opacity="${opacity * 0.8}"/>`;
  });
  return marks.join('');
}

/** The drops that a turning blade throws up and back from x. */
function spray(x: number, frame: number) {
  const next = sequence(3);
  const drops = Array.from({ length: 24 }, () => {
    // Each falls back within 25 frames, and a clip has a multiple of them.
    const age = (frame + Math.floor(next() * 25)) % 25;
    // A start of 4 to 10 against a fall of 0.4 brings a drop back after 10 to 25 frames. Sideways,
    // most fly to the right, behind the bait.
    const [left, top] = [x + (next() * 5 - 1) * age, surface - (4 + next() * 6) * age + age * age * 0.4];
    return top < surface ? dot(left, top, 2 + next() * 3, '#fff', 'opacity=".85"') : '';
  });
  return drops.join('');
}

export const retrieveClip: Drawing = async (key) => {
  const name = key.replace('retrieve', '');
  const retrieve = retrieves[name];
  if (!retrieve) throw new Error(`No retrieve for "${key}"`);
  const { bait, length, tie, hasLine, wobble = 0, draught = 0.12, blade, floor = 486, scene } = retrieve;
  // The height of a retrieve is given in thousandths of its length: 300 for a bait 200 long makes
  // it 60 tall.
  const tall = (length * retrieve.height) / 1000;
  // Asked for at twice the size it is shown at, so that it stays sharp when turned.
  const sprite = await (await lure(bait, length * 2, Math.round(tall * 2))).png().toBuffer();
  const image = `data:image/png;base64,${sprite.toString('base64')}`;
  const moments = momentsOf(retrieve);
  const { near, motes } = scenery(floor);
  const isNear = isNearBoat(retrieve);
  const baitX = isNear ? 500 : 560;
  /** The bait hits each stump when its keys say so, 1.2 seconds after they begin. */
  const meeting = baitX - length * 0.45 - (moments[1.2 * framesPerSecond]?.way ?? 0);

  const draw = (frame: number) => {
    const moment = moments[frame];
    if (!moment) return '';
    const { rod, reel, up, pitch, turn, way } = moment;
    const round = (frame / moments.length) * Math.PI * 2;
    const { backdrop, edge } = lake(round);
    const { tip, content } = tackle(isNear ? 196 : 26, moment, name.endsWith('Spinning'));

    // A whole number of swings fits into the clip, about one in five frames: 15 for 75 moments.
    // The bait stops shaking when the reel rests.
    const shake = Math.sin(round * Math.round(moments.length / 5)) * wobble * Math.min(1, reel);
    const [angle, yaw] = [deg2rad(pitch + shake), deg2rad(turn + shake * 3)];
    const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
    // Turned towards us, the bait looks shorter and its nose is lower than its tail.
    const [squeeze, slant] = [Math.cos(yaw), Math.sin(yaw) * 0.12];

    const [tieX, tieY] = [(tie[0] - 0.5) * length, (tie[1] - 0.5) * tall];
    const x = scene === 'below' ? tip[0] - tieX * cos : baitX;
    // The middle of the bait when its lowest corner is 12 below the floor line. A level bait 60
    // tall over a floor at 486 gets 468; a tilted one has to stay higher.
    const lowest = floor + 12 - (tall * Math.abs(cos) + length * Math.abs(sin)) / 2;
    // At 0 the bait lies on the floor, at 1 it floats with its middle `draught` of its height
    // below the surface, and above 1 it leaves the water.
    const y = lowest + (surface + tall * draught - lowest) * up;
    // Repeats by hand what the transform of the image does, first the matrix, then the rotation
    // and the shift, so that the line ends where it is tied. The two have to change together.
    const [u, v] = [tieX * squeeze, tieY + tieX * slant];
    const [endX, endY] = [x + u * cos - v * sin, y + u * sin + v * cos];
    // The line hangs through by 35 when reel and rod rest, and by 10 once the reel reaches 0.5.
    // Near the boat it is straight.
    const sag = isNear ? 0 : 10 + 50 * Math.max(0, 0.5 - reel - rod * 0.5);
    const fishingLine = `M${tip[0]} ${tip[1]}Q${(tip[0] + endX) / 2} ${(tip[1] + endY) / 2 + sag} ${endX} ${endY}`;

    // From back to front: the water's edge comes after the bait, so a floating bait looks half
    // sunk, and the boat lies over everything. Where the bait's picture brings a line of its own,
    // the clip cuts off what lies left of the tie, and the line drawn here takes its place.
    return `${backdrop}${tiled(near, way)}${scene === 'stumps' ? tiled(stump(floor), way + meeting) : ''}
      ${tiled(motes, way)}${scene === 'tree' ? tree(600, floor) : ''}${trail(moments, frame, x + length * (blade ?? -0.2), floor)}
      ${line(fishingLine, '#f4fafc', 2, 'opacity=".8"')}
      <g transform="translate(${x} ${y}) rotate(${pitch + shake}) matrix(${squeeze} ${slant} 0 1 0 0)">
      <clipPath id="tied"><rect x="${tieX}" y="${-tall / 2}" width="${length}" height="${tall}"/></clipPath>
      <image x="${-length / 2}" y="${-tall / 2}" width="${length}" height="${tall}" href="${image}"
        ${hasLine ? 'clip-path="url(#tied)"' : ''}/></g>
      ${edge}${blade ? spray(x + length * blade, frame) : ''}${content}`;
  };
  return film({ width, height, framesPerSecond, frames: moments.length }, draw);
};
