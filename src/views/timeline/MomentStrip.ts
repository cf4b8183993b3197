import { DateTime } from 'luxon';
import { makeAutoObservable, reaction } from 'mobx';
import { DEFAULT_ZONE } from '@/lakes/lakeZone';
import type { RootStore } from '@/stores/RootStore';
import { Panels } from '@/stores/panels';
import { Route } from '@/stores/ui/vocabulary';
import { getScrollOffsetFromTimestamp, type TimeScale } from './timeScale';

/** The strip moves only for times that are farther from where it stands than this. */
const TOLERANCE = 2 * 60_000;

/**
 * Ties a strip over the map to the selected moment: what the user drags under the line is shown at once and selected
 * when the strip rests, and the strip goes where others select.
 */
export class MomentStrip {
  /** The time to which the strip last went. */
  private followedTime: number;
  /** Whether the user has moved the strip and the moment isn't selected yet. */
  private isHeld = false;

  private moveTo: (x: number, isAnimated: boolean) => void = () => undefined;

  constructor(
    readonly stores: Pick<RootStore, 'uiStore' | 'mapStore'>,
    private readonly getScale: () => TimeScale,
  ) {
    this.followedTime = stores.mapStore.selectedMapTimestamp;
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  get scale() {
    return this.getScale();
  }

  get now() {
    return this.stores.uiStore.timelineReferenceNow.toMillis();
  }

  get zone() {
    return this.stores.uiStore.lakeZone ?? DEFAULT_ZONE;
  }

  /** The start of today, or of the past day that the user looks back at. */
  get today() {
    return this.stores.uiStore.timelineReferenceDayStartMillisForZone(this.zone);
  }

  get selectedTime() {
    return this.stores.mapStore.selectedMapTimestamp;
  }

  get selectedOffset() {
    return getScrollOffsetFromTimestamp(this.scale, this.selectedTime);
  }

  /** For those who can't see the strip. */
  get selectedText() {
    return DateTime.fromMillis(this.selectedTime, { zone: this.zone }).toFormat('cccc, MMMM d, h:mm a');
  }

  /** The weather's own timeline has the say. */
  get isPassive() {
    const { activeTab, activePanel } = this.stores.uiStore;
    return activeTab === Route.Weather || activePanel === Panels.WEATHER_MODAL;
  }

  /** Starts to follow what others select; returns what ends it. */
  activate(moveTo: MomentStrip['moveTo']) {
    this.moveTo = moveTo;
    const { mapStore } = this.stores;
    const stops = [
      reaction(() => [mapStore.selectedMapTimestamp, mapStore.isTimelineScrubbing], this.follow, {
        fireImmediately: true,
      }),
      // The same moment lies elsewhere on another scale.
      reaction(
        () => [this.isPassive, this.scale],
        () => this.goToSelected(false),
      ),
      reaction(() => this.isPassive, this.commitHeldTime),
    ];
    return () => {
      for (const stop of stops) stop();
      this.commitHeldTime();
    };
  }

  private follow() {
    const { selectedMapTimestamp, isTimelineScrubbing } = this.stores.mapStore;
    if (isTimelineScrubbing) return;
    this.isHeld = false;
    if (Math.abs(selectedMapTimestamp - this.followedTime) > TOLERANCE) this.goToSelected(true);
  }

  private goToSelected(isAnimated: boolean) {
    const { selectedMapTimestamp, isTimelineScrubbing } = this.stores.mapStore;
    if (isTimelineScrubbing || this.isPassive) return;
    this.followedTime = selectedMapTimestamp;
    this.moveTo(this.selectedOffset, isAnimated);
  }

  begin() {
    this.isHeld = true;
    this.stores.uiStore.previewTimestamp(this.selectedTime);
  }

  /** Lets the map show a time that isn't selected yet. */
  preview(time: number) {
    if (this.isHeld) this.stores.uiStore.previewTimestamp(time);
  }

  /** Selects the time on which the strip came to rest. */
  commit(time: number) {
    if (!this.isHeld) return;
    this.isHeld = false;
    this.followedTime = time;
    this.stores.uiStore.updateSelectedTimestamp(time);
  }

  /** The strip can't come to rest when it goes away, or when the weather opens, while it still glides. */
  private commitHeldTime() {
    this.commit(this.stores.mapStore.timelinePreviewTimestamp);
  }

  backToNow() {
    this.isHeld = false;
    this.followedTime = this.now;
    this.moveTo(getScrollOffsetFromTimestamp(this.scale, this.now), false);
    this.stores.uiStore.followClock();
  }
}
