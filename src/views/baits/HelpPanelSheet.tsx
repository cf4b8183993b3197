/*
 * Shows the help text for the panel set in the UI store as a floating card, and renders nothing
 * while that is null. The active panel picks a topic from a fixed table, and the topic's function
 * turns the store into paragraphs during the render. A topic with a title gets a heading and a
 * close button, one without gets an icon and an Ok button. The card is placed by its own measured
 * height, so the first layout feeds back into a second render.
 */
import { useBottomSheet } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import type { UIStore } from '@/stores/ui/UIStore';
import { HelpPanel } from '@/stores/ui/vocabulary';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { MarkedText } from '@/views/shared/article/MarkedText';
import { CardText } from '@/views/shared/CardText';
import { CloseButton } from '@/views/shared/CloseButton';
import { GradientButton } from '@/views/shared/GradientButton';
import { Sheet } from '@/views/shared/Sheet';

interface Topic {
  /** A notice has none, and a button that confirms it. */
  title?: string;
  /** One paragraph each, with **bold** words. */
  texts: (uiStore: UIStore) => string[];
}

/**
 * The Record type makes the compiler demand a topic for every HelpPanel value, so the lookup by
 * active panel needs no fallback.
 */
const topics: Record<HelpPanel, Topic> = {
  [HelpPanel.PatternOptionsSeason]: {
    title: 'Season',
    texts: () => [
      "**Pick your season based on the water temperature you're observing.** Each option shows its range of water temperatures. The ranges are typical for their season, but not a rule. Near the edge of a range, the season next to it may bring you more bites.",
      'The right season is critical to the best results. Bass behave very differently from season to season, and that decides where and how they set up on structure and cover.',
    ],
  },
  [HelpPanel.PatternOptionsFishingStyle]: {
    title: 'Fishing Style',
    texts: () => [
      'If you prefer to fish in shallower waters or closer to banks, pick the **Shallow** option to filter to these types of strategies.',
      'If you prefer only see deeper water strategies, pick **Offshore**.',
      'Picking the **Any** option shows all possible strategies regardless of water depth or location.',
    ],
  },
  [HelpPanel.PatternOptionsWindProtectedArea]: {
    title: 'Wind Protected Area',
    texts: () => [
      'Some areas of a fishery are more affected by wind than others. To fish calm water that is protected from the wind, select **Wind Protected**. To fish an area that the wind hits, where there are waves, select **Wind Blown**.',
    ],
  },
  [HelpPanel.PatternOptionsAquaVegetation]: {
    title: 'Aquatic Vegetation',
    texts: () => [
      'Is there aquatic vegetation present in your area on the lake? (Lily Pads, Reeds, Hydrilla, Milfoil, Water Willow, or any similar type of vegetation.)',
    ],
  },
  [HelpPanel.PatternOptionsLakeLevel]: {
    title: 'Lake Level',
    texts: () => [
      "Is the lake's level higher than, lower than or equal to its normal level (full pool)? When you aren't sure, pick the **Any** option.",
    ],
  },
  [HelpPanel.PatternOptionsSpecies]: {
    title: 'Species',
    texts: () => [
      'Select the species that you target. Species differ in behavior and preferences, so the right choice gives you the most relevant strategies.',
      'Currently, Fennick supports Black Bass species only.',
    ],
  },
  [HelpPanel.OnboardingSpeciesNotSupported]: {
    // With the answer "Walleye" the second paragraph ends in "any species of fish including
    // **Walleye**."; with an empty or absent answer it ends in "any species of fish."
    texts: ({ onboardSurveySpeciesAnswer: species }) => [
      'Our Best Areas, Proven Patterns, and Bait Tool products can be used for any Black Bass species.',
      `Our Wave Impacts, Water Inflows, Water Clarity, Outflow History, Lake Level, and Lake Weather products can be used for any species of fish${species ? ` including **${species}**` : ''}.`,
    ],
  },
};

/**
 * Counted separately because onLayout measures just the content View, which doesn't include the
 * sheet's handle.
 */
const HANDLE_HEIGHT = 24;
const MARGIN = 20;

/** Explains a choice where it is made: a card that floats over whatever is open. */
export const HelpPanelSheet = observer(function HelpPanelSheet({ onClose }: { onClose: () => void }) {
  const { uiStore, deviceStore } = useStores();
  const { activeHelpPanel, colors, safeAreaInsets } = uiStore;
  const { window, isTablet } = deviceStore;
  // Zero until the first onLayout. It is state, not a ref, because a new height has to move the
  // card, also when another topic has longer text.
  const [height, setHeight] = useState(0);
  // This return has to stay below the hooks: React needs the same hooks in the same order whether
  // a panel is active or not.
  if (activeHelpPanel === null) return null;

  // In the middle of the screen, or as low as it may be if it is tall.
  const { top, bottom } = safeAreaInsets;
  // With a window of 800, insets of 50 and 30 and a content height of 296, 400 is free. The bottom
  // inset becomes 30 + 200 = 230, which leaves the same 200 above the card. At a height of 680
  // just 16 is free, so MARGIN wins over 8 and the inset is 50. A negative value ends at MARGIN
  // too.
  const free = window.height - top - bottom - height - HANDLE_HEIGHT;
  const { title, texts } = topics[activeHelpPanel];
  // On a tablet 1000 wide the side margins are 250 - 20 = 230. The card is then 540 wide, and its
  // padding of 20 on both sides leaves the text exactly half the window. Paragraphs serve as their
  // own keys, so a topic must not repeat one.
  return (
    <Sheet
      label={title ?? 'Notice'}
      color={colors.panelHeader}
      detached
      bottomInset={bottom + Math.max(MARGIN, free / 2)}
      onClose={onClose}
      style={{ marginHorizontal: isTablet ? window.width / 4 - MARGIN : MARGIN }}
    >
      <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)} style={styles.content}>
        {title ? <Title>{title}</Title> : <Sign />}
        {texts(uiStore).map((text) => (
          <MarkedText key={text} boldColor={colors.textPrimary} style={styles.text}>
            {text}
          </MarkedText>
        ))}
        {!title && <Ok />}
      </View>
    </Sheet>
  );
});

/**
 * A component of its own because useBottomSheet works only beneath the sheet, and HelpPanelSheet,
 * which renders the sheet, is above it. Ok is separate for the same reason.
 */
const Title = observer(function Title({ children }: { children: string }) {
  const { colors } = useStores().uiStore;
  const { close } = useBottomSheet();
  return (
    <View style={styles.header}>
      <CardText role="heading" style={styles.title}>
        {children}
      </CardText>
      <CloseButton color={colors.panelQuaternary} onPress={() => close()} style={styles.close} />
    </View>
  );
});

const Sign = observer(function Sign() {
  const { colors } = useStores().uiStore;
  return (
    <View style={[styles.header, styles.signHeader]}>
      <Icon source={ImageAssets.speciesIcon} color={colors.textPrimary} style={styles.sign} />
    </View>
  );
});

const Ok = () => {
  const { close } = useBottomSheet();
  return <GradientButton label="Ok" onPress={() => close()} faceStyle={styles.ok} />;
};

/**
 * The negative right margin of the close button cancels the content's padding of 20, so its touch
 * area reaches the edge of the card. Change the two together.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: 20, paddingBottom: 20 },
  header: { height: 60, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontSize: 16, fontWeight: '700', textTransform: 'uppercase' },
  close: { width: 66, height: 60, marginRight: -20 },
  signHeader: { justifyContent: 'center' },
  sign: { width: 40, height: 40 },
  text: { marginBottom: 16 },
  ok: { minHeight: 50 },
});
