import { observer } from 'mobx-react-lite';
import { useState, type ComponentType } from 'react';
import { Pressable, StyleSheet, View, type DimensionValue } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { MapType } from '@/stores/mapLayers';
import { MapTool, WaveImpactsLayer } from '@/stores/mapVocabulary';
import { useStores } from '@/stores/StoresContext';
import type { TooltipId } from '@/stores/tooltipFeatures';
import { TooltipAnchor } from '@/views/shared/TooltipAnchor';
import { FixedText } from '@/theme/controls/FixedText';
import { SegmentedControl } from '@/theme/controls/SegmentedControl';
import { Slider } from '@/theme/controls/Slider';
import { ImageAssets } from '@/theme/images';
import { Tick } from '@/views/shared/CheckBox';
import { DayAndPeriodBar } from '@/views/shared/DayAndPeriodBar';
import { DayAndPeriodVM } from '@/views/shared/DayAndPeriodVM';
import { CalmWaterIcon, LegendBar, LegendColors, LegendLabels } from '@/views/shared/LegendBar';
import type { MapPanelVM } from '../MapPanelVM';
import { TimelineComponent } from '../scrubber/TimelineComponent';
import { HistoryBar } from './HistoryBar';
import { MapButton, Plate } from './Plate';

/** Steers or explains the layer on show, over the lower edge of the map. */
export type ToolBar = ComponentType<{ vm: MapPanelVM; layer: MapType }>;

/** What the layer's colours mean. */
export const Legend: ToolBar = ({ layer }) => (
  <Plate style={styles.legend}>
    <LegendBar layer={layer} isQuiet />
  </Plate>
);

/** The day and the period of the advice. */
export function Periods() {
  const { uiStore } = useStores();
  const [vm] = useState(() => new DayAndPeriodVM(uiStore, true));
  return <DayAndPeriodBar vm={vm} />;
}

/** The hour that the layer shows, and the tooltip about it. */
export const scrubberOf = (tooltip: TooltipId): ToolBar =>
  function Scrubber() {
    return (
      <TooltipAnchor of={tooltip} style={styles.scrubber}>
        <TimelineComponent />
      </TooltipAnchor>
    );
  };

/** The colours of the clarities that the selected map has. Another date draws nothing else of the tools anew. */
const ClarityScale = observer(function ClarityScale() {
  const { colors, minWaterClaritySliderWidth, maxWaterClaritySliderWidth } = useStores().uiStore;
  const muted = [styles.muted, { backgroundColor: colors.timelineSegmentedControlBg }];
  return (
    <View style={styles.scale}>
      <LegendColors layer={MapType.WaterClarity} />
      <View style={[muted, { left: 0, width: minWaterClaritySliderWidth as DimensionValue }]} />
      <View style={[muted, { right: 0, width: maxWaterClaritySliderWidth as DimensionValue }]} />
    </View>
  );
});

export const ClarityTools = observer(function ClarityTools({ vm }: { vm: MapPanelVM }) {
  const { uiStore } = useStores();
  const { colors } = uiStore;
  return (
    <Plate style={styles.bar}>
      <TooltipAnchor of="waterClarityFilterButton" style={styles.switch}>
        <SegmentedControl
          segments={vm.mapToolOptions}
          currentIndex={vm.selectedWaterClarityToolIndex}
          onChange={vm.onChangeWaterClarityTool}
          availableSegmentsWrapper={[styles.track, { backgroundColor: colors.timelineSegmentedControlBg }]}
          pressableWrapper={styles.segment}
          tileStyle={{ borderRadius: 15, backgroundColor: colors.vibrantBlue }}
          activeTextStyle={[styles.label, { color: colors.white }]}
          inactiveTextStyle={[styles.label, { color: colors.textSecondary }]}
        />
      </TooltipAnchor>
      <TooltipAnchor of="waterClarityFilterSlider">
        <LegendLabels layer={MapType.WaterClarity} isQuiet />
        {vm.selectedWaterClarityTool === MapTool.Filter ? (
          <Slider
            aria-label="Water clarity to show"
            read={() => uiStore.waterClarityFilterValue}
            thumbColor={colors.textPrimary}
            onChange={vm.setWaterClarityFilterValue}
            style={styles.slider}
          >
            {() => <ClarityScale />}
          </Slider>
        ) : (
          <View style={styles.still}>
            <ClarityScale />
          </View>
        )}
      </TooltipAnchor>
    </Plate>
  );
});

export const ClarityHistory = observer(function ClarityHistory() {
  const { waterClarityHistoryUnavailable, waterClaritySlider } = useStores().uiStore;
  return (
    <TooltipAnchor of="waterClarityTimeline">
      <Plate style={styles.bar}>
        <HistoryBar slider={waterClaritySlider} isUnavailable={waterClarityHistoryUnavailable} canPassOldest />
      </Plate>
    </TooltipAnchor>
  );
});

