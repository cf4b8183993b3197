import type { ImageRequireSource } from 'react-native';

/** Pictures by a key that is only known at run time. */
export type PictureTable = Readonly<Record<string, ImageRequireSource>>;
