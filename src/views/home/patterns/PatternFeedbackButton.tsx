import { observer } from 'mobx-react-lite';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { CardText } from '@/views/shared/CardText';
import { sendMail } from '@/views/shared/sendMail';

/** Below a list of patterns or a pattern: writes a mail to whoever can help. */
export const PatternFeedbackButton = observer(function PatternFeedbackButton({
  style,
}: {
  style?: StyleProp<ViewStyle>;
}) {
  const { colors } = useStores().uiStore;
  return (
    <TouchableScale
      activeScale={0.98}
      onPress={sendMail}
      style={[styles.row, { backgroundColor: colors.patternSectionContentBg }, style]}
    >
      <Icon source={ImageAssets.feedback} color={colors.textPrimary} style={styles.icon} />
      <CardText style={styles.text}>Question, comment, or feedback?</CardText>
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    height: 60,
    paddingHorizontal: 15,
    borderRadius: 15,
  },
  icon: { width: 25, height: 25 },
  text: { flexShrink: 1, fontSize: 15, fontWeight: '600' },
});
