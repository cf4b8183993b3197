import Svg, { Path, type PathProps } from 'react-native-svg';
import { getScrollOffsetFromTimestamp, type TimeScale } from './timeScale';

interface Props extends Omit<PathProps, 'scale'> {
  scale: TimeScale;
  now: number;
  height: number;
}

/** Slanted lines over what is over, one every four points. */
export function Past({ scale, now, height, ...look }: Props) {
  const width = getScrollOffsetFromTimestamp(scale, now);
  let d = '';
  for (let x = 0; x < width + height; x += 4) d += `M${x} 0l${-height} ${height}`;
  return (
    <Svg width={width} height={height} style={{ position: 'absolute', top: 0, left: 0 }}>
      <Path {...look} d={d} />
    </Svg>
  );
}
