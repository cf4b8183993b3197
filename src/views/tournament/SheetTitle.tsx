import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { TouchableScale } from '@/theme/controls/TouchableScale';

interface Props {
  title: string;
  action: string;
  disabled?: boolean;
  onPress: () => void;
}

/** A sheet's title, and at its right what finishes the sheet. */
export const SheetTitle = observer(function SheetTitle({ title, action, disabled = false, onPress }: Props) {
  const { colors } = useStores().uiStore;
  return (
    <View style={styles.header}>
      <FixedText role="heading" style={[styles.title, { color: colors.textPrimary }]}>
        {title}
      </FixedText>
      <TouchableScale
        disabled={disabled}
        onPress={onPress}
        style={[styles.action, disabled && styles.disabled]}
        textStyle={[styles.actionText, { color: colors.vibrantBlueText }]}
      >
        {action}
      </TouchableScale>
    </View>
  );
});

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingLeft: 20 },
  title: { flexShrink: 1, fontSize: 22, fontWeight: '700' },
  action: { height: 48, justifyContent: 'center', paddingHorizontal: 20 },
  actionText: { fontSize: 16, fontWeight: '600' },
  disabled: { opacity: 0.2 },
});
