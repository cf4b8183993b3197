import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View, type ImageRequireSource } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { CoverImageType } from '@/views/baits/reference/coverPictures';
import { CardText } from '@/views/shared/CardText';

export interface ExamplePicture {
  image: ImageRequireSource;
  /** Whom the picture is credited to. */
  type: string;
}

interface Props {
  /** What the pictures are examples of. */
  subject: string;
  pictures: readonly ExamplePicture[];
  /** Drawings on the theme's own ground need its text colour. */
  isThemed?: boolean;
  onSelect: (images: ImageRequireSource[], imageIndex: number) => void;
}

const SHOWN = 2;

/** The first pictures side by side; each opens them all over the whole screen. */
export const ExamplePictures = observer(function ExamplePictures({ subject, pictures, isThemed, onSelect }: Props) {
  const { colors } = useStores().uiStore;
  return (
    <View style={styles.row}>
      {pictures.slice(0, SHOWN).map(({ image, type }, index) => (
        <TouchableScale
          key={image}
          aria-label={`${subject}, example ${index + 1}`}
          activeScale={0.96}
          style={[styles.tile, { backgroundColor: colors.panelTertiary }]}
          onPress={() =>
            onSelect(
              pictures.map((each) => each.image),
              index,
            )
          }
        >
          <Image source={image} resizeMode="cover" style={styles.picture} />
          <View style={[styles.tag, { backgroundColor: colors.panelPrimaryAlphaEighty }]}>
            <CardText style={styles.tagText}>Example</CardText>
          </View>
          {type === CoverImageType.Google && (
            <Icon source={ImageAssets.googleEarth} color={colors.white} style={[styles.icon, styles.credit]} />
          )}
          <Icon
            source={ImageAssets.expand}
            color={isThemed && type === CoverImageType.Fennick ? colors.textPrimary : colors.white}
            style={[styles.icon, styles.expand]}
          />
        </TouchableScale>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10, marginTop: 10 },
  tile: { flex: 1, height: 100, borderRadius: 10, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  tag: { position: 'absolute', top: 6, left: 6, paddingHorizontal: 6, paddingVertical: 2, borderRadius: 5 },
  tagText: { fontSize: 9, fontWeight: '600', letterSpacing: 0.3, textTransform: 'uppercase' },
  icon: { position: 'absolute', bottom: 6, width: 18, height: 18 },
  credit: { left: 6 },
  expand: { right: 6, opacity: 0.5 },
});
