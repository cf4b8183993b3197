import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { MapType } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { TooltipAnchor } from '@/views/shared/TooltipAnchor';
import { CardSheet } from '@/views/shared/CardSheet';
import { NoConditions } from '@/views/shared/Notice';
import { SheetHeader } from '@/views/shared/SheetHeader';
import { WeatherBackToNow } from './WeatherBackToNow';
import { WeatherSections } from './WeatherSections';
import { WeatherTimelineProvider, WeatherTimelineScrubArea } from './WeatherTimeline';
import { WeatherVM } from './WeatherVM';

/** The weather over any tab. The moment that the user chooses on it becomes the app's when it closes. */
export const WeatherModalView = observer(function WeatherModalView({ onClose }: { onClose: () => void }) {
  const stores = useStores();
  const { colors, hasNoConditions, isBackCastActive } = stores.uiStore;
  const [vm] = useState(() => new WeatherVM(stores, true));

  return (
    <CardSheet label="Weather" onClose={onClose}>
      <Header vm={vm} onClose={onClose} />
      <WeatherTimelineProvider vm={vm}>
        <TooltipAnchor of="weatherModalSliding" style={[styles.fill, { backgroundColor: colors.panelSeptenary }]}>
          <BottomSheetScrollView contentContainerStyle={styles.content}>
            {hasNoConditions ? (
              <NoConditions onRetry={vm.onRefresh} />
            ) : (
              <WeatherTimelineScrubArea>
                <WeatherSections />
              </WeatherTimelineScrubArea>
            )}
          </BottomSheetScrollView>
          {!isBackCastActive && <WeatherBackToNow />}
        </TooltipAnchor>
      </WeatherTimelineProvider>
    </CardSheet>
  );
});

/** With the sky of the selected moment. */
const Header = observer(function Header({ vm, onClose }: { vm: WeatherVM; onClose: () => void }) {
  return <SheetHeader topic={MapType.Weather} picture={vm.weatherHeader?.image} onClose={onClose} />;
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingBottom: 40 },
});
