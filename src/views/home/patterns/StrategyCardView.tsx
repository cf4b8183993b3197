/*
 * Draws one strategy as a card that can be pressed, and an empty shape of the same kind for the
 * time of loading. Both make a StrategyCardVM of their own from the stores and take their styles
 * from it, so theme and window width reach them through MobX. The card also gets its depth text
 * there. What it shows is repeated in one label for screen readers, so a new fact on the card
 * belongs in that label too.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Image, View } from 'react-native';
import type { Strategy } from '@/patterns/strategy';
import { useStores } from '@/stores/StoresContext';
import { getBaitName } from '@/patterns/baitName';
import { FixedText } from '@/theme/controls/FixedText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Haptics } from '@/platform/haptics';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { assetForBaitStyle } from '@/views/baits/reference/baitPictures';
import { BaitColorView } from './BaitColorView';
import { CoverDrawing } from './CoverDrawing';
import { EffectivenessBar } from './EffectivenessBar';
import { StrategyCardVM } from './StrategyCardVM';

/** The detail tells all of them. */
const SHOWN_COVERS = 2;

interface Props {
  strategy: Strategy;
  /** Marked on tablets, where the strategy stands beside its card. */
  isSelected: boolean;
  onTap: () => void;
}

/** A bait that suits the present conditions, and how deep to cast it. */
export const StrategyCardView = observer(function StrategyCardView({ strategy, isSelected, onTap }: Props) {
  const stores = useStores();
  // The function runs only on the first render, so a card keeps one view model, and the styles it
  // has computed, for as long as it is mounted.
  const [vm] = useState(() => new StrategyCardVM(stores));
  const { styles } = vm;
  const { bait, sectionOfLake, waterClarity } = strategy;
  // The order of the strategy is kept, since only the first two get a chip and the others are
  // counted. Five covers give two chips and "+3"; two covers give no count. The label names all
  // five.
  const covers = strategy.coverStrategies.map(({ cover }) => cover);
  const name = getBaitName(bait.style);
  const depth = vm.castingDepthText(strategy);
  // Without panes a selected card looks and sounds like the others. The mark changes just the
  // colour of the border and adds ", selected" to the label.
  const isMarked = isSelected && stores.deviceStore.hasPanes;

  return (
    <TouchableScale
      aria-label={`${name}, ${bait.color}, cast in ${depth}, ${sectionOfLake}, ${covers.join(', ')}, effectiveness ${bait.effectiveness} of 10${isMarked ? ', selected' : ''}`}
      activeScale={0.98}
      style={[styles.card, isMarked && styles.markedCard]}
      onPress={() => {
        // The tap is handled before the haptic feedback, so an error thrown by onTap leaves the
        // press without it.
        onTap();
        Haptics.triggerMedium();
      }}
    >
      <View style={styles.shape}>
        <View style={styles.labels}>
          <FixedText numberOfLines={vm.isNarrow ? 2 : 1} style={styles.title}>
            {name}
          </FixedText>
          <FixedText style={styles.depth}>{depth}</FixedText>
          <Icon source={ImageAssets.arrow} color={stores.uiStore.colors.textPrimary} style={styles.arrow} />
        </View>
        <View style={styles.bar}>
          <EffectivenessBar effectiveness={bait.effectiveness} waterClarity={waterClarity} />
          <FixedText style={styles.section}>{sectionOfLake}</FixedText>
        </View>
        <Image source={assetForBaitStyle(bait.style, bait.color).image} resizeMode="contain" style={styles.bait} />
        <View style={styles.color}>
          <View style={styles.swatch}>
            <BaitColorView baitColor={bait.color} />
          </View>
          <FixedText style={styles.small}>{bait.color}</FixedText>
        </View>
        <View style={styles.chips}>
          {covers.slice(0, SHOWN_COVERS).map((cover) => (
            <View key={cover} style={styles.chip}>
              <CoverDrawing cover={cover} size={20} />
              <FixedText style={styles.small}>{cover}</FixedText>
            </View>
          ))}
          {covers.length > SHOWN_COVERS && <FixedText style={styles.small}>+{covers.length - SHOWN_COVERS}</FixedText>}
        </View>
      </View>
    </TouchableScale>
  );
});

/** Holds the place of a card until the strategies are known. */
export const LoadingStrategyCardView = observer(function LoadingStrategyCardView() {
  const stores = useStores();
  const [vm] = useState(() => new StrategyCardVM(stores));
  return (
    <View role="progressbar" aria-label="Loading baits" style={vm.styles.card}>
      <View style={[vm.styles.shape, vm.styles.loadingShape]} />
    </View>
  );
});
