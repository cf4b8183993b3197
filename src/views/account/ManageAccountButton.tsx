import { observer } from 'mobx-react-lite';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Gradient } from '@/theme/controls/Gradient';
import { TouchableScale } from '@/theme/controls/TouchableScale';

interface Props {
  label: string;
  look?: 'neutral' | 'main' | 'dangerous';
  disabled?: boolean;
  /** The opacity of its colour while it is disabled. */
  dimmed?: number;
  isBusy?: boolean;
  onPress: () => void;
}

/** The small buttons of the account's screen. */
export const ManageAccountButton = observer(function ManageAccountButton({
  label,
  look = 'neutral',
  disabled = false,
  dimmed = 0.1,
  isBusy = false,
  onPress,
}: Props) {
  const { colors } = useStores().uiStore;
  const [from, to] = {
    neutral: [colors.panelSettings, colors.panelSettings],
    main: [colors.vibrantBlue, colors.vibrantPurple],
    dangerous: [colors.vibrantPink, colors.vibrantRed],
  }[look];
  const ink = look === 'neutral' ? colors.textPrimary : colors.white;
  return (
    <TouchableScale
      aria-label={label}
      aria-busy={isBusy}
      disabled={disabled}
      activeScale={0.99}
      hitSlop={7}
      onPress={onPress}
    >
      <View style={styles.face}>
        <Gradient
          css={`linear-gradient(170deg, ${from}, ${to})`}
          style={[StyleSheet.absoluteFill, { opacity: disabled ? dimmed : 1 }]}
        />
        <FixedText style={[styles.label, { color: disabled ? colors.textSecondary : ink }]}>{label}</FixedText>
      </View>
      {isBusy && (
        <View style={styles.spinner}>
          <ActivityIndicator size="small" color={colors.textPrimary} />
        </View>
      )}
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  face: {
    width: 120,
    height: 30,
    borderRadius: 8,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { fontSize: 15, fontWeight: '700' },
  spinner: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
