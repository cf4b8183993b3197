import { observer } from 'mobx-react-lite';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { CardText } from './CardText';
import { CloseButton } from './CloseButton';
import { useDelay } from './useDelay';

/** With a good signal a view is there before anybody waits for it, in milliseconds. */
const PATIENCE = 500;
const LONG = 5000;

/** Stands in for a view that loads. Given `onClose`, it covers the screen. */
export const Loading = observer(function Loading({ onClose }: { onClose?: () => void }) {
  const { colors, safeAreaInsets } = useStores().uiStore;
  const [isSlow, isVerySlow] = [useDelay(PATIENCE), useDelay(LONG)];
  if (!isSlow) return null;
  return (
    <View role="status" style={[styles.place, onClose && [styles.cover, { backgroundColor: colors.panelPrimary }]]}>
      <ActivityIndicator aria-label="Loading" size="large" color={colors.textTertiary} />
      {isVerySlow && <CardText isQuiet>Still loading. Check your signal.</CardText>}
      {onClose && <CloseButton onPress={onClose} style={[styles.close, { top: safeAreaInsets.top + 5 }]} />}
    </View>
  );
});

const styles = StyleSheet.create({
  place: { flex: 1, minHeight: 200, alignItems: 'center', justifyContent: 'center', gap: 16 },
  cover: { ...StyleSheet.absoluteFill, zIndex: 100 },
  close: { position: 'absolute', right: 10 },
});
