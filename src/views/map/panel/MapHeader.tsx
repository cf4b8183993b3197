import { observer } from 'mobx-react-lite';
import { StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { mapLayers } from '@/stores/mapLayers';
import { Basemap } from '@/stores/mapVocabulary';
import { useStores } from '@/stores/StoresContext';
import { TooltipAnchor } from '@/views/shared/TooltipAnchor';
import { FixedText } from '@/theme/controls/FixedText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { LakeNameFancyHeader, LakeNameHeader } from '@/views/shared/LakeNameHeader';
import { SkyAndDay } from '@/views/shared/SkyAndDay';
import type { MapPanelVM } from '../MapPanelVM';
import { basemapNameForType } from '../sheets/layerOptions/layerOptions';
import { Plate } from '../tools/Plate';
import { AnglerTool, DrawingTools } from './DrawingTools';

/** The lake, its sky and the day, and the choice of what the map shows. */
export const MapHeader = observer(function MapHeader({ vm }: { vm: MapPanelVM }) {
  const { uiStore, mapStore, settingsStore, deviceStore } = useStores();
  const { isLow } = deviceStore;
  const { isFancyTitleModeEnabled, selectedBait, selectedBasemap } = uiStore;
  const isAdvice = vm.shownLayer !== null && mapLayers[vm.shownLayer].isAdvice;
  return (
    <View style={styles.through} onLayout={({ nativeEvent }) => vm.cover({ header: nativeEvent.layout.height })}>
      <View style={styles.header}>
        <View style={[styles.title, !isFancyTitleModeEnabled && styles.plainTitle, isLow && styles.shortTitle]}>
          {isFancyTitleModeEnabled ? <LakeNameFancyHeader /> : <LakeNameHeader isOverMap />}
        </View>
        <View style={styles.right}>
          <MapWeatherDateHeader vm={vm} />
          <TooltipAnchor of="mapLayers">
            <Choice
              label="Map layers"
              icon={ImageAssets.layers}
              value={
                selectedBasemap === Basemap.SatelliteOnly
                  ? basemapNameForType(selectedBasemap)
                  : mapLayers[mapStore.selectedMapLayer].title
              }
              isLoud
              width={150}
              onPress={vm.openLayerOptions}
            />
          </TooltipAnchor>
        </View>
      </View>
      {isAdvice && (
        <View style={[styles.options, isLow && styles.stacked]}>
          <Choice
            label="Bait filter"
            icon={ImageAssets.bait}
            value={selectedBait ?? 'Any Bait'}
            isOn={selectedBait !== null}
            width={130}
            onPress={vm.openBaitFilter}
          />
          <TooltipAnchor of="patternOptions">
            <Choice
              label="Pattern options"
              icon={ImageAssets.options}
              value={vm.seasonText}
              width={120}
              onPress={vm.openPatternOptions}
            />
          </TooltipAnchor>
        </View>
      )}
      <View style={[styles.tools, isLow && styles.besideHeader]}>
        {settingsStore.isAnglerLocationsEnabled && <AnglerTool vm={vm} />}
        {settingsStore.isDrawingToolsEnabled && <DrawingTools />}
      </View>
    </View>
  );
});

interface ChoiceProps {
  label: string;
  icon: ImageSourcePropType;
  value: string;
  isLoud?: boolean;
  /** The choice narrows what the map shows. */
  isOn?: boolean;
  width: number;
  onPress(): void;
}

/** Names what is chosen, and leads to the other choices. */
const Choice = observer(function Choice({ label, icon, value, isLoud, isOn, width, onPress }: ChoiceProps) {
  const { colors } = useStores().uiStore;
  const color = isOn ? colors.vibrantBlue : colors.textPrimary;
  return (
    <TouchableScale aria-label={`${label}: ${value}`} activeScale={0.96} onPress={onPress}>
      <Plate style={[styles.choice, { width }]}>
        <Icon source={icon} color={color} style={styles.icon} />
        <FixedText numberOfLines={2} style={[styles.text, isLoud && styles.loud, { color }]}>
          {value}
        </FixedText>
        <Icon source={ImageAssets.selectArrows} color={colors.textPrimary} style={styles.arrows} />
      </Plate>
    </TouchableScale>
  );
});

const MapWeatherDateHeader = observer(function MapWeatherDateHeader({ vm }: { vm: MapPanelVM }) {
  const { colors } = useStores().uiStore;
  const { dateHeaderText, dayHeaderText, isOverImagery, weatherHeader } = vm;
  return (
    <View style={styles.weather}>
      <SkyAndDay
        sky={weatherHeader}
        day={dayHeaderText}
        date={dateHeaderText}
        textStyle={[
          styles.day,
          { color: isOverImagery ? colors.offWhite : colors.textSecondary },
          isOverImagery && styles.shadow,
        ]}
        blankStyle={{ backgroundColor: isOverImagery ? colors.white : colors.textSecondary, opacity: 0.2 }}
        onPress={vm.openWeatherPanel}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  through: { pointerEvents: 'box-none' },
  header: { flexDirection: 'row', justifyContent: 'space-between', pointerEvents: 'box-none' },
  title: { flex: 1, pointerEvents: 'box-none' },
  plainTitle: { flexDirection: 'row' },
  // In low windows notices stand beside it.
  shortTitle: { flexGrow: 0, flexBasis: '35%' },
  right: { width: 170, alignItems: 'flex-end', gap: 10, paddingRight: 10, pointerEvents: 'box-none' },
  options: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: 8,
    marginTop: 8,
    paddingRight: 10,
    pointerEvents: 'box-none',
  },
  stacked: { flexDirection: 'column', alignItems: 'flex-end' },
  tools: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    alignItems: 'flex-start',
    gap: 8,
    marginTop: 8,
    paddingRight: 10,
    pointerEvents: 'box-none',
  },
  besideHeader: { position: 'absolute', top: 55, right: 165, flexDirection: 'column-reverse', alignItems: 'flex-end' },

  choice: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 7, paddingHorizontal: 8 },
  icon: { width: 22, height: 22 },
  text: { flex: 1, fontSize: 12, fontWeight: '700' },
  loud: { letterSpacing: -0.5, textTransform: 'uppercase' },
  arrows: { width: 14, height: 14, opacity: 0.3 },

  weather: { paddingRight: 10, pointerEvents: 'box-none' },
  day: { fontWeight: '800' },
  shadow: { textShadowColor: 'rgba(0, 0, 0, 0.75)', textShadowOffset: { width: 0, height: 1 }, textShadowRadius: 2 },
});
