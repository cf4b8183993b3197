import { clamp } from '@/helpers/numbers';
import type { TooltipPosition } from '@/stores/tooltipFeatures';
import type { Frame, TooltipStep } from './steps';

const MARGIN = 10;
/** Between the bubble and what it points at. */
const GAP = 20;
const WIDEST = 400;
/** A bubble with less room than its buttons need goes to another side. */
const NARROWEST = 250;
const LOWEST = 190;

/** Room for the outline at the edges of the screen. */
const EDGE = 3;

function inSight({ x, y, width, height }: TooltipPosition, frame: Frame): TooltipPosition {
  const [left, top] = [Math.max(x, EDGE), Math.max(y, EDGE)];
  const [right, bottom] = [Math.min(x + width, frame.width - EDGE), Math.min(y + height, frame.height - EDGE)];
  return { x: left, y: top, width: Math.max(0, right - left), height: Math.max(0, bottom - top) };
}

/** What shows through the veil; null as long as the target isn't there. */
export function openingOf({ layer, opening, radius }: TooltipStep, target: TooltipPosition | null, frame: Frame) {
  if (layer) {
    const { width, height } = frame;
    // The bubble needs room above it, or in a low window beside it.
    const room = height - 2 * LOWEST;
    const size = Math.min(width > height ? width / 2.5 : width / 2, room < 100 ? height * 0.6 : room);
    return { x: (width - size) / 2, y: (height - size) / 2, width: size, height: size };
  }
  const part = target && (opening?.(target, frame) ?? target);
  return part && radius !== 0 ? inSight(part, frame) : part;
}

export interface BubblePlace {
  side: 'above' | 'below' | 'left' | 'right';
  box: { left: number; width: number; top?: number; bottom?: number };
  /** Of the arrow's middle, along the edge that it stands on. */
  arrow: number;
}

/** Lays the bubble beside the opening: on the wanted side, if there is room for a few lines of text. */
export function placeBubble(
  wanted: BubblePlace['side'],
  opening: TooltipPosition,
  frame: Frame,
  widest = Math.min(WIDEST, frame.width - 2 * MARGIN),
): BubblePlace {
  const { width, height } = frame;
  const middle = { x: opening.x + opening.width / 2, y: opening.y + opening.height / 2 };
  const end = { x: opening.x + opening.width, y: opening.y + opening.height };

  const room = { above: opening.y, below: height - end.y, left: opening.x, right: width - end.x };
  const sides = wanted === 'above' ? (['above', 'below'] as const) : ([wanted, 'below', 'above'] as const);
  const side = [...sides, 'right' as const, 'left' as const].find((each) =>
    each === 'above' || each === 'below' ? room[each] >= LOWEST : room[each] >= GAP + NARROWEST + MARGIN,
  );

  if (side === 'left' || side === 'right') {
    const bubble = Math.min(widest, room[side] - GAP - MARGIN);
    const top = clamp(opening.y - 10, MARGIN, height - LOWEST);
    return {
      side,
      box: { top, left: side === 'left' ? opening.x - GAP - bubble : end.x + GAP, width: bubble },
      // The least that a bubble is high: its header and a line.
      arrow: clamp(middle.y - top, 20, 70),
    };
  }

  // Without room anywhere, it covers the end of the opening: in a wide window not its middle.
  const left = side ? clamp(middle.x - widest / 2, MARGIN, width - MARGIN - widest) : width - MARGIN - widest;
  const across = { left, width: widest };
  const arrow = clamp(middle.x - left, 24, widest - 24);
  if (side === 'above') return { side, box: { ...across, bottom: height - opening.y + GAP }, arrow };
  return { side: 'below', box: { ...across, top: Math.min(end.y + GAP, height - LOWEST) }, arrow };
}
