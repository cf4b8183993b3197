import type { ImageRequireSource } from 'react-native';
import { BaitStyle, Retrieve } from '@/patterns/vocabulary';
import { keys } from '@/helpers/tables';
import { ImageAssets } from '@/theme/images';
import { pictureOf } from './pictureOf';

/** Retrieves that the clip of another one shows. */
const shared: Partial<Record<keyof typeof Retrieve, keyof typeof Retrieve>> = {
  LifAndFallSpinning: 'LiftAndFallSpinning',
  SlowDragSpinning: 'LiftAndFallSpinning',
};

const clips = new Map<string, ImageRequireSource>(
  keys(Retrieve).map((name) => [Retrieve[name], pictureOf(`retrieve${shared[name] ?? name}`)]),
);

/** The clip that shows how a bait is worked through the water. */
export const videoFroRetrieve = (retrieve: string | null | undefined) => clips.get(retrieve ?? '') ?? null;

/** The clip for a bait. The blade bait has its own: all others of its retrieve are worms. */
export const clipOfBait = (bait: string | null | undefined, retrieve: string | null | undefined) =>
  bait === BaitStyle.BladeBait && retrieve ? ImageAssets.retrieveBladeBaitSpinning : videoFroRetrieve(retrieve);
