/*
 * Shows one bait, named by the route parameters, with its description, colors, retrieve video,
 * instructions and gear. The parameters and the theme give a default color, and that color decides
 * whether the head and the instructions appear and whether the bait's entry is looked up in the
 * store. The entry in turn supplies the color tiles and the gear. The clip depends on bait and
 * retrieve alone.
 */
import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import type { BaitEntry } from '@/patterns/BaitEntry';
import { useStores } from '@/stores/StoresContext';
import { VideoPlayer } from '@/theme/controls/VideoPlayer';
import { BaitColorView } from '@/views/home/patterns/BaitColorView';
import { GearList } from '@/views/home/patterns/GearList';
import type { SettingsScreenProps } from '@/views/settings/SettingsScreenProps';
import { CardText } from '@/views/shared/CardText';
import { Section } from '@/views/shared/Section';
import { assetForBaitStyle, defaultColorForBait, hasPicture } from '../reference/baitPictures';
import { descriptionForBait } from '../reference/descriptionForBait';
import { descriptionForBaitRetrieve } from '../reference/descriptionForBaitRetrieve';
import { clipOfBait } from '../reference/videoFroRetrieve';

/** One bait in full: what it is, its colours, how to fish it and with what. */
export const BaitDescriptionScreen = observer(function BaitDescriptionScreen({ route }: SettingsScreenProps) {
  // Read from the store inside an observer, so entries that arrive after the screen has opened
  // fill in the colors and the gear.
  const { baitEntries, uiTheme } = useStores().uiStore;
  // Without parameters bait is null and retrieve undefined, and the lookups below still run with
  // those values.
  const { bait = null, retrieve } = route.params ?? {};
  const color = defaultColorForBait(bait, uiTheme);
  // Undefined without a color, before the entries have loaded, or when none has this name. The
  // color section then stays empty, and the gear section is left out.
  const entry = color ? baitEntries?.find((each) => each.bait === bait) : undefined;
  const clip = clipOfBait(bait, retrieve);
  // Taken apart before color is checked, so the function has to return an object even when there
  // is no color.
  const { image, width, height } = assetForBaitStyle(bait, color);

  return (
    <>
      {color && (
        <View style={styles.head}>
          <CardText style={styles.description}>{descriptionForBait(bait)}</CardText>
          <Image source={image} resizeMode="contain" style={[styles.picture, { aspectRatio: width / height }]} />
        </View>
      )}
      <Section title="Popular Colors">
        <View style={styles.colors}>{entry && <Colors entry={entry} />}</View>
      </Section>
      <Section title="Retrieve">
        <View>
          {clip && <VideoPlayer source={clip} muted repeat controls paused={false} style={styles.clip} />}
          {color && <CardText style={styles.instructions}>{descriptionForBaitRetrieve(bait)}</CardText>}
        </View>
      </Section>
      {entry && (
        <Section title="Gear">
          <View style={styles.gear}>
            <GearList bait={entry.gear} />
          </View>
        </Section>
      )}
    </>
  );
});

/**
 * The copy is needed because sort works in place and would reorder the store's array. A color
 * without a picture still gets its name and swatch. Colors are the keys, so a bait must not list
 * one twice.
 */
const Colors = observer(function Colors({ entry: { bait, colors } }: { entry: BaitEntry }) {
  const { isTablet } = useStores().deviceStore;
  return [...colors].sort().map((color) => (
    <View key={color} style={[styles.color, isTablet && styles.colorOnTablet]}>
      {hasPicture(bait, color) && (
        <Image source={assetForBaitStyle(bait, color).image} resizeMode="contain" style={styles.colorPicture} />
      )}
      <CardText style={styles.colorName}>{color}</CardText>
      <BaitColorView baitColor={color} />
    </View>
  ));
});

/**
 * A height of 'auto' leaves the height to aspectRatio: a clip 360 wide becomes about 202 high.
 * Tiles align to the bottom, so names in a row line up even where a picture is absent.
 * colorOnTablet comes later in the style array and so replaces the width of 50%, which puts two
 * tiles in a row.
 */
const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: 20, marginTop: 25, marginHorizontal: 25 },
  description: { fontSize: 16, lineHeight: 23, textAlign: 'center' },
  picture: { width: '85%', height: 'auto', maxHeight: 260 },

  colors: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 7, paddingVertical: 8 },
  color: { width: '50%', justifyContent: 'flex-end', padding: 8 },
  // As many to a row as their longest word allows.
  colorOnTablet: { width: 110 },
  colorPicture: { width: '100%', height: 70, marginBottom: 6 },
  colorName: { fontSize: 14, fontWeight: '600', textAlign: 'center' },

  clip: { width: '100%', height: 'auto', aspectRatio: 1.77777 },
  instructions: { padding: 15, fontSize: 16, lineHeight: 23 },

  gear: { paddingHorizontal: 15 },
});
