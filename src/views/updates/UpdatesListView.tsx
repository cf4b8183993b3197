import type { SettingsScreenProps } from '@/views/settings/routes';
import { LinkRow } from '@/views/shared/Row';
import { Section } from '@/views/shared/Section';
import { Version2Dot21View } from './UpdatesView';
import { useReleaseNotes } from './useReleaseNotes';

/** What is new, and below it the way to what was new before. */
export function UpdatesListView({ navigation }: Pick<SettingsScreenProps, 'navigation'>) {
  const [, ...pastVersions] = Object.keys(useReleaseNotes());
  return (
    <>
      <Version2Dot21View />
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
