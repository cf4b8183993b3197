/*
 * Lists the baits as rows of fixed height and opens one on a press. The screen makes one model and
 * keeps it; the model supplies the rows and handles the press with the screen's navigate function.
 * A failure to load is shown only in place of an empty list, so rows that are already there stay
 * visible.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { FlatList, Image, Pressable, StyleSheet } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { CardText } from '@/views/shared/CardText';
import { Notice } from '@/views/shared/Notice';
import { useColumnInset } from '@/views/shared/useColumnInset';
import type { SettingsScreenProps } from '@/views/settings/SettingsScreenProps';
import { BaitLibraryModel, type LibraryItem } from './BaitLibraryModel';

/** Every bait that the app knows. */
export const BaitLibraryScreen = observer(function BaitLibraryScreen({ navigate }: SettingsScreenProps) {
  const { uiStore } = useStores();
  // The initializer runs once per mounted screen, so renders share one model and its computed
  // rows.
  const [model] = useState(() => new BaitLibraryModel(uiStore));
  const paddingHorizontal = useColumnInset() + 20;
  // Null or empty means no failure: the list then stays blank, for instance while the entries are
  // still loading.
  const failure = uiStore.adviceFailure('baitEntries');
  return (
    <FlatList
      data={model.rows}
      keyExtractor={({ style }) => style}
      renderItem={({ item }) => <LibraryRow row={item} onPress={() => model.open(item, navigate)} />}
      getItemLayout={(_, index) => ({ length: ROW, offset: ROW * index, index })}
      ListEmptyComponent={failure ? <Notice title="No baits at the moment" text={failure} /> : null}
      contentContainerStyle={[styles.list, { paddingHorizontal }]}
    />
  );
});

/**
 * Observes for itself because FlatList calls renderItem outside the screen's own render, where the
 * screen wouldn't track the colors. A name in red marks a bait without a retrieve, which doesn't
 * open.
 */
const LibraryRow = observer(function LibraryRow({ row, onPress }: { row: LibraryItem; onPress: () => void }) {
  const { colors } = useStores().uiStore;
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.row, { backgroundColor: pressed ? colors.panelTertiary : colors.panelHeader }]}
    >
      <CardText numberOfLines={2} style={[styles.name, !row.retrieve && { color: colors.vibrantRed }]}>
        {row.style}
      </CardText>
      <Image source={row.asset.image} resizeMode="contain" style={styles.picture} />
      <Icon source={ImageAssets.arrow} color={colors.textTertiary} style={styles.arrow} />
    </Pressable>
  );
});

const GAP = 10;
/**
 * Row plus the gap below it, 60 in all, so getItemLayout puts index 3 at 180 without measuring. A
 * row's height and margin must keep adding up to this.
 */
const ROW = 50 + GAP;

/**
 * Reads ROW and GAP while the module loads, so both have to be declared above it.
 */
const styles = StyleSheet.create({
  list: { paddingTop: 15, paddingBottom: 50 },
  row: {
    height: ROW - GAP,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginBottom: GAP,
    paddingHorizontal: 15,
    borderRadius: 12,
  },
  name: { flex: 1, fontSize: 16, fontWeight: '700' },
  picture: { width: 80, height: 40 },
  arrow: { width: 13, height: 13, transform: [{ rotate: '180deg' }] },
});
