import { BottomSheetFlatList } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect, useMemo, useRef, type ComponentType, type Ref, type RefObject } from 'react';
import { FlatList, useWindowDimensions, type FlatListProps } from 'react-native';
import { keyOf, type LakeListEntry } from './LakeListEntry';
import { heightOf, LakeListItem, type LakeListItemProps } from './LakeListItem';

type LakeFlatList = FlatList<LakeListEntry>;
type List = ComponentType<FlatListProps<LakeListEntry> & { ref?: Ref<LakeFlatList> }>;

interface Props
  extends Omit<LakeListItemProps, 'lakeListItem' | 'onStar'>, Pick<FlatListProps<LakeListEntry>, 'refreshControl'> {
  rows: LakeListEntry[];
  /** A new search begins at the top. */
  query: string;
  isBottomSheet: boolean;
  /** Below the last row. */
  bottomSpace: number;
  /** Where an owner that has to build the list anew finds the user's place in it. */
  place?: RefObject<number>;
}

/** The lakes to choose from. */
export const LakeRows = observer(function LakeRows(props: Props) {
  const ownPlace = useRef(0);
  const { rows, query, isBottomSheet, bottomSpace, place = ownPlace, refreshControl, ...itemProps } = props;
  // In browsers it ends where a phone's keyboard begins, which would hide more of the last rows.
  const { height } = useWindowDimensions();
  const Rows = isBottomSheet ? (BottomSheetFlatList as unknown as List) : (FlatList as List);
  const list = useRef<LakeFlatList>(null);
  useEffect(() => {
    if (place.current) list.current?.scrollToOffset({ offset: place.current, animated: false });
  }, [place]);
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

  // A new favorite makes the list longer above the lake. The star stays under the finger, so that the next tap doesn't
  // hit another one.
  const starred = useRef<{ key: string; top: number }>(null);
  useLayoutEffect(() => {
    const index = rows.findIndex((entry) => keyOf(entry) === starred.current?.key);
    const moved = index < 0 ? 0 : getItemLayout(null, index).offset - starred.current!.top;
    starred.current = null;
    if (moved) list.current?.scrollToOffset({ offset: place.current + moved, animated: false });
  }, [getItemLayout, place, rows]);

  return (
    <Rows
      ref={list}
      data={rows}
      keyExtractor={keyOf}
      getItemLayout={getItemLayout}
      renderItem={({ item, index }) => (
        <LakeListItem
          {...itemProps}
          lakeListItem={item}
          onStar={() => (starred.current = { key: keyOf(item), top: getItemLayout(null, index).offset })}
        />
      )}
      initialNumToRender={14}
      windowSize={5}
      keyboardShouldPersistTaps="handled"
      refreshControl={refreshControl}
      onScroll={({ nativeEvent }) => {
        place.current = nativeEvent.contentOffset.y;
      }}
      contentContainerStyle={{ paddingBottom: bottomSpace }}
      // While its sheet opens, nothing else keeps the list from being as high as all its rows and drawing every one.
      style={{ flex: 1, maxHeight: height }}
    />
  );
});
