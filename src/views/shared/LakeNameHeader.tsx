import { observer } from 'mobx-react-lite';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { AppMetricTypeCode } from '@/services/metrics';
import type { RootStore } from '@/stores/RootStore';
import { useStores } from '@/stores/StoresContext';
import { useTooltipAnchor } from './TooltipAnchor';
import { FixedText } from '@/theme/controls/FixedText';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { remap } from '@/helpers/numbers';
import { sizeForWords } from '@/theme/sizeForWords';
import { UITheme } from '@/theme/UITheme';

/** Long names get smaller letters. */
const textSizeOf = (name: string, isTablet: boolean) => (isTablet ? 26 : remap(name.length, 12, 25, 25, 18));

/** On the Map tab. */
export function showWholeLake({ uiStore, mapStore }: RootStore) {
  const bounds = uiStore.selectedLake?.bounds;
  if (!bounds) return;
  mapStore.fitMapToBounds(bounds);
  uiStore.addAppMetric(AppMetricTypeCode.MapCameraButtonPressed, { button: 'resetView' });
}

/** The selected lake, atop every tab. The icon leads to the other lakes. */
export const LakeNameHeader = observer(function LakeNameHeader({ isOverMap = false }: { isOverMap?: boolean }) {
  const stores = useStores();
  const { colors, isMapOverImagery, openLakeBottomSheetPanel, selectedLake, uiTheme } = stores.uiStore;
  const isOverImagery = isOverMap && isMapOverImagery;
  const hasShadow = isOverImagery || (isOverMap && uiTheme === UITheme.Dark);
  const { window, isTablet } = stores.deviceStore;
  const name = selectedLake?.name ?? '';
  // Beside the icon, the sky and the day.
  const room = window.width - (isOverMap ? 217 : 200);

  return (
    <View style={styles.header}>
      <Pressable
        ref={useTooltipAnchor('lakeSearch')}
        role="button"
        aria-label="Choose a lake"
        onPress={openLakeBottomSheetPanel}
        style={styles.search}
      >
        <Icon
          source={ImageAssets.lakeSearchIcon}
          color={isOverImagery ? colors.offWhite : colors.textQuaternary}
          style={styles.searchIcon}
        />
      </Pressable>
      {name !== '' && (
        <View role="heading" style={styles.name}>
          <Pressable
            role="button"
            accessibilityHint="Shows the whole lake on the map"
            onPress={() => showWholeLake(stores)}
            style={styles.nameButton}
          >
            <FixedText
              style={[
                styles.nameText,
                {
                  fontSize: sizeForWords(name, textSizeOf(name, isTablet), room),
                  color: isOverImagery ? colors.white : colors.textPrimary,
                },
                hasShadow && styles.shadow,
              ]}
            >
              {name}
            </FixedText>
          </Pressable>
        </View>
      )}
    </View>
  );
});

/** The product's logo beside the lake, for demonstrations. */
export const LakeNameFancyHeader = observer(function LakeNameFancyHeader() {
  const stores = useStores();
  const { colors, openLakeBottomSheetPanel, selectedLake } = stores.uiStore;
  const { isTablet, window } = stores.deviceStore;
  const name = selectedLake?.name ?? '';
  // Beside the sky, the day and the layers, and without the slant of the plate.
  const room = window.width - 230;

  return (
    <View style={[styles.fancyHeader, { marginTop: isTablet ? 10 : 5 }]}>
      <Pressable
        role="button"
        aria-label="Choose a lake"
        onPress={openLakeBottomSheetPanel}
        style={[styles.logoBlock, { backgroundColor: colors.vibrantBlue }]}
      >
        <Image source={ImageAssets.fennickLogoDarkMode} style={styles.logo} />
      </Pressable>
      <Pressable
        role="button"
        onPress={() => showWholeLake(stores)}
        style={[styles.nameBlock, { backgroundColor: colors.panelPrimary }]}
      >
        <FixedText
          style={[
            styles.fancyName,
            { fontSize: sizeForWords(name, textSizeOf(name, isTablet), room), color: colors.textPrimary },
          ]}
        >
          {name}
        </FixedText>
      </Pressable>
    </View>
  );
});

const styles = StyleSheet.create({
  // Over the map, touches beside the icon and the name are the map's.
  header: { flexDirection: 'row', alignItems: 'flex-start', flexShrink: 1, pointerEvents: 'box-none' },
  // The room around icon and name takes touches too: 44 points are easy to hit.
  search: { flexShrink: 0, padding: 9, marginTop: -7, marginHorizontal: 1, marginBottom: 1 },
  searchIcon: { width: 27, height: 27 },
  name: { flexShrink: 1 },
  nameButton: { paddingVertical: 9, marginVertical: -9 },
  nameText: { fontWeight: '800' },
  shadow: { textShadowColor: 'rgba(0, 0, 0, 0.75)', textShadowOffset: { width: 0, height: 1 }, textShadowRadius: 2 },

  fancyHeader: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    marginLeft: -25,
    paddingLeft: 20,
    pointerEvents: 'box-none',
  },
  logoBlock: { width: 200, zIndex: 1, transform: [{ skewX: '-15deg' }] },
  logo: { width: 200, height: (200 * 188) / 600, transform: [{ skewX: '15deg' }] },
  nameBlock: {
    flexShrink: 1,
    marginLeft: -15,
    paddingLeft: 25,
    paddingRight: 10,
    justifyContent: 'center',
    transform: [{ skewX: '-15deg' }],
  },
  fancyName: {
    paddingVertical: 5,
    fontWeight: '800',
    textTransform: 'uppercase',
    transform: [{ skewX: '15deg' }],
  },
});
