import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue } from 'react-native-reanimated';
import { HOUR } from '@/helpers/time';
import { useStores } from '@/stores/StoresContext';
import type { TooltipId } from '@/stores/tooltipFeatures';
import { TooltipAnchor } from '@/views/shared/TooltipAnchor';
import { FixedText } from '@/theme/controls/FixedText';
import { MovingText } from '@/theme/controls/MovingText';
import { TimelineStrip } from '@/theme/controls/TimelineStrip';
import { BackToNow } from '@/views/timeline/BackToNow';
import { DayLabels, DayLines } from '@/views/timeline/Days';
import { HourLabels } from '@/views/timeline/HourLabels';
import { Nights } from '@/views/timeline/Nights';
import { NowIndicator } from '@/views/timeline/NowIndicator';
import { Past } from '@/views/timeline/Past';
import { useSharedStrip } from '@/views/timeline/sharedStrips';
import { besideNow, getScrollOffsetFromTimestamp, timeAt, widthOf, xOf } from '@/views/timeline/timeScale';
import { blockIndexAt, getGeneratorColor, type GeneratorBlock } from './generationTimeline';
import { useTimelineContext } from './GenerationReleasesProvider';
import type { Release } from './GenerationReleasesVM';

const HEIGHT = 88;
/** A narrower block has no room for its number. */
const MIN_NUMBERED_WIDTH = 18;

/** Hour by hour how many generators of a dam run. The line in the middle picks a time. */
export const GenerationReleaseTimeline = observer(function GenerationReleaseTimeline({
  release,
  spanAnchor,
}: {
  release: Release;
  /** Given where tooltips explain the time span. */
  spanAnchor?: TooltipId;
}) {
  const { uiStore } = useStores();
  const { colors } = uiStore;
  const { vm, shared, isNow } = useTimelineContext();
  const { position, takeOver } = useSharedStrip(shared);
  const [width, setWidth] = useState(0);
  const { scale } = vm;
  const time = useDerivedValue(() => timeAt(scale, shared.x.get()), [scale]);
  const block = vm.selectedBlock(release);
  // An inflow comes from another lake's dam, the outflow passes this one's.
  const dam = release.inflowIndex === null ? uiStore.selectedLake?.name : release.schedule.lakeName;

  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => {
        if (layout.width > 0) setWidth(layout.width);
      }}
      style={[styles.frame, { backgroundColor: colors.panelSeptenary, borderColor: colors.panelPrimary }]}
    >
      {width > 0 && (
        <>
          <TimelineStrip
            position={position}
            contentWidth={scale.width}
            bookend={width / 2}
            hourWidth={widthOf(scale, HOUR)}
            onBegin={takeOver}
            onRest={(x) => vm.select(timeAt(scale, x))}
            aria-label={`Generators at ${dam ?? 'the dam'}`}
            aria-valuenow={Math.round((getScrollOffsetFromTimestamp(scale, vm.selectedTime) / scale.width) * 100)}
            aria-valuetext={block && `${vm.rangeText(block)}: ${vm.selectedText(release)}`}
            style={styles.strip}
          >
            <Marks release={release} />
          </TimelineStrip>
          <Indicator blocks={release.blocks} anchor={spanAnchor} />
          {release.hasBackToNow && (
            <BackToNow
              isNow={isNow}
              time={time}
              now={vm.now}
              onPress={() => {
                shared.moveTo(vm.nowX, true);
                vm.select(vm.now);
              }}
            />
          )}
        </>
      )}
    </View>
  );
});

