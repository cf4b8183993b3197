import { observer } from 'mobx-react-lite';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { CardText } from './CardText';
import { CloseButton } from './CloseButton';
import { useDelay } from './useDelay';

/** With a good signal a view is there before anybody waits for it, in milliseconds. */
const PATIENCE = 500;
const LONG = 5000;

/** Stands in for a view that loads. Given `onClose`, it lies over the screen. */
export const Loading = observer(function Loading({ onClose }: { onClose?: () => void }) {
  const { colors } = useStores().uiStore;
  const [isSlow, isVerySlow] = [useDelay(PATIENCE), useDelay(LONG)];
  if (!isSlow) return null;
  const sign = (
    <View role="status" style={styles.sign}>
      <ActivityIndicator aria-label="Loading" size="large" color={colors.textTertiary} />
      {isVerySlow && <CardText isQuiet>Still loading. Check your signal.</CardText>}
    </View>
  );
  if (!onClose) return sign;
  return (
    <View style={[styles.cover, { backgroundColor: colors.overlay }]}>
      <View style={[styles.card, { backgroundColor: colors.panelHeader }]}>
        {sign}
        <CloseButton onPress={onClose} style={styles.close} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  sign: { flexGrow: 1, minHeight: 180, alignItems: 'center', justifyContent: 'center', gap: 16 },
  cover: { ...StyleSheet.absoluteFill, zIndex: 100, alignItems: 'center', justifyContent: 'center' },
  card: { width: 280, borderRadius: 20 },
  close: { position: 'absolute', top: 4, right: 4 },
});
