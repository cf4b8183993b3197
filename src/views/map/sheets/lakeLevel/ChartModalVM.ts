import { makeAutoObservable, reaction } from 'mobx';
import { clamp, remap } from '@/helpers/numbers';
import { StorageKey } from '@/platform/StorageKey';
import { writeJson } from '@/platform/stored';
import type { RootStore } from '@/stores/RootStore';
import type { AxisMark } from '@/views/charts/ChartFrame';
import type { Curve } from '@/views/charts/curves';
import {
  axisText,
  fittingTicks,
  GraphType,
  measurementsOf,
  readingTexts,
  startOfRange,
  tickValuesForX,
  trendOf,
  valueAxisOf,
  type Range,
} from './levelChart';

/** A mark of the value axis needs so many points. */
const MARK_HEIGHT = 30;
/** Of the hours on the time axis, as a share of the width of a phone. */
const LEAST_DISTANCE = 0.18;

/** A lake's level or outflow in the past day or week. */
export class ChartModalVM {
  range: Range = 'Week';
  /** The place of the selected reading in the past week, counted from the newest. */
  selectedIndex = 0;

  constructor(
    readonly graphType: GraphType,
    readonly stores: Pick<RootStore, 'uiStore'>,
  ) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  private get fullPool() {
    return this.stores.uiStore.selectedLake?.fullPool ?? null;
  }
  private get now() {
    return this.stores.uiStore.effectiveNow;
  }

  private pointsOf(range: Range) {
    const start = startOfRange(range, this.now);
    return this.measurements.filter(({ x }) => x >= start);
  }
  private get measurements() {
    return measurementsOf(this.graphType, this.stores.uiStore.selectedLakeRecentLakeLevels ?? [], this.fullPool);
  }
  get week() {
    return this.pointsOf('Week');
  }
  /** What the chart shows: the past week, or the newest part of it. */
  get data() {
    return this.range === 'Week' ? this.week : this.pointsOf('Day');
  }
  get trend() {
    return this.graphType === GraphType.LakeLevel ? trendOf(this.data) : null;
  }
  /** What each reading of the past week says. */
  get texts() {
    return this.week.map((point) =>
      readingTexts(this.graphType, point, this.fullPool, this.now, this.stores.uiStore.isBackCastActive),
    );
  }

  // Places in the plot, as shares of its width and height

  private get timeAxis() {
    const ticks = tickValuesForX(this.range, this.now);
    const min = Math.min(startOfRange(this.range, this.now), ticks.at(-1)!.time);
    const max = Math.max(this.now.toMillis(), this.data[0]?.x ?? 0);
    return { min, max, ticks };
  }
  private get valueAxis() {
    return valueAxisOf(
      this.graphType,
      this.data.map(({ y }) => y),
    );
  }
  private xOf(time: number) {
    return remap(time, this.timeAxis.min, this.timeAxis.max, 0, 1);
  }
  private yOf(value: number) {
    return remap(value, this.valueAxis.max, this.valueAxis.min, 0, 1);
  }
  get places() {
    return this.data.map(({ x, y }) => ({ x: this.xOf(x), y: this.yOf(y) }));
  }
  /** In a square of 100 by 100. */
  get curve(): Curve {
    return { xs: this.places.map(({ x }) => x * 100), ys: this.places.map(({ y }) => y * 100) };
  }
  get columns(): AxisMark[] {
    const columns = this.timeAxis.ticks.map(({ time, text }) => ({ at: this.xOf(time), text }));
    // A past day's readings go on beyond the marks, which then stand close: every other one keeps its text.
    const isClose = this.range === 'Day' && columns[0]!.at - columns[1]!.at < LEAST_DISTANCE;
    return isClose ? columns.map(({ at, text }, index) => ({ at, text: index % 2 ? undefined : text })) : columns;
  }
  rowsFor(height: number): AxisMark[] {
    return fittingTicks(this.valueAxis.ticks, height / MARK_HEIGHT).map((value) => ({
      at: this.yOf(value),
      text: axisText(this.graphType, value, this.fullPool),
    }));
  }

  // What the user does

  show(range: Range) {
    this.range = range;
    // The texts mustn't tell of a reading that the chart doesn't show.
    if (this.selectedIndex >= this.data.length) this.select(0);
  }
  select(index: number) {
    this.selectedIndex = index;
  }
  /** Goes back (-1) or on (1) by one reading. */
  step(direction: number) {
    this.select(clamp(this.selectedIndex - direction, 0, this.data.length - 1));
  }

  /** New readings, like a new minute, lead back to the newest one. Returns what ends it. */
  activate() {
    const stop = reaction(
      () => this.week,
      () => this.select(0),
    );
    return () => {
      stop();
      void writeJson(StorageKey.hasSeenChartsTip, true);
    };
  }
}
