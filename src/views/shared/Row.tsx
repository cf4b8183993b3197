import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Image, Platform, Pressable, StyleSheet, View, type ImageSourcePropType, type ViewProps } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { AppSwitch } from './AppSwitch';

interface RowProps {
  text: string;
  /** Stands under the text. */
  detail?: ReactNode;
  /** A picture, or a character in its place. */
  icon?: ImageSourcePropType | string;
  /** Of the tile behind the icon, which then is white. */
  tileColor?: string;
  /** Fills the tile in its own colours, in place of an icon. */
  photo?: ImageSourcePropType;
  /** Of the text. */
  color?: string;
  /** Stands at the right. */
  children?: ReactNode;
}

/** What the rows of a card share. */
const RowContent = observer(function RowContent(props: RowProps) {
  const { text, detail, icon, tileColor, photo, color, children } = props;
  const { colors } = useStores().uiStore;
  const iconColor = tileColor ? colors.white : colors.textPrimary;
  return (
    <>
      {icon !== undefined && (
        <View style={[styles.tile, { backgroundColor: tileColor ?? colors.textPrimaryAlphaTen }]}>
          {typeof icon === 'string' ? (
            <FixedText aria-hidden style={[styles.letter, { color: iconColor }]}>
              {icon}
            </FixedText>
          ) : (
            <Icon source={icon} color={iconColor} style={styles.icon} />
          )}
        </View>
      )}
      {photo !== undefined && <Image source={photo} style={[styles.tile, styles.photo]} />}
      <View style={styles.texts}>
        <FixedText style={[styles.text, { color: color ?? colors.textPrimary }]}>{text}</FixedText>
        {typeof detail === 'string' ? (
          <FixedText style={[styles.detail, { color: colors.textSecondary }]}>{detail}</FixedText>
        ) : (
          detail
        )}
      </View>
      {children}
    </>
  );
});

/** A row that only tells something. */
export const TextRow = (props: RowProps) => (
  <View style={styles.row}>
    <RowContent {...props} />
  </View>
);

interface LinkRowProps extends RowProps {
  value?: string;
  /** It opens a sheet, another app or a page on the internet, not a further screen. */
  leadsTo?: 'outOfApp' | 'toInternet';
  onPress: () => void;
}

/** A row that leads somewhere. */
export const LinkRow = observer(function LinkRow({ value, leadsTo, onPress, ...row }: LinkRowProps) {
  const { colors } = useStores().uiStore;
  return (
    <RowButton onPress={onPress}>
      <RowContent {...row}>
        {value !== undefined && <FixedText style={[styles.value, { color: colors.textSecondary }]}>{value}</FixedText>}
        <Icon
          source={ImageAssets[leadsTo ?? 'arrow']}
          color={colors.textTertiary}
          style={leadsTo ? styles.out : styles.chevron}
        />
      </RowContent>
    </RowButton>
  );
});

interface ChoiceRowProps extends RowProps {
  isChosen: boolean;
  onPress: () => void;
}

/** One of several choices; the chosen one has a check mark. */
export const ChoiceRow = observer(function ChoiceRow({ isChosen, onPress, ...row }: ChoiceRowProps) {
  const { colors } = useStores().uiStore;
  return (
    <RowButton isChosen={isChosen} onPress={onPress}>
      <RowContent {...row}>
        {isChosen && <Icon source={ImageAssets.check} color={colors.vibrantBlue} style={styles.check} />}
      </RowContent>
    </RowButton>
  );
});

interface SwitchRowProps extends RowProps {
  value: boolean;
  onChange: (value: boolean) => void;
}

/** In browsers the whole row flips its switch. */
const switchLabel = Platform.select({ web: { role: 'label' } as unknown as ViewProps });

/** A row that turns something on and off. */
export const SwitchRow = observer(function SwitchRow({ value, onChange, ...row }: SwitchRowProps) {
  const { colors } = useStores().uiStore;
  return (
    <View {...switchLabel} style={styles.row}>
      <RowContent {...row}>
        <AppSwitch
          accessibilityLabel={row.text}
          value={value}
          onValueChange={onChange}
          trackColor={{ false: colors.panelTertiary, true: colors.vibrantGreen }}
          thumbColor={colors.panelPrimary}
          ios_backgroundColor={colors.panelTertiary}
        />
      </RowContent>
    </View>
  );
});

interface RowButtonProps {
  /** Absent for a row that is no choice. */
  isChosen?: boolean;
  onPress: () => void;
  children: ReactNode;
}

const RowButton = observer(function RowButton({ isChosen, onPress, children }: RowButtonProps) {
  const { colors } = useStores().uiStore;
  return (
    <Pressable
      role={isChosen === undefined ? 'button' : 'radio'}
      aria-checked={isChosen}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && { backgroundColor: colors.textPrimaryAlphaTen }]}
    >
      {children}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    paddingVertical: 8,
    paddingHorizontal: 14,
    // The card would cut off a browser's frame around the focused row.
    outlineOffset: -2,
  },
  tile: { width: 32, height: 32, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 20, height: 20 },
  letter: { fontSize: 19, fontWeight: '700' },
  photo: { width: 44, height: 44 },
  texts: { flex: 1, gap: 2 },
  text: { fontSize: 16 },
  detail: { fontSize: 13, lineHeight: 17 },
  value: { fontSize: 15 },
  chevron: { width: 13, height: 13, transform: [{ rotate: '180deg' }] },
  out: { width: 16, height: 16 },
  check: { width: 18, height: 18 },
});
