import type { SettingsScreenProps } from '@/views/settings/SettingsScreenProps';
import { LinkRow } from '@/views/shared/Row';
import { Section } from '@/views/shared/Section';
import { ReleaseNotesPage } from './ReleaseNotesPage';
import { useReleaseNotes } from './useReleaseNotes';

/** What is new, and below it the way to what was new before. */
export function UpdatesListView({ navigation }: Pick<SettingsScreenProps, 'navigation'>) {
  const [newest, ...pastVersions] = Object.keys(useReleaseNotes());
  return (
    <>
      {newest && <ReleaseNotesPage version={newest} />}
      <Section title="Past Updates">
        {pastVersions.map((updateVersion) => (
          <LinkRow
            key={updateVersion}
            text={`Version ${updateVersion}`}
            onPress={() => navigation.navigate('UpdateDetails', { updateVersion })}
          />
        ))}
      </Section>
    </>
  );
}
