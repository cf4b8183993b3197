import { makeAutoObservable, reaction, runInAction } from 'mobx';
import { keyValue } from '@/platform/keyValue';
import { Basemap, type TournamentSeries } from './mapVocabulary';

/** The fields that are kept, each under its own name, as JSON. */
const saved = [
  'mapboxAnalyticsEnabled',
  'selectedBasemap',
  'weatherLayoutMode',
  'didInteractWithToolOptions',
  'didInteractWithWindToolOptions',
  'didInteractWithSlider',
  'didPressBestAreaDetails',
  'didInteractWithPatternOptions',
  'didInteractWithMapInfo',
  'didInteractWithFreeUserMapLayers',
  'didInteractWithBaitConditions',
  'lastInteractionWithBaitConditions',
  'didInteractWithStreamflow',
  'didInteractWithTides',
  'isDrawingToolsEnabled',
  'isAnglerLocationsEnabled',
  'isPresentationModeEnabled',
  'pinnedAnglerIds',
  'selectedTournamentSeries',
] as const satisfies (keyof SettingsStore)[];

const WRITE_DELAY = 1000;

/** The user's preferences, and which features the user has touched before. Screens assign the fields directly. */
export class SettingsStore {
  initializationPromise: Promise<void> | null = null;
  isLoaded = false;

  mapboxAnalyticsEnabled = false;
  selectedBasemap: Basemap = Basemap.Satellite;
  /** The only layout so far, whatever was stored. */
  weatherLayoutMode = 'expanded';

  didInteractWithToolOptions = false;
  didInteractWithWindToolOptions = false;
  didInteractWithSlider = false;
  didPressBestAreaDetails = false;
  didInteractWithPatternOptions = false;
  didInteractWithMapInfo = false;
  didInteractWithFreeUserMapLayers = false;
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
    makeAutoObservable(this, { initializationPromise: false }, { autoBind: true, deep: false });
  }

  async init() {
    let texts: (string | null)[];
    try {
      texts = await keyValue.getMany([...saved]);
    } catch {
      // What can't be read must not be overwritten: this run keeps the defaults and saves nothing.
      return;
    }
    runInAction(() => {
      saved.forEach((field, index) => this.restore(field, texts[index]));
      this.setWeatherLayoutMode();
    });
    saved.forEach((field) => this.saveChanges(field));
    runInAction(() => (this.isLoaded = true));
  }

  setWeatherLayoutMode(_mode?: string) {
    this.weatherLayoutMode = 'expanded';
  }

  private restore(field: (typeof saved)[number], text: string | null | undefined) {
    if (text == null) return;
    try {
      const value: unknown = JSON.parse(text);
      if (value !== null) Object.assign(this, { [field]: value });
    } catch {
      console.warn(`[SettingsStore::restore] unreadable setting: ${field}`);
    }
  }

  /** The first change schedules the write, so a burst of changes costs one. */
  private saveChanges(field: (typeof saved)[number]) {
    reaction(
      () => this[field],
      (value) => {
        keyValue.set(field, JSON.stringify(value)).catch(() => undefined);
      },
      { delay: WRITE_DELAY },
    );
  }
}
