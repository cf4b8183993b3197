import { useEffect, useState } from 'react';

/** As many as a screen shows. */
const STEP = 4;

/** A list that grows from frame to frame, so that what is in sight shows at once. */
export function useFirstOnes<Item>(items: readonly Item[] | null) {
  const [shown, setShown] = useState({ items, count: STEP });
  const count = shown.items === items ? shown.count : STEP;
  useEffect(() => {
    if (!items || count >= items.length) return;
    const frame = requestAnimationFrame(() => setShown({ items, count: count + STEP }));
    return () => cancelAnimationFrame(frame);
  }, [items, count]);
  return items?.slice(0, count) ?? null;
}
