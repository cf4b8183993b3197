import { BottomSheetScrollView, useBottomSheet } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useState, type ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { CloseButton } from '@/views/shared/CloseButton';
import { Sheet } from '@/views/shared/Sheet';
import { useSheetDelay } from '@/views/shared/useDelay';
import { BaitFilterVM, BAR_WIDTH } from './BaitFilterVM';

/** Narrows the map's patterns and best area to one bait. The map stays in view above. */
export const BaitFilterView = observer(function BaitFilterView({ onClose }: { onClose: () => void }) {
  const { colors } = useStores().uiStore;
  return (
    <Sheet
      label="Bait Filter"
      color={colors.panelHeader}
      snapPoints={['60%']}
      backdropComponent={undefined}
      onClose={onClose}
    >
      <Content />
    </Sheet>
  );
});

const Content = observer(function Content() {
  const { uiStore } = useStores();
  const { colors, safeAreaInsets, selectedBait } = uiStore;
  const [vm] = useState(() => new BaitFilterVM(uiStore));
  const { close } = useBottomSheet();
  const shouldRender = useSheetDelay();
  return (
    <>
      <View style={[styles.header, { borderBottomColor: colors.panelTertiary }]}>
        <FixedText role="heading" style={[styles.title, { color: colors.textPrimary }]}>
          Bait Filter
        </FixedText>
        <CloseButton onPress={() => close()} style={styles.close} />
      </View>
      {shouldRender && (
        <BottomSheetScrollView contentContainerStyle={[styles.list, { paddingBottom: safeAreaInsets.bottom + 50 }]}>
          <Choice name="Any Bait" isSelected={selectedBait === null} onPress={() => vm.selectBait(null)} />
          <FixedText style={[styles.information, { color: colors.textSecondary }]}>
            These are the best baits available in the{' '}
            <FixedText style={[styles.season, { color: colors.vibrantBlue }]}>{vm.seasonText}</FixedText> season. Not
            all baits will be recommended on the map for every day and/or time.
          </FixedText>
          {vm.baitList.map(({ style, image, barWidth, isSelected }) => (
            <Choice key={style} name={style} isSelected={isSelected} onPress={() => vm.selectBait(style)}>
              <View style={[styles.track, { backgroundColor: colors.panelTertiary }]}>
                <View style={[styles.bar, { width: barWidth, backgroundColor: colors.vibrantBlue }]} />
              </View>
              <Image
                source={image.image}
                resizeMode="contain"
                style={[styles.picture, { aspectRatio: image.width / image.height }]}
              />
            </Choice>
          ))}
        </BottomSheetScrollView>
      )}
    </>
  );
});

interface ChoiceProps {
  name: string;
  isSelected: boolean;
  /** The bar, and the picture at the right. */
  children?: [bar: ReactNode, picture: ReactNode];
  onPress(): void;
}

const Choice = observer(function Choice({ name, isSelected, children, onPress }: ChoiceProps) {
  const { colors } = useStores().uiStore;
  const look = isSelected
    ? { backgroundColor: colors.vibrantBlueAlphaTen, borderColor: colors.vibrantBlue }
    : { backgroundColor: colors.panelQuaternary, borderColor: colors.panelQuaternary };
  return (
    <TouchableScale
      role="radio"
      aria-checked={isSelected}
      aria-label={name}
      activeScale={0.99}
      onPress={onPress}
      style={[styles.row, look]}
    >
      <View style={styles.words}>
        <FixedText
          numberOfLines={2}
          style={[styles.name, { color: isSelected ? colors.vibrantBlue : colors.textSecondary }]}
        >
          {name}
        </FixedText>
        {children?.[0]}
      </View>
      {children?.[1]}
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  header: { height: 50, alignItems: 'center', borderBottomWidth: 1 },
  title: { marginTop: 10, fontSize: 18, fontWeight: '700' },
  close: { position: 'absolute', top: -15, right: 0, width: 70, height: 70 },
  list: { gap: 10, paddingTop: 15, paddingHorizontal: 15 },
  information: { paddingVertical: 5, fontSize: 14, lineHeight: 19 },
  season: { fontWeight: '700' },
  row: {
    height: 60,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 15,
    borderWidth: 1,
    borderRadius: 20,
    overflow: 'hidden',
  },
  words: { flex: 1, gap: 6 },
  name: { fontSize: 14, fontWeight: '700' },
  track: { width: BAR_WIDTH, height: 5, borderRadius: 2.5 },
  bar: { height: 5, borderRadius: 2.5 },
  picture: { width: 110, maxHeight: 56 },
});
