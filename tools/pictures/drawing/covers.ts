import { type Drawing, match, symbol } from './svg';

export const coverGlyphs = {
  Baitfish: 'fish',
  BankGrass: 'plant-2',
  BassBeds: 'circle-dotted',
  BluffWall: 'wall',
  Boulder: 'sphere',
  BreamBeds: 'grid-dots',
  BrushPiles: 'campfire',
  Bushes: 'clover',
  ChunkRock: 'cube',
  CyprusTrees: 'tree',
  Docks: 'building-bridge-2',
  GrassMats: 'grain',
  Laydown: 'wood',
  LedgeRock: 'stairs',
  LilyPads: 'flower',
  OffshoreGrass: 'seedling',
  PeaGravel: 'dots',
  Reeds: 'wheat',
  RipRap: 'stack-2',
  RockPile: 'stack-3',
  RockTransition: 'stairs-down',
  SeaWall: 'fence',
  ShellBed: 'ripple',
  StandingTimber: 'trees',
  Stumps: 'cylinder',
};

/** The app lays the lines over the filled shape, each in a colour of its own. */
export const coverIcon: Drawing = (key, width, height) => {
  const icon = symbol(match(coverGlyphs, key), width / 2, height / 2, height * 0.8);
  return key.endsWith('Filled')
    ? icon.replaceAll('fill="none"', 'fill="#fff"').replaceAll('stroke-width="2"', 'stroke-width="3"')
    : icon.replaceAll('stroke-width="2"', 'stroke-width="1"');
};
