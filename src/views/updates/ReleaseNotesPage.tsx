import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { Gradient } from '@/theme/controls/Gradient';
import { Article } from '@/views/shared/article/Article';
import { Bullets } from '@/views/shared/article/texts';
import { CardText } from '@/views/shared/CardText';
import { Section } from '@/views/shared/Section';
import { useReleaseNotes } from './useReleaseNotes';

/** What was new in a version, as a card among the settings. It scrolls with whatever holds it. */
export const ReleaseNotesPage = ({ version }: { version: string }) => (
  <Section>
    <Notes version={version} />
  </Section>
);

const Notes = observer(function Notes({ version }: { version: string }) {
  const { colors } = useStores().uiStore;
  const notes = useReleaseNotes()[version];
  if (!notes) return null;
  const { badge = `Version ${version}`, stage, summary, topics, blocks } = notes;
  return (
    <View style={styles.page}>
      <View style={[styles.summary, { backgroundColor: colors.vibrantBlueAlphaTen }]}>
        <View style={styles.labels}>
          <Gradient
            css={`linear-gradient(170deg, ${colors.vibrantBlue}, ${colors.vibrantPurple})`}
            style={styles.label}
          >
            <CardText style={[styles.labelText, { color: colors.white }]}>{badge}</CardText>
          </Gradient>
          {stage && (
            <View style={[styles.label, { backgroundColor: colors.panelHeader }]}>
              <CardText style={styles.labelText}>{stage}</CardText>
            </View>
          )}
        </View>
        {summary && <CardText style={styles.summaryText}>{summary}</CardText>}
        {topics && <Bullets texts={topics} isStrong />}
      </View>
      <Article blocks={blocks} />
    </View>
  );
});

/** What is new in this version, for a sheet of its own. */
export function NewestReleaseNotes() {
  const [version] = Object.keys(useReleaseNotes());
  return version && <Notes version={version} />;
}

const styles = StyleSheet.create({
  page: { gap: 20, padding: 15 },
  summary: { gap: 10, padding: 15, borderRadius: 15 },
  labels: { flexDirection: 'row', alignSelf: 'flex-start', borderRadius: 5, overflow: 'hidden' },
  label: { paddingHorizontal: 8, paddingVertical: 4 },
  labelText: { fontSize: 12, fontWeight: '700', textTransform: 'uppercase' },
  summaryText: { fontSize: 16, lineHeight: 20, fontWeight: '700' },
});
