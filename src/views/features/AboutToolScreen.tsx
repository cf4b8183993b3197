import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { MapType } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { FeatureInfoPage } from './FeatureInfoPage';
import { tooltipRequestForMapType } from './tooltipRequests';

/** The page about a tool in the Settings tab. */
export const AboutToolScreen = observer(function AboutToolScreen({ topic }: { topic: MapType }) {
  const stores = useStores();
  return (
    <View style={[styles.panel, { backgroundColor: stores.uiStore.colors.panelHeader }]}>
      <FeatureInfoPage topic={topic} onRequestTooltips={tooltipRequestForMapType(stores, topic)} />
    </View>
  );
});

const styles = StyleSheet.create({ panel: { margin: 12, paddingTop: 20, borderRadius: 15 } });
