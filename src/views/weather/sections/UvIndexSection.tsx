import { observer } from 'mobx-react-lite';
import { xOf } from '@/views/timeline/timeScale';
import { curveOf, isKnown } from '../hourly';
import { GRAPH_HEIGHT } from '../commonWeatherStyles';
import { Drawing, SelectedPoint, Series, ValueMarks } from '../marks';
import { SelectedValue, WeatherChart } from '../WeatherChart';
import { useWeather } from '../WeatherTimeline';
import { getColorForUvIndex, uvAxis, uvColors, uvPeaks, yOfUv } from './uvIndex';

const color = { ...uvColors, min: GRAPH_HEIGHT, max: 0 };

export const UvIndexSection = observer(function UvIndexSection() {
  const { hourlyWeather, hoursOfDays, referenceNow, scale } = useWeather().vm;
  const curve = curveOf(scale, hourlyWeather, ({ uvIndex }) => uvIndex, yOfUv);
  const isAnyKnown = hourlyWeather.some(({ weather }) => isKnown(weather?.uvIndex));
  return (
    <WeatherChart
      title="UV Index"
      value={<SelectedValue textOf={({ uvIndex }) => isKnown(uvIndex) && `${uvIndex}`} />}
      axis={isAnyKnown ? uvAxis : null}
      overlay={<SelectedPoint curve={curve} color={color} hasTrail />}
    >
      <Drawing>
        <Series curve={curve} color={color} />
      </Drawing>
      <ValueMarks
        size={20}
        marks={uvPeaks(hoursOfDays).map(({ hour, uv }) => ({
          x: xOf(scale, hour.timestamp),
          y: yOfUv(uv),
          text: `${Math.round(uv)}`,
          color: getColorForUvIndex(uv),
          isPast: hour.timestamp < referenceNow,
        }))}
      />
    </WeatherChart>
  );
});
