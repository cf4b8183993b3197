import { pelionAnglerImages } from './pelionAnglerImages';
import { anglers, map, onboard, pictures, tabView } from './pictures';
import { quarroAnglerImages } from './quarroAnglerImages';
import { tavrelAnglerImages } from './tavrelAnglerImages';

/**
 * Every picture and clip of the app, as `Image` and `VideoPlayer` take them. Where the themes or base maps differ,
 * each has its own entry and the reader picks one. Angler pictures are read by angler key.
 */
export const ImageAssets = {
  ...pictures,
  tabView,
  map: {
    ...map,
    anglerMarkers: {
      get pelion() {
        return pelionAnglerImages.anglerMarkers;
      },
    },
  },
  anglers: {
    ...anglers,
    get tavrel() {
      return tavrelAnglerImages.anglerImages;
    },
    get pelion() {
      return pelionAnglerImages.anglerImages;
    },
    get quarro() {
      return quarroAnglerImages.anglerImages;
    },
    markers: {
      get tavrel() {
        return tavrelAnglerImages.anglerMarkers;
      },
      get quarro() {
        return quarroAnglerImages.anglerMarkers;
      },
    },
  },
  video: { onboard },
};
