import { observer } from 'mobx-react-lite';
import { useState, type ReactNode } from 'react';
import { Image, StyleSheet, View, type ImageSourcePropType, type StyleProp, type ViewStyle } from 'react-native';
import { mapLayers } from '@/stores/mapLayers';
import { Basemap } from '@/stores/mapVocabulary';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Icon } from '@/theme/controls/Icon';
import { SegmentedControl } from '@/theme/controls/SegmentedControl';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { ImageAssets } from '@/theme/images';
import { themedPicture } from '@/theme/images/themedPicture';
import { basemapOptions, imageForBasemapButton, type LayerOption } from './layerOptions';
import { LayerOptionsContentVM } from './LayerOptionsContentVM';

const segments = ['Layers', 'Basemaps'];

export const LayerOptionsContentView = observer(function LayerOptionsContentView() {
  const stores = useStores();
  const { uiStore, deviceStore } = stores;
  const { colors, safeAreaInsets } = uiStore;
  const { isTablet } = deviceStore;
  const [vm] = useState(() => new LayerOptionsContentVM(stores));
  const [phoneTabIndex, setPhoneTabIndex] = useState(0);

  return (
    <View style={[styles.content, isTablet ? styles.onTablet : { paddingBottom: safeAreaInsets.bottom + 10 }]}>
      <View style={styles.segments}>
        <SegmentedControl
          segments={segments}
          currentIndex={phoneTabIndex}
          onChange={setPhoneTabIndex}
          availableSegmentsWrapper={[styles.track, { backgroundColor: colors.segmentedControlBg }]}
          tileStyle={[styles.tile, { backgroundColor: colors.vibrantBlue }]}
          activeTextStyle={[styles.activeText, { color: colors.white }]}
          inactiveTextStyle={[styles.inactiveText, { color: colors.textSecondary }]}
          pressableWrapper={styles.segment}
        />
      </View>
      {phoneTabIndex === 0 ? <LayerGrid vm={vm} /> : <BasemapList vm={vm} />}
    </View>
  );
});

const LayerGrid = observer(function LayerGrid({ vm }: { vm: LayerOptionsContentVM }) {
  const { colors, selectedBasemap } = useStores().uiStore;
  const isSatelliteOnly = selectedBasemap === Basemap.SatelliteOnly;
  return (
    <>
      {isSatelliteOnly && (
        <FixedText style={[styles.notice, { color: colors.vibrantBlue, backgroundColor: colors.vibrantBlueAlphaTen }]}>
          You have the Satellite Only basemap selected. You can tap on any option here to see the layers again.
        </FixedText>
      )}
      <FixedText role="heading" style={[styles.title, { color: colors.textPrimary }]}>
        {vm.phoneLayersSectionTitle}
      </FixedText>
      <View role="radiogroup" style={[styles.grid, isSatelliteOnly && styles.faded]}>
        {vm.options.map((option) => (
          <LayerButton key={option.layer} vm={vm} option={option} />
        ))}
      </View>
    </>
  );
});

const LayerButton = observer(function LayerButton({ vm, option }: { vm: LayerOptionsContentVM; option: LayerOption }) {
  const { uiStore, mapStore, deviceStore } = useStores();
  const { colors, uiTheme } = uiStore;
  const { isLow, isTablet, mapSheetWidth } = deviceStore;
  const isFixed = isTablet && !isLow;
  const { layer, enabled } = option;
  const { title, picture } = mapLayers[layer];
  const isLocked = vm.isLocked(option);
  const status = isLocked ? ', locked by tournament mode' : enabled ? '' : ', not available';
  const width = isFixed ? 112 : (mapSheetWidth - 40) / 3;
  return (
    <TouchableScale
      role="radio"
      aria-label={title + status}
      aria-checked={layer === mapStore.selectedMapLayer}
      activeScale={isLocked ? 1 : 0.96}
      onPress={() => vm.pressLayer(option)}
      style={[styles.layer, { width }]}
    >
      <Choice
        image={picture && themedPicture(picture, uiTheme)}
        name={title}
        isSelected={layer === mapStore.selectedMapLayer}
        imageHeight={isFixed ? 54 : (mapSheetWidth - 240) / 3}
        // Still legible: a press on it says why.
        nameStyle={{ marginTop: 5, opacity: enabled ? 1 : 0.65 }}
      >
        {!enabled && <View style={[styles.veil, { backgroundColor: colors.panelTertiary, opacity: 0.7 }]} />}
        {isLocked && (
          <>
            <View style={[styles.veil, { backgroundColor: colors.panelQuaternary, opacity: 0.8 }]} />
            <View style={[styles.lock, { backgroundColor: colors.panelPrimary }]}>
              <Icon source={ImageAssets.tournamentCup} color={colors.textPrimary} style={styles.cup} />
            </View>
          </>
        )}
      </Choice>
    </TouchableScale>
  );
});

