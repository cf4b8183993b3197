import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Triangle } from '@/theme/controls/Triangle';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { Blank } from './Blank';
import { CardText } from '@/views/shared/CardText';
import type { HomeVM } from './HomeVM';
import { SectionTitle } from './SectionTitle';
import { SparklineView } from './SparklineView';

/** The lake's level and outflow over the past week. */
export const WaterLevels = observer(function WaterLevels({ vm }: { vm: HomeVM }) {
  const { uiStore, deviceStore } = useStores();
  const { colors } = uiStore;
  const { lakeLevelDeltaText, lakeLevelText, lakeLevelGraph, outflowText, outflowGraph } = vm;
  const isTall = deviceStore.isTablet;
  // Nobody measures the user's own lakes.
  const isLoading = vm.areConditionsLoading && !uiStore.isSelectedLakeUserLake;
  const { weekDelta = 0, weekDeltaString } = lakeLevelGraph ?? {};
  const trendColor = !weekDeltaString ? colors.textPrimary : weekDelta > 0 ? colors.positive : colors.negative;

  return (
    <View style={[styles.row, isTall && !uiStore.isLandscape && styles.column]}>
      {lakeLevelDeltaText && lakeLevelGraph ? (
        <LevelBox
          title="Lake Level"
          text={`${lakeLevelDeltaText} ft`}
          detail={`${lakeLevelText} ft MSL`}
          trend={weekDeltaString ? `${weekDeltaString} ft` : undefined}
          isRising={weekDelta > 0}
          line={lakeLevelGraph.lineString}
          color={trendColor}
          isTall={isTall}
          onPress={vm.openLakeLevelChart}
        />
      ) : (
        isLoading && uiStore.selectedLake?.fullPool !== null && <LoadingBox title="Lake Level" isTall={isTall} />
      )}
      {outflowText && outflowGraph ? (
        <LevelBox
          title="Outflow History"
          text={`${outflowText} CFS`}
          line={outflowGraph.lineString}
          color={colors.textPrimary}
          isTall={isTall}
          onPress={vm.openOutflowChart}
        />
      ) : (
        isLoading && <LoadingBox title="Outflow History" isTall={isTall} />
      )}
    </View>
  );
});

interface LevelBoxProps {
  title: string;
  text: string;
  detail?: string;
  /** What changed in the past week. */
  trend?: string;
  /** Points in a square of 100 by 100. */
  line: string;
  color: string;
  isTall: boolean;
  isRising?: boolean;
  onPress(): void;
}

const LevelBox = observer(function LevelBox(props: LevelBoxProps) {
  const { title, text, detail, trend, line, color, isTall, isRising, onPress } = props;
  const { colors } = useStores().uiStore;
  return (
    <View style={styles.box}>
      <SectionTitle>{title}</SectionTitle>
      <TouchableScale
        aria-label={[title, text, detail, trend && `${trend} in the past week`].filter(Boolean).join(', ')}
        activeScale={0.98}
        onPress={onPress}
        style={[styles.panel, isTall && styles.tallPanel, { backgroundColor: colors.panelPrimary }]}
      >
        <Icon source={ImageAssets.expand} color={colors.textSecondary} style={styles.expand} />
        <View style={styles.texts}>
          <CardText isQuiet style={[styles.text, { color: colors.textPrimary }]}>
            {text}
          </CardText>
          {detail && (
            <CardText isQuiet style={styles.small}>
              {detail}
            </CardText>
          )}
        </View>
        <SparklineView points={line} color={color} height={isTall ? 100 : 40} />
        <View style={styles.labels}>
          {trend && (
            <>
              <Triangle isUp={isRising === true} color={color} />
              <CardText isQuiet style={[styles.small, styles.bold, { color }]}>
                {trend}
              </CardText>
            </>
          )}
          <CardText isQuiet style={styles.small}>
            Past week
          </CardText>
        </View>
      </TouchableScale>
    </View>
  );
});

const LoadingBox = ({ title, isTall }: Pick<LevelBoxProps, 'title' | 'isTall'>) => (
  <View style={styles.box}>
    <SectionTitle>{title}</SectionTitle>
    <Blank isCard style={[styles.panel, isTall && styles.tallPanel]} />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 15 },
  column: { flexDirection: 'column', gap: 0 },
  box: { flex: 1 },
  // The same height whatever it tells.
  panel: { height: 128, marginBottom: 15, paddingVertical: 12, borderRadius: 15, justifyContent: 'space-between' },
  tallPanel: { height: 188 },
  expand: { position: 'absolute', top: 8, left: 8, width: 20, height: 20, opacity: 0.5 },
  texts: { height: 38, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 16, fontWeight: '700' },
  small: { fontSize: 12 },
  bold: { fontWeight: '700' },
  labels: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
});
