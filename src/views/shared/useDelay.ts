import { useEffect, useState } from 'react';

/** False at first, true `milliseconds` later. */
export function useDelay(milliseconds: number) {
  const [isOver, setIsOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsOver(true), milliseconds);
    return () => clearTimeout(timer);
  }, [milliseconds]);
  return isOver;
}

/** A sheet opens smoothly if what it holds comes a little later. */
export const useSheetDelay = () => useDelay(100);
