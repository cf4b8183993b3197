import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View, type Text } from 'react-native';
import { useOpeningFocus } from '@/platform/openingFocus';
import { useWayBack } from '@/platform/wayBack';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';

const HEIGHT = 65;

interface Props {
  title: string;
  onBack?: () => void;
}

/** The title of a settings screen, and the way back. */
export const SettingsHeader = observer(function SettingsHeader({ title, onBack }: Props) {
  const { uiStore, deviceStore } = useStores();
  const { colors, safeAreaInsets, isBackCastActive } = uiStore;
  const { isTablet, window } = deviceStore;
  const heading = useOpeningFocus<Text>();
  useWayBack(onBack);
  const frame = isTablet
    ? { width: window.width / 2, marginTop: isBackCastActive ? 10 : 20 }
    : { borderBottomWidth: 0.5, borderColor: colors.settingsDividers };

  return (
    <View style={{ paddingTop: isBackCastActive ? 0 : safeAreaInsets.top, backgroundColor: colors.panelSettings }}>
      <View style={[styles.header, frame]}>
        <FixedText ref={heading} role="heading" numberOfLines={1} style={[styles.title, { color: colors.textPrimary }]}>
          {title}
        </FixedText>
        {onBack && (
          <Pressable role="button" aria-label="Back" onPress={onBack} style={styles.back}>
            <Icon source={ImageAssets.arrow} color={colors.textPrimary} style={styles.arrow} />
          </Pressable>
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  header: { height: HEIGHT, alignSelf: 'center', width: '100%', justifyContent: 'center' },
  title: { marginHorizontal: HEIGHT, fontSize: 18, fontWeight: '700', textAlign: 'center' },
  back: {
    position: 'absolute',
    left: 0,
    width: HEIGHT,
    height: HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
  },
  arrow: { width: 14, height: 14 },
});
