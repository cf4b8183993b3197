import Svg, { Polyline } from 'react-native-svg';

export interface SparklineViewProps {
  /** Points in a square of 100 by 100, which is stretched over the whole width. */
  points: string;
  color: string;
  height: number;
}

export const SparklineView = ({ points, color, height }: SparklineViewProps) => (
  <Svg width="100%" height={height} viewBox="0 -6 100 112" preserveAspectRatio="none">
    <Polyline
      points={points}
      fill="none"
      stroke={color}
      strokeWidth={2}
      strokeLinejoin="round"
      vectorEffect="non-scaling-stroke"
    />
  </Svg>
);
