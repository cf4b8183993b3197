import { DateTime } from 'luxon';
import { computed, makeAutoObservable } from 'mobx';
import { startOfRun } from '@/lakes/mapData';
import { MapType } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { ExtremumType } from '@/views/map/layers/Tides';
import { MomentStrip } from '@/views/timeline/MomentStrip';
import { DAY, daysOf, HOUR, xOf, type TimeScale } from '@/views/timeline/timeScale';
import { getHeightPercentForValue, getTideColor, GRAPH_HEIGHT, timeLabels, waterHeightString } from './tideChart';

const PAST_DAYS = 2;
/** What the strip shows at a glance. */
const HOURS_IN_VIEW = 19.2;
const relativeNames = ['Yesterday', 'Today', 'Tomorrow'];

/** The tide at the place that the user picked on the map. */
export class TideChartVM {
  readonly moment: MomentStrip;

  constructor(readonly stores: Pick<RootStore, 'uiStore' | 'mapStore' | 'deviceStore'>) {
    this.moment = new MomentStrip(stores, () => this.scale);
    makeAutoObservable(this, { scale: computed.struct }, { autoBind: true, deep: false });
  }

  get tide() {
    return this.stores.uiStore.selectedTideForecast;
  }
  /** When the tide map's run began: its hours count from here. */
  get run() {
    return startOfRun(this.stores.uiStore.selectedLakeMaps?.[MapType.Tides].description?.cycle);
  }

  /** The sheet fills the window's width on phones and half of it on tablets. */
  get viewWidth() {
    const { window, isTablet } = this.stores.deviceStore;
    return window.width / (isTablet ? 2 : 1);
  }
  /** From the day before yesterday on, as far as the forecast reaches. Nothing is left of an old one. */
  get scale(): TimeScale {
    const { today, zone } = this.moment;
    const { run, tide } = this;
    const [first, last] = [tide?.waterLevels[0], tide?.waterLevels.at(-1)];
    if (run === null || !first || !last) return { min: today, max: today, zone, width: 0 };
    const firstDay = Math.ceil((today - PAST_DAYS * DAY - run) / HOUR);
    const min = run + Math.max(first.hour, firstDay) * HOUR;
    const max = Math.max(min, run + last.hour * HOUR);
    return { min, max, zone, width: ((max - min) / HOUR / HOURS_IN_VIEW) * this.viewWidth };
  }

  get colors() {
    return this.stores.uiStore.colors.map.tides.graph;
  }
  get levels() {
    const values = (this.tide?.forecast ?? []).map(({ value }) => value);
    return { min: Math.min(...values), max: Math.max(...values) };
  }
  private placeOf(hour: number, value: number) {
    const { min, max } = this.levels;
    return {
      x: xOf(this.scale, (this.run ?? 0) + hour * HOUR),
      y: GRAPH_HEIGHT * getHeightPercentForValue(value, min, max),
    };
  }
  /** Points of the drawing, and the colour of the tide at each. */
  get curve() {
    return (this.tide?.forecast ?? []).map(({ hour, value, tidePercent }) => ({
      ...this.placeOf(hour, value),
      color: getTideColor(tidePercent, this.colors),
    }));
  }
  /** High and low water. */
  get markers() {
    const { scale, run, colors } = this;
    return (this.tide?.extrema ?? []).flatMap(({ time, value, kind }) => {
      const place = this.placeOf(time, value);
      if (place.x <= 0 || place.x >= scale.width) return [];
      const isHigh = kind === ExtremumType.Peak;
      const clock = DateTime.fromMillis((run ?? 0) + time * HOUR, { zone: scale.zone }).toFormat('h:mm a');
      return { ...place, isHigh, color: getTideColor(isHigh ? 1 : -1, colors), clock, level: levelText(value) };
    });
  }
  get hours() {
    return timeLabels(this.scale);
  }
  /** What each day is called, from the first one on. */
  get days() {
    const { isBackCastActive } = this.stores.uiStore;
    const { max } = this.scale;
    const days = daysOf({ ...this.scale, max: max + DAY }, isBackCastActive ? null : this.moment.today);
    return days.map(({ start, date, weekday }) => ({
      start,
      name: isBackCastActive || relativeNames.includes(weekday) ? weekday : date,
    }));
  }
}

const levelText = (value: number) => `${waterHeightString(value)} ft`;
