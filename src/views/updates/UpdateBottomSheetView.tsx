import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { CardText } from '@/views/shared/CardText';
import { CloseButton } from '@/views/shared/CloseButton';
import { Loading } from '@/views/shared/Loading';
import { Sheet } from '@/views/shared/Sheet';
import { NewestReleaseNotes } from './ReleaseNotesPage';

const TITLE = "What's New";
const snapPoints = ['90%'];

/** Opens by itself after an update of the app. */
export const UpdateBottomSheetView = observer(function UpdateBottomSheetView({ onClose }: { onClose: () => void }) {
  const { colors, safeAreaInsets } = useStores().uiStore;
  return (
    <Sheet label={TITLE} color={colors.panelHeaderUpdate} snapPoints={snapPoints} onClose={onClose}>
      <BottomSheetScrollView nestedScrollEnabled overScrollMode="always">
        <CardText role="heading" aria-level={1} style={styles.title}>
          {TITLE}
        </CardText>
        <CloseButton color={colors.panelQuaternary} onPress={onClose} style={styles.close} />
        <Suspense fallback={<Loading />}>
          <NewestReleaseNotes />
        </Suspense>
        <View style={{ height: safeAreaInsets.bottom }} />
      </BottomSheetScrollView>
    </Sheet>
  );
});

const styles = StyleSheet.create({
  title: { marginTop: 12, fontSize: 30, fontWeight: '700', textAlign: 'center' },
  close: { position: 'absolute', top: 10, right: 10 },
});
