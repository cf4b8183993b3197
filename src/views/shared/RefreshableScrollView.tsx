import { useImperativeHandle, useRef, type ReactNode, type Ref } from 'react';
import { RefreshControl, ScrollView, type StyleProp, type ViewStyle } from 'react-native';

export interface HomeScrollHandle {
  scrollTo(y: number, isAnimated: boolean): void;
}

export interface RefreshableScrollViewProps {
  ref?: Ref<HomeScrollHandle>;
  isRefreshing: boolean;
  /** Neither scrolls nor refreshes. */
  isLocked?: boolean;
  /** Of the indicator. */
  color: string;
  /** How much lower than its top edge the screen begins. */
  topInset: number;
  contentContainerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
  onRefresh(): void;
  onScroll?(y: number): void;
  onBeginDrag?(): void;
}

/** Scrolls, and refreshes when it is pulled down. */
export function RefreshableScrollView(props: RefreshableScrollViewProps) {
  const { ref, isRefreshing, isLocked = false, color, topInset, contentContainerStyle, children } = props;
  const { onRefresh, onScroll, onBeginDrag } = props;
  const view = useRef<ScrollView>(null);
  useImperativeHandle(ref, () => ({ scrollTo: (y, animated) => view.current?.scrollTo({ y, animated }) }), []);
  return (
    <ScrollView
      ref={view}
      contentContainerStyle={contentContainerStyle}
      scrollEnabled={!isLocked}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      onScroll={({ nativeEvent }) => onScroll?.(nativeEvent.contentOffset.y)}
      onScrollBeginDrag={onBeginDrag}
      refreshControl={
        <RefreshControl
          enabled={!isLocked}
          refreshing={isRefreshing}
          onRefresh={onRefresh}
          progressViewOffset={topInset}
          tintColor={color}
          colors={[color]}
        />
      }
    >
      {children}
    </ScrollView>
  );
}
