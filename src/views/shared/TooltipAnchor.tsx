import { useMemo } from 'react';
import { Platform, View, type ViewProps } from 'react-native';
import type { TooltipId, TooltipPosition } from '@/stores/tooltipFeatures';
import { useIsInFront } from './useIsInFront';

/** The controls that tooltips point at, as long as they are there and not on a hidden tab. Nobody measures them until a tooltip shows. */
const anchors = new Map<TooltipId, Set<View>>();

/** A `ref` for a control that tooltips point at. */
export function useTooltipAnchor(...keys: TooltipId[]) {
  const names = keys.join();
  const isInFront = useIsInFront();
  return useMemo(() => {
    const sets = (isInFront ? (names.split(',') as TooltipId[]) : []).map((key) => {
      const set = anchors.get(key) ?? new Set();
      anchors.set(key, set);
      return set;
    });
    let current: View | null = null;
    // Told of the view's end by null: in browsers a function returned from here would never be called.
    return (view: View | null) => {
      for (const set of sets) {
        if (current) set.delete(current);
        if (view) set.add(view);
      }
      current = view;
    };
  }, [isInFront, names]);
}

interface Props extends ViewProps {
  of: TooltipId;
}

/** Holds a control that tooltips point at. */
export const TooltipAnchor = ({ of, ...props }: Props) => (
  <View ref={useTooltipAnchor(of)} collapsable={false} {...props} />
);

const measure = (view: View) =>
  new Promise<TooltipPosition>((resolve) => {
    view.measureInWindow((x, y, width, height) => resolve({ x, y, width, height }));
  });

/** Where a control is within `host`; null while it isn't on the screen. */
export async function findAnchor(key: TooltipId, host: View): Promise<TooltipPosition | null> {
  const views = [...(anchors.get(key) ?? [])];
  const [frame, ...places] = await Promise.all([host, ...views].map(measure));
  const place = places.findLast(({ x, width, height }) => width > 0 && height > 0 && x + width > 0);
  return place && frame ? { ...place, x: place.x - frame.x, y: place.y - frame.y } : null;
}

/** Scrolls a control into sight, in windows too low for its screen. Phones stand upright and show it anyway. */
export function revealAnchor(key: TooltipId) {
  for (const view of anchors.get(key) ?? []) {
    if (Platform.OS === 'web') (view as unknown as HTMLElement).scrollIntoView({ block: 'nearest' });
  }
}
