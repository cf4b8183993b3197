import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { GrowlManager } from './GrowlManager';
import { LakeNameHeader } from './LakeNameHeader';
import { SkyAndDay } from './SkyAndDay';

interface Props extends Pick<ComponentProps<typeof SkyAndDay>, 'day' | 'date' | 'sky'> {
  onRefresh: () => void;
  /** Opens the weather. */
  onPressSky?: () => void;
}

/** The top of a tab: notices, the lake, and the sky and the day that the tab is about. */
export const TabHeader = observer(function TabHeader({ day, date, sky, onRefresh, onPressSky }: Props) {
  const { uiStore, deviceStore } = useStores();
  const { colors, isBackCastActive, safeAreaInsets } = uiStore;
  return (
    <View style={{ paddingTop: isBackCastActive ? 10 : safeAreaInsets.top + 5 }}>
      <View style={deviceStore.isTablet && styles.noticeOnTablet}>
        <GrowlManager onRefresh={onRefresh} />
      </View>
      <View style={styles.header}>
        <View style={styles.lake}>
          <LakeNameHeader />
        </View>
        <SkyAndDay
          sky={sky}
          day={day}
          date={date}
          textStyle={{ color: colors.textSecondary }}
          blankStyle={{ backgroundColor: colors.panelPrimary, opacity: 0.7 }}
          onPress={onPressSky}
        />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  noticeOnTablet: { marginTop: 10 },
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, paddingRight: 20, paddingBottom: 15 },
  lake: { flex: 1, flexDirection: 'row' },
});
