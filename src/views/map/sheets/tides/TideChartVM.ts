/*
 * Turns the picked tide forecast into what the chart draws. The hours of the forecast become
 * timestamps through the start of the run, and the scale turns those into points along the strip.
 * Levels, curve, colours and markers are computed values built on each other, so a new forecast or
 * a new width passes through them by itself. The scale and the moment refer to each other: the
 * moment gets a function for the scale, and the scale reads today and the zone from the moment.
 */
import { DateTime } from 'luxon';
import { computed, makeAutoObservable } from 'mobx';
import { DAY, HOUR } from '@/helpers/time';
import { startOfRun } from '@/lakes/mapData';
import type { RootStore } from '@/stores/RootStore';
import { ExtremumType } from '@/views/map/layers/Tides';
import type { Curve } from '@/views/charts/curves';
import { MomentStrip } from '@/views/timeline/MomentStrip';
import { clockOf, daysOf, plusDays, xOf, type TimeScale } from '@/views/timeline/timeScale';
import { getHeightPercentForValue, getTideColor, GRAPH_HEIGHT, timeLabels, waterHeightString } from './tideChart';

const PAST_DAYS = 2;
/** What the strip shows at a glance. */
const HOURS_IN_VIEW = 19.2;
/**
 * Compared with the weekday text of a day. A day with another text is called by its date.
 */
const relativeNames = ['Yesterday', 'Today', 'Tomorrow'];

/** The tide at the place that the user picked on the map. */
export class TideChartVM {
  readonly moment: MomentStrip;

  constructor(readonly stores: Pick<RootStore, 'uiStore' | 'mapStore' | 'deviceStore'>) {
    // The scale is handed over as a function because it reads this very field, which is not set
    // yet.
    this.moment = new MomentStrip(stores, () => this.scale);
    // The scale is compared by its contents, so an equal one that was computed anew does not
    // disturb its readers. Forecasts stay plain arrays, as they are replaced and not changed in
    // place.
    makeAutoObservable(this, { scale: computed.struct }, { autoBind: true, deep: false });
  }

  get tide() {
    return this.stores.uiStore.selectedTideForecast;
  }
  /** Its hours count from here. */
  get run() {
    return startOfRun(this.tide?.cycle);
  }

  get viewWidth() {
    return this.stores.deviceStore.mapSheetWidth;
  }
  /** From the day before yesterday on, as far as the forecast reaches. Nothing is left of an old one. */
  get scale(): TimeScale {
    const { today, zone } = this.moment;
    const { run, tide } = this;
    const [first, last] = [tide?.waterLevels[0], tide?.waterLevels.at(-1)];
    if (run === null || !first || !last) return { min: today, max: today, zone, width: 0 };
    // Rounding up keeps the start on a whole hour of the run and not before midnight. A run from
    // 6:00 yesterday has the midnight before yesterday's at -30; levels from -24 on start there
    // instead.
    const firstDay = Math.ceil((plusDays(today, -PAST_DAYS, zone) - run) / HOUR);
    const min = run + Math.max(first.hour, firstDay) * HOUR;
    // A forecast that ended before the first day would give a negative width. This makes it 0, and
    // the chart shows its message.
    const max = Math.max(min, run + last.hour * HOUR);
    // In a view of 384 points an hour takes 20, so 78 hours are 1560 points wide.
    return { min, max, zone, width: ((max - min) / HOUR / HOURS_IN_VIEW) * this.viewWidth };
  }

  get clock() {
    return clockOf(this.scale);
  }

  get colors() {
    return this.stores.uiStore.colors.map.tides.graph;
  }
  /** The level by time. */
  get levels(): Curve {
    const forecast = this.tide?.forecast ?? [];
    return { xs: forecast.map(({ hour }) => this.timeOf(hour)), ys: forecast.map(({ value }) => value) };
  }
  get extremes() {
    // Without levels these are Infinity and -Infinity, and the curve is empty then.
    return { lowest: Math.min(...this.levels.ys), highest: Math.max(...this.levels.ys) };
  }
  private timeOf(hour: number) {
    return (this.run ?? 0) + hour * HOUR;
  }
  private yOf(value: number) {
    return GRAPH_HEIGHT * getHeightPercentForValue(value, this.extremes.lowest, this.extremes.highest);
  }
  /** In points. */
  get curve(): Curve {
    const { xs, ys } = this.levels;
    return { xs: xs.map((time) => xOf(this.scale, time)), ys: ys.map((value) => this.yOf(value)) };
  }
  /** The colour of the tide at each point of the curve. */
  get curveColors() {
    return (this.tide?.forecast ?? []).map(({ tidePercent }) => getTideColor(tidePercent, this.colors));
  }
  /** High and low water. */
  get markers() {
    const { scale, colors } = this;
    return (this.tide?.extrema ?? []).flatMap(({ time, value, kind }) => {
      const x = xOf(scale, this.timeOf(time));
      // A marker at or beyond an end is left out, though the curve itself keeps its points there.
      if (x <= 0 || x >= scale.width) return [];
      const isHigh = kind === ExtremumType.Peak;
      const clock = DateTime.fromMillis(this.timeOf(time), { zone: scale.zone }).toFormat('h:mm a');
      const level = `${waterHeightString(value)} ft`;
      return { x, y: this.yOf(value), isHigh, color: getTideColor(isHigh ? 1 : -1, colors), clock, level };
    });
  }
  get hours() {
    return timeLabels(this.scale);
  }
  /** What each day is called, from the first one on. */
  get days() {
    const { isBackCastActive } = this.stores.uiStore;
    const { max } = this.scale;
    // A day more than the scale has, so that the day in which it ends is in the list.
    const days = daysOf({ ...this.scale, max: max + DAY }, isBackCastActive ? null : this.moment.today);
    return days.map(({ start, date, weekday }) => ({
      start,
      name: isBackCastActive || relativeNames.includes(weekday) ? weekday : date,
    }));
  }
}
