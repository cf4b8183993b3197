import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedProps,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { useStores } from '@/stores/StoresContext';
import { AnimatedTextInput } from '@/theme/controls/AnimatedTextInput';
import { FixedText } from '@/theme/controls/FixedText';
import { Gradient } from '@/theme/controls/Gradient';
import { TimelineStrip } from '@/theme/controls/TimelineStrip';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Haptics } from '@/platform/haptics';
import { ImageAssets } from '@/theme/images';
import { NowIndicator } from '@/views/map/scrubber/NowIndicator';
import { blockIndexAt, getGeneratorColor, timeAt, xOf, type GeneratorBlock } from './generationTimeline';
import { useSharedStrip, useTimelineContext } from './GenerationReleasesProvider';
import type { Release } from './GenerationReleasesVM';

const HEIGHT = 88;
/** A narrower block has no room for its number. */
const MIN_NUMBERED_WIDTH = 18;

/** Hour by hour how many generators of a dam run. The line in the middle picks a time. */
export const GenerationReleaseTimeline = observer(function GenerationReleaseTimeline({
  release,
}: {
  release: Release;
}) {
  const { uiStore } = useStores();
  const { colors } = uiStore;
  const { vm } = useTimelineContext();
  const { position, takeOver } = useSharedStrip();
  const [width, setWidth] = useState(0);
  const { timeline } = vm;
  const { contentWidth, hourSize } = timeline;
  const block = vm.selectedBlock(release);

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
            contentWidth={contentWidth}
            bookend={width / 2}
            hourWidth={hourSize}
            onBegin={takeOver}
            onRest={(x) => vm.select(timeAt(timeline, x))}
            aria-label={`Generators at ${release.schedule.lakeName ?? 'the dam'}`}
            aria-valuenow={Math.round((xOf(timeline, vm.selectedTime) / contentWidth) * 100)}
            aria-valuetext={block && `${vm.rangeText(block)}: ${vm.selectedText(release)}`}
            style={styles.strip}
          >
            <Marks release={release} />
          </TimelineStrip>
          <Indicator blocks={release.blocks} />
          {release.hasBackToNow && <BackToNow />}
        </>
      )}
    </View>
  );
});

/** Days, nights and generators, which pass under the line. */
const Marks = observer(function Marks({ release }: { release: Release }) {
  const { colors, isBackCastActive, mapColors } = useStores().uiStore;
  const { vm } = useTimelineContext();
  const { days, nights, now, nowX, ticks, timeline } = vm;
  const { contentWidth } = timeline;
  const pastWidth = Math.min(Math.max(nowX, 0), contentWidth);
  const isNever = useSharedValue(false);

  return (
    <View aria-hidden style={styles.marks}>
      <View style={styles.nights}>
        {nights.map(({ x, width, twilight }) => (
          <Gradient
            key={x}
            css={`linear-gradient(90deg, ${colors.nightBgAlphaThirty} 0%, ${colors.nightBg} ${twilight * 100}%, ${colors.nightBg} ${100 - twilight * 100}%, ${colors.nightBgAlphaThirty} 100%)`}
            style={[styles.night, { left: x, width }]}
          />
        ))}
      </View>
      <View style={[styles.track, { backgroundColor: colors.panelPrimary }]} />
      <Svg width={contentWidth} height={HEIGHT} style={styles.lines}>
        <Path d={hatching(pastWidth)} stroke={colors.panelTertiary} strokeOpacity={0.9} strokeWidth={0.5} />
        <Path
          d={days
            .slice(1)
            .map(({ x }) => `M${x - 7} 0V${HEIGHT}`)
            .join('')}
          stroke={colors.textTertiary}
          strokeOpacity={0.3}
          strokeWidth={2}
          strokeDasharray="4 4"
        />
      </Svg>
      {ticks.map(({ x, text }) => (
        <FixedText key={x} style={[styles.tick, { left: x - TICK_WIDTH / 2, color: colors.textTertiary }]}>
          {text}
        </FixedText>
      ))}
      {release.blocks.map((block, index) => {
        const x = xOf(timeline, block.start);
        const isLast = index === release.blocks.length - 1;
        const width = Math.max(0, xOf(timeline, block.end) - x - (isLast ? 0 : 1));
        const backgroundColor = block.isMissing ? colors.textPrimary : getGeneratorColor(block.generators, mapColors);
        return (
          <View key={block.start} style={[styles.block, { left: x, width, backgroundColor }]}>
            {!block.isMissing && width >= MIN_NUMBERED_WIDTH && (
              <FixedText style={[styles.number, { color: colors.white }]}>{Math.min(block.generators, 4)}</FixedText>
            )}
          </View>
        );
      })}
      {days.map(({ x, text, weekday }) => (
        <View key={x} style={[styles.day, { left: x }]}>
          <FixedText style={[styles.date, { color: colors.textPrimary }]}>{text}</FixedText>
          <FixedText style={[styles.weekday, { color: colors.textPrimary }]}>{weekday}</FixedText>
        </View>
      ))}
      {!isBackCastActive && now >= timeline.min && now <= timeline.max && <NowIndicator x={nowX} isNow={isNever} />}
    </View>
  );
});

