/*
 * Turns the store's bait entries into sorted rows for the library and opens the description of a
 * chosen one. The rows are computed from the entries and the theme, so they follow a change of
 * either without being refreshed by hand.
 */
import { makeAutoObservable } from 'mobx';
import type { Retrieve } from '@/patterns/vocabulary';
import { AppMetricTypeCode } from '@/services/metrics';
import type { UIStore } from '@/stores/ui/UIStore';
import type { SettingsScreenProps } from '@/views/settings/SettingsScreenProps';
import { SubMenuItem } from '@/views/settings/SubMenuItem';
import { assetForBaitStyle, defaultColorForBait, type BaitAsset } from '../reference/baitPictures';

export interface LibraryItem {
  style: string;
  asset: BaitAsset;
  retrieve: Retrieve | null;
}

export class BaitLibraryModel {
  constructor(readonly ui: UIStore) {
    // deep: false keeps the store as a plain reference. autoBind lets open be handed on as a bare
    // function.
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  /** By name. Baits that the app has no picture of are left out. */
  get rows(): LibraryItem[] {
    // Missing entries count as an empty list. The copy keeps sort from reordering the store's own
    // array.
    return [...(this.ui.baitEntries ?? [])]
      .sort((first, second) => first.bait.localeCompare(second.bait))
      .flatMap(({ bait: style, retrieve }) => {
        const color = defaultColorForBait(style, this.ui.uiTheme);
        // An empty array drops the bait and an array of one keeps it, so flatMap filters and maps
        // in one pass.
        return color ? [{ style, asset: assetForBaitStyle(style, color), retrieve }] : [];
      });
  }

  open({ style, retrieve }: LibraryItem, navigate: SettingsScreenProps['navigate']) {
    // Without a retrieve there is nothing to show.
    if (!retrieve) return;
    this.ui.addAppMetric(AppMetricTypeCode.BaitLibraryItemOpened, { bait: style }, null);
    navigate(SubMenuItem.BaitDescription, { bait: style, retrieve });
  }
}
