import type { Bait } from './strategy';
import type { BaitColor, BaitProfile, BaitStyle, Retrieve } from './vocabulary';

export type BaitGear = Pick<
  Bait,
  | 'rodType'
  | 'rodLengthMin'
  | 'rodLengthMax'
  | 'rodPower'
  | 'rodAction'
  | 'lineType'
  | 'lineTestMin'
  | 'lineTestMax'
  | 'gearRatio'
>;

/** A bait style in the bait library. */
export interface BaitEntry {
  bait: BaitStyle;
  colors: BaitColor[];
  profile: BaitProfile;
  gear: BaitGear;
  retrieve: Retrieve | null;
}
