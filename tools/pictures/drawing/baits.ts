import { type Drawing, fade, hash, match, place, symbol } from './svg';

/** Back and belly of each bait colour. */
const colours = {
  BlackAndBlue: ['#1b2033', '#2f6fe0'],
  BlackNeon: ['#1d2027', '#37d67a'],
  ChartreuseAndWhite: ['#a8e23a', '#fbfff0'],
  ChartreuseBlackBack: ['#2a2a26', '#b9f04a'],
  ChartreuseBlueBack: ['#128fb5', '#b9f04a'],
  Chartreuse: ['#9ed62c', '#d8fb83'],
  GreenPumpkin: ['#4a4a1e', '#8a8643'],
  MatteShad: ['#66625c', '#f1f0e6'],
  Merthiolate: ['#d9441a', '#ff8a5c'],
  Pearl: ['#cfcdc3', '#ffffff'],
  PlumApple: ['#3d1730', '#a34a80'],
  TranslucentShad: ['#7f9aa6', '#eef5f4'],
  WatermelonCandy: ['#3c5424', '#c8546c'],
  Yellow: ['#d8cf17', '#fbf88d'],
  White: ['#d7dde1', '#ffffff'],
  Black: ['#22262d', '#4a515c'],
  Bone: ['#cdbb98', '#f7f0df'],
  Red: ['#7a1710', '#e2702f'],
  Chrome: ['#6b7681', '#f2f6f8'],
  '': ['#5b6b78', '#dfe6ea'],
} as const;
/** One swimming lure for all styles, in the colour of the key. */
export const bait: Drawing = (key, width, height) => {
  const [back, belly] = match(colours, key);
  const hook = (x: number) => symbol('fish-hook', x, 250, 110, '#8b97a3');
  const body = 'M70 130Q240 20 560 90Q700 120 790 130L910 60Q880 130 910 200L790 140Q650 190 480 205Q220 215 70 130Z';
  const lure = `${fade(back, belly)}${hook(330)}${hook(640)}
    <path d="${body}" fill="url(#fade)" stroke="#7d8894" stroke-width="7" stroke-linejoin="round"/>
    <circle cx="180" cy="115" r="22" fill="#f2c230"/><circle cx="180" cy="115" r="10" fill="#14181d"/>`;
  const scale = Math.min(0.96, height / 320);
  return place(width / 2 - 490 * scale, height / 2 - 165 * scale, scale, lure);
};

export const baitPattern: Drawing = (key, width, height) => {
  const [base, flake] = match(colours, key);
  const flakes = Array.from({ length: 90 }, (_, index) => {
    const place = hash(`${key}${index}`);
    const [x, y] = [place % width, Math.floor(place / width) % height];
    return `<circle cx="${x}" cy="${y}" r="${2 + (place % 3)}" fill="${flake}"/>`;
  });
  return `<rect width="${width}" height="${height}" fill="${base}"/>${flakes.join('')}`;
};
