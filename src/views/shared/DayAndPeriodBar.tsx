import { observer } from 'mobx-react-lite';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { BlurViewWrapper } from '@/theme/controls/BlurViewWrapper';
import { FixedText } from '@/theme/controls/FixedText';
import { SegmentedControl } from '@/theme/controls/SegmentedControl';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import type { DayAndPeriodVM } from './DayAndPeriodVM';

interface Props {
  vm: DayAndPeriodVM;
  style?: StyleProp<ViewStyle>;
}

/** Floats over the advice that it steers: a day at a time, and the four periods of that day. */
export const DayAndPeriodBar = observer(function DayAndPeriodBar({ vm, style }: Props) {
  const { colors } = useStores().uiStore;
  const { weatherForDay } = vm;
  // Its room stays free, so that nothing moves when the weather comes. A day that has none needs a way back.
  if (!weatherForDay && vm.isAtResetState) return <View style={[styles.bar, style, { pointerEvents: 'none' }]} />;
  return (
    <View style={[styles.bar, { boxShadow: `0 0 5px ${colors.dropShadowAlphaFifty}` }, style]}>
      <BlurViewWrapper style={StyleSheet.absoluteFill} androidFallbackColor={colors.overlayAlphaNinety} />
      {weatherForDay && (
        <>
          <View style={styles.days}>
            <DayArrow vm={vm} step={-1} />
            <TouchableScale activeScale={0.96} onPress={vm.reset} style={styles.day}>
              <FixedText numberOfLines={2} style={[styles.dayText, { color: colors.vibrantBlue }]}>
                {weatherForDay.dayText}
              </FixedText>
            </TouchableScale>
            <DayArrow vm={vm} step={1} />
          </View>
          <View style={styles.periods}>
            <SegmentedControl
              segments={vm.timelineOptions}
              segmentEnabledStyle={weatherForDay.segmentEnabled}
              currentIndex={vm.selectedTimeIndex}
              onChange={vm.onChangeTime}
              availableSegmentsWrapper={[styles.track, { backgroundColor: colors.timelineSegmentedControlBg }]}
              pressableWrapper={styles.segment}
              tileStyle={{
                borderRadius: 15,
                backgroundColor: vm.isAfterSunsetToday ? colors.textTertiary : colors.vibrantBlue,
              }}
              activeTextStyle={[styles.period, { color: colors.white }]}
              inactiveTextStyle={[styles.period, { color: colors.textSecondary }]}
            />
          </View>
        </>
      )}
      {!vm.isAtResetState && (
        <TouchableScale
          aria-label="Back to now"
          activeScale={0.9}
          hitSlop={{ top: 7, bottom: 7, left: 14 }}
          onPress={vm.reset}
          style={[styles.reset, { backgroundColor: colors.panelPrimary, borderColor: colors.textPrimaryAlphaTwenty }]}
        >
          {/* Periods that are over can't be chosen, so the way to now leads back. */}
          <Icon
            source={ImageAssets.backToNow}
            color={colors.textPrimary}
            style={[styles.resetPicture, styles.mirrored]}
          />
        </TouchableScale>
      )}
    </View>
  );
});

const DayArrow = observer(function DayArrow({ vm, step }: { vm: DayAndPeriodVM; step: 1 | -1 }) {
  const { colors } = useStores().uiStore;
  const isEnabled = vm.dayButtonsEnabled[step > 0 ? 'next' : 'previous'];
  return (
    <TouchableScale
      aria-label={step > 0 ? 'Next day' : 'Previous day'}
      aria-disabled={!isEnabled}
      disabled={!isEnabled}
      activeScale={0.8}
      onPress={() => vm.selectNextDay(step)}
      style={[styles.arrow, !isEnabled && styles.disabled]}
    >
      <Icon
        source={ImageAssets.arrow}
        color={colors.textPrimary}
        style={[styles.arrowPicture, step > 0 && styles.mirrored]}
      />
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  bar: { height: 90, borderRadius: 10, overflow: 'hidden' },
  // The arrows reach beyond their row: wet fingers need room.
  days: { height: 50, flexDirection: 'row', alignItems: 'center' },
  day: { flex: 1, minHeight: 44, justifyContent: 'center' },
  dayText: { fontSize: 14, fontWeight: '700', textAlign: 'center' },
  arrow: { width: 50, height: 50, alignItems: 'center', justifyContent: 'center' },
  arrowPicture: { width: 12, height: 12 },
  mirrored: { transform: [{ rotate: '180deg' }] },
  disabled: { opacity: 0.2 },
  periods: { height: 30, marginHorizontal: 10 },
  track: { height: 30, borderRadius: 15 },
  // Taller than it looks.
  segment: { height: 44, marginVertical: -7, paddingVertical: 0, justifyContent: 'center' },
  period: { fontSize: 12, fontWeight: '600' },
  reset: {
    position: 'absolute',
    top: 10,
    right: 50,
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 10,
  },
  resetPicture: { width: 20, height: 20 },
});
