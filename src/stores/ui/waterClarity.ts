import { DateTime } from 'luxon';
import type { WaterClarityMap } from '@/lakes/mapData';
import { isOnSlider, placeOnSlider, selectedTickIndex } from '../dateSlider';
import { calendarDayDiffFromIsoDate } from '../MapStore';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { WATER_CLARITY_HISTORY_DAYS } from './vocabulary';

function ageText(days: number) {
  if (days === 0) return 'Today';
  if (days === 1) return '1 day ago';
  if (days < 7) return `${days} days ago`;
  return days < 14 ? '1 week ago' : '2+ weeks ago';
}

const percent = (fraction: number) => `${fraction * 100}%`;

/** The slider over the last 30 days of water clarity maps, and the clarity filter. */
export const waterClarityMembers = membersOf<UIStore>()({
  /** Days between a map and the day that counts as today. */
  ageOfWaterClarityMap({ date }: WaterClarityMap): number | null {
    return calendarDayDiffFromIsoDate(date, this.effectiveDay);
  },
  get selectableWaterClarityMaps(): WaterClarityMap[] {
    return (this.mapStore.lakeMaps?.waterClarityMaps ?? []).filter((map) =>
      isOnSlider(this.ageOfWaterClarityMap(map), WATER_CLARITY_HISTORY_DAYS),
    );
  },
  get waterClarityHistoryUnavailable(): boolean {
    if (this.isRefreshingCurrentConditions || !this.mapStore.lakeMaps) return false;
    return this.selectableWaterClarityMaps.length === 0;
  },

  /** Places on the slider, one for each map: 1 is today. */
  get waterClarityTickPositions(): number[] {
    return this.selectableWaterClarityMaps.map((map) =>
      placeOnSlider(this.ageOfWaterClarityMap(map), WATER_CLARITY_HISTORY_DAYS),
    );
  },
  get waterClaritySelectedTickIndex(): number {
    return selectedTickIndex(this.waterClarityTickPositions, this.waterClarityTimeValue);
  },
  /** From the selected map to the next newer one, wherever that stands in the list. */
  get waterClarityHighlightRange(): { start: number; end: number } | null {
    const start = this.waterClarityTickPositions[this.waterClaritySelectedTickIndex];
    if (start === undefined) return null;
    return { start, end: Math.min(1, ...this.waterClarityTickPositions.filter((position) => position > start)) };
  },
  get selectedWaterClarityMap(): WaterClarityMap | null {
    return this.selectableWaterClarityMaps[this.waterClaritySelectedTickIndex] ?? null;
  },
  get waterClarityMapDateText(): string | null {
    const map = this.selectedWaterClarityMap;
    return map && DateTime.fromISO(map.date).toFormat('MMM d');
  },
  get waterClarityMapAgeText(): string | null {
    const age = this.selectedWaterClarityMap && this.ageOfWaterClarityMap(this.selectedWaterClarityMap);
    return age === null ? null : ageText(age);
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
    this.waterClarityTimeValue = 1;
  },
});
