import type { MapType } from '@/stores/mapLayers';
import type { ThemedPicture } from '@/theme/images/themedPicture';

/** Where the product's web host keeps a picture, for each theme. */
export interface WebPicture {
  dark: string;
  light: string;
}

/**
 * A piece of a page of help. Pages are data, so that writing one takes no code; `Article` draws them.
 *
 * Texts can hold **bold**, *highlighted* words and [words that write to the help desk].
 */
export type Block =
  | string
  /** A paragraph about a place that differs with the size of the screen. */
  | { onPhone: string; onTablet: string; then: string }
  | { title: string }
  | { subtitle: string }
  | { bullets: readonly string[] }
  /** Names with what they mean. */
  | { terms: Readonly<Record<string, string>> }
  /** Stands apart from the text: an aside, a tip for the water, or a danger. */
  | { note: string; kind?: 'tip' | 'warning' }
  /** What the colours of a map layer mean. A lake may have only the middle of them. */
  | { legend: MapType; hasDimEnds?: boolean }
  /** `ratio` is height over width. */
  | { picture: ThemedPicture | WebPicture; ratio: number; caption?: string }
  /** Where the web host keeps a clip. */
  | { clip: string; isLandscape?: boolean }
  /** What few pages have. */
  | { view: 'patternCard' | 'seal' | 'signIn' | 'releaseWarning' | 'version' };
