import type { ImageRequireSource } from 'react-native';
import { Cover } from '@/patterns/vocabulary';
import type { ValueOf } from '@/types';
import { ordinals, pictureOf } from './pictureOf';

/** Whom a cover's picture is credited to. */
export const CoverImageType = {
  Fennick: 'Fennick',
  Google: 'Google',
  HumminbirdDown: 'Humminbird - Down',
  HumminbirdSide: 'Humminbird - Side',
} as const;
export type CoverImageType = ValueOf<typeof CoverImageType>;

export interface CoverPicture {
  image: ImageRequireSource;
  type: CoverImageType;
}

/** One drawing in two layers: the fill below, the outline over it, each in a colour of the theme. */
export interface CoverIllustration {
  line: ImageRequireSource;
  fill: ImageRequireSource;
}

const { Fennick, Google, HumminbirdDown, HumminbirdSide } = CoverImageType;

/** The illustrated covers, with whom their pictures are credited to, in order. */
const covers: Partial<Record<keyof typeof Cover, CoverImageType[]>> = {
  Baitfish: [HumminbirdDown, HumminbirdDown],
  BankGrass: [Fennick, Fennick],
  BassBeds: [],
  BluffWall: [Fennick, Fennick],
  Boulder: [HumminbirdSide, HumminbirdDown],
  BreamBeds: [],
  BrushPiles: [HumminbirdDown, HumminbirdDown, HumminbirdDown, HumminbirdDown, HumminbirdSide, HumminbirdSide],
  Bushes: [Fennick, Fennick],
  ChunkRock: [Fennick, Google],
  CyprusTrees: [Fennick, Fennick, Google],
  Docks: [Fennick, Fennick],
  GrassMats: [Fennick, Fennick],
  Laydown: [Fennick, Fennick],
  LedgeRock: [],
  LilyPads: [Google, Google],
  OffshoreGrass: [Fennick, Fennick, HumminbirdSide, HumminbirdSide, HumminbirdDown],
  PeaGravel: [Fennick, Google],
  Reeds: [Fennick, Google],
  RipRap: [Fennick, Google],
  RockPile: [HumminbirdSide, HumminbirdSide],
  RockTransition: [Fennick, Google],
  SeaWall: [Fennick, Google],
  ShellBed: [HumminbirdSide, HumminbirdSide],
  StandingTimber: [HumminbirdDown, HumminbirdDown],
  Stumps: [HumminbirdSide, HumminbirdDown, HumminbirdSide],
};

const found = new Map<string, { key: string; credits: CoverImageType[] }>(
  Object.entries(covers).map(([name, credits]) => [
    Cover[name as keyof typeof Cover],
    { key: `cover${name}`, credits },
  ]),
);

export function illustrationForCover(cover: string | null | undefined): CoverIllustration | null {
  const key = found.get(cover ?? '')?.key;
  return key ? { line: pictureOf(key), fill: pictureOf(`${key}Filled`) } : null;
}

/** The pictures that explain a cover, in the order in which they are paged through; the first two show inline. */
export function resourcesForCover(cover: string | null | undefined): CoverPicture[] | null {
  const { key, credits } = found.get(cover ?? '') ?? { credits: [] };
  return credits.length ? credits.map((type, index) => ({ image: pictureOf(`${key}${ordinals[index]}`), type })) : null;
}
