import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores/StoresContext';
import type { UIStore } from '@/stores/ui/UIStore';
import { ChoiceRow, LinkRow } from '@/views/shared/Row';
import { Section } from '@/views/shared/Section';

const modes = [
  { title: 'Developer Mode', flag: 'isDeveloperModeEnabled' },
  { title: 'Presentation Mode', flag: 'isNoNavModeEnabled' },
  { title: '16:9 Mode', flag: 'isSixteenByNineModeEnabled' },
  { title: 'Branding', flag: 'isFancyTitleModeEnabled' },
] as const satisfies { title: string; flag: keyof UIStore }[];

/** Switches for developers and demonstrations. Only developer mode outlasts the app. */
export const DeveloperModeScreen = observer(function DeveloperModeScreen() {
  const { uiStore, lakeStore } = useStores();
  return (
    <>
      {modes.map(({ title, flag }) => (
        <Section key={flag} title={title} isChoice>
          {[false, true].map((value) => (
            <ChoiceRow
              key={String(value)}
              text={value ? 'Enabled' : 'Disabled'}
              isChosen={uiStore[flag] === value}
              onPress={() => {
                if (flag === 'isDeveloperModeEnabled') uiStore.setIsDeveloperModeEnabled(value);
                else runInAction(() => (uiStore[flag] = value));
              }}
            />
          ))}
        </Section>
      ))}
      <Section title="Debug Actions">
        <LinkRow
          text="Show FeatureUnavailable bottom sheet"
          onPress={() => lakeStore.openFeatureUnavailablePanel('Example Feature')}
        />
      </Section>
    </>
  );
});
