/*
 * Draws the top of a sheet as one row: an optional back arrow, the title over its lines, and a
 * close button, with a sky picture lying absolutely behind them. A second component paints the
 * sheet's handle, so that handle and header look like one surface. Both read the palette from
 * uiStore inside an observer, so a change of theme redraws the two together.
 */
import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { Handle } from '@/views/shared/Handle';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { UITheme } from '@/theme/UITheme';
import { CardText } from '@/views/shared/CardText';
import { CloseButton } from '@/views/shared/CloseButton';

interface Props {
  title: string;
  lines: string[];
  /**
   * Without it there is no arrow, and the texts start 20 points from the left instead of after the
   * arrow's column of 50.
   */
  onBack?: () => void;
  onClose?: () => void;
}

/** The top of the sheets that show patterns: what they are about, before a strip of sky. */
export const PatternSheetHeader = observer(function PatternSheetHeader({ title, lines, onBack, onClose }: Props) {
  const { colors, uiTheme } = useStores().uiStore;
  return (
    <View style={styles.header}>
      <Image
        source={uiTheme === UITheme.Dark ? ImageAssets.skyGradientCardDarkMode : ImageAssets.skyGradientCardLightMode}
        resizeMode="stretch"
        style={styles.sky}
      />
      {onBack && (
        <TouchableScale aria-label="Back" activeScale={0.96} onPress={onBack} style={styles.back}>
          <Icon source={ImageAssets.arrow} color={colors.textPrimary} style={styles.arrow} />
        </TouchableScale>
      )}
      <View style={[styles.texts, !onBack && styles.inset]}>
        <CardText role="heading" numberOfLines={1} style={styles.title}>
          {title}
        </CardText>
        {lines.map((line, index) => (
          <CardText key={index} numberOfLines={1} style={styles.line}>
            {line}
          </CardText>
        ))}
      </View>
      <CloseButton color={colors.panelPrimary} onPress={onClose} style={styles.close} />
    </View>
  );
});

/** A sheet's handle in the colour of that sky. */
export const SkyHandle = observer(function SkyHandle() {
  const { skyGradientCard } = useStores().uiStore.colors;
  return (
    <>
      <Handle backgroundColor={skyGradientCard} />
      {/* Between two points of the screen, a sheet would show a line where the header begins. */}
      <View style={[styles.seam, { backgroundColor: skyGradientCard }]} />
    </>
  );
});

/**
 * The sky is 60 high in a header of 70, so it ends 10 points before the header does. The seam
 * covers points 19 to 21 below the top of its container; its place has to follow any change in the
 * height of the handle.
 */
const styles = StyleSheet.create({
  seam: { position: 'absolute', top: 19, left: 0, right: 0, height: 2 },
  header: { flexDirection: 'row', height: 70 },
  sky: { position: 'absolute', top: 0, left: 0, width: '100%', height: 60 },
  back: { width: 50, height: 70, paddingTop: 10, alignItems: 'center' },
  arrow: { width: 20, height: 20 },
  texts: { flex: 1, paddingTop: 8 },
  inset: { marginLeft: 20 },
  title: { fontSize: 20, lineHeight: 23, fontWeight: 'bold' },
  line: { fontSize: 14, lineHeight: 17 },
  close: { width: 70, height: 70, paddingTop: 8, alignItems: 'center' },
});
