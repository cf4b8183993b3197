import { DateTime } from 'luxon';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import { TournamentEventType, type TournamentEvent } from '@/services/TournamentAuditDatabase';
import { MapType } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Icon } from '@/theme/controls/Icon';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { ImageAssets } from '@/theme/images';
import { InfoButton } from '@/views/shared/InfoButton';
import { SwitchRow } from '@/views/shared/Row';
import { SectionTitle, Section } from '@/views/shared/Section';
import { useColumnInset } from '@/views/shared/useColumnInset';
import { HistoryModel } from './HistoryModel';

/** Hides what a competitor may not use, and shows when it was hidden. */
export const TournamentModeView = observer(function TournamentModeView() {
  const { tournamentAuditStore } = useStores();
  const [history] = useState(() => new HistoryModel(tournamentAuditStore));
  useEffect(() => history.activate(), [history]);
  const { events, isLoadingMore } = history;

  return (
    <FlatList
      data={events}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item, index }) => (
        <Entry event={item} isFirst={index === 0} isLast={index === events.length - 1 && !isLoadingMore} />
      )}
      onEndReached={() => void history.loadMore()}
      onEndReachedThreshold={2}
      ListHeaderComponent={<Header history={history} />}
      ListEmptyComponent={<Placeholder history={history} />}
      ListFooterComponent={isLoadingMore ? <Spinner /> : null}
      contentContainerStyle={[styles.list, { paddingHorizontal: useColumnInset() }]}
    />
  );
});

interface PartProps {
  history: HistoryModel;
}

const Header = observer(function Header({ history }: PartProps) {
  const { tournamentAuditStore, uiStore } = useStores();
  const { colors } = uiStore;
  return (
    <>
      <Section>
        <SwitchRow
          text="Hide Best Areas, Proven Patterns, and Bait Tool"
          value={tournamentAuditStore.isTournamentModeEnabled}
          onChange={(isOn) => void history.setMode(isOn)}
        />
      </Section>
      <InfoButton
        title="Tournament Mode"
        onPress={() => uiStore.openMapInfoPanel(MapType.TournamentMode)}
        style={styles.info}
      />
      <View style={styles.title}>
        <SectionTitle>Tournament Mode History</SectionTitle>
        <TouchableScale
          aria-label="Filter"
          hitSlop={7}
          onPress={tournamentAuditStore.openTournamentFilterModal}
          style={[styles.filter, { backgroundColor: colors.panelSeptenary }]}
        >
          <Icon source={ImageAssets.filters} color={colors.textPrimary} style={styles.filterIcon} />
          <FixedText style={[styles.filterText, { color: colors.textPrimary }]}>Filter</FixedText>
        </TouchableScale>
      </View>
    </>
  );
});

const kinds: Record<TournamentEventType, [label: string, color: 'textPrimary' | 'toggleGreenText' | 'vibrantBlue']> = {
  [TournamentEventType.AppOpened]: ['App Opened', 'vibrantBlue'],
  [TournamentEventType.AppBackgrounded]: ['App Backgrounded', 'textPrimary'],
  [TournamentEventType.ModeEnabled]: ['Mode On', 'toggleGreenText'],
  [TournamentEventType.ModeDisabled]: ['Mode Off', 'textPrimary'],
};

const timeText = (timestamp: number) =>
  DateTime.fromMillis(timestamp, { locale: 'en-US' }).toFormat('MMM d, yyyy h:mma');

interface EntryProps {
  event: TournamentEvent;
  isFirst: boolean;
  isLast: boolean;
}

const Entry = observer(function Entry({ event, isFirst, isLast }: EntryProps) {
  const { colors } = useStores().uiStore;
  // The history may hold kinds of a newer version.
  const [label, color] = (kinds as Partial<typeof kinds>)[event.event_type] ?? ['Unknown', 'textPrimary'];
  return (
    <View
      style={[
        styles.entry,
        { backgroundColor: colors.panelHeader },
        isFirst ? styles.first : { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.settingsDividers },
        isLast && styles.last,
      ]}
    >
      <FixedText style={[styles.kind, { color: colors[color] }]}>{label}</FixedText>
      <FixedText numberOfLines={1} style={{ color: colors.textSecondary }}>
        {timeText(event.timestamp)}
      </FixedText>
    </View>
  );
});

const Placeholder = observer(function Placeholder({ history }: PartProps) {
  const { colors } = useStores().uiStore;
  return (
    <View style={[styles.entry, styles.first, styles.last, { backgroundColor: colors.panelHeader }]}>
      {history.isLoading ? (
        <Spinner />
      ) : (
        <FixedText style={[styles.kind, { color: colors.textSecondary }]}>
          {history.isFiltered
            ? 'No events match your filters.'
            : 'Nothing to show yet. History will appear here as it occurs.'}
        </FixedText>
      )}
    </View>
  );
});

const Spinner = observer(function Spinner() {
  const { colors } = useStores().uiStore;
  return <ActivityIndicator size="small" color={colors.vibrantBlue} style={styles.spinner} />;
});

const styles = StyleSheet.create({
  list: { paddingTop: 24, paddingBottom: 50 },
  info: { alignSelf: 'flex-end', marginTop: 3, marginRight: 9, marginBottom: -11 },
  title: { marginTop: 26, marginBottom: 12, marginHorizontal: 20 },
  filter: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    width: 120,
    height: 30,
    borderRadius: 8,
  },
  filterIcon: { width: 16, height: 16 },
  filterText: { fontSize: 15, fontWeight: '700' },
  entry: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 50,
    marginHorizontal: 20,
    paddingVertical: 8,
    paddingHorizontal: 14,
  },
  first: { borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  last: { borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
  kind: { flexShrink: 1, fontSize: 16 },
  spinner: { flex: 1, padding: 12 },
});
