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
    const { window, isTablet } = deviceStore;
    return createStyles(uiStore.colors, window.width, isTablet);
  }

  /** From the least to the greatest depth of all covers; in feet, whatever the angler's units. */
  castingDepthText({ coverStrategies }: Pick<Strategy, 'coverStrategies'>) {
    const min = Math.min(...coverStrategies.map(({ depthOfFishMin }) => depthOfFishMin));
    const max = Math.max(...coverStrategies.map(({ depthOfFishMax }) => depthOfFishMax));
    return `${min}-${max} ft`;
  }
}

function createStyles(colors: Colors, width: number, isTablet: boolean) {
  const title = { fontSize: 20, lineHeight: 22, color: colors.textPrimary };
  const baitHeight = isTablet ? 110 : 140;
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
    loadingShape: { height: baitHeight + 71 },
    labels: { flexDirection: 'row', marginTop: 15, marginHorizontal: 15, marginBottom: 2 },
    title: { ...title, flex: 1, marginRight: 10, fontWeight: 'bold' },
    depth: title,
    arrow: { width: 16, height: 16, marginTop: 3, marginLeft: 20, transform: [{ rotate: '180deg' }] },
    bar: { marginHorizontal: 15, marginBottom: 5 },
    bait: { width: (isTablet ? 0.38 * width : width) - 140, height: baitHeight, margin: 10, marginLeft: 50 },
  });
}
