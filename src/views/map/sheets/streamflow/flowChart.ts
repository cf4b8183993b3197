import { clamp, invlerp } from '@/helpers/numbers';
import { interpolateColors } from '@/theme/colors';
import { flowStops } from '@/views/map/layers/flowClasses';

// What the chart of a stream shows. Flows are in cubic feet per second. Whatever follows a finger is a worklet.

const niceFactors = [1.5, 2, 2.5, 3, 4, 5, 6, 8, 10];

/** A round number above the value, with a little air between them. */
export function calculateNiceMaxValue(value: number) {
  if (value <= 0) return value === 0 ? 1 : 0;
  const wanted = value * 1.05;
  const power = 10 ** Math.floor(Math.log10(wanted));
  return power * (niceFactors.find((factor) => factor > wanted / power) ?? 10);
}

/** As short as a badge: "5.0", "120", "1.2K", "12K". */
export function flowString(flow: number) {
  'worklet';
  if (flow >= 10_000) return `${(flow / 1000).toFixed(0)}K`;
  if (flow >= 1000) return `${(flow / 1000).toFixed(1)}K`;
  if (flow === 0) return '0';
  return flow.toFixed(flow <= 10 ? 1 : 0);
}

const decimalsOf = (value: number) => String(value).split('.')[1]?.length ?? 0;

/** The texts of the six marks of the flow axis, from the bottom up. */
export function flowAxisTexts(max: number): string[] {
  const step = max / 5;
  const isInThousands = step > 1000 && step % 1000 === 0;
  const decimals = Math.max(decimalsOf(max), decimalsOf(step));
  return Array.from({ length: 6 }, (_, index) =>
    isInThousands ? `${((index * step) / 1000).toFixed(decimals)}K` : (index * step).toFixed(decimals),
  );
}

/** `colors` belong to the stops of the flow. */
export function getColorForFlow(flow: number, colors: readonly string[]) {
  'worklet';
  const inside = clamp(flow, 0, 10_000);
  for (let next = 1; next < flowStops.length; next++) {
    const [from, to] = [flowStops[next - 1]!, flowStops[next]!];
    if (inside <= to) return interpolateColors(colors[next - 1]!, colors[next]!, invlerp(from, to, inside));
  }
  return colors.at(-1)!;
}

/** The colours of the flow axis, each with its share of the way up. */
export const flowGradient = (max: number, colors: readonly string[]) =>
  [...flowStops.filter((stop) => stop < max), max].map((flow) => ({
    offset: flow / max,
    color: getColorForFlow(flow, colors),
  }));
