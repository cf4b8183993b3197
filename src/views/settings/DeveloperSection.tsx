import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { ImageAssets } from '@/theme/images';
import { developerActions, testActions } from './developerActions';
import { LinkRow, SwitchRow } from '@/views/shared/Row';
import { Section } from '@/views/shared/Section';

/** Resets and, in a test build, a way to every panel. */
export const DeveloperSection = observer(function DeveloperSection() {
  const stores = useStores();
  const { uiStore } = stores;
  const actions = [...developerActions, ...(uiStore.isTestBuild ? testActions : [])];

  return (
    <View style={[styles.section, { backgroundColor: uiStore.colors.vibrantBlueAlphaTen }]}>
      <Section>
        <SwitchRow
          text="Developer Mode"
          icon={ImageAssets.code}
          value={uiStore.isDeveloperModeEnabled}
          onChange={uiStore.toggleDeveloperModeEnabled}
        />
      </Section>
      <View style={styles.gap} />
      <Section>
        <SwitchRow
          text="16:9 Screen"
          value={uiStore.isSixteenByNineModeEnabled}
          onChange={uiStore.toggleSixteenByNineModeEnabled}
        />
        {actions.map(({ text, isDangerous, run }) => (
          <View key={text} style={isDangerous && styles.dangerous}>
            <LinkRow
              text={text}
              color={isDangerous ? uiStore.colors.white : undefined}
              onPress={() => runInAction(() => run(stores))}
            />
          </View>
        ))}
      </Section>
    </View>
  );
});

const styles = StyleSheet.create({
  section: { marginTop: 50, paddingBottom: 26 },
  dangerous: { backgroundColor: '#dc3545' },
  gap: { height: 24 },
});
