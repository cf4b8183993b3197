import { observer } from 'mobx-react-lite';
import { useDerivedValue } from 'react-native-reanimated';
import { MINUTE } from '@/helpers/time';
import { BackToNow } from '@/views/timeline/BackToNow';
import { useWeather } from './WeatherTimeline';

/** So near, a time counts as now. */
const NEAR_NOW = 5 * MINUTE;

export const WeatherBackToNow = observer(function WeatherBackToNow() {
  const { vm, time } = useWeather();
  const { backToNow, isLoading, referenceNow } = vm;
  const isNow = useDerivedValue(
    () => isLoading || Math.abs(time.get() - referenceNow) <= NEAR_NOW,
    [isLoading, referenceNow],
  );
  return <BackToNow isNow={isNow} time={time} now={referenceNow} onPress={backToNow} />;
});
