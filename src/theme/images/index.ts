import { anglers, map, onboard, pictures, tabView } from './pictures';

/**
 * Every picture and clip of the app, as `Image` and `VideoPlayer` take them. Where the themes or base maps differ,
 * each has its own entry and the reader picks one. Only the map shows anglers: their hundreds of pictures have a table
 * for each circuit beside this file, by angler key, and load with the map.
 */
export const ImageAssets = { ...pictures, tabView, map, anglers, video: { onboard } };
