import { observer } from 'mobx-react-lite';
import { StyleSheet, View, type ColorValue } from 'react-native';
import { useStores } from '@/stores/StoresContext';

/** The drag handle at the top of a bottom sheet, in the colour of the sheet's top part. */
export const Handle = observer(function Handle({ backgroundColor }: { backgroundColor: ColorValue }) {
  const { colors } = useStores().uiStore;
  return (
    <View style={[styles.area, { backgroundColor }]}>
      <View style={[styles.bar, { backgroundColor: colors.textPrimary }]} />
    </View>
  );
});

const styles = StyleSheet.create({
  area: { width: '100%', height: 20, alignItems: 'center', borderTopLeftRadius: 20, borderTopRightRadius: 20 },
  bar: { width: 36, height: 5, marginTop: 10, borderRadius: 3, opacity: 0.3 },
});
