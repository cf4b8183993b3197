import { DateTime, Info } from 'luxon';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { AppText } from '@/theme/controls/AppText';
import { FixedText } from '@/theme/controls/FixedText';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';

/** What the calendar passes to its header. */
interface Props {
  month: { toString(format: string): string };
  addMonth(count: number): void;
  disableArrowLeft: boolean;
  disableArrowRight: boolean;
}

/** The calendar's weeks begin on Sunday, the library's on Monday. */
const weekdays = () => [...Info.weekdays('short').slice(-1), ...Info.weekdays('short').slice(0, -1)];

/** The month and the way to its neighbours, over the names of the days. */
export const MonthHeader = observer(function MonthHeader({
  month,
  addMonth,
  disableArrowLeft,
  disableArrowRight,
}: Props) {
  const { colors } = useStores().uiStore;
  const arrow = (label: string, count: number, disabled: boolean) => (
    <TouchableScale
      aria-label={label}
      disabled={disabled}
      onPress={() => addMonth(count)}
      style={[styles.arrow, disabled && styles.disabled]}
    >
      <Icon
        source={ImageAssets.arrow}
        color={colors.vibrantBlue}
        style={[styles.arrowImage, count > 0 && styles.forward]}
      />
    </TouchableScale>
  );

  return (
    <>
      <View style={styles.row}>
        {arrow('Previous month', -1, disableArrowLeft)}
        <AppText role="heading" aria-live="polite" style={[styles.month, { color: colors.textPrimary }]}>
          {DateTime.fromISO(month.toString('yyyy-MM-dd')).toLocaleString({ month: 'long', year: 'numeric' })}
        </AppText>
        {arrow('Next month', 1, disableArrowRight)}
      </View>
      <View aria-hidden style={styles.row}>
        {weekdays().map((day) => (
          <FixedText key={day} style={[styles.weekday, { color: colors.textSecondary }]}>
            {day}
          </FixedText>
        ))}
      </View>
    </>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  month: { fontSize: 17, fontWeight: '700' },
  arrow: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  arrowImage: { width: 16, height: 16 },
  forward: { transform: [{ rotate: '180deg' }] },
  disabled: { opacity: 0.3 },
  weekday: { flex: 1, paddingVertical: 6, fontSize: 13, textAlign: 'center' },
});
