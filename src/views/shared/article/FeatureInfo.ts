import type { Block } from './blocks';

/** The page that explains a map layer or a tool. */
export interface FeatureInfo {
  /** Stands under its title on the map. */
  badge?: string;
  /** A clip of the tool at work: its name on the web host, and its length. */
  video?: readonly [name: string, length: string];
  summary?: {
    /** For a tool whose picture would run into its surroundings. */
    isFramed?: boolean;
    text: string;
    /** Two short facts: whom it serves, and where there is any. */
    facts: Readonly<Record<string, string>>;
  };
  howToUse?: readonly Block[];
  /** What follows, with titles of its own. */
  more: readonly Block[];
}

/** What the settings call the page about a tool. */
export type ToolRoute = `AboutTools${string}`;

/** A page that the settings list, too. */
export interface ToolPage extends FeatureInfo {
  route: ToolRoute;
}
