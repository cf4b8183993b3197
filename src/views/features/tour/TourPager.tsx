import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { clamp } from '@/helpers/numbers';
import { AppMetricTypeCode } from '@/services/metrics';
import { useStores } from '@/stores/StoresContext';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { VideoPlayer } from '@/theme/controls/VideoPlayer';
import { ImageAssets } from '@/theme/images';
import { CardText } from '@/views/shared/CardText';
import { tourSections, type TourRoutes } from './tourSections';

/** Whoever stays so long on a page has viewed it. */
const VIEWING_TIME = 500;
/** The pages are at rest when nothing has moved for so long. Browsers don't tell. */
const REST_TIME = 100;

const screenIn = (frameWidth: number) => ({ inset: 0.018 * frameWidth, borderRadius: 0.09 * frameWidth });

const PHONE_RATIO = 0.463333;
/** In the clips the app fills so much of the phone's height. The texts cover the rest. */
const FILLED = 0.67;

/** In a low window the clips stand beside their texts. */
const LOW_FRAME_WIDTH = 130;

/** A section of the tour, to swipe through: clips in a phone's frame, and below them what they show. */
export const TourPager = observer(function TourPager({ route }: NativeStackScreenProps<TourRoutes, 'Details'>) {
  const { uiStore, deviceStore, userEducationStore } = useStores();
  const { colors, safeAreaInsets } = uiStore;
  const { window, isLow, isTablet } = deviceStore;
  const { sectionId, initialIndex = 0 } = route.params;
  const { items } = tourSections.find(({ id }) => id === sectionId) ?? tourSections[0]!;
  const first = clamp(initialIndex, 0, items.length - 1);

  const pages = useRef<ScrollView>(null);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [width, setWidth] = useState(window.width);
  /** The page in the middle, while the pages move as well. */
  const [index, setIndex] = useState(first);
  /** The page at rest. */
  const [shown, setShown] = useState(first);
  const item = items[shown]!;

  useEffect(() => {
    const frame = requestAnimationFrame(() => {
      pages.current?.scrollTo({ x: first * width, animated: false });
      setIndex(first);
      setShown(first);
    });
    return () => cancelAnimationFrame(frame);
  }, [first, width]);
  useEffect(() => () => clearTimeout(rest.current), []);

  useEffect(() => {
    const { id, label } = items[index]!;
    const timer = setTimeout(() => {
      userEducationStore.markGetToKnowOrvelItemViewed(id);
      uiStore.addAppMetric(AppMetricTypeCode.UserEducationFeatureViewed, { feature: label });
    }, VIEWING_TIME);
    return () => clearTimeout(timer);
  }, [index, items, uiStore, userEducationStore]);

  const onScroll = (x: number) => {
    const nearest = clamp(Math.round(x / width), 0, items.length - 1);
    setIndex(nearest);
    clearTimeout(rest.current);
    rest.current = setTimeout(() => setShown(nearest), REST_TIME);
  };

  const goTo = useCallback(
    (page: number) => {
      // The next stroke may come before the pages are at rest.
      setShown(page);
      pages.current?.scrollTo({ x: page * width, animated: true });
    },
    [width],
  );
  const swipe = useMemo(
    () =>
      Gesture.Pan()
        .runOnJS(true)
        .activeOffsetX([-10, 10])
        .failOffsetY([-15, 15])
        .onEnd(({ translationX, velocityX }) => {
          const isLeft = translationX <= -0.1 * width || velocityX <= -500;
          const isRight = translationX >= 0.1 * width || velocityX >= 500;
          if (!isLeft && !isRight) return;
          goTo(clamp(shown + (isLeft ? 1 : -1), 0, items.length - 1));
        }),
    [goTo, items, shown, width],
  );

  const uprightWidth = isTablet ? Math.min(window.width / 2 - 48, 340) : window.width - 70;
  const frameWidth = isLow ? LOW_FRAME_WIDTH : uprightWidth;
  return (
    <View style={[styles.fill, isLow && styles.row]}>
      <BottomSheetScrollView style={[styles.fill, !isLow && { maxHeight: (FILLED * frameWidth) / PHONE_RATIO }]}>
        <ScrollView
          ref={pages}
          horizontal
          pagingEnabled
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={16}
          onLayout={({ nativeEvent }) => {
            const measured = nativeEvent.layout.width;
            if (measured > 0 && Math.abs(measured - width) >= 1) setWidth(measured);
          }}
          onScroll={({ nativeEvent }) => onScroll(nativeEvent.contentOffset.x)}
        >
          {items.map(({ id, clip }) => (
            <View key={id} style={[styles.page, { width }]}>
              <View style={[styles.frame, { width: frameWidth }]}>
                <View style={[styles.screen, screenIn(frameWidth), { backgroundColor: colors.black }]}>
                  <VideoPlayer source={clip} controls={false} muted repeat paused={false} style={styles.clip} />
                </View>
                <Image source={ImageAssets.deviceFramePhone} style={styles.phone} />
              </View>
            </View>
          ))}
        </ScrollView>
      </BottomSheetScrollView>
      <GestureDetector gesture={swipe} touchAction="pan-y">
        <View
          style={[
            styles.footer,
            // The phone goes on below.
            isLow ? styles.aside : { borderTopWidth: 1, borderColor: colors.textPrimaryAlphaTen },
            { paddingBottom: Math.max(safeAreaInsets.bottom, 30) },
          ]}
        >
          <CardText role="heading" style={styles.title}>
            {item.label}
          </CardText>
          <CardText isQuiet style={styles.text}>
            {item.steps.map((step, number) => `${number + 1}. ${step}`).join('\n\n')}
          </CardText>
          <Dots titles={items.map(({ label }) => label)} index={index} onPress={goTo} />
        </View>
      </GestureDetector>
    </View>
  );
});

interface DotsProps {
  titles: string[];
  index: number;
  onPress: (index: number) => void;
}

/** One for each page. They lead there, since a mouse can't swipe the clips. */
const Dots = observer(function Dots({ titles, index, onPress }: DotsProps) {
  const { colors } = useStores().uiStore;
  return (
    <View style={styles.dots}>
      {titles.map((title, dot) => (
        <TouchableScale
          key={title}
          aria-label={title}
          hitSlop={{ top: 12, bottom: 12, left: 4, right: 4 }}
          onPress={() => onPress(dot)}
          style={[styles.dot, { backgroundColor: dot === index ? colors.vibrantBlue : colors.panelTertiary }]}
        />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row' },
  page: { alignItems: 'center', paddingTop: 10, paddingBottom: 20 },
  frame: { aspectRatio: PHONE_RATIO },
  screen: { position: 'absolute', overflow: 'hidden' },
  clip: { width: '100%', height: '100%' },
  phone: { width: '100%', height: '100%' },
  footer: { paddingTop: 14, paddingHorizontal: 24 },
  aside: { flex: 1.4, paddingLeft: 0, paddingRight: 40 },
  title: { marginBottom: 8, fontSize: 20, fontWeight: '700' },
  text: { fontSize: 15, lineHeight: 20 },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 8, marginTop: 16 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
