import { DateTime } from 'luxon';
import { makeAutoObservable } from 'mobx';
import { DAY } from '@/helpers/time';

/** The slider reaches so far back. */
const DAYS = 30;

/**
 * How many calendar days a date lies back: its day on the device's calendar, seen from the reference's day on the
 * reference's own calendar. Null when it is no date.
 */
export function calendarDayDiffFromIsoDate(isoDate: string, reference: DateTime = DateTime.now()): number | null {
  const date = DateTime.fromISO(isoDate);
  if (!date.isValid || !reference.isValid) return null;
  const day = ({ year, month, day: dayOfMonth }: DateTime) => Date.UTC(year, month - 1, dayOfMonth);
  return Math.round((day(reference) - day(date)) / DAY);
}

interface Source<Dated> {
  /** In any order. */
  all(): readonly Dated[];
  today(): DateTime;
  ageText(days: number): string;
}

/** Picks one of the maps of the last 30 days by its date. */
export class DateSlider<Dated extends { date: string }> {
  /** 1 is today, 0 is 30 days back. */
  value = 1;

  constructor(readonly source: Source<Dated>) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  setValue(value: number) {
    this.value = value;
  }

  private ageOf({ date }: Dated) {
    return calendarDayDiffFromIsoDate(date, this.source.today());
  }

  /** Those that the slider reaches, each with its place on it. */
  private get reachable() {
    return this.source.all().flatMap((item) => {
      const age = this.ageOf(item);
      return age !== null && age >= 0 && age <= DAYS ? [{ item, age, tick: 1 - age / DAYS }] : [];
    });
  }
  /** There is something, but nothing that the slider reaches. */
  get isOutOfReach() {
    return this.source.all().length > 0 && this.reachable.length === 0;
  }

  get ticks() {
    return this.reachable.map(({ tick }) => tick);
  }
  /**
   * The nearest tick at or before the slider's day, or else the oldest one; -1 without ticks. The day is a whole one:
   * a finger on a tick is hardly ever exactly there.
   */
  get selectedTick() {
    const daysBack = Math.round((1 - this.value) * DAYS);
    const reached = this.reachable.filter(({ age }) => age >= daysBack).map(({ tick }) => tick);
    return this.ticks.indexOf(reached.length ? Math.max(...reached) : Math.min(...this.ticks));
  }
  /** From the selected tick to the next newer one. */
  get highlight() {
    const start = this.ticks[this.selectedTick];
    return start === undefined ? null : { start, end: Math.min(1, ...this.ticks.filter((tick) => tick > start)) };
  }

  get selected(): Dated | null {
    return this.reachable[this.selectedTick]?.item ?? null;
  }
  /** In days. */
  get age() {
    return this.reachable[this.selectedTick]?.age ?? null;
  }
  get dateText() {
    return this.selected && DateTime.fromISO(this.selected.date).toFormat('MMM d');
  }
  get ageText() {
    return this.age === null ? null : this.source.ageText(this.age);
  }
}
