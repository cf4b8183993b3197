import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Path } from 'react-native-svg';
import { clamp } from '@/helpers/numbers';
import { useStores } from '@/stores/StoresContext';
import { CardText } from '@/views/shared/CardText';
import { getGraphSelectionPointIndex } from '@/views/charts/curves';
import { WindBars } from '@/views/charts/WindBars';
import { xOf } from '@/views/timeline/timeScale';
import { Drawing } from '../marks';
import { valueStyle, WeatherChart } from '../WeatherChart';
import { useWeather } from '../WeatherTimeline';
import { arrowsPath, BAR_WIDTH, barsOf, gustLabels, MAX_WIND_BAR_HEIGHT, slotsOf, windAxis, windText } from './wind';

export const WindSection = observer(function WindSection() {
  const { colors } = useStores().uiStore;
  const { vm, x } = useWeather();
  const { days, hourlyWeather, referenceNow, scale } = vm;
  const slots = useMemo(() => slotsOf(scale, hourlyWeather), [scale, hourlyWeather]);
  const labels = useMemo(() => {
    const starts = days.map(({ start }) => xOf(scale, start));
    return gustLabels(scale, slots, (place) => getGraphSelectionPointIndex(starts, place));
  }, [days, scale, slots]);

  return (
    <WeatherChart
      title="Wind"
      value={<SelectedWind slots={slots} />}
      height={MAX_WIND_BAR_HEIGHT}
      above={10}
      below={ARROWS}
      axis={windAxis}
    >
      <WindBars
        bars={barsOf(scale, slots, referenceNow)}
        barWidth={BAR_WIDTH}
        width={scale.width}
        height={MAX_WIND_BAR_HEIGHT}
        gustColors={{ past: colors.windBarGustHistory, future: colors.windBarGust }}
        edgeColor={colors.panelPrimary}
        x={x}
      />
      {labels.map((label) => (
        <CardText
          key={label.x}
          style={[
            styles.gust,
            { left: label.x - LABEL_WIDTH / 2, top: label.y - LABEL_HEIGHT - 3, color: colors.windBarGust },
            label.x < xOf(scale, referenceNow) && { opacity: 0.6 },
          ]}
        >
          {label.text}
        </CardText>
      ))}
      <Arrows />
    </WeatherChart>
  );
});

const SelectedWind = observer(function SelectedWind({ slots }: { slots: ReturnType<typeof slotsOf> }) {
  const { colors } = useStores().uiStore;
  const { scale, selectedTime, weatherForSelectedTime } = useWeather().vm;
  const index = clamp(Math.floor((xOf(scale, selectedTime) / scale.width) * slots.length), 0, slots.length - 1);
  return (
    <CardText style={[valueStyle, { color: colors.textSecondary }]}>
      {windText(slots[index] ?? null, weatherForSelectedTime)}
    </CardText>
  );
});

/** Below the bars. */
const Arrows = observer(function Arrows() {
  const { textSecondary: color } = useStores().uiStore.colors;
  const { hourlyWeather, referenceX, scale } = useWeather().vm;
  const path = arrowsPath(scale, hourlyWeather, ARROWS / 2);
  return (
    <View style={styles.arrows}>
      <Drawing height={ARROWS} pastX={referenceX}>
        <Path d={path} fill={color} stroke={color} strokeWidth={1} strokeLinejoin="round" />
      </Drawing>
    </View>
  );
});

const ARROWS = 30;
const LABEL_WIDTH = 60;
const LABEL_HEIGHT = 14;

const styles = StyleSheet.create({
  arrows: { position: 'absolute', left: 0, top: MAX_WIND_BAR_HEIGHT },
  gust: {
    position: 'absolute',
    width: LABEL_WIDTH,
    fontSize: 12,
    lineHeight: LABEL_HEIGHT,
    fontWeight: '600',
    textAlign: 'center',
  },
});
