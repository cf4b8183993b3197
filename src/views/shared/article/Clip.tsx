import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { config } from '@/config';
import { useStores } from '@/stores/StoresContext';
import { VideoPlayer } from '@/theme/controls/VideoPlayer';
import { Checkers } from './Checkers';

interface Props {
  clip: string;
  isLandscape?: boolean;
}

/** A clip on the page. It waits for the reader to start it. */
export const Clip = observer(function Clip({ clip, isLandscape }: Props) {
  const { colors } = useStores().uiStore;
  return (
    <View
      style={[styles.frame, { borderColor: colors.panelTertiary }, isLandscape ? styles.landscape : styles.portrait]}
    >
      <Checkers />
      <VideoPlayer source={config.webHost + clip} style={styles.clip} />
    </View>
  );
});

const styles = StyleSheet.create({
  frame: { borderWidth: 1, borderRadius: 15, overflow: 'hidden' },
  landscape: { aspectRatio: 16 / 9 },
  // As a phone is held.
  portrait: { alignSelf: 'center', width: '70%', aspectRatio: 0.463333 },
  // Browsers would draw the checkers, which are placed, over a video that isn't.
  clip: { position: 'relative', width: '100%', height: '100%' },
});
