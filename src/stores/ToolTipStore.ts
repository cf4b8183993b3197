import { makeAutoObservable } from 'mobx';
import type { MapStore } from './MapStore';
import type { UIStore } from './ui/UIStore';

/** What the steps of a tooltip sequence work with. */
export interface TooltipContext {
  uiStore: UIStore;
  mapStore: MapStore;
}

/** The guided tooltips: which one shows, and which the user has seen. */
export class ToolTipStore {
  activeTooltipId: string | null = null;
  /** Whether the sequence that shows has started by itself, for which feature, and where in it the user is. */
  isAutoInvokedSequence = false;
  currentAutoInvokedFeature: string | null = null;
  currentAutoInvokedTooltipIndex = 0;
  /** By tooltip id, for tooltips outside the features' own sequences. */
  nonCoreTooltipsSeen: Readonly<Record<string, boolean>> = {};

  /** The two stores need each other; this one is built first. */
  uiStore: UIStore | null = null;
  initializationPromise: Promise<void> | null = null;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  get isAnyTooltipShowing(): boolean {
    return this.activeTooltipId !== null;
  }

  setUIStore(uiStore: UIStore): void {
    this.uiStore = uiStore;
  }

  getContext(): TooltipContext {
    if (!this.uiStore?.mapStore) {
      throw new Error('[ToolTipStore] getContext called before setUIStore - check initialization order');
    }
    return { uiStore: this.uiStore, mapStore: this.uiStore.mapStore };
  }

  /** Ends a tooltip, unless another one has taken its place. */
  hideTooltip(id: string): void {
    if (this.activeTooltipId === id) this.activeTooltipId = null;
  }

  /** Restores what the user has seen. Never rejects. */
  async init(): Promise<void> {}

  // Each starts its sequence unless the user has seen it. `isModal`: on the sheet instead of the tab.
  tryAutoInvokeGenerationReleases(_isModal: boolean): void {}
  tryAutoInvokeBaitTool(): void {}
  tryAutoInvokeWeather(_isModal: boolean): void {}
  tryAutoInvokeChartModal(): void {}

  /**
   * Starts a feature's sequence for a user who asks for it. `skipResetBounds`: the map is where it should be.
   * `isModal`: on the sheet instead of the tab.
   */
  startFeatureSequence(_feature: string, _options?: { skipResetBounds?: boolean; isModal?: boolean }): void {}

  /** Ends a sequence of the tabs when the sheet of another feature covers them. */
  clearNonModalTooltipsForModal(_feature: string): void {}
  /** Goes on with the first tooltip from `index` on that the user hasn't seen. */
  showNextTooltipInAutoSequence(_feature: string, _index: number): void {}
}
