import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { mapLayers, type MapType } from '@/stores/mapLayers';
import { Basemap } from '@/stores/mapVocabulary';
import { useStores } from '@/stores/StoresContext';
import { Route } from '@/stores/ui/vocabulary';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { CardText } from '@/views/shared/CardText';
import { CloseButton } from '@/views/shared/CloseButton';
import { Sheet } from '@/views/shared/Sheet';
import { FeatureInfoPage } from './FeatureInfoPage';
import { featureInfos } from './pages';
import { tooltipRequestForMapType } from './tooltipRequests';

const snapPoints = ['92%'];

/** Explains a map layer or a tool over whatever is on screen. */
export const MapInfoPanel = observer(function MapInfoPanel({ onClose }: { onClose: () => void }) {
  const stores = useStores();
  const { colors, safeAreaInsets } = stores.uiStore;
  const topic = stores.mapStore.selectedMapInfoLayerType;
  if (!topic) return null;
  return (
    <Sheet label={mapLayers[topic].title} color={colors.panelHeader} snapPoints={snapPoints} onClose={onClose}>
      <Header topic={topic} onClose={onClose} />
      {/* A page begins at its top. */}
      <BottomSheetScrollView key={topic}>
        <FeatureInfoPage topic={topic} onRequestTooltips={tooltipRequestForMapType(stores, topic, true)} />
        <View style={{ height: safeAreaInsets.bottom }} />
      </BottomSheetScrollView>
    </Sheet>
  );
});

interface HeaderProps {
  topic: MapType;
  onClose: () => void;
}

const Header = observer(function Header({ topic, onClose }: HeaderProps) {
  const { activeTab, colors, selectedBasemap } = useStores().uiStore;
  const { title, icon } = mapLayers[topic];
  const badge = featureInfos[topic]?.badge;
  // Over plain imagery the map shows no layer that the icon could stand for.
  const hasIcon = icon && !(selectedBasemap === Basemap.SatelliteOnly && activeTab === Route.Map);
  return (
    <View style={styles.header}>
      {hasIcon && <Icon source={icon} color={colors.textPrimary} style={styles.icon} />}
      <View style={styles.names}>
        <CardText role="heading" style={styles.title}>
          {title}
        </CardText>
        {badge && (
          <View style={[styles.badge, { backgroundColor: colors.vibrantBlueAlphaTen }]}>
            <Icon source={ImageAssets.fennickLogoLightMode} color={colors.vibrantBlue} style={styles.logo} />
            <CardText style={[styles.badgeText, { color: colors.vibrantBlue }]}>{badge}</CardText>
          </View>
        )}
      </View>
      <CloseButton color={colors.panelQuaternary} onPress={onClose} style={styles.close} />
    </View>
  );
});

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 70, paddingLeft: 20, paddingRight: 60 },
  icon: { width: 30, height: 30 },
  names: { flex: 1, alignItems: 'flex-start', gap: 4 },
  title: { fontSize: 16, fontWeight: '700', letterSpacing: -0.2, textTransform: 'uppercase' },
  badge: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 18, paddingHorizontal: 5, borderRadius: 4 },
  logo: { width: 38, height: 12 },
  badgeText: { fontSize: 11, fontWeight: '700', textTransform: 'uppercase' },
  close: { position: 'absolute', top: 0, right: 0, width: 70, height: 70 },
});
