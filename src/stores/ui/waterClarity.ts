import type { WaterClarityMap } from '@/lakes/mapData';
import { membersOf } from './members';
import type { UIStore } from './UIStore';

export function waterClarityAgeText(days: number) {
  if (days === 0) return 'Today';
  if (days === 1) return '1 day ago';
  if (days < 7) return `${days} days ago`;
  return days < 14 ? '1 week ago' : '2+ weeks ago';
}

const percent = (fraction: number) => `${fraction * 100}%`;

/** The selected water clarity map, and the clarity filter. */
export const waterClarityMembers = membersOf<UIStore>()({
  get selectedWaterClarityMap(): WaterClarityMap | null {
    return this.waterClaritySlider.selected;
  },
  get waterClarityHistoryUnavailable(): boolean {
    if (this.isRefreshingCurrentConditions || !this.mapStore.lakeMaps) return false;
    return this.selectedWaterClarityMap === null;
  },

  get minWaterClarity(): number | null {
    return this.selectedWaterClarityMap?.minTurbidity ?? null;
  },
  get maxWaterClarity(): number | null {
    return this.selectedWaterClarityMap?.maxTurbidity ?? null;
  },
  /** The muted ends of the filter's bar: no water of the map is as clear, or as dirty. */
  get minWaterClaritySliderWidth(): string {
    return percent(this.minWaterClarity ?? 0);
  },
  get maxWaterClaritySliderWidth(): string {
    return percent(1 - (this.maxWaterClarity ?? 1));
  },

  setWaterClarityFilterToCenter(): void {
    const { minWaterClarity: min, maxWaterClarity: max } = this;
    if (min !== null && max !== null) this.waterClarityFilterValue = (min + max) / 2;
  },
  setWaterClarityTimeValueToMax(): void {
    this.waterClaritySlider.setValue(1);
  },
});
