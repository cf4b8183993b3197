import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { keys, startingWith } from '@/helpers/tables';
import { hasLayer, mapLayers, MapType, pickableLayers, type PickableLayer } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { Gradient } from '@/theme/controls/Gradient';
import { CardText } from '@/views/shared/CardText';
import type { HomeVM } from './HomeVM';
import { MapBand, MapPreview } from './MapPreview';
import { NoDataBox, ToolCard } from './ToolCard';

/** What a card does beyond showing a small map. */
interface MapCard {
  accent?: string | ((vm: HomeVM) => string | undefined);
  /** Whenever the lake may have the layer, unless it says otherwise. */
  isShown?: (vm: HomeVM) => boolean;
  /** Whether there is nothing of the day that the user looks back at. */
  hasNoData?: (vm: HomeVM) => boolean;
}

/** In their order. A layer that isn't here has a plain card after them. */
const mapCards: { [Layer in PickableLayer]?: MapCard } = {
  [MapType.WindEffects]: {
    accent: (vm) => (vm.hasNoConditions ? undefined : vm.waveImpactsDescriptionAccentText),
  },
  [MapType.Tides]: {
    isShown: ({ stores }) => (stores.uiStore.selectedLake?.tidalAreaKey ?? null) !== null,
  },
  [MapType.RecentSatellite]: {
    accent: 'Updated every few days.',
    isShown: (vm) => vm.showRecentSatellite,
    hasNoData: (vm) => vm.showRecentSatelliteNoDataMessage,
  },
  [MapType.WaterClarity]: {
    isShown: ({ stores }) => stores.uiStore.selectedLake?.hasTurbidityMap ?? false,
    hasNoData: (vm) => vm.showWaterClarityNoDataMessage,
  },
  [MapType.Streamflow]: {},
  [MapType.AnnualAverageFlow]: {},
};
/** Advice, which depends on the species, has cards of its own. */
const layers = startingWith(
  keys(mapCards),
  pickableLayers.filter((layer) => !mapLayers[layer].isAdvice),
);

/** A card for each layer of the map that needs no species. */
export const MapTools = observer(function MapTools({ vm }: { vm: HomeVM }) {
  return layers
    .filter((layer) => mapCards[layer]?.isShown?.(vm) ?? hasLayer(vm.stores.uiStore.selectedLakeMaps, layer) !== false)
    .map((layer) => <MapToolCard key={layer} vm={vm} layer={layer} />);
});

const MapToolCard = observer(function MapToolCard({ vm, layer }: { vm: HomeVM; layer: PickableLayer }) {
  const { accent, hasNoData }: MapCard = mapCards[layer] ?? {};
  return (
    <ToolCard
      tool={layer}
      accent={typeof accent === 'function' ? accent(vm) : accent}
      onPress={() => vm.onMapSelected(layer)}
      onPressInfo={() => vm.openMapInfo(layer)}
    >
      {hasNoData?.(vm) ? (
        <NoDataBox>No data for this point in history.</NoDataBox>
      ) : (
        <>
          <MapPreview vm={vm} mapType={layer}>
            <Caption vm={vm} layer={layer} />
          </MapPreview>
          {layer === MapType.WaterClarity && <ClarityBar />}
        </>
      )}
    </ToolCard>
  );
});

/** The wind, or how old the map is. */
const Caption = observer(function Caption({ vm, layer }: { vm: HomeVM; layer: MapType }) {
  const { uiStore, mapStore } = useStores();
  if (layer === MapType.WindEffects) {
    if (!uiStore.weatherForDays) return null;
    const { speed, gust } = vm.windEffectsText;
    return (
      <MapBand>
        <CardText isQuiet style={[styles.speed, { color: uiStore.colors.textPrimary }]}>
          {speed}
        </CardText>
        {gust && (
          <CardText isQuiet style={styles.small}>
            {gust}
          </CardText>
        )}
      </MapBand>
    );
  }
  // Until the answer for a lake, the dates are those of the last one.
  const satelliteAge = !vm.isSatelliteUnknown && mapStore.recentSatelliteSlider.ageText;
  const clarityAge = layer === MapType.WaterClarity && uiStore.waterClaritySlider.ageText;
  const age = layer === MapType.RecentSatellite ? satelliteAge : clarityAge;
  if (!age) return null;
  return (
    <MapBand>
      <CardText isQuiet style={[styles.small, { color: uiStore.colors.textPrimary }]}>
        {age}
      </CardText>
    </MapBand>
  );
});

/** From clear to dirty; only what the lake's water holds stays bright. */
const ClarityBar = observer(function ClarityBar() {
  const { uiStore } = useStores();
  const { colors, mapColors, minWaterClaritySliderWidth, maxWaterClaritySliderWidth } = uiStore;
  if (uiStore.minWaterClarity === null || uiStore.maxWaterClarity === null) return null;
  const cover = { backgroundColor: colors.panelPrimary };
  return (
    <Gradient aria-hidden css={mapLayers[MapType.WaterClarity].legend!.bar(colors, mapColors)} style={styles.clarity}>
      <View style={[styles.cover, cover, { left: 0, width: minWaterClaritySliderWidth as `${number}%` }]} />
      <View style={[styles.cover, cover, { right: 0, width: maxWaterClaritySliderWidth as `${number}%` }]} />
    </Gradient>
  );
});

const styles = StyleSheet.create({
  speed: { fontSize: 16, fontWeight: '700' },
  small: { fontSize: 12 },
  clarity: { height: 12, marginTop: 10, borderRadius: 6, overflow: 'hidden', pointerEvents: 'none' },
  cover: { position: 'absolute', top: 0, bottom: 0, opacity: 0.8 },
});