const BasemapList = observer(function BasemapList({ vm }: { vm: LayerOptionsContentVM }) {
  const { colors, selectedBasemap, uiTheme } = useStores().uiStore;
  return (
    <View role="radiogroup" style={styles.list}>
      {basemapOptions.map((option) => (
        <TouchableScale
          key={option.type}
          role="radio"
          aria-label={option.name}
          aria-checked={option.type === selectedBasemap}
          activeScale={0.96}
          onPress={() => vm.selectBasemap(option)}
          style={styles.basemap}
        >
          <View style={styles.basemapChoice}>
            <Choice
              image={imageForBasemapButton(option.type, uiTheme)}
              name={option.name}
              isSelected={option.type === selectedBasemap}
              imageHeight={54}
              nameStyle={{ marginTop: 8 }}
            />
          </View>
          <FixedText style={[styles.description, { color: colors.textPrimary }]}>
            {option.description}
            {option.descriptionBold && <FixedText style={styles.bold}>{option.descriptionBold}</FixedText>}
          </FixedText>
        </TouchableScale>
      ))}
    </View>
  );
});

/** A framed picture over its name; both turn blue when selected. */
const Choice = observer(function Choice({
  image,
  name,
  isSelected,
  imageHeight,
  nameStyle,
  children,
}: {
  image: ImageSourcePropType | undefined;
  name: string;
  isSelected: boolean;
  imageHeight: number;
  nameStyle: { marginTop: number; opacity?: number };
  /** Lies over the picture. */
  children?: ReactNode;
}) {
  const { colors } = useStores().uiStore;
  const frame: StyleProp<ViewStyle> = { borderColor: isSelected ? colors.vibrantBlue : 'transparent' };
  return (
    <>
      <View style={[styles.frame, frame]}>
        <View style={[styles.picture, { height: imageHeight }]}>
          <Image source={image} resizeMode="cover" style={styles.image} />
          {children}
        </View>
      </View>
      <FixedText style={[styles.name, nameStyle, { color: isSelected ? colors.vibrantBlue : colors.textPrimary }]}>
        {name}
      </FixedText>
    </>
  );
});

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 8 },
  onTablet: { paddingBottom: 10 },
  segments: { width: 180, height: 34, marginBottom: 20, alignSelf: 'center' },
  track: { height: 34, borderRadius: 17 },
  tile: { borderRadius: 15 },
  // Larger to the finger than to the eye.
  segment: { height: 44, justifyContent: 'center' },
  activeText: { fontSize: 13, fontWeight: '700' },
  inactiveText: { fontSize: 13, fontWeight: '500' },
  notice: {
    marginBottom: 18,
    padding: 12,
    borderRadius: 12,
    overflow: 'hidden',
    fontSize: 14,
    lineHeight: 19,
  },
  title: { marginBottom: 20, fontSize: 14, textAlign: 'center', textTransform: 'uppercase' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', rowGap: 10 },
  faded: { opacity: 0.4 },
  layer: { alignItems: 'stretch' },
  frame: { padding: 3, borderWidth: 3, borderRadius: 15 },
  picture: { borderRadius: 10, overflow: 'hidden' },
  image: { width: '100%', height: '100%' },
  veil: StyleSheet.absoluteFill,
  lock: {
    position: 'absolute',
    top: '50%',
    left: '50%',
    width: 22,
    height: 22,
    margin: -11,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 5,
  },
  cup: { width: 15, height: 15 },
  name: { fontSize: 14, fontWeight: '700', textAlign: 'center' },
  list: { gap: 20 },
  basemap: { flexDirection: 'row', gap: 16 },
  basemapChoice: { width: 116 },
  description: { flex: 1, fontSize: 14, lineHeight: 19 },
  bold: { fontWeight: '700' },
});
