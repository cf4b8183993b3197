import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { mapLayers } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { themedPicture } from '@/theme/images/themedPicture';
import { useFAQItems } from '@/views/help/useFAQItems';
import type { SettingsScreenProps } from '@/views/settings/SettingsScreenProps';
import { Article } from '@/views/shared/article/Article';
import { LinkRow } from '@/views/shared/Row';
import { Section } from '@/views/shared/Section';
import { layerPages, toolPages } from './pages';

/** The way to the page about each map layer and tool. */
export const AboutToolsListScreen = observer(function AboutToolsListScreen({
  navigate,
}: Pick<SettingsScreenProps, 'navigate'>) {
  const { uiTheme } = useStores().uiStore;
  const availability = useFAQItems().find(({ id }) => id === 'lake-tools-availability');
  const toolRow = ({ topic, route }: (typeof layerPages | typeof toolPages)[number]) => {
    const { title, picture } = mapLayers[topic];
    return (
      <LinkRow
        key={topic}
        text={title}
        photo={picture && themedPicture(picture, uiTheme)}
        onPress={() => navigate(route)}
      />
    );
  };

  return (
    <>
      <Section title="Availability">
        <View style={styles.text}>
          <Article blocks={availability?.answer ?? []} />
        </View>
      </Section>
      <Section title="Maps">{layerPages.map(toolRow)}</Section>
      <Section title="Other">{toolPages.map(toolRow)}</Section>
    </>
  );
});

const styles = StyleSheet.create({ text: { padding: 16 } });
