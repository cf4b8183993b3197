import { makeAutoObservable } from 'mobx';
import { StyleSheet } from 'react-native';
import type { Strategy } from '@/patterns/strategy';
import type { RootStore } from '@/stores/RootStore';
import type { Colors } from '@/theme/palettes';

/** The look of the strategy cards, and their words. */
export class StrategyCardVM {
  constructor(readonly stores: Pick<RootStore, 'uiStore' | 'deviceStore'>) {
    makeAutoObservable(this, { stores: false, castingDepthText: false });
  }

  get styles() {
    const { uiStore, deviceStore } = this.stores;
    return createStyles(uiStore.colors, deviceStore.isTablet, this.isNarrow);
  }
  /** Small phones have little room, and so has the list of an upright tablet. */
  get isNarrow() {
    const { window, isTablet } = this.stores.deviceStore;
    return window.width < (isTablet ? 900 : 360);
  }

  /** From the least to the greatest depth of all covers; in feet, whatever the angler's units. */
  castingDepthText({ coverStrategies }: Pick<Strategy, 'coverStrategies'>) {
    const min = Math.min(...coverStrategies.map(({ depthOfFishMin }) => depthOfFishMin));
    const max = Math.max(...coverStrategies.map(({ depthOfFishMax }) => depthOfFishMax));
    return `${min}-${max} ft`;
  }
}

const CHIP = 28;

function createStyles(colors: Colors, isTablet: boolean, isNarrow: boolean) {
  const title = { fontSize: isNarrow ? 16 : 20, lineHeight: 22, color: colors.textPrimary };
  const baitHeight = isTablet ? 110 : 125;
  return StyleSheet.create({
    // The border is always there, so that marking a card moves nothing.
    card: {
      marginBottom: isTablet ? 5 : 10,
      padding: 5,
      borderWidth: 3,
      borderColor: colors.transparent,
      borderRadius: 20,
    },
    markedCard: { borderColor: colors.white },
    shape: { borderRadius: 15, overflow: 'hidden', backgroundColor: colors.patternSectionContentBg },
    /** As high as a card, so that nothing moves when the strategies come. */
    loadingShape: { height: baitHeight + 91 + CHIP + 12 },
    labels: { flexDirection: 'row', marginTop: 15, marginHorizontal: 15, marginBottom: 2 },
    title: { ...title, flex: 1, marginRight: 10, fontWeight: 'bold' },
    depth: title,
    arrow: { width: 16, height: 16, marginTop: 3, marginLeft: 20, transform: [{ rotate: '180deg' }] },
    bar: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      columnGap: 10,
      rowGap: 4,
      marginHorizontal: 15,
    },
    section: { marginTop: -2, marginRight: 36, fontSize: 13, color: colors.textPrimary },
    bait: { alignSelf: 'center', width: '80%', height: baitHeight, marginVertical: 5 },
    chips: {
      minHeight: CHIP,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      gap: 6,
      marginHorizontal: 15,
      marginBottom: 12,
    },
    chip: {
      height: CHIP,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: 7,
      borderRadius: CHIP / 2,
      backgroundColor: colors.patternSectionLabelBg,
    },
    small: { fontSize: 12, fontWeight: '600', color: colors.textPrimary },
    color: { height: 20, flexDirection: 'row', alignItems: 'center', gap: 8, marginHorizontal: 15, marginBottom: 8 },
    // The swatch brings a margin of its own.
    swatch: { width: 34, marginTop: -5 },
  });
}
