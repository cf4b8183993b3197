import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { getStrategyKey } from '@/patterns/keys';
import { areStrategiesEqual, type Strategy } from '@/patterns/strategy';
import { useStores } from '@/stores/StoresContext';
import { PatternFeedbackButton } from '@/views/home/patterns/PatternFeedbackButton';
import { LoadingStrategyCardView, StrategyCardView } from '@/views/home/patterns/StrategyCardView';
import { CardText } from '@/views/shared/CardText';
import { NoConditions, NoLake, Notice } from '@/views/shared/Notice';
import type { BaitsVM } from './BaitsVM';
import { useFirstOnes } from './useFirstOnes';

interface Props {
  vm: BaitsVM;
}

/** The baits for the chosen water, the best first, and a way to ask about them. */
export const BaitsCardList = observer(function BaitsCardList({ vm }: Props) {
  const { hasPanes } = useStores().deviceStore;
  const strategies = useFirstOnes(vm.filteredStrategies);
  return (
    <View style={hasPanes ? styles.narrowList : styles.list}>
      {strategies?.map((strategy) => <BaitCard key={getStrategyKey(strategy)} vm={vm} strategy={strategy} />) ?? (
        <NoBaitsYet vm={vm} />
      )}
      {strategies?.length === 0 && (
        <CardText role="status" style={styles.none}>
          No results for this water clarity.
        </CardText>
      )}
      <PatternFeedbackButton style={[styles.inset, styles.feedback]} />
    </View>
  );
});

/** Knows by itself whether it is selected, so that a selection draws two cards and not the list. */
const BaitCard = observer(function BaitCard({ vm, strategy }: Props & { strategy: Strategy }) {
  const isSelected = areStrategiesEqual(strategy, useStores().uiStore.selectedPattern);
  return <StrategyCardView strategy={strategy} isSelected={isSelected} onTap={() => vm.onPressBait(strategy)} />;
});

const NoBaitsYet = observer(function NoBaitsYet({ vm }: Props) {
  const { adviceFailure, hasNoConditions, selectedLake } = useStores().uiStore;
  const reason = () => {
    if (!selectedLake) return <NoLake />;
    if (hasNoConditions) return <NoConditions onRetry={vm.onRefresh} />;
    if (vm.isBeyondForecast) {
      return (
        <Notice title="No forecast for this time" text="The baits follow the weather. Pick another day or period." />
      );
    }
    const failure = adviceFailure('strategies');
    return failure && <Notice title="No baits at the moment" text={failure} />;
  };
  const notice = reason();
  return notice ? <View style={styles.inset}>{notice}</View> : <LoadingStrategyCardView />;
});

const styles = StyleSheet.create({
  list: { paddingHorizontal: 10 },
  narrowList: { paddingHorizontal: 2 },
  none: { marginVertical: 40, paddingHorizontal: 30, fontSize: 16, lineHeight: 22, textAlign: 'center' },
  // As the cards are, whose border only shows on a selected one.
  inset: { marginHorizontal: 8 },
  feedback: { marginTop: 5 },
});
