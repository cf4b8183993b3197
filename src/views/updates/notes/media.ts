import type { Block } from '@/views/shared/article/blocks';

/** Versions before 2.0 have a third number on the web host. */
const folderOf = (version: string) => (version.startsWith('1.') ? `${version}.0` : version);

export const picturePath = (version: string, name: string, theme: 'dark' | 'light') => {
  const folder = folderOf(version);
  // Up to 1.8 the files had other names, and the first picture none.
  const part = /^1\.[2-8]$/.test(version) ? name && `-${name}` : `-app-updates-${name}`;
  return `/images/update/${folder}/update-${folder}${part}-${theme}-mode.jpg`;
};

/** A picture from the page of a version. `ratio` is height over width. */
export const picture = (version: string, name: string, ratio: number, caption?: string): Block => ({
  picture: { dark: picturePath(version, name, 'dark'), light: picturePath(version, name, 'light') },
  ratio,
  caption,
});

export const clipPath = (version: string) => {
  const folder = folderOf(version);
  return `/video/update/${folder}/update-${folder}-video.mp4`;
};

/** The clip from the page of a version. */
export const video = (version: string, isLandscape = false): Block => ({ clip: clipPath(version), isLandscape });
