import { makeAutoObservable } from 'mobx';
import { AppMetricTypeCode } from '@/services/metrics';
import { mapLayers } from '@/stores/mapLayers';
import { Basemap, MapActionType } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { FLAT_PITCH } from '../../mapFraming';
import { showLayer, tellOfMissingLayer } from '../../showLayer';
import { layerOptions, type BasemapOption, type LayerOption } from './layerOptions';

/** Which layers the lake offers, and what picking one or another base map does. */
export class LayerOptionsContentVM {
  constructor(readonly stores: RootStore) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  get options() {
    return layerOptions(this.stores.uiStore.selectedLakeMaps);
  }

  get phoneLayersSectionTitle() {
    const name = this.stores.uiStore.selectedLake?.name;
    return name ? `Available Layers for ${name}` : 'Available Layers';
  }

  isLocked({ layer }: LayerOption) {
    return this.stores.tournamentAuditStore.isTournamentModeEnabled && mapLayers[layer].isAdvice === true;
  }

  pressLayer(option: LayerOption) {
    if (this.isLocked(option)) this.stores.navigationStore.navigateToSettingsScreen('TournamentMode');
    else this.selectMapLayer(option);
  }

  selectMapLayer({ layer, enabled }: LayerOption) {
    const { uiStore, mapStore } = this.stores;
    uiStore.leaveBareImagery();
    if (layer === mapStore.selectedMapLayer) return;
    const { selectedLake, selectedLakeMaps } = uiStore;
    // Until the lake's maps are known, nobody can say that it lacks one.
    if (!enabled && (selectedLakeMaps || !selectedLake)) {
      tellOfMissingLayer(this.stores, layer);
      return;
    }
    showLayer(this.stores, layer);
    const { metric } = mapLayers[layer];
    if (metric) uiStore.addAppMetric(metric, { triggerSource: 'LayerOptions' });
  }

  selectBasemap({ type }: BasemapOption) {
    const { uiStore, mapStore, settingsStore } = this.stores;
    if (type === uiStore.selectedBasemap) return;
    if (type === Basemap.Simple) mapStore.mapAction = { type: MapActionType.Tilt, pitch: FLAT_PITCH };
    settingsStore.selectedBasemap = type;
    uiStore.addAppMetric(AppMetricTypeCode.BasemapChanged, type);
  }
}
