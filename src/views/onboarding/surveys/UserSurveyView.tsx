import { BottomSheetScrollView, useBottomSheet } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { Image, Linking, Platform, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { themedPicture } from '@/theme/images/themedPicture';
import { CloseButton } from '@/views/shared/CloseButton';
import { GradientButton } from '@/views/shared/GradientButton';
import { Sheet } from '@/views/shared/Sheet';
import { useSheetDelay } from '@/views/shared/useDelay';

/** Invites to the survey that is open now. */
export function UserSurveyView({ onClose }: { onClose: () => void }) {
  return (
    <Sheet label="Survey" snapPoints={['90%']} onClose={onClose}>
      <Invitation />
    </Sheet>
  );
}

const Invitation = observer(function Invitation() {
  const { colors, currentUserSurveyMetaData: survey, safeAreaInsets, uiTheme, userGuid } = useStores().uiStore;
  const { close } = useBottomSheet();
  if (!useSheetDelay()) return null;

  const start = () => {
    if (survey) {
      Linking.openURL(`${survey.url}#user=${userGuid}&platform=${Platform.OS}`).catch((error: unknown) =>
        console.error('[UserSurveyView]', error),
      );
    }
    close();
  };
  return (
    <View style={[styles.page, { paddingBottom: safeAreaInsets.bottom + 20 }]}>
      <BottomSheetScrollView contentContainerStyle={styles.content}>
        <Image
          source={themedPicture('fennickLogo', uiTheme)}
          resizeMode="contain"
          aria-label="Fennick"
          style={styles.logo}
        />
        <FixedText role="heading" style={[styles.title, { color: colors.textPrimary }]}>
          {survey?.title}
        </FixedText>
        <FixedText style={[styles.message, { color: colors.textSecondary }]}>{survey?.message}</FixedText>
      </BottomSheetScrollView>
      <GradientButton label="Ok, let's go" onPress={start} style={styles.start} />
      <CloseButton onPress={() => close()} style={styles.close} />
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: 30, paddingVertical: 65 },
  logo: { alignSelf: 'center', width: 200, height: 63, marginBottom: 30 },
  title: { fontSize: 26, lineHeight: 32, fontWeight: '800', textAlign: 'center' },
  message: { marginTop: 16, fontSize: 17, lineHeight: 24, textAlign: 'center' },
  start: { marginHorizontal: 20 },
  close: { position: 'absolute', top: 0, right: 0, width: 65, height: 65 },
});
