import type { ExpressionSpecification } from '@/platform/mapView/types';
import type { UIStore } from '@/stores/ui/UIStore';
import type { MapColors } from '@/theme/palettes';
import { lerp } from '@/helpers/numbers';
import { allOf, firstOf } from './style';

/** Where a forecast flow takes the next colour and size, in cubic feet per second. */
export const flowStops = [0, 5, 30, 100, 500, 10_000];

/** The class of a stream's average annual flow: it grows by 1 when the flow grows tenfold. */
export const flow: ExpressionSpecification = ['get', 'qema_bucket'];

const between = (min: number, max: number) => allOf(['>=', flow, min], ['<', flow, max]);

/** From the largest. A stream has its full width at zoom 13. */
export const flowClasses = [
  { isInClass: ['>=', flow, 3], color: 'waterInflowFive', minZoom: 4, width: 6 },
  { isInClass: between(2, 3), color: 'waterInflowFour', minZoom: 5, width: 5 },
  { isInClass: between(1, 2), color: 'waterInflowThree', minZoom: 7, width: 4 },
  { isInClass: between(0, 1), color: 'waterInflowTwo', minZoom: 8, width: 3 },
  { isInClass: ['<', flow, 0], color: 'waterInflowOne', minZoom: 9, width: 2 },
] satisfies { isInClass: ExpressionSpecification; color: keyof MapColors; minZoom: number; width: number }[];

const leastFlow = -2;

/** The flow below which streams and their mouths lose their colour, as the user's slider says. Cards show them all. */
export const flowThreshold = (
  { flowFilterEnabled, flowFilterValue }: Pick<UIStore, 'flowFilterEnabled' | 'flowFilterValue'>,
  isPreview: boolean,
) => lerp(leastFlow, 4, flowFilterEnabled && !isPreview ? flowFilterValue : 0);

export const flowColor = (color: string, { filteredFlow }: MapColors, threshold: number) =>
  threshold < leastFlow + 0.00001 ? color : firstOf([[['>=', flow, threshold], color]], filteredFlow);
