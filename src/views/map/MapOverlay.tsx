import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import { mapLayers } from '@/stores/mapLayers';
import { Basemap } from '@/stores/mapVocabulary';
import { useStores } from '@/stores/StoresContext';
import { MapSubPanel } from '@/stores/ui/vocabulary';
import { FixedText } from '@/theme/controls/FixedText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { ImageAssets } from '@/theme/images';
import { TimelineComponent } from './scrubber/TimelineComponent';
import { basemapNameForType } from './sheets/layerOptions/layerOptions';
import { LayerOptionsView } from './sheets/layerOptions/LayerOptionsView';

/** The sheets that need the room of what lies over the map. */
const largeSheets: readonly (MapSubPanel | null)[] = [MapSubPanel.PatternList, MapSubPanel.LayerOptions];

/** What lies over the map of the Map tab: the choice of layers, and the time that the layer shows. */
export const MapOverlay = observer(function MapOverlay() {
  const { uiStore, mapStore, deviceStore } = useStores();
  const { activeMapSubPanel, selectedBasemap } = uiStore;
  const { window, isTablet } = deviceStore;
  const { selectedMapLayer } = mapStore;
  const isChoosing = activeMapSubPanel === MapSubPanel.LayerOptions;
  const hasRoom = !largeSheets.includes(activeMapSubPanel) || (isTablet && isChoosing);
  const hasTime = selectedBasemap !== Basemap.SatelliteOnly && mapLayers[selectedMapLayer].isTimed;

  return (
    <>
      {hasRoom && <LayersButton />}
      {hasRoom && hasTime && (
        <View key={selectedMapLayer} style={[styles.timeline, { marginHorizontal: isTablet ? window.width / 4 : 0 }]}>
          <TimelineComponent />
        </View>
      )}
      {isChoosing && <LayerOptionsView onClose={() => uiStore.closeMapSubPanel(MapSubPanel.LayerOptions)} />}
    </>
  );
});

const LayersButton = observer(function LayersButton() {
  const { uiStore, mapStore } = useStores();
  const { colors, isBackCastActive, safeAreaInsets, selectedBasemap } = uiStore;
  const name =
    selectedBasemap === Basemap.SatelliteOnly
      ? basemapNameForType(selectedBasemap)
      : mapLayers[mapStore.selectedMapLayer].title;
  return (
    <TouchableScale
      aria-label={`Map layers: ${name}`}
      activeScale={0.96}
      tension={100}
      onPress={() => runInAction(() => (uiStore.activeMapSubPanel = MapSubPanel.LayerOptions))}
      style={[
        styles.layers,
        {
          top: isBackCastActive ? 10 : safeAreaInsets.top + 10,
          backgroundColor: colors.overlayAlphaNinety,
          boxShadow: `0 0 3px ${colors.dropShadowAlphaTwenty}`,
        },
      ]}
    >
      <Image source={ImageAssets.layers} tintColor={colors.textPrimary} style={styles.layersIcon} />
      <FixedText numberOfLines={2} style={[styles.layersText, { color: colors.textPrimary }]}>
        {name}
      </FixedText>
      <Image source={ImageAssets.selectArrows} tintColor={colors.textPrimary} style={styles.arrows} />
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  timeline: { position: 'absolute', left: 10, right: 10, bottom: 10, borderRadius: 10, overflow: 'hidden' },
  layers: {
    position: 'absolute',
    right: 10,
    width: 150,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 8,
    borderRadius: 10,
  },
  layersIcon: { width: 24, height: 24 },
  layersText: { flex: 1, fontSize: 12, fontWeight: '700', letterSpacing: -0.5, textTransform: 'uppercase' },
  arrows: { width: 16, height: 16, opacity: 0.3 },
});
