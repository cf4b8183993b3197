import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores/StoresContext';
import { GRAPH_HEIGHT } from '../commonWeatherStyles';
import { curveOf } from '../hourly';
import { Drawing, SelectedPoint, Series } from '../marks';
import { SelectedValue, WeatherChart } from '../WeatherChart';
import { useWeather } from '../WeatherTimeline';
import { percentAxis, shownPercent, yOfPercent } from './percent';

export const CloudCoverSection = observer(function CloudCoverSection() {
  const { hourlyWeather, scale } = useWeather().vm;
  const { textQuaternary: color } = useStores().uiStore.colors;
  const look = {
    curve: curveOf(
      scale,
      hourlyWeather,
      ({ cloudPercent }) => cloudPercent,
      (percent) => yOfPercent(shownPercent(percent)),
    ),
    color,
    floor: GRAPH_HEIGHT,
  };
  return (
    <WeatherChart
      title="Cloud Cover"
      value={<SelectedValue textOf={({ cloudPercent }) => cloudPercent !== undefined && `${cloudPercent}%`} />}
      axis={percentAxis}
      overlay={<SelectedPoint {...look} hasTrail />}
    >
      <Drawing>
        <Series {...look} />
      </Drawing>
    </WeatherChart>
  );
});
