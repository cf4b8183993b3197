import type { DateTime } from 'luxon';
import { makeAutoObservable } from 'mobx';
import { TimeOfDay, timeOfDayIndex } from '@/lakes/timeOfDay';
import { Haptics } from '@/platform/haptics';
import type { UIStore } from '@/stores/ui/UIStore';

const periods = Object.values(TimeOfDay);

export const dateText = (date: DateTime) => date.toLocaleString({ month: 'short', day: 'numeric' });

const relativeNames: Partial<Record<number, string>> = { [-1]: 'Yesterday', 0: 'Today', 1: 'Tomorrow' };

/** A day as headers call it. `isWeekday`: without reference to today. */
export const dayName = (dayIndex: number, date: DateTime, isWeekday = false): string =>
  (!isWeekday && relativeNames[dayIndex]) || date.toLocaleString({ weekday: 'long' });

/** A day as the timelines call it. */
export function getDayText(dayIndex: number, date: DateTime, isWeekday = false): string {
  const name = isWeekday ? undefined : relativeNames[dayIndex];
  return name === 'Today' ? name : `${name ?? date.toLocaleString({ weekday: 'short' })}, ${dateText(date)}`;
}

/**
 * The day and the period that the advice is for, and how the user changes them. Past days have no advice: wherever one
 * is selected, on the map, this counts as today.
 */
export class DayAndPeriodVM {
  /** `movesMap`: another day also moves the map's moment. */
  constructor(
    readonly ui: UIStore,
    private readonly movesMap = false,
  ) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  readonly timelineOptions = periods;

  get selectedTimeIndex() {
    return timeOfDayIndex(this.ui.selectedTimeOfDay);
  }

  /** The shown day. The last period can always be selected. */
  get weatherForDay() {
    const { selectedDayWeather: day, isBackCastActive, isNoNavModeEnabled } = this.ui;
    return (
      day && {
        dayText: getDayText(day.dayIndex, day.date, isBackCastActive || isNoNavModeEnabled),
        segmentEnabled: periods.map(
          (period, index) => period === TimeOfDay.Sunset || Boolean(day.weatherBlocks[index]?.weather),
        ),
      }
    );
  }

  /** Where a step leads; null out of the forecast. */
  private dayAfter(step: 1 | -1) {
    const last = this.ui.weatherForDays?.at(-1)?.dayIndex ?? -1;
    const day = Math.max(this.ui.selectedDayIndex, 0) + step;
    return day >= 0 && day <= last ? day : null;
  }
  get dayButtonsEnabled() {
    return { previous: this.dayAfter(-1) !== null, next: this.dayAfter(1) !== null };
  }
  selectNextDay(step: 1 | -1) {
    const day = this.dayAfter(step);
    if (day === null) return;
    Haptics.triggerMedium();
    if (this.movesMap) this.ui.selectDayAndTimestamp(day);
    else this.ui.selectDay(day);
  }

  onChangeTime(index: number) {
    const period = periods[index];
    if (!period || !this.weatherForDay?.segmentEnabled[index]) return;
    Haptics.triggerMedium();
    this.ui.updateSelectedTimeOfDayAndTimestamp(period);
  }

  /** A past day that the user looks back at begins with its first period. */
  get isAtResetState() {
    const { currentTimeOfDay, isBackCastActive, selectedDayIndex, selectedTimeOfDay } = this.ui;
    return selectedDayIndex <= 0 && selectedTimeOfDay === (isBackCastActive ? TimeOfDay.Sunrise : currentTimeOfDay);
  }
  reset() {
    Haptics.triggerMedium();
    this.ui.followClock();
  }

  get isAfterSunsetToday() {
    const { effectiveNow, selectedDayIndex, todaysWeather } = this.ui;
    return selectedDayIndex <= 0 && todaysWeather !== null && effectiveNow.toMillis() > todaysWeather.solarEvent.dusk;
  }
}
