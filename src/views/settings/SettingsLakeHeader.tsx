import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { Panels } from '@/stores/panels';
import { Icon } from '@/theme/controls/Icon';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { ImageAssets } from '@/theme/images';
import { remap } from '@/helpers/numbers';
import { skyOf } from '@/views/baits/reference/imageForWeatherCondition';
import { dateText, dayName } from '@/views/shared/DayAndPeriodVM';
import { LakeNameHeader, showWholeLake } from '@/views/shared/LakeNameHeader';
import { SkyAndDay } from '@/views/shared/SkyAndDay';

/** The selected lake with its sky and day, atop the settings. */
export const SettingsLakeHeader = observer(function SettingsLakeHeader() {
  const { isTablet } = useStores().deviceStore;
  return (
    <View style={[styles.header, isTablet && styles.onTablet]}>
      <View style={styles.lake}>{isTablet ? <LakeTitle /> : <LakeNameHeader />}</View>
      <Moment />
    </View>
  );
});

/** The selected time. Today has a name; a past day, even the last one, is told by its weekday. */
const Moment = observer(function Moment() {
  const { colors, isBackCastActive, openPanel, selectedDayWeather, uiTheme, weatherForHeader } = useStores().uiStore;
  if (!selectedDayWeather) return null;
  const { date, dayIndex } = selectedDayWeather;
  return (
    <SkyAndDay
      sky={skyOf(weatherForHeader, uiTheme)}
      day={dayName(dayIndex, date, isBackCastActive)}
      date={dateText(date)}
      textStyle={{ color: colors.textSecondary }}
      onPress={() => openPanel(Panels.WEATHER_MODAL)}
    />
  );
});

/** The narrow column of a tablet has room for a small title only. */
const LakeTitle = observer(function LakeTitle() {
  const stores = useStores();
  const { colors, openLakeBottomSheetPanel, selectedLake } = stores.uiStore;
  const name = selectedLake?.name ?? '';
  const fontSize = remap(name.length, 12, 40, 20, 14);
  return (
    <>
      <TouchableScale aria-label="Choose a lake" hitSlop={9} onPress={openLakeBottomSheetPanel}>
        <Icon source={ImageAssets.lakeSearchIcon} color={colors.textQuaternary} style={styles.search} />
      </TouchableScale>
      <View role="heading" style={styles.title}>
        <TouchableScale
          accessibilityHint="Shows the whole lake on the map"
          hitSlop={{ top: 10, bottom: 10 }}
          onPress={() => showWholeLake(stores)}
          textStyle={{ fontSize, lineHeight: fontSize + 4, fontWeight: '800', color: colors.textPrimary }}
        >
          {name}
        </TouchableScale>
      </View>
    </>
  );
});

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, paddingRight: 20 },
  onTablet: { marginHorizontal: 20, paddingRight: 0 },
  lake: { flex: 1, flexDirection: 'row', gap: 10 },
  search: { width: 27, height: 27 },
  title: { flexShrink: 1 },
});
