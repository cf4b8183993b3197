/*
 * Mounts a page of pattern cards, strategy cards and bait swatches over the whole document, to
 * look at them side by side. Importing the module is enough to do so, as the last lines run at
 * once. The page shares rootStore with the app, so the theme, the window and the lists are the
 * live ones, and taps only write a warning to the console.
 */
import { createRoot } from 'react-dom/client';
import { observer } from 'mobx-react-lite';
import { ScrollView, View } from 'react-native';
import { rootStore } from '@/stores';
import { StoresContext } from '@/stores/StoresContext';
import { BaitColor } from '@/patterns/vocabulary';
import { BaitColorView } from './BaitColorView';
import { LoadingPatternCardView, PatternCardView, TournamentModeBlurredPatternCardView } from './PatternCardView';
import { LoadingStrategyCardView, StrategyCardView } from './StrategyCardView';
import { PatternText } from './PatternText';

const Gallery = observer(() => {
  const { uiStore, deviceStore } = rootStore;
  // Both lists must be loaded before the first render, because the assertions do nothing at run
  // time and filter or slice would throw on null. The patterns also need one of each clarity for
  // the three Home cards.
  const pattern = uiStore.tournamentPatterns!;
  const strategies = uiStore.strategies!;
  // On a tablet 1024 wide this gives 393.6 for a list column and 482 for the Home column below.
  // Two columns take 875.6; the third doesn't fit and wraps to the next row.
  const width = deviceStore.isTablet ? 0.4 * deviceStore.window.width - 16 : deviceStore.window.width;
  const home = deviceStore.isTablet ? deviceStore.window.width / 2 - 30 : deviceStore.window.width;
  return (
    <ScrollView style={{ flex: 1, backgroundColor: uiStore.colors.panelSecondary }}>
      <View style={deviceStore.isTablet ? { flexDirection: 'row', flexWrap: 'wrap' } : null}>
        <View style={{ width: home, padding: 20 }}>
          {[0, 1, 2].map((i) => (
            <View key={i} style={{ borderRadius: 20, marginBottom: 20, backgroundColor: uiStore.colors.panelPrimary }}>
              <PatternText style={{ padding: 15, fontWeight: '700' }}>Proven Patterns</PatternText>
              <PatternCardView
                pattern={pattern.filter((p) => p.waterClarity === ['Clear', 'Stained', 'Dirty'][i])[0]!}
                isHomeViewCard
                isSelected={false}
                onTap={() => console.warn('tapped')}
              />
            </View>
          ))}
          <TournamentModeBlurredPatternCardView waterClarity="Clear" isHomeViewCard />
          <LoadingPatternCardView isHomeViewCard />
        </View>
        <View style={{ width, paddingHorizontal: deviceStore.isTablet ? 0 : 20 }}>
          {strategies.slice(0, 4).map((s, i) => (
            <StrategyCardView key={i} strategy={s} isSelected={i === 1} onTap={() => console.warn('tapped')} />
          ))}
          <LoadingStrategyCardView />
          <TournamentModeBlurredPatternCardView waterClarity="Clear" isHomeViewCard={false} />
          <LoadingPatternCardView />
        </View>
        <View style={{ width, padding: 20 }}>
          {Object.values(BaitColor).map((c) => (
            <View key={c} style={{ flexDirection: 'row', marginBottom: 4 }}>
              <PatternText style={{ flex: 1 }}>{c}</PatternText>
              <View style={{ width: 60 }}>
                <BaitColorView baitColor={c} />
              </View>
            </View>
          ))}
        </View>
      </View>
    </ScrollView>
  );
});

/**
 * The fixed box covers the window above what the page already holds. Its flex display lets the
 * ScrollView, which has flex 1, fill it.
 */
const div = document.createElement('div');
Object.assign(div.style, { position: 'fixed', inset: 0, zIndex: 99999, display: 'flex' });
document.body.append(div);
createRoot(div).render(
  <StoresContext value={rootStore}>
    <Gallery />
  </StoresContext>,
);
