import { makeAutoObservable, runInAction } from 'mobx';
import { keyValue } from '@/platform/keyValue';
import { Basemap, type TournamentSeries } from './mapVocabulary';
import { saveChanges } from './savedFields';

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
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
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
    saveChanges(this, saved);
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
}
