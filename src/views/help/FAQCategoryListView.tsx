import type { SettingsScreenProps } from '@/views/settings/SettingsScreenProps';
import { LinkRow } from '@/views/shared/Row';
import { Section } from '@/views/shared/Section';
import { categoryTitle, helpCategories } from './helpCategories';

/** The way to every help entry, by topic. */
export const FAQCategoryListView = ({ navigation }: Pick<SettingsScreenProps, 'navigation'>) => (
  <Section>
    {helpCategories.map(({ id, icon, description }) => (
      <LinkRow
        key={id}
        text={categoryTitle(id)}
        detail={description}
        icon={icon}
        onPress={() => navigation.navigate('FAQCategory', { category: id })}
      />
    ))}
  </Section>
);
