import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { MapType } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { Section } from '@/views/shared/Section';
import { FeatureInfoPage } from './FeatureInfoPage';
import { tooltipRequestForMapType } from './tooltipRequests';

/** The page about a tool in the Settings tab. */
export const AboutToolScreen = observer(function AboutToolScreen({ topic }: { topic: MapType }) {
  const stores = useStores();
  return (
    <Section>
      <View style={styles.page}>
        <FeatureInfoPage topic={topic} onRequestTooltips={tooltipRequestForMapType(stores, topic)} />
      </View>
    </Section>
  );
});

const styles = StyleSheet.create({ page: { paddingTop: 20 } });
