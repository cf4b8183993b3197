import { observer } from 'mobx-react-lite';
import { StyleSheet, View, type DimensionValue } from 'react-native';
import type { DateSlider } from '@/stores/DateSlider';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Slider } from '@/theme/controls/Slider';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';

type AnySlider = Pick<
  DateSlider<{ date: string }>,
  'value' | 'setValue' | 'ticks' | 'selectedTick' | 'highlight' | 'dateText' | 'ageText'
>;

interface Props {
  slider: AnySlider;
  isUnavailable: boolean;
  /** The thumb may rest before the oldest map, which stays selected. */
  canPassOldest?: boolean;
}

/** Picks one of the maps of the last 30 days. While the thumb moves, only what changes with the date is drawn anew. */
export const HistoryBar = observer(function HistoryBar({ slider, isUnavailable, canPassOldest }: Props) {
  const { colors } = useStores().uiStore;
  const hasTicks = slider.ticks.length > 0;
  const line = <View style={[styles.line, { backgroundColor: colors.textQuaternary }]} />;
  return (
    <>
      <View style={styles.labels}>
        <FixedText style={[styles.label, { color: colors.textSecondary }]}>30-Day History</FixedText>
        {isUnavailable ? (
          <FixedText numberOfLines={1} style={[styles.label, styles.missing, { color: colors.textPrimary }]}>
            No data for this point in history.
          </FixedText>
        ) : (
          <Picked slider={slider} />
        )}
      </View>
      {hasTicks ? (
        <Slider
          aria-label="Date of the map"
          read={() => slider.value}
          least={canPassOldest ? 0 : Math.min(...slider.ticks)}
          thumbColor={colors.textPrimary}
          onChange={slider.setValue}
          style={styles.slider}
        >
          {() => (
            <>
              {line}
              <Highlight slider={slider} />
              <Ticks slider={slider} />
            </>
          )}
        </Slider>
      ) : (
        <View style={styles.empty}>{line}</View>
      )}
    </>
  );
});

const Picked = observer(function Picked({ slider: { dateText, ageText } }: { slider: AnySlider }) {
  const { colors } = useStores().uiStore;
  if (!dateText || !ageText) return null;
  return (
    <FixedText style={[styles.label, { color: colors.textSecondary }]}>
      {dateText} - <FixedText style={{ color: colors.textPrimary }}>{ageText}</FixedText>
    </FixedText>
  );
});

const percent = (fraction: number): DimensionValue => `${fraction * 100}%`;
/** From the middle of the outermost tick to the end of the line. */
const OVERHANG = 13;

/** Where the highlight begins and ends. At the ends of the line it runs to their tips. */
export const getTickTimelineHighlightStyle = ({ start, end }: { start: number; end: number }) => ({
  left: start <= 0.001 ? -OVERHANG : percent(start),
  right: end >= 0.999 ? -OVERHANG : percent(1 - end),
});

/** From the picked map to the thumb. */
const Highlight = observer(function Highlight({ slider: { highlight } }: { slider: AnySlider }) {
  const { colors } = useStores().uiStore;
  if (!highlight) return null;
  const place = getTickTimelineHighlightStyle(highlight);
  return (
    <View style={styles.marks}>
      <View style={[styles.highlight, place, { backgroundColor: colors.vibrantBlueAlphaFifty }]} />
    </View>
  );
});

const Ticks = observer(function Ticks({ slider: { ticks, selectedTick } }: { slider: AnySlider }) {
  const { colors } = useStores().uiStore;
  return (
    <View style={[styles.marks, styles.ticks]}>
      {ticks.map((tick, index) => {
        const isSelected = index === selectedTick;
        return (
          <View
            key={index}
            style={[
              styles.tick,
              isSelected && styles.selectedTick,
              { left: percent(tick), backgroundColor: isSelected ? colors.vibrantBlue : colors.textPrimary },
            ]}
          >
            <Icon
              source={ImageAssets.camera}
              color={isSelected ? colors.white : colors.panelPrimary}
              style={isSelected ? styles.selectedCamera : styles.camera}
            />
          </View>
        );
      })}
    </View>
  );
});

const styles = StyleSheet.create({
  labels: { height: 20, flexDirection: 'row', justifyContent: 'space-between' },
  label: { fontSize: 12 },
  missing: { flexShrink: 1, paddingLeft: 10, textAlign: 'right' },
  slider: { height: 44 },
  empty: { height: 20, justifyContent: 'center' },
  line: { position: 'absolute', left: 0, right: 0, height: 3, borderRadius: 1.5, opacity: 0.5 },
  marks: { position: 'absolute', left: OVERHANG, right: OVERHANG, height: 20 },
  // Over the thumb, which would hide the picked map.
  ticks: { zIndex: 1 },
  highlight: { position: 'absolute', top: 8.5, height: 3, borderRadius: 1.5 },
  tick: {
    position: 'absolute',
    top: 3,
    width: 14,
    height: 14,
    marginLeft: -7,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 7,
  },
  selectedTick: { top: 0, width: 20, height: 20, marginLeft: -10, borderRadius: 10, zIndex: 1 },
  camera: { width: 10, height: 10 },
  selectedCamera: { width: 14, height: 14 },
});
