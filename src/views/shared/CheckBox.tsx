import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';

interface Props {
  text: string;
  isChecked: boolean;
  onPress: () => void;
}

/** A box to tick, and what it stands for. */
export const CheckBox = observer(function CheckBox({ text, isChecked, onPress }: Props) {
  const { colors } = useStores().uiStore;
  return (
    <TouchableScale role="checkbox" aria-checked={isChecked} onPress={onPress} style={styles.choice}>
      <Tick isOn={isChecked} />
      <FixedText style={[styles.text, { color: colors.textPrimary }]}>{text}</FixedText>
    </TouchableScale>
  );
});

/** Only the box. */
export const Tick = observer(function Tick({ isOn }: { isOn: boolean }) {
  const { colors } = useStores().uiStore;
  const ticked = { backgroundColor: colors.vibrantBlue, borderColor: colors.vibrantBlue };
  return (
    <View style={[styles.box, isOn ? ticked : { borderColor: colors.textTertiary }]}>
      {isOn && <Icon source={ImageAssets.checkmark} color={colors.white} style={styles.checkmark} />}
    </View>
  );
});

const styles = StyleSheet.create({
  choice: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 46, paddingHorizontal: 12 },
  box: { width: 26, height: 26, borderRadius: 6, borderWidth: 2, alignItems: 'center', justifyContent: 'center' },
  checkmark: { width: 16, height: 16 },
  text: { fontSize: 16 },
});
