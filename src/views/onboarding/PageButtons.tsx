import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { GradientButton } from '@/views/shared/GradientButton';
import { useColumnInset } from '@/views/shared/useColumnInset';

interface PageButton {
  label: string;
  onPress: () => void;
}

interface Props {
  /** Plain text at the left. */
  quiet?: PageButton | false;
  main?: PageButton | false;
  isInSheet?: boolean;
}

/** The way back or past a page, and the way on, at its bottom. */
export const PageButtons = observer(function PageButtons({ quiet, main, isInSheet = false }: Props) {
  const { colors, safeAreaInsets } = useStores().uiStore;
  const inset = useColumnInset();
  const place = { marginHorizontal: isInSheet ? 0 : inset, marginBottom: safeAreaInsets.bottom + 20 };
  return (
    <View style={[styles.row, place]}>
      {quiet && (
        <TouchableScale
          activeScale={0.96}
          onPress={quiet.onPress}
          style={styles.quiet}
          textStyle={[styles.quietText, { color: colors.textSecondary }]}
        >
          {quiet.label}
        </TouchableScale>
      )}
      {main && <GradientButton {...main} activeScale={0.96} style={styles.main} faceStyle={styles.face} />}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 50, paddingHorizontal: 20 },
  quiet: { height: 50, paddingHorizontal: 12, marginLeft: -12, justifyContent: 'center' },
  quietText: { fontSize: 15, fontWeight: '600', letterSpacing: 0.3 },
  main: { marginLeft: 'auto' },
  face: { width: 100, minHeight: 50, paddingVertical: 0 },
});
