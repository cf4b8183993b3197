import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import { mapLayers, type MapType } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { ImageAssets } from '@/theme/images';
import { themedPicture, type ThemedPicture } from '@/theme/images/themedPicture';
import { Article, type Piece } from '@/views/shared/article/Article';
import { CardText } from '@/views/shared/CardText';
import { GradientButton } from '@/views/shared/GradientButton';
import type { FeatureInfo } from '@/views/shared/article/FeatureInfo';
import { featureInfos } from './pages';
import { hasTooltips } from './tooltipRequests';
import { TutorialVideo } from './TutorialVideo';

interface Props {
  topic: MapType;
  /** Without it the button for the tooltips does nothing. */
  onRequestTooltips?: () => void;
}

/** Explains a map layer or a tool. It scrolls with whatever holds it. */
export const FeatureInfoPage = observer(function FeatureInfoPage({ topic, onRequestTooltips }: Props) {
  const stores = useStores();
  const info = featureInfos[topic];
  if (!info) return null;
  const { video, summary, howToUse, more } = info;
  const { title, picture } = mapLayers[topic];
  const blocks: Piece[] = [];
  if (video) {
    const [name, length] = video;
    blocks.push(
      { title: `Overview Video (${length})` },
      <TutorialVideo name={name} label={`Play the overview video of ${title}`} />,
    );
  }
  if (summary) {
    blocks.push(
      { title: 'Description' },
      <Description picture={picture} {...summary} />,
      { title: 'Availability' },
      <Facts facts={summary.facts} />,
    );
  }
  if (howToUse) {
    blocks.push({ title: 'How To Use It' });
    if (hasTooltips(stores, topic)) {
      blocks.push(
        `Open the tooltips for a quick, high-level overview of how to use the ${title} feature:`,
        <GradientButton label="Open Tooltips" icon={ImageAssets.tooltip} onPress={onRequestTooltips} />,
      );
    }
    blocks.push(...howToUse);
  }
  return (
    <View style={styles.page}>
      <Article blocks={[...blocks, ...more]} />
    </View>
  );
});

type Summary = NonNullable<FeatureInfo['summary']>;

const Description = observer(function Description({ picture, isFramed, text }: Summary & { picture?: ThemedPicture }) {
  const { colors, uiTheme } = useStores().uiStore;
  return (
    <View style={[styles.description, { backgroundColor: colors.panelSettings }]}>
      <Image
        source={picture && themedPicture(picture, uiTheme)}
        style={[styles.picture, isFramed && { borderWidth: 0.5, borderColor: colors.panelTertiary }]}
      />
      <CardText style={styles.sentence}>{text}</CardText>
    </View>
  );
});

const Facts = observer(function Facts({ facts }: Pick<Summary, 'facts'>) {
  const { colors } = useStores().uiStore;
  return (
    <View style={[styles.facts, { backgroundColor: colors.panelSettings }]}>
      {Object.entries(facts).map(([name, value], index) => (
        <View key={name} style={[styles.fact, index > 0 && [styles.laterFact, { borderColor: colors.panelTertiary }]]}>
          <CardText style={[styles.factText, styles.factName]}>{name}</CardText>
          <CardText isQuiet style={styles.factText}>
            {value}
          </CardText>
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  page: { paddingHorizontal: 20, paddingBottom: 20 },
  description: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 10, borderRadius: 10 },
  picture: { width: 68, height: 68, borderRadius: 10 },
  sentence: { flex: 1, fontSize: 16, lineHeight: 20 },
  facts: { flexDirection: 'row', borderRadius: 10 },
  fact: { flex: 1, gap: 6, paddingHorizontal: 10, paddingVertical: 8 },
  laterFact: { borderLeftWidth: StyleSheet.hairlineWidth },
  factText: { fontSize: 14, lineHeight: 18 },
  factName: { fontWeight: '700' },
});
