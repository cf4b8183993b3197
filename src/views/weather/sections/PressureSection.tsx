import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useStores } from '@/stores/StoresContext';
import { interpolateColors } from '@/theme/colors';
import type { Colors } from '@/theme/palettes';
import { linePath } from '@/views/charts/curves';
import { CardText } from '@/views/shared/CardText';
import { xOf } from '@/views/timeline/timeScale';
import { GRAPH_HEIGHT } from '../commonWeatherStyles';
import { curveOf, isKnown } from '../hourly';
import { Drawing, SelectedPoint, Spotlight } from '../marks';
import { valueStyle, WeatherChart } from '../WeatherChart';
import { useWeather } from '../WeatherTimeline';
import {
  LABEL_HEIGHT,
  LABEL_WIDTH,
  PressureChange,
  pressureLines,
  pressureRange,
  pressureTrends,
  trendLabel,
  yOfPressure,
  type PressureTrend,
} from './pressure';

const getPressureColor = (change: PressureChange, colors: Colors) =>
  ({
    [PressureChange.Up]: colors.pressureRising,
    [PressureChange.Down]: colors.pressureFalling,
    [PressureChange.None]: colors.pressureSteady,
  })[change];

/** Lines may be dark on a dark ground, texts may not. */
const getPressureTextColor = (change: PressureChange, colors: Colors) =>
  interpolateColors(getPressureColor(change, colors), colors.textPrimary, 0.35);

/** What is over stays legible: there the trends are told by their colours. */
const PAST_OPACITY = 0.45;

export const PressureSection = observer(function PressureSection() {
  const { colors } = useStores().uiStore;
  const { hourlyWeather, referenceNow, referenceX, scale, timelineDays } = useWeather().vm;
  const range = pressureRange(timelineDays);
  const yOf = (pressure: number) => yOfPressure(range, pressure);
  const trends = pressureTrends(hourlyWeather);
  const moving = trends.filter(({ change }) => change !== PressureChange.None);

  const curve = curveOf(scale, hourlyWeather, ({ pressure }) => pressure, yOf);
  const lines = trends.map(({ change, points }, index) => (
    <Path
      key={index}
      d={linePath({
        xs: points.map(({ timestamp }) => xOf(scale, timestamp)),
        ys: points.map(({ pressure }) => yOf(pressure)),
      })}
      fill="none"
      stroke={getPressureColor(change, colors)}
      strokeWidth={change === PressureChange.None ? 1 : 3}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  ));

  return (
    <WeatherChart
      title="Pressure"
      value={<SelectedPressure trends={trends} />}
      axis={{ unit: 'inHg', marks: pressureLines(range).map((line) => ({ at: yOf(line), text: line.toFixed(1) })) }}
      overlay={
        <SelectedPoint
          curve={curve}
          color={{
            starts: trends.map(({ points }) => xOf(scale, points[0]!.timestamp)),
            colors: trends.map(({ change }) => getPressureColor(change, colors)),
          }}
        />
      }
    >
      <Drawing pastX={referenceX} pastOpacity={PAST_OPACITY}>
        {lines}
      </Drawing>
      {moving.map((trend) => {
        const { text, x, top } = trendLabel(scale, range, trend);
        const opacity = trend.points.at(-1)!.timestamp <= referenceNow ? PAST_OPACITY : 1;
        const color = getPressureTextColor(trend.change, colors);
        return (
          <CardText key={x} style={[styles.label, { left: x - LABEL_WIDTH / 2, top, color, opacity }]}>
            {text}
          </CardText>
        );
      })}
      <Spotlight
        stretches={moving.map(({ points }) => ({
          from: xOf(scale, points[0]!.timestamp),
          to: xOf(scale, points.at(-1)!.timestamp),
        }))}
      >
        <Svg width={scale.width} height={GRAPH_HEIGHT}>
          {lines}
        </Svg>
      </Spotlight>
    </WeatherChart>
  );
});

const words = { [PressureChange.Up]: 'Rising', [PressureChange.Down]: 'Falling', [PressureChange.None]: '' };

const SelectedPressure = observer(function SelectedPressure({ trends }: { trends: readonly PressureTrend[] }) {
  const { colors } = useStores().uiStore;
  const { selectedTime, weatherForSelectedTime: weather } = useWeather().vm;
  const change = trends.findLast(({ points }) => points[0]!.timestamp <= selectedTime)?.change ?? PressureChange.None;
  return (
    <CardText style={[valueStyle, { color: colors.textSecondary }]}>
      {isKnown(weather?.pressure) ? (Math.round(weather.pressure * 100) / 100).toFixed(2) : '--'}
      <CardText style={[valueStyle, { color: getPressureTextColor(change, colors) }]}> {words[change]}</CardText>
    </CardText>
  );
});

const styles = StyleSheet.create({
  label: {
    position: 'absolute',
    width: LABEL_WIDTH,
    fontSize: 12,
    lineHeight: LABEL_HEIGHT,
    fontWeight: '600',
    textAlign: 'center',
  },
});
