import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/theme/controls/Icon';
import { useStores } from '@/stores/StoresContext';
import { illustrationForCover } from '@/views/baits/reference/coverPictures';

/** The sign of a cover, if it has one. Its name stands beside it. */
export const CoverDrawing = observer(function CoverDrawing({ cover, size }: { cover: string; size: number }) {
  const { coverIconFill, coverIconLines } = useStores().uiStore.colors;
  const drawing = illustrationForCover(cover);
  if (!drawing) return null;
  const square = { width: size, height: size };
  return (
    <View aria-hidden style={square}>
      <Icon source={drawing.fill} color={coverIconFill} style={[styles.layer, square]} />
      <Icon source={drawing.line} color={coverIconLines} style={[styles.layer, square]} />
    </View>
  );
});

const styles = StyleSheet.create({ layer: { position: 'absolute' } });
