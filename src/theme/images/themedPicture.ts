import { UITheme } from '../UITheme';
import { ImageAssets } from '.';

type Pictures = typeof ImageAssets;

/** The common name of two pictures, one for each theme. Imagery looks the same in both. */
export type ThemedPicture =
  | { [Key in keyof Pictures]: Key extends `${infer Name}DarkMode` ? Name : never }[keyof Pictures]
  | 'mapTypeRecentSatellite';

export const themedPicture = (name: ThemedPicture, theme: UITheme) =>
  name === 'mapTypeRecentSatellite'
    ? ImageAssets[name]
    : ImageAssets[`${name}${theme === UITheme.Dark ? 'DarkMode' : 'LightMode'}`];
