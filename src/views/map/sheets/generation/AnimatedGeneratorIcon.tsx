import { observer } from 'mobx-react-lite';
import Animated from 'react-native-reanimated';
import { useStores } from '@/stores/StoresContext';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { turnTime } from './generationTimeline';
import { useTimelineContext } from './GenerationReleasesProvider';
import type { Release } from './GenerationReleasesVM';

const turn = { from: { transform: [{ rotate: '0deg' }] }, to: { transform: [{ rotate: '360deg' }] } };

/** Turns the faster the more generators run at the selected time. The past is pale. */
export const AnimatedGeneratorIcon = observer(function AnimatedGeneratorIcon({ release }: { release: Release }) {
  const { colors } = useStores().uiStore;
  const { vm } = useTimelineContext();
  const animationDuration = turnTime(vm.selectedBlock(release)?.generators ?? 0);
  const isPast = !vm.isNowSelected && vm.selectedTime < vm.now;
  return (
    <Animated.View
      style={[
        { opacity: isPast ? 0.4 : 1 },
        animationDuration !== null && {
          animationName: turn,
          animationDuration,
          animationTimingFunction: 'linear',
          animationIterationCount: 'infinite',
        },
      ]}
    >
      <Icon source={ImageAssets.weatherIconGenerator} color={colors.textPrimary} style={{ width: 25, height: 25 }} />
    </Animated.View>
  );
});
