import type { MapPicture } from '@/platform/mapView/types';
import { TournamentSeries } from '@/stores/mapVocabulary';
import { ImageAssets } from '@/theme/images';
import { pelionAnglerImages } from '@/theme/images/pelionAnglerImages';
import type { PictureTable } from '@/theme/images/PictureTable';
import { quarroAnglerImages } from '@/theme/images/quarroAnglerImages';
import { tavrelAnglerImages } from '@/theme/images/tavrelAnglerImages';

const { map: plain } = ImageAssets;

const plainPictures = (table: PictureTable, prefix = ''): Record<string, MapPicture> =>
  Object.fromEntries(Object.entries(table).map(([name, image]) => [prefix + name, { image }]));

const masks = [
  'arrowSDF',
  'circleSDF',
  'crosshairSDF',
  ...Array.from({ length: 13 }, (_, index) => `arrowFrame${index + 1}` as keyof typeof plain),
] as const;

/** How a picture grows around its text. */
const stretchy: { [Name in keyof typeof plain]?: Omit<MapPicture, 'image'> } = {
  lakeLabelBackground: {
    stretchX: [
      [21, 33],
      [87, 99],
    ],
    stretchY: [
      [21, 33],
      [87, 99],
    ],
    content: [21, 21, 99, 99],
  },
  lakeLabelBlueBackground: {
    stretchX: [
      [39, 40],
      [80, 81],
    ],
    stretchY: [
      [39, 40],
      [80, 81],
    ],
    content: [39, 39, 81, 81],
    // Drawn for the sharpest screens: at its full size it would hide the lake.
    scale: 3,
  },
  anglerLabelBackdrop: {
    stretchX: [
      [12, 16],
      [55, 59],
    ],
    content: [12, 1, 59, 41],
  },
};

function markersOf(series: TournamentSeries | null) {
  if (series === TournamentSeries.Tavrel) return tavrelAnglerImages.anglerMarkers;
  if (series === TournamentSeries.Quarro) return quarroAnglerImages.anglerMarkers;
  return {};
}

/** Every picture that map layers name. */
export function mapPicturesFor(series: TournamentSeries | null): Record<string, MapPicture> {
  const pictures = {
    ...plainPictures(plain),
    ...plainPictures(pelionAnglerImages.anglerMarkers),
    ...plainPictures(markersOf(series), 'angler'),
  };
  for (const name of masks) pictures[name] = { image: plain[name], sdf: true, scale: 1 };
  for (const [name, options] of Object.entries(stretchy)) pictures[name] = { ...pictures[name]!, ...options };
  return pictures;
}
