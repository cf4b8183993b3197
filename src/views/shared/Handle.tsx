import { observer } from 'mobx-react-lite';
import { StyleSheet, View, type ColorValue } from 'react-native';
import { useStores } from '@/stores/StoresContext';

/** The drag handle at the top of a bottom sheet, in the colour of the sheet's top part. */
export const Handle = observer(function Handle({ backgroundColor }: { backgroundColor: ColorValue }) {
  const { colors } = useStores().uiStore;
  return (
    // Touch browsers give a finger near the edge to the content, which can have the focus, unless this can have it, too.
    <View tabIndex={-1} style={[styles.area, { backgroundColor }]}>
      <View style={[styles.bar, { backgroundColor: colors.textPrimary }]} />
    </View>
  );
});

const styles = StyleSheet.create({
  area: {
    width: '100%',
    height: 20,
    alignItems: 'center',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    outlineWidth: 0,
  },
  bar: { width: 36, height: 5, marginTop: 10, borderRadius: 3, opacity: 0.3 },
});
