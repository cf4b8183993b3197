import { DateTime } from 'luxon';
import { makeAutoObservable } from 'mobx';
import { clamp, saturate } from '@/helpers/numbers';
import { HOUR } from '@/helpers/time';
import { startOfRun } from '@/lakes/mapData';
import type { RootStore } from '@/stores/RootStore';
import type { AxisMark } from '@/views/charts/ChartFrame';
import type { Curve } from '@/views/charts/curves';
import { clockOf, daysOf, xOf, type TimeScale } from '@/views/timeline/timeScale';
import { calculateNiceMaxValue, flowAxisTexts, flowGradient, flowString } from './flowChart';

/** From the day before yesterday on. */
const DAYS = 9;
const PAST_DAYS = 2;
/** The forecast has a flow for every third hour. */
const STEP = 3 * HOUR;

/** The flow of the stream that the user picked on the map. */
export class FlowlineVM {
  /** The moment that keys have chosen; without one the chart shows the map's. */
  private chosenTime: number | null = null;

  constructor(readonly stores: Pick<RootStore, 'uiStore' | 'mapStore'>) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  private get flowline() {
    return this.stores.uiStore.selectedFlowline;
  }

  /** The chart's width is 1. */
  get scale(): TimeScale {
    const { effectiveNow, lakeZone } = this.stores.uiStore;
    // Until the weather tells the lake's zone, the device's offset serves.
    const zone = lakeZone ?? DateTime.local().toFormat("'UTC'ZZ");
    const start = effectiveNow.setZone(zone).startOf('day').minus({ days: PAST_DAYS });
    return { min: start.toMillis(), max: start.plus({ days: DAYS }).toMillis(), zone, width: 1 };
  }
  get clock() {
    return clockOf(this.scale);
  }
  get days() {
    return daysOf(this.scale, null);
  }
  /** Every midnight; every other day has its date. */
  get columns(): AxisMark[] {
    return this.days
      .slice(1)
      .map(({ start, date }, index) => ({ at: xOf(this.scale, start), text: index % 2 ? undefined : date }));
  }
  get nowX() {
    return xOf(this.scale, this.stores.uiStore.effectiveNow.toMillis());
  }

  /** The flow by time; empty without a forecast. */
  get flows(): Curve {
    const start = startOfRun(this.flowline?.cycle);
    const forecast = (start !== null && this.flowline?.forecast) || [];
    return { xs: forecast.map(({ hour }) => start! + hour * HOUR), ys: forecast.map(({ value }) => value) };
  }
  /** The upper end of the flow axis. */
  get maxFlow() {
    return calculateNiceMaxValue(Math.max(1, ...this.flows.ys));
  }
  /** In a square of 100 by 100. */
  get curve(): Curve {
    const { xs, ys } = this.flows;
    return {
      xs: xs.map((time) => xOf(this.scale, time) * 100),
      ys: ys.map((flow) => (1 - saturate(flow / this.maxFlow)) * 100),
    };
  }
  get rows(): AxisMark[] {
    return flowAxisTexts(this.maxFlow).map((text, index) => ({ at: 1 - index / 5, text }));
  }

  get colors() {
    return this.stores.uiStore.colors.map.flowForecastAbsolute.graph;
  }
  get gradient() {
    return flowGradient(this.maxFlow, this.colors);
  }

  /** What the stream carries in this month on average. Null where nobody has measured it. */
  get averageText(): string | null {
    const average = this.flowline?.monthlyAverages[this.stores.uiStore.effectiveNow.month - 1];
    return average === undefined ? null : `${flowString(average)} CFS`;
  }

  get selectedTime() {
    return this.chosenTime ?? this.stores.mapStore.selectedMapTimestamp;
  }
  step(direction: number) {
    const { min, max } = this.scale;
    this.chosenTime = clamp(this.selectedTime + direction * STEP, min, max);
  }
  /** Back to the moment that the map shows. */
  release() {
    this.chosenTime = null;
  }
}
