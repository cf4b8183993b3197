import { makeAutoObservable } from 'mobx';
import type { BaitStyle } from '@/patterns/vocabulary';
import { Haptics } from '@/platform/haptics';
import type { UIStore } from '@/stores/ui/UIStore';
import { assetForBaitStyle } from './reference/baitPictures';
import { seasonText } from './reference/seasonText';

const MAX_BAITS = 40;
/** The bar of the most frequent bait. */
export const BAR_WIDTH = 150;

/** The baits of the tournament patterns, and the one that the map is narrowed to. */
export class BaitFilterVM {
  constructor(readonly ui: UIStore) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  get baitList() {
    const baits = this.ui.patternsByBait;
    const most = baits?.[0]?.patterns.length ?? 0;
    return (baits ?? []).slice(0, MAX_BAITS).map(({ bait, patterns }) => ({
      style: bait,
      image: assetForBaitStyle(bait, patterns[0]?.bait.color),
      barWidth: Math.round((BAR_WIDTH * patterns.length) / most),
      isSelected: bait === this.ui.selectedBait,
    }));
  }

  /** Without its dash. */
  get seasonText() {
    return seasonText(this.ui.patternOptions.season)?.replace('-', ' ');
  }

  /** Null: any bait. */
  selectBait(bait: BaitStyle | null) {
    if (bait === this.ui.selectedBait) return;
    this.ui.selectedBait = bait;
    Haptics.triggerMedium();
  }
}
