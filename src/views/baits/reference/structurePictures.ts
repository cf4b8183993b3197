import type { ImageRequireSource } from 'react-native';
import { Structure } from '@/patterns/vocabulary';
import { UITheme } from '@/theme/UITheme';
import type { ValueOf } from '@/types';
import { ordinals, pictureOf } from './pictureOf';

/** Whom a structure's picture is credited to. */
export const StructureImageType = { Fennick: 'Fennick', Google: 'Google', Humminbird: 'Humminbird' } as const;
export type StructureImageType = ValueOf<typeof StructureImageType>;

export interface StructurePicture {
  image: ImageRequireSource;
  type: StructureImageType;
}

const { Fennick, Google } = StructureImageType;

/** How many pictures a structure has, and whose. Fennick's own come in a dark and a light variant. */
const pictures: [structure: keyof typeof Structure, count: number, type: StructureImageType][] = [
  ['Canal', 2, Google],
  ['ChannelSwingBank', 3, Fennick],
  ['ChannelSwingPoint', 3, Fennick],
  ['CreekChannel', 2, Fennick],
  ['Ditch', 3, Fennick],
  ['FlatBank', 3, Fennick],
  ['HighSpot', 3, Fennick],
  ['Hump', 3, Fennick],
  ['InsideGrassLine', 2, Google],
  ['Jetty', 2, Google],
  ['Ledge', 3, Fennick],
  ['OffshoreFlat', 3, Fennick],
  ['OutsideGrassLine', 2, Google],
  ['Pocket', 2, Fennick],
  ['RidgeShoal', 3, Fennick],
  ['Roadbed', 2, Fennick],
  ['RoadBridge', 2, Fennick],
  ['RoundedPoint', 3, Fennick],
  ['Saddle', 2, Fennick],
  ['SecondaryPoint', 2, Fennick],
  ['ShallowFlat', 3, Fennick],
  ['SteepBank', 3, Fennick],
];

const keysByStructure = new Map<string, { keys: string[]; type: StructureImageType }>(
  pictures.map(([name, count, type]) => {
    const kind = name === 'Roadbed' ? 'RoadBed' : name;
    return [Structure[name], { keys: ordinals.slice(0, count).map((ordinal) => `structure${kind}${ordinal}`), type }];
  }),
);

/** The pictures that explain a structure, in the order in which they are paged through; the first two show inline. */
export function resourcesForStructure(
  structure: string | null | undefined,
  theme: UITheme | null | undefined,
): StructurePicture[] | null {
  const found = keysByStructure.get(structure ?? '');
  if (!found) return null;
  const { keys, type } = found;
  const mode = theme === UITheme.Light ? 'LightMode' : 'DarkMode';
  const variant = type === Fennick ? mode : '';
  return keys.map((key) => ({ image: pictureOf(key + variant), type }));
}

export const thumbImageForStructure = (structure: string | null | undefined, theme: UITheme | null | undefined) =>
  resourcesForStructure(structure, theme)?.[0]?.image ?? null;
