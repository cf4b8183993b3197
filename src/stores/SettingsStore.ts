import { makeAutoObservable, runInAction } from 'mobx';
import { settingKeys } from '@/platform/StorageKey';
import { Basemap, type TournamentSeries } from './mapVocabulary';
import { savedFields } from './savedFields';

/** The user's preferences, and which features the user has touched before. Screens assign the fields directly. */
export class SettingsStore {
  initializationPromise: Promise<void> | null = null;
  isLoaded = false;

  mapboxAnalyticsEnabled = false;
  selectedBasemap: Basemap = Basemap.Satellite;

  didInteractWithStreamflow = false;
  didInteractWithTides = false;
  didInteractWithBaitConditions = false;
  /** Milliseconds since the epoch. */
  lastInteractionWithBaitConditions = 0;

  isDrawingToolsEnabled = false;
  isAnglerLocationsEnabled = false;
  isPresentationModeEnabled = false;
  /** Off at every start. */
  showAnglerLocations = false;
  pinnedAnglerIds: string[] = [];
  selectedTournamentSeries: TournamentSeries | null = null;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  async init() {
    const isRead = await savedFields(this, settingKeys);
    runInAction(() => (this.isLoaded = isRead));
  }
}
