import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  View,
  type ImageSourcePropType,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { Icon } from '@/theme/controls/Icon';
import { FixedText } from '@/theme/controls/FixedText';
import { Gradient } from '@/theme/controls/Gradient';
import { TouchableScale } from '@/theme/controls/TouchableScale';

interface Props {
  label: string;
  icon?: ImageSourcePropType;
  isDisabled?: boolean;
  isBusy?: boolean;
  activeScale?: number;
  /** How much of the colour behind the label shows. */
  fillOpacity?: number;
  style?: StyleProp<ViewStyle>;
  faceStyle?: StyleProp<ViewStyle>;
  /** Drawn over the face. */
  children?: ReactNode;
  /** Without it the button looks as always and does nothing. */
  onPress?: () => void;
}

/** What a page or sheet wants its reader to press. */
export const GradientButton = observer(function GradientButton(props: Props) {
  const { label, icon, isDisabled, isBusy, activeScale = 0.95, style, faceStyle, children, onPress } = props;
  const { fillOpacity = isDisabled ? 0.3 : 1 } = props;
  const { colors } = useStores().uiStore;
  // White is only legible on the full colour.
  const ink = isDisabled ? colors.textSecondary : colors.white;
  return (
    <TouchableScale
      aria-label={label}
      aria-busy={isBusy}
      activeScale={activeScale}
      hitSlop={5}
      disabled={isDisabled || !onPress}
      onPress={onPress}
      style={style}
    >
      <View style={[styles.face, faceStyle]}>
        <Gradient
          css={`linear-gradient(170deg, ${colors.vibrantBlue}, ${colors.vibrantPurple})`}
          style={[StyleSheet.absoluteFill, { opacity: fillOpacity }]}
        />
        {isBusy ? (
          <ActivityIndicator size="small" color={ink} />
        ) : (
          <>
            {icon && <Icon source={icon} color={ink} style={styles.icon} />}
            <FixedText style={[styles.label, { color: ink }]}>{label}</FixedText>
          </>
        )}
        {children}
      </View>
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  face: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    minHeight: 58,
    padding: 12,
    borderRadius: 12,
    overflow: 'hidden',
  },
  icon: { width: 20, height: 20 },
  label: { flexShrink: 1, fontSize: 18, fontWeight: '700', textAlign: 'center' },
});
