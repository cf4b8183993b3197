import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useStores } from '@/stores/StoresContext';
import { WindBars } from '@/views/charts/WindBars';
import { DayLabels, DayLines, type Bubble } from '@/views/timeline/Days';
import { Nights } from '@/views/timeline/Nights';
import { Past } from '@/views/timeline/Past';
import { getScrollOffsetFromTimestamp } from '@/views/timeline/timeScale';
import type { TimelineVM } from './TimelineVM';
import { ARROW_SIZE, arrowPath, MAX_BAR_HEIGHT } from './windMarks';

interface Props {
  vm: TimelineVM;
  height: number;
  /** With the selected time, in the middle of the strip. */
  bubble: Bubble;
}

/** The days, nights and wind that pass under the line. Only the bar under it changes while the strip moves. */
export const TimelineMarks = observer(function TimelineMarks({ vm, height, bubble }: Props) {
  const { colors } = useStores().uiStore;
  const { days, moment, nights, scale, windArrows, windBars } = vm;
  const { textPrimary } = colors;
  return (
    <>
      <Past scale={scale} now={moment.now} height={height} stroke={textPrimary} strokeOpacity={0.25} />
      <Nights
        scale={scale}
        nights={nights}
        night={colors.nightBgMapTimeline}
        twilight={colors.nightBgMapTimelineAlphaThirty}
        style={styles.nights}
      />
      <DayLines scale={scale} days={days} height={height} stroke={textPrimary} strokeOpacity={0.15} />
      <DayLabels scale={scale} days={days} bubble={bubble} />
      {vm.hasWind ? (
        <>
          <View style={styles.bars}>
            <WindBars
              bars={windBars}
              barWidth={4}
              width={scale.width}
              height={MAX_BAR_HEIGHT}
              gustColors={{ past: `${colors.windBarSustainedHistory}59`, future: `${colors.windBarSustained}59` }}
              x={bubble.x}
            />
          </View>
          {/* One picture: that many would hold up the map. */}
          <Svg width={scale.width} height={ARROW_SIZE} style={styles.arrows}>
            {[true, false].map((isPast) => (
              <Path
                key={`${isPast}`}
                fill={textPrimary}
                opacity={isPast ? 0.4 : 1}
                d={windArrows.map((arrow) => (arrow.isPast === isPast ? arrowPath(arrow) : '')).join('')}
              />
            ))}
          </Svg>
        </>
      ) : (
        <View style={[styles.progress, { backgroundColor: colors.simpleTimelineBarFuture }]}>
          <View
            style={{
              width: getScrollOffsetFromTimestamp(scale, moment.now),
              height: '100%',
              backgroundColor: colors.simpleTimelineBarHistory,
            }}
          />
        </View>
      )}
    </>
  );
});

const styles = StyleSheet.create({
  nights: { opacity: 0.4 },
  bars: { position: 'absolute', left: 0, right: 0, bottom: 25 },
  arrows: { position: 'absolute', left: 0, bottom: 0 },
  progress: { position: 'absolute', left: 0, right: 0, bottom: 24, height: 4 },
});
