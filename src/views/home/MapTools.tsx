import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { mapLayers, MapType } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { Gradient } from '@/theme/controls/Gradient';
import { CardText } from '@/views/shared/CardText';
import type { HomeVM } from './HomeVM';
import { MapBand, MapPreview } from './MapPreview';
import { NoDataBox, ToolCard } from './ToolCard';

interface MapToolInfo {
  layer: MapType;
  description: string;
  accent?: string | ((vm: HomeVM) => string | undefined);
  /** Always, unless it says otherwise. */
  isShown?: (vm: HomeVM) => boolean;
  /** Whether there is nothing of the day that the user looks back at. */
  hasNoData?: (vm: HomeVM) => boolean;
}

const mapTools: MapToolInfo[] = [
  {
    layer: MapType.WindEffects,
    description: 'See bank impacts, wave areas, and calm areas, and how they might change throughout the day.',
    accent: (vm) => (vm.hasNoConditions ? undefined : vm.waveImpactsDescriptionAccentText),
  },
  {
    layer: MapType.Tides,
    description: 'Track tidal movements and plan your fishing around optimal tide conditions for your area.',
    isShown: ({ stores }) => (stores.uiStore.selectedLake?.tidalAreaKey ?? null) !== null,
  },
  {
    layer: MapType.RecentSatellite,
    description: 'See recent satellite imagery of your waterbody.',
    accent: 'Updated every few days.',
    isShown: (vm) => vm.showRecentSatellite,
    hasNoData: (vm) => vm.showRecentSatelliteNoDataMessage,
  },
  {
    layer: MapType.WaterClarity,
    description: 'For the more advanced user, leverage our water clarity estimate to know before you go.',
    isShown: ({ stores }) => stores.uiStore.selectedLake?.hasTurbidityMap ?? false,
    hasNoData: (vm) => vm.showWaterClarityNoDataMessage,
  },
  {
    layer: MapType.Streamflow,
    description:
      'See forecasted flow for streams and rivers, complete with their intensity and connection points into the lake.',
  },
  {
    layer: MapType.AnnualAverageFlow,
    description: 'Know where the sneaky hidden spots are on your lake that gather fish.',
  },
];

/** A card for each layer of the map that needs no species. */
export const MapTools = observer(function MapTools({ vm }: { vm: HomeVM }) {
  return mapTools
    .filter(({ isShown }) => isShown?.(vm) ?? true)
    .map((tool) => <MapToolCard key={tool.layer} vm={vm} tool={tool} />);
});

const MapToolCard = observer(function MapToolCard({ vm, tool }: { vm: HomeVM; tool: MapToolInfo }) {
  const { layer, description, accent, hasNoData } = tool;
  return (
    <ToolCard
      tool={layer}
      description={description}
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
