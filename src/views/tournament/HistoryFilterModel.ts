import { DateTime } from 'luxon';
import { makeAutoObservable } from 'mobx';
import type { TournamentAuditStore } from '@/stores/TournamentAuditStore';

const isSameDate = (first: DateTime | null, second: DateTime | null) =>
  first && second ? first.equals(second) : first === second;

/** A draft of the history's filter, taken over as a whole or not at all. */
export class HistoryFilterModel {
  showModeToggles: boolean;
  showAppOpens: boolean;
  /** Both days are set or neither. */
  startDate: DateTime | null;
  endDate: DateTime | null;
  isCalendarShown = false;

  constructor(private readonly store: TournamentAuditStore) {
    this.showModeToggles = store.tournamentFilterShowModeToggles;
    this.showAppOpens = store.tournamentFilterShowAppOpens;
    this.startDate = store.tournamentFilterStartDate;
    this.endDate = store.tournamentFilterEndDate;
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  get isKindSelected() {
    return this.showModeToggles || this.showAppOpens;
  }

  get canApply() {
    const { store } = this;
    const isUnchanged =
      this.showModeToggles === store.tournamentFilterShowModeToggles &&
      this.showAppOpens === store.tournamentFilterShowAppOpens &&
      isSameDate(this.startDate, store.tournamentFilterStartDate) &&
      isSameDate(this.endDate, store.tournamentFilterEndDate);
    return this.isKindSelected && !isUnchanged;
  }

  get rangeText() {
    const { startDate, endDate } = this;
    return startDate && endDate ? `${dayText(startDate)} - ${dayText(endDate)}` : 'Select date range';
  }

  toggleModeToggles() {
    this.showModeToggles = !this.showModeToggles;
  }

  toggleAppOpens() {
    this.showAppOpens = !this.showAppOpens;
  }

  setStartDate(date: DateTime | null) {
    this.startDate = date;
  }

  setEndDate(date: DateTime | null) {
    this.endDate = date;
  }

  clearDates() {
    this.startDate = null;
    this.endDate = null;
  }

  openCalendar() {
    const today = DateTime.now().startOf('day');
    this.startDate ??= today;
    this.endDate ??= today;
    this.isCalendarShown = true;
  }

  closeCalendar() {
    this.isCalendarShown = false;
  }

  apply() {
    const { store } = this;
    store.setTournamentFilterShowAppOpens(this.showAppOpens);
    store.setTournamentFilterShowModeToggles(this.showModeToggles);
    store.setTournamentFilterStartDate(this.startDate);
    store.setTournamentFilterEndDate(this.endDate);
  }
}

export const dayText = (date: DateTime) => date.setLocale('en-US').toFormat('MMM d, yyyy');
