import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { UniversalPattern } from '@/patterns/strategy';
import { AppMetricTypeCode } from '@/services/metrics';
import { useStores } from '@/stores/StoresContext';
import { Gradient } from '@/theme/controls/Gradient';
import type { UIStore } from '@/stores/ui/UIStore';
import { PatternDetailContent } from './PatternDetailContent';
import { PatternSheetHeader } from './PatternSheetHeader';
import { WaterClarityWaveImage } from './WaterClarityWaveImage';

function recordPatternOpened(uiStore: UIStore, { bait, ...pattern }: UniversalPattern) {
  uiStore.addAppMetric(AppMetricTypeCode.PatternOpened, {
    bait: bait.style,
    baitColor: bait.color,
    primaryCover: pattern.coverStrategies[0]?.cover,
    structure: pattern.structure[0],
    waterClarity: pattern.waterClarity,
    season: uiStore.patternOptions.season,
    species: pattern.species,
    style: pattern.style,
  });
}

interface Props {
  pattern: UniversalPattern | null;
  /** Whether the page lies over a list, to which its arrow leads back. */
  isSubPanel?: boolean;
  onBack?: () => void;
  onClose?: () => void;
}

/** One pattern in full: in a bottom sheet on phones, on tablets beside its list. */
export const PatternDetailView = observer(function PatternDetailView({ pattern, isSubPanel, onBack, onClose }: Props) {
  const { uiStore, deviceStore } = useStores();
  const { colors, safeAreaInsets } = uiStore;
  useEffect(() => {
    if (pattern && !pattern.isRenewed) recordPatternOpened(uiStore, pattern);
  }, [uiStore, pattern]);

  if (deviceStore.hasPanes) {
    return (
      <ScrollView showsVerticalScrollIndicator={false} style={styles.tabletPage}>
        <PatternDetailContent pattern={pattern} />
      </ScrollView>
    );
  }
  const { bait, style = '', minorSectionOfLake = '', species = '', waterClarity } = pattern ?? {};
  return (
    <View style={styles.fill}>
      <WaterClarityWaveImage selectedWaterClarity={waterClarity} top={65} />
      <PatternSheetHeader
        title={bait?.style ?? ''}
        lines={[`${style} - ${minorSectionOfLake}`, species]}
        onBack={isSubPanel ? onBack : undefined}
        onClose={onClose}
      />
      <BottomSheetScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingTop: 50, paddingBottom: Math.max(safeAreaInsets.bottom, 30) }}
        style={styles.phonePage}
      >
        <PatternDetailContent pattern={pattern} />
      </BottomSheetScrollView>
      {/* What scrolls up goes softly. The waves begin below. */}
      <Gradient
        css={`linear-gradient(${colors.panelSecondary}, ${colors.panelSecondaryAlphaZero})`}
        style={styles.fade}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  phonePage: { flex: 1, paddingHorizontal: 20 },
  fade: { position: 'absolute', top: 70, left: 0, right: 0, height: 20, pointerEvents: 'none' },
  tabletPage: { borderRadius: 15 },
});
