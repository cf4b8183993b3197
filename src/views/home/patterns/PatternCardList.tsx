import { BottomSheetFlatList } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useState, type ComponentType } from 'react';
import { FlatList, StyleSheet, type FlatListProps, type StyleProp, type ViewStyle } from 'react-native';
import { areStrategiesEqual, type TournamentPattern } from '@/patterns/strategy';
import { useStores } from '@/stores/StoresContext';
import { StrategyLoadingState } from '@/stores/ui/vocabulary';
import { getTournamentPatternKey } from '@/patterns/keys';
import { PatternCardVM } from './PatternCardVM';
import { LoadingPatternCardView, PatternCardView } from './PatternCardView';
import { PatternFeedbackButton } from './PatternFeedbackButton';
import { usePatternListLogic } from './PatternListLogic';
import { CardText } from '@/views/shared/CardText';
import { useSheetDelay } from '@/views/shared/useDelay';

const renderCard = ({ item }: { item: TournamentPattern }) => <PatternCard pattern={item} />;

interface Props {
  contentContainerStyle: StyleProp<ViewStyle>;
  feedbackStyle?: StyleProp<ViewStyle>;
}

/** The patterns of the selected clarity, the most effective first, and a way to ask about them. */
export const PatternCardList = observer(function PatternCardList({ contentContainerStyle, feedbackStyle }: Props) {
  const stores = useStores();
  const { hasPanes } = stores.deviceStore;
  const [{ height }] = useState(() => new PatternCardVM(stores, false));
  const logic = usePatternListLogic();
  const isReady = useSheetDelay();
  if (!isReady) return null;
  // On phones the list drags the sheet, too.
  const List = (hasPanes ? FlatList : BottomSheetFlatList) as ComponentType<FlatListProps<TournamentPattern>>;
  return (
    <List
      // Another list begins at its top.
      key={`${logic.selectedWaterClarity} ${logic.loadingState}`}
      data={logic.cards}
      keyExtractor={getTournamentPatternKey}
      renderItem={renderCard}
      getItemLayout={(_, index) => ({ length: height, offset: height * index, index })}
      ListEmptyComponent={NoCards}
      ListFooterComponent={<PatternFeedbackButton style={feedbackStyle} />}
      initialNumToRender={4}
      windowSize={5}
      showsVerticalScrollIndicator={hasPanes}
      contentContainerStyle={contentContainerStyle}
      style={[styles.list, logic.isExplained && styles.still]}
    />
  );
});

/** Knows by itself whether it is selected, so that a selection draws two cards and not the list. */
const PatternCard = observer(function PatternCard({ pattern }: { pattern: TournamentPattern }) {
  const { uiStore } = useStores();
  const isSelected = areStrategiesEqual(pattern, uiStore.selectedPattern);
  return <PatternCardView pattern={pattern} isHomeViewCard={false} isSelected={isSelected} />;
});

const NoCards = observer(function NoCards() {
  const failure = useStores().uiStore.adviceFailure('tournamentPatterns');
  const { loadingState } = usePatternListLogic();
  if (loadingState === StrategyLoadingState.Loading && !failure) return <LoadingPatternCardView />;
  if (loadingState === StrategyLoadingState.Empty) return null;
  return (
    <CardText role="status" style={styles.none}>
      {failure ?? 'No patterns exist in this area for this water clarity.'}
    </CardText>
  );
});

const styles = StyleSheet.create({
  list: { flex: 1 },
  still: { pointerEvents: 'none' },
  none: { marginVertical: 40, paddingHorizontal: 30, fontSize: 16, lineHeight: 22, textAlign: 'center' },
});