/** The line with the block under it, in its colour. React draws nothing while the blocks pass. */
const Indicator = observer(function Indicator({ blocks }: { blocks: readonly GeneratorBlock[] }) {
  const { colors, mapColors } = useStores().uiStore;
  const { vm, x } = useTimelineContext();
  const { timeline } = vm;
  const starts = blocks.map(({ start }) => start);
  const texts = blocks.map((block) => vm.rangeText(block));
  const fills = blocks.map(({ generators, isMissing }) =>
    isMissing ? colors.textPrimary : getGeneratorColor(generators, mapColors),
  );
  const textColors = blocks.map(({ isMissing }) => (isMissing ? colors.panelPrimary : colors.white));
  // Equal lists needn't be sent to the other thread again.
  const key = [starts, texts, fills, textColors].join();

  const index = useDerivedValue(() => blockIndexAt(starts, timeAt(timeline, x.get())), [key, timeline]);
  const fill = useAnimatedStyle(() => ({ backgroundColor: fills[index.get()] }), [key]);
  const textStyle = useAnimatedStyle(() => ({ color: textColors[index.get()] }), [key]);
  const text = useAnimatedProps(() => ({ text: texts[index.get()] ?? '' }), [key]);
  // A field doesn't grow with its text.
  const pill = useAnimatedStyle(() => ({ width: 24 + 7.5 * (texts[index.get()]?.length ?? 0) }), [key]);

  return (
    <View aria-hidden style={styles.indicator}>
      <Animated.View style={[styles.line, fill]} />
      <Animated.View style={[styles.dot, { borderColor: colors.panelPrimary }, fill]} />
      <Animated.View style={[styles.pill, pill, fill]}>
        <AnimatedTextInput
          tabIndex={-1}
          editable={false}
          allowFontScaling={false}
          underlineColorAndroid="transparent"
          defaultValue={texts[blockIndexAt(starts, vm.selectedTime)]}
          animatedProps={text}
          style={[styles.pillText, textStyle]}
        />
      </Animated.View>
    </View>
  );
});

const BackToNow = observer(function BackToNow() {
  const { colors } = useStores().uiStore;
  const { vm, isNow, moveTo } = useTimelineContext();
  const fade = useAnimatedStyle(() => ({ opacity: withTiming(isNow.get() ? 0 : 1, { duration: 120 }) }));
  return (
    <Animated.View
      aria-hidden={vm.isNowSelected}
      style={[styles.backToNow, { pointerEvents: vm.isNowSelected ? 'none' : 'auto' }, fade]}
    >
      <TouchableScale
        aria-label="Back to now"
        activeScale={0.8}
        tension={100}
        hitSlop={3}
        disabled={vm.isNowSelected}
        onPress={() => {
          Haptics.triggerMedium();
          moveTo(vm.nowX, true);
          vm.select(vm.now);
        }}
        style={[
          styles.backToNowButton,
          { backgroundColor: colors.panelPrimary, borderColor: colors.textPrimaryAlphaTwenty },
        ]}
      >
        <Image source={ImageAssets.backToNow} tintColor={colors.textPrimary} style={styles.backToNowPicture} />
      </TouchableScale>
    </Animated.View>
  );
});

/** Slanted lines over the past, one every four points. */
function hatching(width: number) {
  let path = '';
  for (let x = 0; x < width + HEIGHT; x += 4) {
    const [top, bottom] = [Math.max(0, x - width), Math.min(HEIGHT, x)];
    path += `M${x - top} ${top}L${x - bottom} ${bottom}`;
  }
  return path;
}

const TICK_WIDTH = 40;

const styles = StyleSheet.create({
  frame: { height: HEIGHT, borderLeftWidth: 1, borderRightWidth: 1, overflow: 'hidden' },
  strip: { height: HEIGHT },
  marks: { height: HEIGHT },
  // The first and the last night may reach beyond the ends.
  nights: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  night: { position: 'absolute', top: 0, bottom: 0 },
  track: { position: 'absolute', left: 0, right: 0, bottom: 23, height: 26 },
  lines: { position: 'absolute', left: 0, top: 0 },
  tick: { position: 'absolute', bottom: 6, width: TICK_WIDTH, fontSize: 10, textAlign: 'center' },
  block: {
    position: 'absolute',
    bottom: 24,
    height: 24,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
  number: { fontSize: 12, fontWeight: '700' },
  day: { position: 'absolute', top: 3 },
  date: { fontSize: 12, fontWeight: '700' },
  weekday: { fontSize: 10 },

  indicator: { ...StyleSheet.absoluteFill, alignItems: 'center', pointerEvents: 'none' },
  line: { position: 'absolute', top: 26, bottom: -1, width: 1, opacity: 0.5 },
  dot: { position: 'absolute', bottom: 24, width: 24, height: 24, borderRadius: 12, borderWidth: 2 },
  pill: { position: 'absolute', bottom: 59, height: 24, borderRadius: 6, justifyContent: 'center' },
  pillText: { padding: 0, fontSize: 14, fontWeight: '700', textAlign: 'center' },

  backToNow: { position: 'absolute', right: 10, bottom: 10 },
  backToNowButton: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: 0.5,
  },
  backToNowPicture: { width: 28, height: 28 },
});
