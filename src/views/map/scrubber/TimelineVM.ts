import { computed, makeAutoObservable } from 'mobx';
import { MapType } from '@/stores/mapLayers';
import type { RootStore } from '@/stores/RootStore';
import { MomentStrip } from '@/views/timeline/MomentStrip';
import { clockOf, daysOf, nightsOf, plusDays, type TimeScale } from '@/views/timeline/timeScale';
import { windArrows, windBars } from './windMarks';

/** From the day before yesterday on. */
const DAYS = 9;
const PAST_DAYS = 2;

/** What the map's timeline shows: nine whole days side by side. */
export class TimelineVM {
  readonly moment: MomentStrip;

  constructor(readonly stores: Pick<RootStore, 'uiStore' | 'mapStore' | 'deviceStore'>) {
    this.moment = new MomentStrip(stores, () => this.scale);
    makeAutoObservable(this, { scale: computed.struct }, { autoBind: true, deep: false });
  }

  get scale(): TimeScale {
    const { today, zone } = this.moment;
    return {
      min: plusDays(today, -PAST_DAYS, zone),
      max: plusDays(today, DAYS - PAST_DAYS, zone),
      zone,
      width: DAYS * (this.stores.deviceStore.isTablet ? 210 : 175),
    };
  }
  get clock() {
    return clockOf(this.scale);
  }

  /** To the middle of the strip, which has a margin of 10 at each side. */
  get bookendWidth() {
    return this.stores.deviceStore.mapSheetWidth / 2 - 10;
  }

  get hasWind() {
    return this.stores.mapStore.selectedMapLayer === MapType.WindEffects;
  }

  get days() {
    const { isNoNavModeEnabled, isBackCastActive } = this.stores.uiStore;
    return daysOf(this.scale, isNoNavModeEnabled || isBackCastActive ? null : this.moment.today);
  }

  get nights() {
    const lake = this.stores.uiStore.selectedLake;
    return lake ? nightsOf(this.scale, lake.location) : [];
  }

  get windBars() {
    return this.hasWind ? windBars(this.scale, this.stores.uiStore.weatherForDays ?? [], this.moment.now) : [];
  }

  get windArrows() {
    return this.hasWind ? windArrows(this.scale, this.stores.uiStore.weatherForDays ?? [], this.moment.now) : [];
  }
}
