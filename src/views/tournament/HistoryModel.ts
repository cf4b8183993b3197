import { makeAutoObservable, reaction, runInAction } from 'mobx';
import type { TournamentEvent } from '@/services/TournamentAuditDatabase';
import type { TournamentAuditStore } from '@/stores/TournamentAuditStore';

const PAGE_SIZE = 25;

/** The pages of the history that have been read so far, the newest entries first. */
export class HistoryModel {
  events: TournamentEvent[] = [];
  /** The first page is on its way. Until it comes, what was shown stays. */
  isLoading = false;
  isLoadingMore = false;
  hasMore = true;
  /** Counts the fresh starts: a page of an earlier one is dropped. */
  private run = 0;

  constructor(private readonly store: TournamentAuditStore) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  get isFiltered() {
    const { store } = this;
    return (
      store.tournamentFilterStartDate !== null ||
      store.tournamentFilterEndDate !== null ||
      !store.tournamentFilterShowAppOpens ||
      !store.tournamentFilterShowModeToggles
    );
  }

  /** Reads the first page now and whenever the filter changes; returns what ends that. */
  activate() {
    const { store } = this;
    return reaction(
      () => [
        store.tournamentFilterStartDate,
        store.tournamentFilterEndDate,
        store.tournamentFilterShowAppOpens,
        store.tournamentFilterShowModeToggles,
      ],
      () => void this.load(),
      { fireImmediately: true },
    );
  }

  async load() {
    this.isLoading = true;
    const run = ++this.run;
    const { length: shown } = this.events;
    const events = await this.store.getHistoryPaginated(PAGE_SIZE, 0);
    if (run !== this.run) return;
    runInAction(() => {
      this.events = events;
      this.hasMore = events.length === PAGE_SIZE;
      this.isLoading = false;
      this.isLoadingMore = false;
    });
    // The list asks for more only when its length has changed.
    if (events.length === shown) await this.loadMore();
  }

  async loadMore() {
    if (this.isLoading || this.isLoadingMore || !this.hasMore) return;
    this.isLoadingMore = true;
    const { run } = this;
    const events = await this.store.getHistoryPaginated(PAGE_SIZE, this.events.length);
    if (run !== this.run) return;
    // Entries written meanwhile have pushed some of the last page into this one.
    const lastShown = this.events.at(-1)?.id;
    const older = events.slice(events.findIndex(({ id }) => id === lastShown) + 1);
    runInAction(() => {
      this.events = [...this.events, ...older];
      this.hasMore = events.length === PAGE_SIZE;
      this.isLoadingMore = false;
    });
  }

  async setMode(isEnabled: boolean) {
    const { store } = this;
    store.setTournamentModeEnabled(isEnabled);
    await (isEnabled ? store.logModeEnabled() : store.logModeDisabled());
    await this.load();
  }
}
