import { DateTime } from 'luxon';
import { computed, makeAutoObservable, reaction } from 'mobx';
import { MapType } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { Panels, Route } from '@/stores/ui/vocabulary';
import { createTimeline, getScrollOffsetFromTimestamp, isNearNow, type Timeline } from './timeline';
import { dayBlocks, nightBlocks, windArrows, windBars } from './timelineMarks';

/** Until the weather tells the lake's own. */
const DEFAULT_ZONE = 'UTC-6';
/** The strip moves only for times that are farther from where it stands than this. */
const TOLERANCE = 2 * 60_000;

/** The map's time: what the user drags under the line becomes the selected moment, and the strip goes where others select. */
export class TimelineVM {
  /** The time to which the strip last went. */
  private followedTime: number;
  /** Whether the user has moved the strip and the moment isn't selected yet. */
  private isHeld = false;

  private moveTo: (x: number, isAnimated: boolean) => void = () => undefined;

  constructor(readonly stores: Pick<RootStore, 'uiStore' | 'mapStore' | 'deviceStore'>) {
    this.followedTime = stores.mapStore.selectedMapTimestamp;
    makeAutoObservable(this, { timeline: computed.struct }, { autoBind: true, deep: false });
  }

  // Geometry

  get now() {
    return this.stores.uiStore.timelineReferenceNow.toMillis();
  }

  get timeline(): Timeline {
    const { uiStore, deviceStore } = this.stores;
    const zone = uiStore.selectedDayWeatherWithHistory?.localZoneName ?? DEFAULT_ZONE;
    // Clocks may change between today and the selected day. Today is the date that today's own offset says.
    const todaysZone = uiStore.todaysWeather?.localZoneName ?? zone;
    const today = DateTime.fromMillis(uiStore.timelineReferenceDayStartMillisForZone(todaysZone), { zone: todaysZone });
    return createTimeline(today.setZone(zone, { keepLocalTime: true }).toMillis(), zone, deviceStore.isTablet);
  }

  /** In milliseconds. */
  get zoneOffset() {
    const { min, zone } = this.timeline;
    return DateTime.fromMillis(min, { zone }).offset * 60_000;
  }

  /** To the middle of the strip, which fills the window's width on phones and half of it on tablets, less the margins. */
  get bookendWidth() {
    const { window, isTablet } = this.stores.deviceStore;
    return window.width / (isTablet ? 4 : 2) - 10;
  }

  get selectedTime() {
    return this.stores.mapStore.selectedMapTimestamp;
  }

  get selectedOffset() {
    return getScrollOffsetFromTimestamp(this.timeline, this.selectedTime);
  }

  /** For those who can't see the strip. */
  get selectedText() {
    return DateTime.fromMillis(this.selectedTime, { zone: this.timeline.zone }).toFormat('cccc, MMMM d, h:mm a');
  }

  // Marks

  get hasWind() {
    return this.stores.mapStore.selectedMapLayer === MapType.WindEffects;
  }

  get days() {
    const { selectedLake, isNoNavModeEnabled, isBackCastActive } = this.stores.uiStore;
    return selectedLake && dayBlocks(this.timeline, selectedLake.location, !isNoNavModeEnabled && !isBackCastActive);
  }

  get nights() {
    return nightBlocks(this.days ?? []);
  }

  get windBars() {
    return this.hasWind ? windBars(this.timeline, this.stores.uiStore.weatherForDays ?? [], this.now) : [];
  }

  get windArrows() {
    return this.hasWind ? windArrows(this.timeline, this.stores.uiStore.weatherForDays ?? [], this.now) : [];
  }

  get nowX() {
    return getScrollOffsetFromTimestamp(this.timeline, this.now);
  }

  // The selected moment

  /** The weather's own timeline has the say. */
  get isPassive() {
    const { activeTab, activePanel } = this.stores.uiStore;
    return activeTab === Route.Weather || activePanel === Panels.WEATHER_MODAL;
  }

  /** Starts to follow what others select; returns what ends it. */
  activate(moveTo: TimelineVM['moveTo']) {
    this.moveTo = moveTo;
    const { mapStore } = this.stores;
    const stops = [
      reaction(() => [mapStore.selectedMapTimestamp, mapStore.isTimelineScrubbing], this.follow, {
        fireImmediately: true,
      }),
      // The same moment lies elsewhere on another timeline.
      reaction(
        () => [this.isPassive, this.timeline],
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

  beginScrub() {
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

  /** `time` is the one under the line. */
  scrollToNowWithHaptics(time: number) {
    if (isNearNow(time, this.now)) return;
    this.moveTo(this.nowX, false);
    this.isHeld = false;
    this.followedTime = this.now;
    this.stores.uiStore.selectToday();
  }
}
