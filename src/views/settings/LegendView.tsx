import { observer } from 'mobx-react-lite';
import { useId, type ReactNode } from 'react';
import { Image, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import Svg, { Defs, Line, Pattern, Rect } from 'react-native-svg';
import { Basemap } from '@/stores/mapVocabulary';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Gradient } from '@/theme/controls/Gradient';
import { ImageAssets } from '@/theme/images';
import { UITheme } from '@/theme/UITheme';
import { scales, skyConditions, waterFeatures } from './legendEntries';
import { Section } from '@/views/shared/Section';

/** What the colours and pictures of maps, charts and weather mean. */
export const LegendView = observer(function LegendView() {
  const { colors, mapColors, uiTheme } = useStores().uiStore;
  const theme = uiTheme === UITheme.Dark ? 'DarkMode' : 'LightMode';

  return (
    <>
      {scales.map(({ title, labels, bar }) => (
        <Section key={title} title={title}>
          <View style={styles.card}>
            {title === 'Wave Impacts' && <CalmWater />}
            <Scale labels={labels}>
              <Gradient css={bar(colors, mapColors)} style={styles.bar} />
            </Scale>
          </View>
        </Section>
      ))}
      <Section title="Recent Satellite">
        <View style={styles.card}>
          <Scale labels={['Heavy Clouds', 'Clear Skies']}>
            <View style={styles.bar}>
              <Hatching color={colors.textPrimary} />
              <Gradient css="linear-gradient(90deg, rgba(255,255,255,1), rgba(255,255,255,0))" style={styles.fill} />
            </View>
          </Scale>
        </View>
      </Section>
      <Section>
        {waterFeatures.map(([text, picture]) => (
          <Entry key={text} text={text} picture={picture} size={30} tintColor={colors.textPrimary} />
        ))}
      </Section>
      <Section>
        {skyConditions.map(([text, picture]) => (
          <Entry key={text} text={text} picture={ImageAssets[`${picture}${theme}`]} size={34} />
        ))}
      </Section>
    </>
  );
});

const Label = observer(function Label({ children }: { children: string }) {
  const { colors } = useStores().uiStore;
  return <FixedText style={[styles.label, { color: colors.textPrimary }]}>{children}</FixedText>;
});

/** A bar under what its ends mean. */
function Scale({ labels, children }: { labels: string[]; children: ReactNode }) {
  return (
    <View style={styles.scale}>
      <View style={styles.labels}>
        {labels.map((label) => (
          <Label key={label}>{label}</Label>
        ))}
      </View>
      {children}
    </View>
  );
}

/** The sign for calm water, as the map shows it on the chosen base map. */
const CalmWater = observer(function CalmWater() {
  const { selectedBasemap, uiTheme } = useStores().uiStore;
  const { waveCalmDarkMode, waveCalmLightMode, waveCalmSatellite } = ImageAssets.map;
  const onSimpleMap = uiTheme === UITheme.Dark ? waveCalmDarkMode : waveCalmLightMode;
  return (
    <View style={styles.calm}>
      <Label>Calm</Label>
      <Image source={selectedBasemap === Basemap.Simple ? onSimpleMap : waveCalmSatellite} style={styles.calmIcon} />
    </View>
  );
});

function Hatching({ color }: { color: string }) {
  // Ids count for the whole page.
  const id = `hatching${useId().replace(/\W/g, '')}`;
  return (
    <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
      <Defs>
        <Pattern id={id} width={4} height={4} patternUnits="userSpaceOnUse">
          <Line x1={0} y1={4} x2={4} y2={0} stroke={color} strokeWidth={0.5} />
        </Pattern>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  );
}

interface EntryProps {
  text: string;
  picture: ImageSourcePropType;
  size: number;
  tintColor?: string;
}

function Entry({ text, picture, size, tintColor }: EntryProps) {
  return (
    <View style={styles.entry}>
      <Image source={picture} tintColor={tintColor} resizeMode="contain" style={{ width: size, height: size }} />
      <View style={styles.entryText}>
        <Label>{text}</Label>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', padding: 14 },
  scale: { flex: 1, justifyContent: 'space-between', gap: 10 },
  labels: { flexDirection: 'row', justifyContent: 'space-between' },
  label: { fontSize: 15 },
  bar: { height: 3, borderRadius: 1.5, overflow: 'hidden' },
  fill: { flex: 1 },
  calm: { width: 60, gap: 4 },
  calmIcon: { width: 20, height: 20 },
  entry: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 50,
    paddingVertical: 8,
    paddingHorizontal: 14,
  },
  entryText: { flex: 1 },
});
