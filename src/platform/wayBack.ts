import { createContext, useContext, useLayoutEffect, useRef } from 'react';
import { expectBack } from './backButton';

interface Way {
  place: number;
  isEnd: boolean;
  goBack: () => void;
}

/** From back to front; of two in the same place the later one is in front. */
let ways: readonly Way[] = [];

/** How far in front a view lies: the tabs at the back, and pictures and questions over everything else. */
export const WayBackPlace = createContext(0);
export const ON_TOP = Number.MAX_SAFE_INTEGER;

const openWays = () => ways.slice(ways.findLastIndex(({ isEnd }) => isEnd) + 1);

/** Closes what is in front, and only that. */
export const goBack = () => openWays().at(-1)?.goBack();

function change(next: Way[]) {
  ways = next.sort((one, other) => one.place - other.place);
  expectBack(openWays().length);
}

/**
 * Lets the back button, a swipe back and the Escape key call `onBack` while this view is in front. Null: neither it nor
 * what lies behind can be left that way. Undefined: it isn't open.
 */
export function useWayBack(onBack: (() => void) | null | undefined, ownPlace?: number) {
  const placeAround = useContext(WayBackPlace);
  const place = ownPlace ?? placeAround;
  const isOpen = onBack !== undefined;
  const isEnd = onBack === null;
  const latest = useRef(onBack);

  // Layout effects end when a tab is left: its screens stay, but rest.
  useLayoutEffect(() => {
    latest.current = onBack;
  });
  useLayoutEffect(() => {
    if (!isOpen) return;
    const way: Way = { place, isEnd, goBack: () => latest.current?.() };
    change([...ways, way]);
    return () => change(ways.filter((each) => each !== way));
  }, [isEnd, isOpen, place]);
}
