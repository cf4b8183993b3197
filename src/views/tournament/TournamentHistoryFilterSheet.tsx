import { useBottomSheet } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Sheet } from '@/views/shared/Sheet';
import { CheckBox } from '@/views/shared/CheckBox';
import { SectionTitle } from '@/views/shared/Section';
import { DateRangePickerSheet } from './DateRangePickerSheet';
import { HistoryFilterModel } from './HistoryFilterModel';
import { SheetTitle } from './SheetTitle';

/** Which entries the history of tournament mode shows. */
export const TournamentHistoryFilterSheet = observer(function TournamentHistoryFilterSheet({
  onClose,
}: {
  onClose: () => void;
}) {
  const { tournamentAuditStore, uiStore } = useStores();
  const [model] = useState(() => new HistoryFilterModel(tournamentAuditStore));
  const { startDate, endDate } = model;

  return (
    <>
      <Sheet label="Filter History" color={uiStore.colors.panelHeader} onClose={onClose}>
        <Filter model={model} />
      </Sheet>
      {model.isCalendarShown && startDate && endDate && (
        <DateRangePickerSheet
          startDate={startDate}
          endDate={endDate}
          onStartDateChange={model.setStartDate}
          onEndDateChange={model.setEndDate}
          onClose={model.closeCalendar}
        />
      )}
    </>
  );
});

const Filter = observer(function Filter({ model }: { model: HistoryFilterModel }) {
  const { colors, safeAreaInsets } = useStores().uiStore;
  const { close } = useBottomSheet();
  const hasDates = model.startDate !== null;

  return (
    <View style={{ paddingBottom: Math.max(48, safeAreaInsets.bottom + 20) }}>
      <SheetTitle
        title="Filter History"
        action="Apply"
        disabled={!model.canApply}
        onPress={() => {
          model.apply();
          close();
        }}
      />
      <View style={styles.section}>
        <SectionTitle>History Types</SectionTitle>
        <CheckBox text="Mode On/Off" isChecked={model.showModeToggles} onPress={model.toggleModeToggles} />
        <CheckBox text="App Opened/Closed" isChecked={model.showAppOpens} onPress={model.toggleAppOpens} />
        {!model.isKindSelected && (
          <FixedText role="alert" style={[styles.note, { color: colors.vibrantRed }]}>
            At least one history type must be selected.
          </FixedText>
        )}
      </View>
      <View style={styles.section}>
        <View style={styles.dates}>
          <SectionTitle>Date Range</SectionTitle>
          {hasDates && (
            <Pressable role="button" hitSlop={12} onPress={model.clearDates}>
              <FixedText style={[styles.clear, { color: colors.vibrantBlue }]}>Clear</FixedText>
            </Pressable>
          )}
        </View>
        <Pressable
          role="button"
          onPress={model.openCalendar}
          style={[styles.range, { backgroundColor: colors.inputWithinSection }]}
        >
          <FixedText style={[styles.text, { color: hasDates ? colors.textPrimary : colors.textTertiary }]}>
            {model.rangeText}
          </FixedText>
        </Pressable>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  section: { paddingHorizontal: 20, paddingTop: 16 },
  text: { fontSize: 16 },
  note: { paddingHorizontal: 12, fontSize: 14 },
  dates: { flexDirection: 'row', justifyContent: 'space-between', paddingRight: 12 },
  clear: { fontSize: 15, fontWeight: '600' },
  range: { minHeight: 50, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
});
