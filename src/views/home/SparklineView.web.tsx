import type { SparklineViewProps } from './SparklineView';

/** Browsers draw this themselves: the first screen needn't wait for the drawing kit. */
export const SparklineView = ({ points, color, height }: SparklineViewProps) => (
  <svg aria-hidden width="100%" height={height} viewBox="0 -6 100 112" preserveAspectRatio="none">
    <polyline
      points={points}
      fill="none"
      stroke={color}
      strokeWidth={2}
      strokeLinejoin="round"
      vectorEffect="non-scaling-stroke"
    />
  </svg>
);
