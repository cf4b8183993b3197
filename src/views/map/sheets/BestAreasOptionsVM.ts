import { computed, makeAutoObservable } from 'mobx';
import type { BestAreaOptionSet, WaveImpactsLayer } from '@/stores/mapVocabulary';
import type { UIStore } from '@/stores/ui/UIStore';

export type EddyLevel = keyof BestAreaOptionSet['eddyLevels'];

/** Keeps two levels apart. */
const HAIR = 0.0001;

/** Sets a level, and moves the others out of its way. */
export function withEddyLevel({ low, medium, high }: BestAreaOptionSet['eddyLevels'], level: EddyLevel, value: number) {
  if (level === 'low') {
    const above = value > medium ? value + HAIR : medium;
    return { low: value, medium: above, high: above > high ? above + HAIR : high };
  }
  const lowered = (other: number) => (other > value ? value - HAIR : other);
  return level === 'medium'
    ? { low: lowered(low), medium: value, high: value > high ? value + HAIR : high }
    : { low: lowered(low), medium: lowered(medium), high: value };
}

/** What the wave impacts are drawn from, in place of the forecast or beside it. */
export class BestAreasOptionsVM {
  constructor(readonly ui: UIStore) {
    makeAutoObservable(this, { switches: computed.struct }, { autoBind: true, deep: false });
  }

  get options() {
    return this.ui.bestAreasOptions;
  }
  /** All but the levels, so that a finger on one of them doesn't draw the whole sheet anew. */
  get switches() {
    const { layer, windEnabled, bankWavesEnabled, eddyLevelsEnabled } = this.options;
    return { layer, windEnabled, bankWavesEnabled, eddyLevelsEnabled };
  }
  private change(change: Partial<BestAreaOptionSet>) {
    this.ui.bestAreasOptions = { ...this.options, ...change };
  }

  toggleLayer(layer: WaveImpactsLayer) {
    this.change({ layer: { ...this.options.layer, [layer]: !this.options.layer[layer] } });
  }
  toggleWind() {
    this.change({ windEnabled: !this.options.windEnabled });
  }
  toggleBankWaves() {
    this.change({ bankWavesEnabled: !this.options.bankWavesEnabled });
  }
  toggleEddyLevels() {
    this.change({ eddyLevelsEnabled: !this.options.eddyLevelsEnabled });
  }

  setBestAreasWindSpeed(speed: number) {
    this.change({ wind: { ...this.options.wind, speed } });
  }
  setBestAreasWindDirection(direction: number) {
    this.change({ wind: { ...this.options.wind, direction } });
  }
  setEddyLevel(level: EddyLevel, value: number) {
    this.change({ eddyLevels: withEddyLevel(this.options.eddyLevels, level, value) });
  }
}
