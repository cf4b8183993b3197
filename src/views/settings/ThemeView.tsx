import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores/StoresContext';
import { UITheme } from '@/theme/UITheme';
import { ChoiceRow } from '@/views/shared/Row';
import { Section } from '@/views/shared/Section';

/** Light, dark, or as the system has it. */
export const ThemeView = observer(function ThemeView() {
  const { uiThemePreference, updateTheme } = useStores().uiStore;
  return (
    <Section isChoice>
      {Object.values(UITheme).map((theme) => (
        <ChoiceRow key={theme} text={theme} isChosen={theme === uiThemePreference} onPress={() => updateTheme(theme)} />
      ))}
    </Section>
  );
});
