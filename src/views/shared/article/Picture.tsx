import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { config } from '@/config';
import { useStores } from '@/stores/StoresContext';
import { FullWidthImage } from '@/theme/controls/FullWidthImage';
import { themedPicture, type ThemedPicture } from '@/theme/images/themedPicture';
import { UITheme } from '@/theme/UITheme';
import { CardText } from '@/views/shared/CardText';
import type { WebPicture } from './blocks';

interface Props {
  picture: ThemedPicture | WebPicture;
  ratio: number;
  caption?: string;
}

/** A picture of the app in the reader's theme. One that can't be loaded leaves its frame. */
export const Picture = observer(function Picture({ picture, ratio, caption }: Props) {
  const { colors, uiTheme } = useStores().uiStore;
  const source =
    typeof picture === 'string'
      ? themedPicture(picture, uiTheme)
      : config.webHost + picture[uiTheme === UITheme.Dark ? 'dark' : 'light'];
  return (
    <View style={[styles.frame, { borderColor: colors.updateImage, backgroundColor: colors.updateCaption }]}>
      <FullWidthImage key={String(source)} source={source} ratio={ratio} />
      {caption && (
        <CardText isQuiet style={styles.caption}>
          {caption}
        </CardText>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  frame: { borderWidth: 1, borderRadius: 10, overflow: 'hidden' },
  caption: { padding: 10, fontSize: 14, lineHeight: 18 },
});
