import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { RefreshControl, StyleSheet, TextInput, View } from 'react-native';
import { analytics } from '@/services/outside/analytics';
import { useStores } from '@/stores/StoresContext';
import { SheetTextInput } from '@/theme/controls/SheetTextInput';
import { CloseButton } from '@/views/shared/CloseButton';
import { useColumnInset } from '@/views/shared/useColumnInset';
import { LakeListModel } from './LakeListModel';
import { LakeRows } from './LakeRows';
import { MissingLakes } from './MissingLakes';
import { useWaterbodySearch } from './useWaterbodySearch';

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
  useEffect(() => void model.catalogue.load(false), [model]);

  const Input = isBottomSheet ? SheetTextInput : TextInput;
  const paddingHorizontal = useColumnInset();

  return (
    <View style={[styles.fill, !isBottomSheet && { paddingTop: Math.max(safeAreaInsets.top, 15), paddingHorizontal }]}>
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
      <MissingLakes catalogue={model.catalogue} />
      <LakeRows
        rows={model.rows}
        query={search.query}
        isBottomSheet={isBottomSheet}
        bottomSpace={safeAreaInsets.bottom + 20}
        onSelectLake={model.chooseLake}
        onSeeLakesClosestToMeTap={search.showClosestLakes}
        onGoToMap={model.goToMap}
        refreshControl={
          isBottomSheet ? undefined : (
            <RefreshControl
              refreshing={model.isRefreshing}
              onRefresh={model.refresh}
              tintColor={colors.pullToRefresh}
            />
          )
        }
      />
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 20, paddingTop: 4, paddingBottom: 10 },
  field: { flex: 1, height: 46, borderRadius: 10, paddingHorizontal: 16, fontSize: 17 },
  close: { width: 56, height: 46, marginRight: -15, alignItems: 'center', justifyContent: 'center' },
});
