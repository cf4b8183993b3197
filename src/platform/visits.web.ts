import type { Visits } from './visits';

const KEY = 'wasHere';

/** A browser without storage is always new, and shows nothing for a moment. */
function ask<Answer>(work: () => Answer): Answer | null {
  try {
    return work();
  } catch {
    return null;
  }
}

export const visits: Visits = {
  wasHere: () => ask(() => localStorage.getItem(KEY)) !== null,
  remember: () => void ask(() => localStorage.setItem(KEY, 'true')),
};
