import { observer } from 'mobx-react-lite';
import Svg, { Circle, G, Path } from 'react-native-svg';
import { useStores } from '@/stores/StoresContext';
import { UITheme } from '@/theme/UITheme';
import { getMoonCrescentPath, getMoonLitSide, getOppositeMoonSide } from './solunar';
import type { SelectedMoonState } from './WeatherVM';

const SIZE = 24;
/** Tells the moon from the ground, whichever side of it is dark. */
const RING = 1;

/** The moon as it looks at a moment. */
export const MoonIcon = observer(function MoonIcon({ moon, size = SIZE }: { moon: SelectedMoonState; size?: number }) {
  const { colors, uiTheme } = useStores().uiStore;
  const { illumination, phaseProgress } = moon;
  const litSide = getMoonLitSide(phaseProgress);
  const isCrescent = illumination < 0.5;
  const [disc, part] = isCrescent ? [colors.moonShadow, colors.moonSurface] : [colors.moonSurface, colors.moonShadow];
  const path = isCrescent
    ? getMoonCrescentPath(litSide, illumination, SIZE)
    : getMoonCrescentPath(getOppositeMoonSide(litSide), 1 - illumination, SIZE);
  const whole = SIZE + 2 * RING;
  return (
    <Svg width={(size / SIZE) * whole} height={(size / SIZE) * whole} viewBox={`0 0 ${whole} ${whole}`}>
      <G transform={`translate(${RING} ${RING})`}>
        <Circle cx={SIZE / 2} cy={SIZE / 2} r={SIZE / 2} fill={disc} />
        {path && <Path d={path} fill={part} />}
        <Circle
          cx={SIZE / 2}
          cy={SIZE / 2}
          r={SIZE / 2}
          fill="none"
          stroke={colors.moonShadow}
          strokeWidth={uiTheme === UITheme.Light ? 1.25 : RING}
        />
      </G>
    </Svg>
  );
});
