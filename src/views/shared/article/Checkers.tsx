import { observer } from 'mobx-react-lite';
import { Image, StyleSheet } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { ImageAssets } from '@/theme/images';

/** A faint pattern behind a clip. It shows as long as the clip doesn't. */
export const Checkers = observer(function Checkers() {
  const { colors } = useStores().uiStore;
  return (
    <Image
      source={ImageAssets.mapCheckers}
      resizeMode="repeat"
      tintColor={colors.textPrimary}
      style={styles.checkers}
    />
  );
});

const styles = StyleSheet.create({
  checkers: { ...StyleSheet.absoluteFill, width: '100%', height: '100%', opacity: 0.1 },
});
