import { BottomSheetFlatList } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useRef, useState, type ComponentType, type Ref } from 'react';
import {
  ActivityIndicator,
  FlatList,
  RefreshControl,
  StyleSheet,
  TextInput,
  View,
  type FlatListProps,
  type TextInputProps,
} from 'react-native';
import { analytics } from '@/services/outside/analytics';
import { useStores } from '@/stores/StoresContext';
import { AppText } from '@/theme/controls/AppText';
import { SheetTextInput } from '@/theme/controls/SheetTextInput';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { keyOf, type LakeListEntry } from './LakeListEntry';
import { heightOf, LakeListItem } from './LakeListItem';
import { LakeListModel } from './LakeListModel';
import { useWaterbodySearch } from './useWaterbodySearch';
import { CloseButton } from '@/views/shared/CloseButton';

type LakeFlatList = FlatList<LakeListEntry>;

interface Components {
  List: ComponentType<FlatListProps<LakeListEntry> & { ref?: Ref<LakeFlatList> }>;
  Input: ComponentType<TextInputProps>;
}

const onPage: Components = { List: FlatList, Input: TextInput };
/** These keep the sheet's gestures and the keyboard in step with the content. */
const inSheet = {
  List: BottomSheetFlatList,
  Input: SheetTextInput,
} as unknown as Components;

interface Props {
  /** Without the close button the search field takes the whole width. */
  hideDoneButton: boolean;
  isBottomSheet?: boolean;
  onClose: () => void;
}

/** Where the user chooses the lake that the whole app works on. */
export const LakeListView = observer(function LakeListView({ hideDoneButton, isBottomSheet = false, onClose }: Props) {
  const stores = useStores();
  const { colors, safeAreaInsets } = stores.uiStore;
  const search = useWaterbodySearch({
    onPermissionAnswer: (isGranted) => analytics.identify({ set: { has_location_permission: isGranted } }),
  });
  const [model] = useState(() => new LakeListModel(stores, search, onClose));
  useEffect(() => void model.loadLakes(false), [model]);

  const { Input } = isBottomSheet ? inSheet : onPage;

  return (
    <View style={[styles.fill, !isBottomSheet && { paddingTop: Math.max(safeAreaInsets.top, 15) }]}>
      <View style={styles.header}>
        <Input
          value={search.searchText}
          onChangeText={search.setSearchText}
          placeholder="Enter waterbody name or state"
          aria-label="Enter waterbody name or state"
          placeholderTextColor={colors.textSecondary}
          returnKeyType="search"
          clearButtonMode="always"
          autoCorrect={false}
          maxFontSizeMultiplier={1.2}
          style={[styles.field, { color: colors.textPrimary, backgroundColor: colors.panelSecondary }]}
        />
        {!hideDoneButton && <CloseButton size={30} onPress={onClose} style={styles.close} />}
      </View>
      {!model.hasLakes && <MissingLakes model={model} />}
      <LakeRows model={model} isBottomSheet={isBottomSheet} />
    </View>
  );
});

/** Says why there is nothing to choose from. */
const MissingLakes = observer(function MissingLakes({ model }: { model: LakeListModel }) {
  const { colors } = useStores().uiStore;
  if (model.isLoadingLakes) return <ActivityIndicator aria-label="Loading lakes" color={colors.vibrantBlue} />;
  return (
    <View role="status" style={styles.missing}>
      <AppText style={[styles.reason, { color: colors.textPrimary }]}>
        The lakes can't be loaded. Please check your connection.
      </AppText>
      <TouchableScale
        onPress={() => void model.loadLakes(true)}
        style={styles.retry}
        textStyle={[styles.retryText, { color: colors.vibrantBlueText }]}
      >
        Try again
      </TouchableScale>
    </View>
  );
});

interface LakeRowsProps {
  model: LakeListModel;
  isBottomSheet: boolean;
}

const LakeRows = observer(function LakeRows({ model, isBottomSheet }: LakeRowsProps) {
  const { rows } = model;
  const { uiStore, deviceStore } = useStores();
  const { colors, safeAreaInsets } = uiStore;
  const { List } = isBottomSheet ? inSheet : onPage;
  const list = useRef<LakeFlatList>(null);
  const { query } = model.search;
  useEffect(() => {
    if (query) list.current?.scrollToOffset({ offset: 0 });
  }, [query]);

  const getItemLayout = useMemo(() => {
    let end = 0;
    const layouts = rows.map((entry, index) => {
      const length = heightOf(entry);
      end += length;
      return { length, offset: end - length, index };
    });
    return (_: unknown, index: number) => layouts[index] ?? { length: 0, offset: end, index };
  }, [rows]);

  return (
    <List
      ref={list}
      data={rows}
      keyExtractor={keyOf}
      getItemLayout={getItemLayout}
      renderItem={({ item }) => (
        <LakeListItem
          lakeListItem={item}
          onSelectLake={model.chooseLake}
          onSeeLakesClosestToMeTap={model.search.showClosestLakes}
          onGoToMap={model.goToMap}
        />
      )}
      initialNumToRender={14}
      windowSize={5}
      keyboardShouldPersistTaps="handled"
      refreshControl={
        isBottomSheet ? undefined : (
          <RefreshControl refreshing={model.isRefreshing} onRefresh={model.refresh} tintColor={colors.pullToRefresh} />
        )
      }
      contentContainerStyle={{ paddingBottom: safeAreaInsets.bottom + 20 }}
      // While its sheet opens, nothing else keeps the list from being as high as all its rows and drawing every one.
      style={[styles.fill, { maxHeight: deviceStore.window.height }]}
    />
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 20, paddingTop: 4, paddingBottom: 10 },
  field: { flex: 1, height: 46, borderRadius: 10, paddingHorizontal: 16, fontSize: 17 },
  close: { width: 56, height: 46, marginRight: -15, alignItems: 'center', justifyContent: 'center' },
  missing: { alignItems: 'center', paddingHorizontal: 20 },
  reason: { fontSize: 16, textAlign: 'center' },
  retry: { height: 44, paddingHorizontal: 20, justifyContent: 'center' },
  retryText: { fontSize: 16, fontWeight: '600' },
});
