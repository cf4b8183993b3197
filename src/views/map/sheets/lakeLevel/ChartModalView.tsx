import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDerivedValue, useSharedValue } from 'react-native-reanimated';
import { Path } from 'react-native-svg';
import { mapLayers, MapType } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { TooltipAnchor } from '@/views/shared/TooltipAnchor';
import { MovingText } from '@/theme/controls/MovingText';
import { SegmentedControl } from '@/theme/controls/SegmentedControl';
import { Triangle } from '@/theme/controls/Triangle';
import type { Colors } from '@/theme/palettes';
import { ChartCursor } from '@/views/charts/ChartCursor';
import { ChartFrame } from '@/views/charts/ChartFrame';
import { areaPath, linePath } from '@/views/charts/curves';
import { ScrubArea } from '@/views/charts/ScrubArea';
import { CardSheet } from '@/views/shared/CardSheet';
import { CardText } from '@/views/shared/CardText';
import { SheetHeader } from '@/views/shared/SheetHeader';
import { ChartModalVM } from './ChartModalVM';
import { GraphType, nearestIndex, ranges } from './levelChart';

interface Props {
  onClose: () => void;
}

const topics = { [GraphType.LakeLevel]: MapType.LakeLevel, [GraphType.Outflow]: MapType.Outflow };

export const LakeLevelChart = (props: Props) => <ChartModalView {...props} graphType={GraphType.LakeLevel} />;
export const OutflowChart = (props: Props) => <ChartModalView {...props} graphType={GraphType.Outflow} />;

/** How a lake's level or outflow has changed in the past day or week. */
const ChartModalView = observer(function ChartModalView({ graphType, onClose }: Props & { graphType: GraphType }) {
  const stores = useStores();
  const { colors } = stores.uiStore;
  const [vm] = useState(() => new ChartModalVM(graphType, stores));
  useEffect(() => vm.activate(), [vm]);
  const topic = topics[graphType];

  return (
    <CardSheet label={mapLayers[topic].title} onClose={onClose}>
      <SheetHeader topic={topic} onClose={onClose} />
      <TooltipAnchor of="chartModalTimeSpan" style={[styles.ranges, stores.deviceStore.isLow && styles.besideTitle]}>
        <SegmentedControl
          segments={ranges}
          currentIndex={ranges.indexOf(vm.range)}
          onChange={(index) => {
            vm.show(ranges[index]!);
            stores.toolTipStore.hideTooltip('chartModalTimeSpan');
          }}
          availableSegmentsWrapper={[styles.track, { backgroundColor: colors.segmentedControlBg }]}
          tileStyle={{ backgroundColor: colors.panelHeader }}
          activeTextStyle={{ color: colors.textPrimary }}
          inactiveTextStyle={{ color: colors.textSecondary }}
          pressableWrapper={styles.segment}
        />
      </TooltipAnchor>
      <Chart vm={vm} />
      <Trend vm={vm} />
    </CardSheet>
  );
});

const Chart = observer(function Chart({ vm }: { vm: ChartModalVM }) {
  const { colors } = useStores().uiStore;
  const [height, setHeight] = useState(0);
  const { columns, curve, places, selectedIndex, texts, trend } = vm;
  const color = trendColor(colors, trend);

  // While a finger moves, only the animation knows the selected reading.
  const index = useSharedValue(selectedIndex);
  useEffect(() => index.set(selectedIndex), [index, selectedIndex, texts]);
  const value = useDerivedValue(() => texts[index.get()]?.value ?? '', [texts]);
  const detail = useDerivedValue(() => texts[index.get()]?.detail ?? '', [texts]);
  const moment = useDerivedValue(() => texts[index.get()]?.moment ?? '', [texts]);
  const place = useDerivedValue(() => {
    const at = places[index.get()];
    return at ? { ...at, color } : null;
  }, [color, places]);

  // A single reading is a dot.
  const isDot = places.length === 1;
  const line = isDot ? `M${curve.xs[0]} ${curve.ys[0]}h0` : linePath(curve);
  const selected = texts[selectedIndex];
  const textColor = { color: colors.textPrimary };
  return (
    <TooltipAnchor of="chartModal" style={styles.fill}>
      <View style={styles.reading}>
        <MovingText text={value} style={[styles.value, textColor]} />
        {vm.graphType === GraphType.LakeLevel && <MovingText text={detail} style={[styles.detail, textColor]} />}
        <MovingText text={moment} style={[styles.value, textColor]} />
      </View>
      <View style={styles.chart} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
        {places.length === 0 ? (
          <CardText isQuiet style={styles.noData}>
            No data found for the last 24 hours.
          </CardText>
        ) : (
          <ChartFrame
            rows={vm.rowsFor(height)}
            columns={columns}
            drawing={
              <>
                <Path d={areaPath(curve, 100)} fill={color} fillOpacity={0.1} />
                <Path
                  d={line}
                  fill="none"
                  stroke={color}
                  strokeWidth={isDot ? 14 : 2}
                  strokeLinecap="round"
                  strokeLinejoin="round"
                  vectorEffect="non-scaling-stroke"
                />
              </>
            }
          >
            <ChartCursor place={place} />
            <ScrubArea
              aria-label={mapLayers[topics[vm.graphType]].title}
              aria-valuetext={selected && `${selected.value}, ${selected.moment}`}
              onMove={(x) => {
                'worklet';
                index.set(nearestIndex(places, x));
              }}
              onEnd={() => vm.select(index.get())}
              onStep={(direction) => vm.step(direction)}
            />
          </ChartFrame>
        )}
      </View>
    </TooltipAnchor>
  );
});

/** By how much the value has changed. */
const Trend = observer(function Trend({ vm }: { vm: ChartModalVM }) {
  const { colors } = useStores().uiStore;
  const { graphType, range, trend } = vm;
  const color = trendColor(colors, trend);
  return (
    <View style={styles.trend}>
      {trend !== null && (
        <>
          {trend !== 0 && <Triangle isUp={trend > 0} color={color} />}
          <CardText style={[styles.change, { color }]}>{trend.toFixed(2)} ft</CardText>
        </>
      )}
      {(trend !== null || graphType === GraphType.Outflow) && <CardText>Past {range}</CardText>}
    </View>
  );
});

const trendColor = (colors: Colors, trend: number | null) =>
  !trend ? colors.textPrimary : trend > 0 ? colors.positive : colors.negative;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  ranges: { alignSelf: 'center', width: 160, height: 44 },
  // Leaves the chart more of a low window.
  besideTitle: { position: 'absolute', top: 13, right: 70 },
  track: { height: 30 },
  // Larger to the finger than to the eye.
  segment: { height: 44, justifyContent: 'center' },
  reading: { height: 70, justifyContent: 'center' },
  value: { fontSize: 16, fontWeight: '700' },
  detail: { marginBottom: 4, fontSize: 12 },
  chart: { flex: 1, paddingHorizontal: 20 },
  noData: { marginTop: 50, textAlign: 'center' },
  trend: { height: 50, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  change: { fontWeight: '700' },
});
