import { observer } from 'mobx-react-lite';
import { reaction } from 'mobx';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { TooltipAnchor } from '@/views/shared/TooltipAnchor';
import { Gradient } from '@/theme/controls/Gradient';
import { InfoButton } from '@/views/shared/InfoButton';
import { NoConditions, NoLake } from '@/views/shared/Notice';
import { RefreshableScrollView, type HomeScrollHandle } from '@/views/shared/RefreshableScrollView';
import { TabHeader } from '@/views/shared/TabHeader';
import { WeatherBackToNow } from './WeatherBackToNow';
import { WeatherSections } from './WeatherSections';
import { WeatherTimelineProvider, WeatherTimelineScrubArea } from './WeatherTimeline';
import { WeatherVM } from './WeatherVM';

/** The weather of nine days under one finger, which chooses the moment for the whole app. */
export const WeatherView = observer(function WeatherView() {
  const stores = useStores();
  const { backCastDay, colors, hasNoConditions, isBackCastActive, safeAreaInsets, selectedLake } = stores.uiStore;
  const [vm] = useState(() => new WeatherVM(stores));
  const page = useRef<HomeScrollHandle>(null);
  useEffect(() => {
    const { toolTipStore } = stores;
    // What the tooltips of this tab point at lies at its top.
    return reaction(
      () => toolTipStore.getCurrentFeature() === 'weather' && toolTipStore.activeTooltipId,
      (tooltip) => {
        if (tooltip) page.current?.scrollTo(0, true);
      },
    );
  }, [stores]);

  return (
    <View style={[styles.fill, { backgroundColor: colors.panelSeptenary }]}>
      <WeatherTimelineProvider vm={vm}>
        <RefreshableScrollView
          // Another day begins at the top.
          key={backCastDay}
          ref={page}
          isRefreshing={vm.isRefreshing}
          color={colors.pullToRefresh}
          topInset={safeAreaInsets.top}
          contentContainerStyle={styles.content}
          onRefresh={vm.onRefresh}
        >
          <Header vm={vm} />
          <View style={styles.info}>
            <InfoButton title="Weather" style={null} onPress={vm.openMapInfo} />
          </View>
          {hasNoConditions || !selectedLake ? (
            <View style={styles.notice}>{selectedLake ? <NoConditions onRetry={vm.onRefresh} /> : <NoLake />}</View>
          ) : (
            <TooltipAnchor of="weatherSliding">
              <WeatherTimelineScrubArea>
                <WeatherSections />
              </WeatherTimelineScrubArea>
            </TooltipAnchor>
          )}
        </RefreshableScrollView>
        <WeatherBackToNow />
      </WeatherTimelineProvider>
      {!isBackCastActive && (
        <Gradient
          css={`linear-gradient(${colors.panelSeptenary} 40%, ${colors.panelSeptenaryAlphaZero})`}
          style={[styles.fade, { height: safeAreaInsets.top + 5 }]}
        />
      )}
    </View>
  );
});

const Header = observer(function Header({ vm }: { vm: WeatherVM }) {
  return <TabHeader day={vm.dayHeaderText} date={vm.dateHeaderText} sky={vm.weatherHeader} onRefresh={vm.onRefresh} />;
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingBottom: 60 },
  info: { alignItems: 'flex-end', marginTop: -15, marginBottom: -5, paddingRight: 10 },
  notice: { paddingHorizontal: 15 },
  fade: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
});