export const SatelliteHistory = observer(function SatelliteHistory() {
  const { recentSatelliteSlider } = useStores().mapStore;
  return (
    <TooltipAnchor of="recentSatelliteTimeline">
      <Plate style={styles.bar}>
        <HistoryBar slider={recentSatelliteSlider} isUnavailable={recentSatelliteSlider.isOutOfReach} />
      </Plate>
    </TooltipAnchor>
  );
});

export const InflowFilter = observer(function InflowFilter({ vm }: { vm: MapPanelVM }) {
  const { uiStore } = useStores();
  return (
    <TooltipAnchor of="waterInflowsFilterSlider">
      <Plate style={styles.bar}>
        <LegendLabels layer={MapType.AnnualAverageFlow} isQuiet />
        <Slider
          aria-label="Least inflow to show"
          read={() => uiStore.flowFilterValue}
          thumbColor={uiStore.colors.textPrimary}
          onChange={vm.setFlowFilterValue}
          style={styles.slider}
        >
          {(place) => (
            <View style={styles.scale}>
              <LegendColors layer={MapType.AnnualAverageFlow} />
              <Filtered upTo={place} />
            </View>
          )}
        </Slider>
      </Plate>
    </TooltipAnchor>
  );
});

/** Mutes what the filter leaves out. It follows the thumb without a render. */
const Filtered = observer(function Filtered({ upTo }: { upTo: SharedValue<number> }) {
  const { colors } = useStores().uiStore;
  const extent = useAnimatedStyle(() => ({ width: `${upTo.get() * 100}%` }));
  return (
    <Animated.View style={[styles.muted, { left: 0, backgroundColor: colors.timelineSegmentedControlBg }, extent]} />
  );
});

export const WaveOptions = observer(function WaveOptions({ vm }: { vm: MapPanelVM }) {
  const { bestAreasOptions, colors, ownWind } = useStores().uiStore;
  const { Banks, Calm, Waves } = bestAreasOptions.layer;
  const label = [styles.label, { color: colors.textPrimary }];
  return (
    <TooltipAnchor of="selectWindLayer">
      <Plate style={styles.waves}>
        <Pressable
          role="checkbox"
          aria-checked={Calm}
          aria-label="Calm"
          onPress={() => vm.toggleWindLayers([WaveImpactsLayer.Calm])}
          style={styles.option}
        >
          <Tick isOn={Calm} />
          <View>
            <FixedText style={label}>Calm</FixedText>
            <CalmWaterIcon style={[styles.calmIcon, !Calm && styles.disabled]} />
          </View>
        </Pressable>
        <View style={[styles.divider, { backgroundColor: colors.textSecondary }]} />
        <Pressable
          role="checkbox"
          aria-checked={Waves || Banks}
          aria-label="Waves & Banks"
          onPress={() => vm.toggleWindLayers([WaveImpactsLayer.Waves, WaveImpactsLayer.Banks])}
          style={[styles.option, styles.wide]}
        >
          <Tick isOn={Waves || Banks} />
          <View style={styles.wide}>
            <FixedText style={label}>Waves & Banks</FixedText>
            <View style={[styles.waveColors, !Waves && styles.disabled]}>
              <LegendColors layer={MapType.WindEffects} />
            </View>
          </View>
        </Pressable>
        <MapButton
          label="Your conditions"
          icon={ImageAssets.options}
          tintColor={ownWind ? colors.vibrantBlue : undefined}
          onPress={vm.openBestAreasOptions}
        />
      </Plate>
    </TooltipAnchor>
  );
});

const styles = StyleSheet.create({
  legend: { paddingHorizontal: 12, paddingTop: 8, paddingBottom: 12 },
  bar: { paddingHorizontal: 12, paddingVertical: 6 },
  scrubber: { borderRadius: 10, overflow: 'hidden' },

  switch: { width: 200, height: 44, alignSelf: 'center' },
  track: { height: 32, borderRadius: 16 },
  segment: { height: 44, paddingVertical: 0, justifyContent: 'center' },
  label: { fontSize: 12, fontWeight: '600' },

  slider: { height: 44 },
  still: { height: 24, justifyContent: 'center' },
  scale: { marginHorizontal: 13 },
  muted: { position: 'absolute', top: 0, height: 3, borderRadius: 1.5 },

  waves: { height: 56, flexDirection: 'row', alignItems: 'center', paddingLeft: 12, paddingRight: 4 },
  option: { height: '100%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  wide: { flex: 1 },
  calmIcon: { width: 20, height: 20 },
  divider: { width: 1, height: '100%', marginHorizontal: 10, opacity: 0.5 },
  waveColors: { marginTop: 6 },
  disabled: { opacity: 0.2 },
});
