import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import Svg, { Image as Picture } from 'react-native-svg';
import { useStores } from '@/stores/StoresContext';
import { xOf } from '@/views/timeline/timeScale';
import { CardText } from '@/views/shared/CardText';
import { imageForWeatherCondition } from '@/views/baits/reference/imageForWeatherCondition';
import { GRAPH_HEIGHT, WEATHER_PAST_DATA_OPACITY } from '../commonWeatherStyles';
import { curveOf, isKnown } from '../hourly';
import { Drawing, SelectedPoint, Series, ValueMarks } from '../marks';
import { valueStyle, WeatherChart } from '../WeatherChart';
import { useSeenFirst } from '../useSeenFirst';
import { useWeather } from '../WeatherTimeline';
import {
  dayExtremes,
  getColorForTemperature,
  temperatureColors,
  temperatureLines,
  temperatureRange,
  yOfTemperature,
} from './temperature';

export const TemperatureSection = observer(function TemperatureSection() {
  const { hourlyWeather, hoursOfDays, referenceNow, scale, timelineDays } = useWeather().vm;
  const range = temperatureRange(timelineDays);
  const yOf = (temperature: number) => yOfTemperature(range, temperature);
  const curve = curveOf(scale, hourlyWeather, ({ temperature }) => temperature, yOf);
  const { colors, min, max } = temperatureColors;
  // Beyond the axis, too, each colour has its height.
  const heightOf = (temperature: number) => ((range.max - temperature) / (range.max - range.min)) * GRAPH_HEIGHT;
  const color = { colors, min: heightOf(min), max: heightOf(max) };

  return (
    <WeatherChart
      title="Temperature"
      value={<SkyAndTemperature />}
      above={ICON_SIZE}
      axis={{ unit: '˚F', marks: temperatureLines(range).map((line) => ({ at: yOf(line), text: `${line}` })) }}
      overlay={<SelectedPoint curve={curve} color={color} />}
    >
      <SkyIcons />
      <Drawing>
        <Series curve={curve} color={color} />
      </Drawing>
      <ValueMarks
        size={24}
        marks={dayExtremes(scale, curve, hoursOfDays, referenceNow).map(({ x, y, temperature, timestamp }) => ({
          x,
          y,
          text: `${Math.round(temperature)}`,
          color: getColorForTemperature(temperature),
          isPast: timestamp < referenceNow,
        }))}
      />
    </WeatherChart>
  );
});

const SkyAndTemperature = observer(function SkyAndTemperature() {
  const { colors, uiTheme } = useStores().uiStore;
  const weather = useWeather().vm.weatherForSelectedTime;
  const icon = imageForWeatherCondition(weather?.skyCondition, uiTheme, weather?.isNight);
  return (
    <View style={styles.value}>
      {icon && <Image source={icon} style={styles.selectedIcon} />}
      <CardText style={[valueStyle, { color: colors.textSecondary }]}>
        {isKnown(weather?.temperature) ? `${weather.temperature}°` : '--'}
      </CardText>
    </View>
  );
});

/** The sky of every other hour. */
const SkyIcons = observer(function SkyIcons() {
  const { uiTheme } = useStores().uiStore;
  const { hourlyWeather, referenceNow, scale } = useWeather().vm;
  const everyOther = useMemo(() => hourlyWeather.filter((_, index) => index % 2), [hourlyWeather]);
  const hours = useSeenFirst(everyOther, ({ timestamp }) => timestamp, ICON_SIZE);
  return (
    <Svg width={scale.width} height={ICON_SIZE} style={styles.icons}>
      {hours.map(({ timestamp, weather }) => {
        const icon = imageForWeatherCondition(weather?.skyCondition, uiTheme, weather?.isNight);
        const x = xOf(scale, timestamp);
        const opacity = timestamp < referenceNow ? WEATHER_PAST_DATA_OPACITY : 1;
        const place = { x: x - ICON_SIZE / 2, width: ICON_SIZE, height: ICON_SIZE };
        return icon && <Picture key={timestamp} href={icon} opacity={opacity} {...place} />;
      })}
    </Svg>
  );
});

const ICON_SIZE = 20;

const styles = StyleSheet.create({
  value: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  selectedIcon: { width: 24, height: 24 },
  icons: { position: 'absolute', top: -ICON_SIZE, left: 0 },
});
