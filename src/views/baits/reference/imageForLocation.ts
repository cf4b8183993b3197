import type { ImageRequireSource } from 'react-native';
import { SectionOfLake } from '@/lakes/vocabulary';
import { ImageAssets } from '@/theme/images';

const pictures = new Map<string, ImageRequireSource>([
  [SectionOfLake.FirstHalfOfCreek, ImageAssets.locationFirstHalfOfTheCreek],
  [SectionOfLake.BackHalfOfCreek, ImageAssets.locationBackHalfOfTheCreek],
  [SectionOfLake.MainLake, ImageAssets.locationMainLake],
  [SectionOfLake.MainRiver, ImageAssets.locationMainRiver],
  [SectionOfLake.Backwater, ImageAssets.locationBackwater],
  [SectionOfLake.OutsideEdgeOfTheFlat, ImageAssets.locationOutsideEdgeOfTheFlat],
  [SectionOfLake.OffOfTheFlat, ImageAssets.locationOffOfTheFlat],
  [SectionOfLake.OnTheFlat, ImageAssets.locationOnTheFlat],
  [SectionOfLake.Bank, ImageAssets.locationBank],
  [SectionOfLake.InsideEdgeOfTheFlat, ImageAssets.locationInsideEdgeOfTheFlat],
]);

/** An example of a section of a lake, as seen from above. */
export const imageForLocation = (sectionOfLake: string | null | undefined): ImageRequireSource =>
  pictures.get(sectionOfLake ?? '') ?? ImageAssets.imagePlaceholder;
