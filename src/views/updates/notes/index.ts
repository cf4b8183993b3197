import type { ReleaseNotes } from './ReleaseNotes';
import { version1 } from './version1';
import { version2_0 } from './version2_0';
import { version2_10 } from './version2_10';

/** By version, newest first. They load together, when the first page opens. */
export const releaseNotes: Partial<Record<string, ReleaseNotes>> = { ...version2_10, ...version2_0, ...version1 };