/** Days, nights and generators, which pass under the line. */
const Marks = observer(function Marks({ release }: { release: Release }) {
  const { colors, isBackCastActive, mapColors } = useStores().uiStore;
  const { vm } = useTimelineContext();
  const { days, hours, nights, now, scale } = vm;

  return (
    <View aria-hidden style={styles.marks}>
      <Nights scale={scale} nights={nights} night={colors.nightBg} twilight={colors.nightBgAlphaThirty} />
      <View style={[styles.track, { backgroundColor: colors.panelPrimary }]} />
      <Past
        scale={scale}
        now={now}
        height={HEIGHT}
        stroke={colors.panelTertiary}
        strokeOpacity={0.9}
        strokeWidth={0.5}
      />
      <DayLines
        scale={scale}
        days={days}
        height={HEIGHT}
        stroke={colors.textTertiary}
        strokeOpacity={0.3}
        strokeWidth={2}
        strokeDasharray="4 4"
      />
      <HourLabels
        scale={scale}
        hours={isBackCastActive ? hours : besideNow(scale, hours, now)}
        style={[styles.hour, { color: colors.textTertiary }]}
      />
      {release.blocks.map((block, index) => {
        const x = xOf(scale, block.start);
        const isLast = index === release.blocks.length - 1;
        const width = Math.max(0, xOf(scale, block.end) - x - (isLast ? 0 : 1));
        const backgroundColor = block.isMissing ? colors.textPrimary : getGeneratorColor(block.generators, mapColors);
        return (
          <View key={block.start} style={[styles.block, { left: x, width, backgroundColor }]}>
            {!block.isMissing && width >= MIN_NUMBERED_WIDTH && (
              <FixedText style={[styles.number, { color: colors.white }]}>{Math.min(block.generators, 4)}</FixedText>
            )}
          </View>
        );
      })}
      <DayLabels scale={scale} days={days} />
      {!isBackCastActive && <NowIndicator scale={scale} now={now} />}
    </View>
  );
});

/** The line with the block under it, in its colour. React draws nothing while the blocks pass. */
const Indicator = observer(function Indicator({
  blocks,
  anchor,
}: {
  blocks: readonly GeneratorBlock[];
  anchor?: TooltipId;
}) {
  const { colors, mapColors } = useStores().uiStore;
  const { vm, shared } = useTimelineContext();
  const { scale } = vm;
  const starts = blocks.map(({ start }) => start);
  const texts = blocks.map((block) => vm.rangeText(block));
  const fills = blocks.map(({ generators, isMissing }) =>
    isMissing ? colors.textPrimary : getGeneratorColor(generators, mapColors),
  );
  const textColors = blocks.map(({ isMissing }) => (isMissing ? colors.panelPrimary : colors.white));
  // Equal lists needn't be sent to the other thread again.
  const key = [starts, texts, fills, textColors].join();

  const index = useDerivedValue(() => blockIndexAt(starts, timeAt(scale, shared.x.get())), [key, scale]);
  const fill = useAnimatedStyle(() => ({ backgroundColor: fills[index.get()] }), [key]);
  const textStyle = useAnimatedStyle(() => ({ color: textColors[index.get()] }), [key]);
  const text = useDerivedValue(() => texts[index.get()] ?? '', [key]);
  // A field doesn't grow with its text.
  const pill = useAnimatedStyle(() => ({ width: 24 + 8 * text.get().length }), [key]);

  return (
    <View aria-hidden style={styles.indicator}>
      <Animated.View style={[styles.line, fill]} />
      <Animated.View style={[styles.dot, { borderColor: colors.panelPrimary }, fill]} />
      <Animated.View style={[styles.pill, pill, fill]}>
        {anchor && <TooltipAnchor of={anchor} style={StyleSheet.absoluteFill} />}
        <MovingText text={text} style={[styles.pillText, textStyle]} />
      </Animated.View>
    </View>
  );
});

const styles = StyleSheet.create({
  frame: { height: HEIGHT, borderLeftWidth: 1, borderRightWidth: 1, overflow: 'hidden' },
  strip: { height: HEIGHT },
  marks: { height: HEIGHT },
  track: { position: 'absolute', left: 0, right: 0, bottom: 23, height: 26 },
  hour: { bottom: 6, fontSize: 10 },
  block: {
    position: 'absolute',
    bottom: 24,
    height: 24,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
  number: { fontSize: 12, fontWeight: '700' },

  indicator: { ...StyleSheet.absoluteFill, alignItems: 'center', pointerEvents: 'none' },
  // Below the dot it would strike through the hours and the mark of now.
  line: { position: 'absolute', top: 26, bottom: 24, width: 1, opacity: 0.5 },
  dot: { position: 'absolute', bottom: 24, width: 24, height: 24, borderRadius: 12, borderWidth: 2 },
  pill: { position: 'absolute', bottom: 59, height: 24, borderRadius: 6, justifyContent: 'center' },
  pillText: { fontSize: 14, fontWeight: '700' },
});
