import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { startingWith } from '@/helpers/tables';
import { mapLayers, MapType, pickableLayers } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { UITheme } from '@/theme/UITheme';
import { CalmWaterIcon, LegendBar } from '@/views/shared/LegendBar';
import { Section } from '@/views/shared/Section';
import { skyConditions, waterFeatures } from './legendEntries';

const layers = startingWith(
  [
    MapType.WaterClarity,
    MapType.Streamflow,
    MapType.AnnualAverageFlow,
    MapType.Patterns,
    MapType.WindEffects,
    MapType.Tides,
    MapType.GenerationReleases,
    MapType.RecentSatellite,
  ],
  pickableLayers.filter((layer) => mapLayers[layer].legend),
);

/** What the colours and pictures of maps, charts and weather mean. */
export const LegendView = observer(function LegendView() {
  const { colors, uiTheme } = useStores().uiStore;
  const theme = uiTheme === UITheme.Dark ? 'DarkMode' : 'LightMode';

  return (
    <>
      {layers.map((layer) => (
        <Section key={layer} title={mapLayers[layer].title}>
          <View style={styles.card}>
            {layer === MapType.WindEffects && (
              <View style={styles.calm}>
                <Label>Calm</Label>
                <CalmWaterIcon style={styles.calmIcon} />
              </View>
            )}
            <LegendBar layer={layer} />
          </View>
        </Section>
      ))}
      <Section>
        {waterFeatures.map(([text, picture]) => (
          <Entry key={text} text={text} picture={picture} size={30} color={colors.textPrimary} />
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

interface EntryProps {
  text: string;
  picture: ImageSourcePropType;
  size: number;
  /** Of a picture in one colour. */
  color?: string;
}

function Entry({ text, picture, size, color }: EntryProps) {
  const place = { width: size, height: size };
  return (
    <View style={styles.entry}>
      {color ? (
        <Icon source={picture} color={color} style={place} />
      ) : (
        <Image source={picture} resizeMode="contain" style={place} />
      )}
      <View style={styles.entryText}>
        <Label>{text}</Label>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', padding: 14 },
  label: { fontSize: 15 },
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
