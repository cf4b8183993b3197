/*
 * Draws the map with its overlay on top inside one observer, so a change of base map or layer
 * renders again; on the satellite-only base map the layer is null whatever is selected.
 */
import { observer } from 'mobx-react-lite';
import { Basemap, MapContainerType, MapTool, WaveImpactsTool } from '@/stores/mapVocabulary';
import { useStores } from '@/stores/StoresContext';
import { MapOverlay } from './MapOverlay';
import { MapView } from './MapView';

/** The Map tab. */
export const MapScreen = observer(function MapScreen() {
  const { uiStore, mapStore } = useStores();
  return (
    <>
      <MapView
        containerType={MapContainerType.MapPanel}
        mapType={uiStore.selectedBasemap === Basemap.SatelliteOnly ? null : mapStore.selectedMapLayer}
        waterClarityTool={MapTool.Overview}
        windEffectsTool={WaveImpactsTool.Overview}
      />
      <MapOverlay />
    </>
  );
});
