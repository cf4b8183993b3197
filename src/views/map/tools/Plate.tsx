import { observer } from 'mobx-react-lite';
import { Children, type ReactNode } from 'react';
import { Image, StyleSheet, View, type ImageSourcePropType, type StyleProp, type ViewStyle } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { BlurViewWrapper } from '@/theme/controls/BlurViewWrapper';
import { Icon } from '@/theme/controls/Icon';
import { TouchableScale } from '@/theme/controls/TouchableScale';

/** The translucent ground under whatever lies over the map. */
export const Plate = observer(function Plate({
  style,
  hasGround = true,
  children,
}: {
  style?: StyleProp<ViewStyle>;
  /** Without it `style` brings its own colour. */
  hasGround?: boolean;
  children: ReactNode;
}) {
  const { colors } = useStores().uiStore;
  return (
    <View style={[styles.plate, { boxShadow: `0 0 3px ${colors.dropShadowAlphaTwenty}` }, style]}>
      {hasGround && (
        <BlurViewWrapper
          style={[StyleSheet.absoluteFill, styles.ground]}
          androidFallbackColor={colors.overlayAlphaNinety}
        />
      )}
      {children}
    </View>
  );
});

/** Buttons one below the other, with thin lines between them. */
export const ButtonColumn = observer(function ButtonColumn({ children }: { children: ReactNode }) {
  const { colors } = useStores().uiStore;
  const buttons = Children.toArray(children);
  return (
    <Plate>
      {buttons.map((button, index) => (
        <View key={index}>
          {index > 0 && <View style={[styles.line, { backgroundColor: colors.textPrimaryAlphaTen }]} />}
          {button}
        </View>
      ))}
    </Plate>
  );
});

interface MapButtonProps {
  label: string;
  icon?: ImageSourcePropType;
  /** In place of the colour of text; null keeps the picture's own. */
  tintColor?: string | null;
  isSelected?: boolean;
  isDisabled?: boolean;
  /** Takes the place of the icon. */
  children?: ReactNode;
  onPress(): void;
}

export const BUTTON_SIZE = 44;

export const MapButton = observer(function MapButton(props: MapButtonProps) {
  const { label, icon, isSelected, isDisabled, children, onPress } = props;
  const { colors } = useStores().uiStore;
  const { tintColor = isSelected ? colors.white : colors.textPrimary } = props;
  const look = [styles.icon, isDisabled && styles.disabled];
  return (
    <TouchableScale
      aria-label={label}
      aria-pressed={isSelected}
      aria-disabled={isDisabled}
      activeScale={0.96}
      onPress={onPress}
      style={[styles.button, isSelected && { backgroundColor: colors.vibrantBlue }]}
    >
      {children ??
        (tintColor === null ? (
          <Image source={icon} style={look} />
        ) : (
          <Icon source={icon} color={tintColor} style={look} />
        ))}
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  plate: { borderRadius: 10 },
  ground: { borderRadius: 10 },
  line: { height: 1, marginHorizontal: 6 },
  button: { width: BUTTON_SIZE, height: BUTTON_SIZE, alignItems: 'center', justifyContent: 'center', borderRadius: 10 },
  icon: { width: 22, height: 22 },
  disabled: { opacity: 0.2 },
});
