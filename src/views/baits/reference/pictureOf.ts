import { ImageAssets } from '@/theme/images';
import type { PictureTable } from '@/theme/images/PictureTable';

const registry = ImageAssets as unknown as PictureTable;

/** A picture or clip by a key that a table puts together. The tests look every such key up. */
export const pictureOf = (key: string) => registry[key]!;

/** The words that number the pictures of one place. */
export const ordinals = ['One', 'Two', 'Three', 'Four', 'Five', 'Six'];
