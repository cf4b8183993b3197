import { observer } from 'mobx-react-lite';
import { StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Gradient } from '@/theme/controls/Gradient';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';

export interface GrowlCardProps {
  /** In the leading box, unless a short word stands there. */
  image?: ImageSourcePropType;
  leadingText?: string;
  text: string;
  secondaryText?: string;
  /** At the trailing end, in place of the arrow. */
  actionImage?: ImageSourcePropType;
  /** The whole card in one colour, instead of the gradient. */
  color?: string;
  onPress?: () => void;
  /** Without it the card stays until its reason is gone. */
  onClose?: () => void;
}

/** A slim banner that tells of one thing. */
export const GrowlCard = observer(function GrowlCard(props: GrowlCardProps) {
  const { image, leadingText, text, secondaryText, actionImage, color, onPress, onClose } = props;
  const { uiStore, deviceStore } = useStores();
  const { colors } = uiStore;
  const { window, isTablet } = deviceStore;
  const [from, to] = color ? [color, color] : [colors.vibrantBlue, colors.vibrantPurple];

  return (
    <View role="status" style={[styles.place, { width: isTablet ? window.width / 2 : window.width - 20 }]}>
      <TouchableScale aria-label={[text, secondaryText].join(' ')} activeScale={0.98} onPress={onPress}>
        <Gradient css={`linear-gradient(170deg, ${from}, ${to})`} style={styles.card}>
          <View style={[styles.leading, { borderColor: colors.whiteAlphaThirty }]}>
            {leadingText ? (
              <FixedText style={[styles.word, { color: colors.white }]}>{leadingText}</FixedText>
            ) : (
              image && <Icon source={image} color={colors.white} style={styles.image} />
            )}
          </View>
          <View style={styles.texts}>
            <FixedText style={[styles.text, { color: colors.white }]}>{text}</FixedText>
            {secondaryText && <FixedText style={{ fontSize: 14, color: colors.white }}>{secondaryText}</FixedText>}
          </View>
          <View style={styles.trailing}>
            {!onClose && (
              <Icon
                source={actionImage ?? ImageAssets.arrow}
                color={colors.white}
                style={actionImage ? styles.action : styles.arrow}
              />
            )}
          </View>
        </Gradient>
      </TouchableScale>
      {onClose && (
        <TouchableScale aria-label="Close notice" activeScale={0.9} hitSlop={6} onPress={onClose} style={styles.close}>
          <Icon source={ImageAssets.close} color={colors.white} style={styles.closeIcon} />
        </TouchableScale>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  place: { alignSelf: 'center', maxWidth: '100%', marginBottom: 10 },
  card: { flexDirection: 'row', alignItems: 'center', borderRadius: 10 },
  leading: {
    width: 40,
    height: 40,
    margin: 6,
    marginRight: 10,
    borderWidth: 1,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  word: { fontSize: 13, fontWeight: '700', letterSpacing: 0.4 },
  image: { width: 20, height: 20 },
  texts: { flex: 1, gap: 2, marginVertical: 10 },
  text: { fontSize: 14, fontWeight: '700' },
  trailing: { width: 40, marginLeft: 10, alignItems: 'center' },
  arrow: { width: 16, height: 16, transform: [{ rotate: '180deg' }] },
  action: { width: 24, height: 24 },
  // Beside the card for screen readers, over its end for everyone else.
  close: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    width: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  closeIcon: { width: 16, height: 16, opacity: 0.8 },
});
