import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { CardText } from './CardText';
import { GrowlManager } from './GrowlManager';
import { LakeNameHeader } from './LakeNameHeader';

interface Props {
  day: string | null;
  date: string | null;
  /** The sky of the moment that the tab shows. */
  sky: { image: ImageSourcePropType; name: string } | null;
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
        {sky ? (
          <TouchableScale
            aria-label={`Weather: ${sky.name}`}
            activeScale={0.99}
            hitSlop={2}
            disabled={!onPressSky}
            onPress={onPressSky}
          >
            <Image source={sky.image} style={styles.sky} />
          </TouchableScale>
        ) : (
          <View style={[styles.sky, styles.noSky, { backgroundColor: colors.panelPrimary }]} />
        )}
        <HeaderDay day={day} date={date} />
      </View>
    </View>
  );
});

/** Beside the sky. */
export const HeaderDay = ({ day, date }: Pick<Props, 'day' | 'date'>) => (
  <View style={styles.day}>
    {[day, date].map((text, index) => (
      <CardText key={index} isQuiet style={styles.dayText}>
        {text}
      </CardText>
    ))}
  </View>
);

const styles = StyleSheet.create({
  noticeOnTablet: { marginTop: 10 },
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, paddingRight: 20, paddingBottom: 15 },
  lake: { flex: 1, flexDirection: 'row' },
  sky: { width: 40, height: 40 },
  noSky: { borderRadius: 10, opacity: 0.7 },
  day: { minWidth: 48, height: 40, justifyContent: 'center' },
  dayText: { height: 18, fontWeight: '700', lineHeight: 18 },
});
