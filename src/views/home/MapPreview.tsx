import { observer } from 'mobx-react-lite';
import { Suspense, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { MapType } from '@/stores/mapLayers';
import { Basemap, MapContainerType, MapTool } from '@/stores/mapVocabulary';
import { useStores } from '@/stores/StoresContext';
import { BlurViewWrapper } from '@/theme/controls/BlurViewWrapper';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { UITheme } from '@/theme/UITheme';
import { laterView } from '../laterView';
import { Blank } from './Blank';
import type { HomeVM } from './HomeVM';

const MapView = laterView('MapView');

interface Props {
  vm: HomeVM;
  mapType: MapType;
  /** Lies over the lower edge of the map. */
  children?: ReactNode;
}

/** One layer of the map over the selected lake. */
export const MapPreview = observer(function MapPreview({ vm, mapType, children }: Props) {
  const { colors, selectedBasemap } = useStores().uiStore;
  const isOverImagery = selectedBasemap !== Basemap.Simple || mapType === MapType.RecentSatellite;
  if (!vm.areMapsDue) return <Blank style={styles.area} />;
  return (
    <View style={styles.area}>
      <View aria-hidden style={styles.map}>
        <Suspense fallback={<Blank style={styles.area} />}>
          <MapView
            mapType={mapType}
            waterClarityTool={MapTool.Overview}
            containerType={MapContainerType.HomeTabPreview}
          />
        </Suspense>
      </View>
      <View style={styles.band}>{children}</View>
      <Icon
        source={ImageAssets.expand}
        color={isOverImagery ? colors.white : colors.textSecondary}
        style={styles.expand}
      />
    </View>
  );
});

/** A translucent strip for a few words on the map. */
export const MapBand = observer(function MapBand({ children }: { children: ReactNode }) {
  const { colors, uiTheme } = useStores().uiStore;
  return (
    <BlurViewWrapper
      blurType={uiTheme === UITheme.Light ? 'xlight' : 'dark'}
      blurAmount={10}
      androidFallbackColor={colors.overlayAlphaNinety}
      style={bandStyle}
    >
      {children}
    </BlurViewWrapper>
  );
});

export const bandStyle = {
  alignItems: 'center',
  paddingHorizontal: 12,
  paddingVertical: 5,
  borderRadius: 8,
} as const;

const styles = StyleSheet.create({
  area: { height: 200, borderRadius: 12, overflow: 'hidden', pointerEvents: 'none' },
  map: { height: 200 },
  band: { position: 'absolute', left: 40, right: 40, bottom: 10, alignItems: 'center' },
  expand: { position: 'absolute', right: 10, bottom: 10, width: 20, height: 20, opacity: 0.5 },
});
