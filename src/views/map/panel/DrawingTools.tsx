import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { drawingColors, DrawTool, type DrawingColor } from '@/stores/DrawingStore';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import type { MapPanelVM } from '../MapPanelVM';
import { BUTTON_SIZE, MapButton, Plate } from '../tools/Plate';

/** Hangs from the top of the screen while touches draw in place of moving the map, and ends that. */
export const DrawingNotice = observer(function DrawingNotice() {
  const { uiStore, drawingStore } = useStores();
  const { colors, safeAreaInsets } = uiStore;
  if (drawingStore.selectedDrawTool !== DrawTool.Freehand) return null;
  return (
    <Pressable
      role="button"
      aria-label="Stop drawing"
      onPress={() => drawingStore.toggleDrawTool(DrawTool.Freehand)}
      style={[styles.notice, { paddingTop: Math.max(safeAreaInsets.top, 15), backgroundColor: colors.vibrantBlue }]}
    >
      <FixedText style={[styles.noticeText, { color: colors.white }]}>Drawing</FixedText>
      <Icon source={ImageAssets.close} color={colors.white} style={styles.noticeCross} />
    </Pressable>
  );
});

/** Shows and hides the anglers that were put on the map. */
export const AnglerTool = observer(function AnglerTool({ vm }: { vm: MapPanelVM }) {
  const { showAnglerLocations } = useStores().settingsStore;
  return (
    <Plate>
      <MapButton
        label="Anglers on the map"
        icon={ImageAssets.person}
        isSelected={showAnglerLocations}
        onPress={vm.toggleAnglerVisibility}
      />
    </Plate>
  );
});

export const DrawingTools = observer(function DrawingTools() {
  const { drawingStore } = useStores();
  const { selectedDrawTool, undoEnabled, redoEnabled, clearEnabled } = drawingStore;
  return (
    <Plate style={styles.tools}>
      <MapButton
        label="Draw"
        icon={ImageAssets.drawFreehand}
        isSelected={selectedDrawTool === DrawTool.Freehand}
        onPress={() => drawingStore.toggleDrawTool(DrawTool.Freehand)}
      />
      <MapButton
        label="Undo"
        icon={ImageAssets.historyArrowBackward}
        isDisabled={!undoEnabled}
        onPress={drawingStore.undo}
      />
      <MapButton
        label="Redo"
        icon={ImageAssets.historyArrowForward}
        isDisabled={!redoEnabled}
        onPress={drawingStore.redo}
      />
      <MapButton
        label="Clear drawing"
        icon={ImageAssets.trash}
        isDisabled={!clearEnabled}
        onPress={drawingStore.clear}
      />
      {drawingColors.map((color) => (
        <Swatch key={color} color={color} />
      ))}
    </Plate>
  );
});

const colorNames: Record<DrawingColor, string> = {
  '#FF0000': 'Red',
  '#0000FF': 'Blue',
  '#00FF00': 'Green',
  '#FFFFFF': 'White',
};

const Swatch = observer(function Swatch({ color }: { color: DrawingColor }) {
  const { uiStore, drawingStore } = useStores();
  const isSelected = color === drawingStore.selectedColor;
  return (
    <TouchableScale
      aria-label={colorNames[color]}
      aria-pressed={isSelected}
      activeScale={0.96}
      onPress={() => drawingStore.setColor(color)}
      style={styles.swatch}
    >
      <View style={[styles.ring, { borderColor: isSelected ? uiStore.colors.textPrimary : 'transparent' }]}>
        <View style={[styles.disc, { backgroundColor: color, borderColor: uiStore.colors.textPrimaryAlphaTwenty }]} />
      </View>
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  notice: {
    position: 'absolute',
    top: 0,
    left: '50%',
    width: 200,
    marginLeft: -100,
    alignItems: 'center',
    paddingBottom: 8,
    borderBottomLeftRadius: 10,
    borderBottomRightRadius: 10,
  },
  noticeText: { fontSize: 20, fontWeight: '700' },
  noticeCross: { width: 20, height: 20, opacity: 0.5 },

  tools: { width: 4 * BUTTON_SIZE, flexDirection: 'row', flexWrap: 'wrap' },
  swatch: { width: BUTTON_SIZE, height: BUTTON_SIZE, alignItems: 'center', justifyContent: 'center' },
  ring: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderRadius: 18 },
  disc: { width: 26, height: 26, borderWidth: 0.5, borderRadius: 13 },
});
