import { DateTime } from 'luxon';
import { observer } from 'mobx-react-lite';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { Panels } from '@/stores/panels';
import { AppText } from '@/theme/controls/AppText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';

/** Says above the tabs which past day the whole app shows. */
export const BackCastBanner = observer(function BackCastBanner() {
  const { uiStore } = useStores();
  const { backCastDate, colors, isLoadingBackCast, safeAreaInsets } = uiStore;
  if (!backCastDate) return null;

  // It stands under the status bar, so the tabs leave no room for that while the banner shows.
  return (
    <View style={[styles.banner, { backgroundColor: colors.vibrantBlue, paddingTop: safeAreaInsets.top }]}>
      <TouchableScale
        accessibilityHint="Opens the calendar"
        onPress={() => uiStore.openPanel(Panels.BACK_CAST_DATE_PICKER)}
        style={styles.day}
      >
        {isLoadingBackCast ? (
          <ActivityIndicator size="small" color={colors.white} />
        ) : (
          <Icon source={ImageAssets.clockRewind} color={colors.white} style={styles.icon} />
        )}
        <AppText numberOfLines={2} style={[styles.text, { color: colors.white }]}>
          Viewing as {backCastDate.toLocal().toLocaleString(DateTime.DATE_FULL)}
        </AppText>
      </TouchableScale>
      <TouchableScale
        aria-label="Back to today"
        hitSlop={8}
        onPress={() => void uiStore.deactivateBackCast()}
        style={[styles.close, { backgroundColor: colors.whiteAlphaThirty }]}
        textStyle={[styles.cross, { color: colors.white }]}
      >
        ✕
      </TouchableScale>
    </View>
  );
});

const styles = StyleSheet.create({
  banner: { zIndex: 1, alignItems: 'center' },
  day: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 44, marginHorizontal: 56 },
  icon: { width: 18, height: 18 },
  text: { flexShrink: 1, fontSize: 15, fontWeight: '600', textAlign: 'center' },
  close: {
    position: 'absolute',
    right: 12,
    bottom: 8,
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  cross: { fontSize: 14, fontWeight: '700' },
});
