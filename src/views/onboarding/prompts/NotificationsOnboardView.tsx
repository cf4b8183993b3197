import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import type { RootStore } from '@/stores/RootStore';
import { useStores } from '@/stores/StoresContext';
import { BlurViewWrapper } from '@/theme/controls/BlurViewWrapper';
import { FixedText } from '@/theme/controls/FixedText';
import { ImageAssets } from '@/theme/images';
import { themedPicture } from '@/theme/images/themedPicture';
import { UITheme } from '@/theme/UITheme';
import { askForPushPermission } from '@/views/shared/askForPushPermission';
import { PermissionPrompt } from './PermissionPrompt';

/** The account hears of a yes only: whoever declines leaves its choice as it was. */
async function optIn({ accountStore }: RootStore) {
  void accountStore.rememberPushOptOut(false);
  const choice = { isOptedInToPushNotifications: true };
  const isSaved = await accountStore.updateCommunicationPreferences(choice, 'NotificationsOnboard');
  if (isSaved) await accountStore.setAndPersistCommunicationPreferences(undefined, true);
}

/** Asks whether push messages may come. */
export const NotificationsOnboardView = observer(function NotificationsOnboardView({
  onClose,
}: {
  onClose: () => void;
}) {
  const stores = useStores();
  const { uiTheme } = stores.uiStore;
  const next = async () => {
    if (!(await askForPushPermission(stores.customerIOService, onClose))) return;
    await optIn(stores);
    onClose();
  };
  return (
    <PermissionPrompt
      title="Get instant updates!"
      body="Fennick is constantly improving. Be the first to know about updates on new data, features, discounts, and more. You can always turn them off in your Settings."
      onNext={next}
      onClose={onClose}
    >
      <Image
        source={themedPicture('allowNotificationsOnboardAndroid', uiTheme)}
        resizeMode="contain"
        style={styles.phone}
      />
      <SampleNotification />
    </PermissionPrompt>
  );
});

const SampleNotification = observer(function SampleNotification() {
  const { colors, uiTheme } = useStores().uiStore;
  return (
    <View style={[styles.card, { boxShadow: `0 0 20px ${colors.textPrimaryAlphaTwenty}` }]}>
      <BlurViewWrapper
        blurType={uiTheme === UITheme.Light ? 'xlight' : 'dark'}
        blurAmount={10}
        androidFallbackColor={colors.overlayAlphaNinety}
        style={styles.row}
      >
        <Image source={ImageAssets.fennickStoreIcon} style={styles.icon} />
        <View style={styles.texts}>
          <View style={styles.headline}>
            <FixedText style={[styles.title, { color: colors.textPrimary }]}>Streamflow just released!</FixedText>
            <FixedText style={[styles.time, { color: colors.textSecondary }]}>now</FixedText>
          </View>
          <FixedText style={[styles.text, { color: colors.textPrimary }]}>
            Get set up in the best spots knowing the forecasted flow for streams and rivers.
          </FixedText>
        </View>
      </BlurViewWrapper>
    </View>
  );
});

const styles = StyleSheet.create({
  phone: { width: '100%', height: '100%', opacity: 0.5 },
  card: { position: 'absolute', width: '100%', maxWidth: 400, borderRadius: 20 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14, borderRadius: 20, overflow: 'hidden' },
  icon: { width: 50, height: 50, borderRadius: 11 },
  texts: { flex: 1, gap: 2 },
  headline: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, fontSize: 15, fontWeight: '700' },
  time: { fontSize: 13 },
  text: { fontSize: 14, lineHeight: 18 },
});
