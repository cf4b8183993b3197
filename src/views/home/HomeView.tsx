import { observer } from 'mobx-react-lite';
import { Suspense, useEffect, useRef, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { LakeType } from '@/lakes/vocabulary';
import { MapType } from '@/stores/mapVocabulary';
import { useStores } from '@/stores/StoresContext';
import { Panels } from '@/stores/ui/vocabulary';
import { Gradient } from '@/theme/controls/Gradient';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { ImageAssets } from '@/theme/images';
import { Blank } from './Blank';
import { GrowlManager } from '@/views/shared/GrowlManager';
import { RefreshableScrollView, type HomeScrollHandle } from '@/views/shared/RefreshableScrollView';
import { CardText } from '@/views/shared/CardText';
import { laterView } from '../laterView';
import { HomeVM } from './HomeVM';
import { LakeNameHeader } from '@/views/shared/LakeNameHeader';
import { MapTools } from './MapTools';
import { useDelay } from './patterns/useDelay';
import { SectionTitle } from './SectionTitle';
import { BaitToolCard, BestAreasCard, ProvenPatternsCard, SpeciesButton } from './SpeciesTools';
import { ToolCard } from './ToolCard';
import { WaterLevels } from './WaterLevels';

const GenerationReleases = laterView('GenerationReleases');

/** On a good network the lakes are there long before, in milliseconds. */
const LAKES_PATIENCE = 5000;

/** The selected lake's day at a glance, and the way to every tool. */
export const HomeView = observer(function HomeView() {
  const stores = useStores();
  const { uiStore, deviceStore } = stores;
  const { colors, isBackCastActive, safeAreaInsets, selectedLake } = uiStore;
  const { isTablet } = deviceStore;
  const [vm] = useState(() => new HomeVM(stores));
  const view = useRef<HomeScrollHandle>(null);
  useEffect(() => vm.activate((y, isAnimated) => view.current?.scrollTo(y, isAnimated)), [vm]);

  return (
    <View style={[styles.fill, { backgroundColor: colors.panelSecondary }]}>
      <RefreshableScrollView
        ref={view}
        isRefreshing={vm.isRefreshing}
        color={colors.pullToRefresh}
        topInset={safeAreaInsets.top}
        onRefresh={vm.onRefresh}
        onScroll={vm.handleScroll}
        onBeginDrag={vm.handleScrollBeginDrag}
      >
        <Header vm={vm} />
        <View style={isTablet ? styles.columns : styles.column}>
          <View style={isTablet && styles.half}>
            {!selectedLake && <NoLake />}
            {vm.hasNoConditions && <NoConditions vm={vm} />}
            <WaterLevels vm={vm} />
            <Releases vm={vm} />
            <SectionTitle>Map Tools for any species</SectionTitle>
            <MapTools vm={vm} />
          </View>
          <View style={isTablet && styles.half}>
            <SectionTitle>Species-specific tools</SectionTitle>
            <SpeciesButton vm={vm} />
            <BaitToolCard vm={vm} />
            {selectedLake?.hasSectionOfLakeMap && (
              <>
                <BestAreasCard vm={vm} />
                <ProvenPatternsCard vm={vm} />
              </>
            )}
            <SectionTitle>Learning</SectionTitle>
            <ToolCard
              tool={MapType.About}
              icon={ImageAssets.tabView.mapIcon}
              description="Fennick has a variety of tools, from super simple to advanced. Learn about our different tools, why they matter, how to use them, and the skill level they're best suited for."
              onPress={vm.openAboutToolsStack}
            >
              <View style={[styles.learnMore, { backgroundColor: colors.panelQuaternary }]}>
                <CardText isQuiet>Learn More</CardText>
              </View>
            </ToolCard>
          </View>
        </View>
      </RefreshableScrollView>
      {!isBackCastActive && (
        <Gradient
          css={`linear-gradient(${colors.panelSecondary} 40%, ${colors.panelSecondaryAlphaZero})`}
          style={[styles.fade, { height: safeAreaInsets.top + 5 }]}
        />
      )}
    </View>
  );
});

/** Notices, the lake, its sky and the day. */
const Header = observer(function Header({ vm }: { vm: HomeVM }) {
  const { uiStore, deviceStore } = useStores();
  const { colors, isBackCastActive, safeAreaInsets } = uiStore;
  const { dateHeaderText, dayHeaderText, weatherHeader } = vm;
  return (
    <View style={{ paddingTop: isBackCastActive ? 10 : safeAreaInsets.top + 5 }}>
      <View style={deviceStore.isTablet && styles.noticeOnTablet}>
        <GrowlManager onRefresh={vm.onRefresh} />
      </View>
      <View style={styles.header}>
        <View style={styles.lake}>
          <LakeNameHeader />
        </View>
        {weatherHeader ? (
          <TouchableScale
            aria-label={`Weather: ${weatherHeader.name}`}
            activeScale={0.99}
            hitSlop={2}
            disabled={!vm.canOpen(Panels.WEATHER_MODAL)}
            onPress={vm.onPressWeatherIcon}
          >
            <Image source={weatherHeader.image} style={styles.sky} />
          </TouchableScale>
        ) : (
          <View style={[styles.sky, styles.noSky, { backgroundColor: colors.panelPrimary }]} />
        )}
        <View style={styles.day}>
          <CardText isQuiet style={styles.dayText}>
            {dayHeaderText}
          </CardText>
          <CardText isQuiet style={styles.dayText}>
            {dateHeaderText}
          </CardText>
        </View>
      </View>
    </View>
  );
});

/** Only the lakes of these rivers have dams that publish when they release water. */
const dammedLakes: readonly LakeType[] = [LakeType.TVA, LakeType.CoosaRiver];

const Releases = observer(function Releases({ vm }: { vm: HomeVM }) {
  const { hasGenerationSchedules, selectedLake } = useStores().uiStore;
  const isExpected = vm.areConditionsLoading && selectedLake && dammedLakes.includes(selectedLake.lakeType);
  if (!hasGenerationSchedules && !isExpected) return null;
  const blank = <Blank isCard style={styles.releases} />;
  return (
    <>
      <SectionTitle>Generation Releases</SectionTitle>
      <Suspense fallback={blank}>{hasGenerationSchedules ? <GenerationReleases vm={vm} /> : blank}</Suspense>
    </>
  );
});

/** In place of what follows from the weather: nobody could say it, or there is none. */
const NoConditions = observer(function NoConditions({ vm }: { vm: HomeVM }) {
  const { haveConditionsFailed, selectedLake } = useStores().uiStore;
  return haveConditionsFailed ? (
    <Notice
      title="Conditions didn't load"
      text="Check your signal. Until they load there is no advice, but the maps stay open."
      onRetry={vm.onRefresh}
    />
  ) : (
    <Notice
      title={`No conditions for ${selectedLake?.name}`}
      text="There is no weather for this water at the moment, and so no advice. The maps stay open."
    />
  );
});

/** The first start without a signal. */
const NoLake = observer(function NoLake() {
  const { refreshLakesFromNetwork } = useStores().uiStore;
  if (!useDelay(LAKES_PATIENCE)) return null;
  return (
    <Notice
      title="The lakes didn't load"
      text="Fennick needs a signal for its first start. Afterwards it works without one."
      onRetry={() => void refreshLakesFromNetwork()}
    />
  );
});

interface NoticeProps {
  title: string;
  text: string;
  /** Given where something went wrong. */
  onRetry?: () => void;
}

const Notice = observer(function Notice({ title, text, onRetry }: NoticeProps) {
  const { colors } = useStores().uiStore;
  return (
    <View role="alert" style={[styles.notice, { backgroundColor: colors.panelPrimary }]}>
      <Image
        source={onRetry ? ImageAssets.alert : ImageAssets.info}
        tintColor={onRetry ? colors.warning : colors.textTertiary}
        style={styles.noticeIcon}
      />
      <CardText isQuiet style={[styles.noticeTitle, { color: colors.textPrimary }]}>
        {title}
      </CardText>
      <CardText isQuiet style={styles.noticeText}>
        {text}
      </CardText>
      {onRetry && (
        <TouchableScale onPress={onRetry} style={[styles.retry, { backgroundColor: colors.vibrantBlue }]}>
          <CardText isQuiet style={[styles.retryText, { color: colors.white }]}>
            Try Again
          </CardText>
        </TouchableScale>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  fade: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },

  noticeOnTablet: { marginTop: 10 },
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, paddingRight: 20, paddingBottom: 15 },
  lake: { flex: 1, flexDirection: 'row' },
  sky: { width: 40, height: 40 },
  noSky: { borderRadius: 10, opacity: 0.7 },
  day: { minWidth: 48, height: 40, justifyContent: 'center' },
  dayText: { height: 18, fontWeight: '700', lineHeight: 18 },

  column: { paddingTop: 5, paddingHorizontal: 15 },
  columns: { flexDirection: 'row', paddingTop: 5, paddingHorizontal: 10 },
  half: { width: '50%', paddingHorizontal: 10 },

  // Whatever comes, what lies below stays below the edge of the screen.
  releases: { height: 560, marginBottom: 15, borderRadius: 15 },
  learnMore: { height: 50, alignItems: 'center', justifyContent: 'center', borderRadius: 10, pointerEvents: 'none' },

  notice: { alignItems: 'center', marginBottom: 20, padding: 20, borderRadius: 15 },
  noticeIcon: { width: 28, height: 28, marginBottom: 10 },
  noticeTitle: { fontSize: 16, fontWeight: '700', textAlign: 'center' },
  noticeText: { marginTop: 6, lineHeight: 19, textAlign: 'center' },
  retry: { height: 44, marginTop: 15, paddingHorizontal: 30, justifyContent: 'center', borderRadius: 10 },
  retryText: { fontWeight: '700' },
});
