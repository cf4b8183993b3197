import type { Block } from '@/views/shared/article/blocks';

/** What was new in a version. */
export interface ReleaseNotes {
  /** On the badge, if not "Version" and its number. */
  badge?: string;
  /** Beside the badge, for what not everyone gets. */
  stage?: string;
  summary?: string;
  topics?: readonly string[];
  blocks: readonly Block[];
}
