import type { Block } from '@/views/shared/article/blocks';

/** The page that explains a map layer or a tool. */
export interface FeatureInfo {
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
