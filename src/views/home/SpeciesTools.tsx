import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import { areStrategiesEqual } from '@/patterns/strategy';
import { MapType } from '@/stores/mapLayers';
import { useStores } from '@/stores/StoresContext';
import { StrategyLoadingState } from '@/stores/ui/vocabulary';
import { getBaitName } from '@/patterns/baitName';
import { Gradient } from '@/theme/controls/Gradient';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { getTournamentPatternKey } from '@/patterns/keys';
import { Blank } from './Blank';
import { CardText } from '@/views/shared/CardText';
import type { HomeVM } from './HomeVM';
import { bandStyle, MapPreview } from './MapPreview';
import { clarityColor } from './patterns/clarityLook';
import { EffectivenessBar } from './patterns/EffectivenessBar';
import { LoadingPatternCardView, PatternCardView } from './patterns/PatternCardView';
import { TournamentModeChip } from '@/views/shared/TournamentModeChip';
import { NoDataBox, ToolCard } from './ToolCard';

interface Props {
  vm: HomeVM;
}

export const SpeciesButton = observer(function SpeciesButton({ vm }: Props) {
  const { colors, patternOptions } = useStores().uiStore;
  return (
    <TouchableScale
      aria-label={`Species: ${patternOptions.species}`}
      activeScale={0.96}
      hitSlop={8}
      onPress={vm.openSpeciesSelection}
      style={[styles.species, { borderColor: colors.textQuinary }]}
    >
      <CardText isQuiet numberOfLines={1} style={[styles.speciesText, { color: colors.textPrimary }]}>
        {patternOptions.species}
      </CardText>
      <Icon source={ImageAssets.selectArrows} color={colors.textSecondary} style={styles.arrows} />
    </TouchableScale>
  );
});

export const BaitToolCard = observer(function BaitToolCard({ vm }: Props) {
  const { uiStore, tournamentAuditStore } = useStores();
  const { colors } = uiStore;
  const { topBaits, strategyLoadingState } = vm;
  const isHidden = tournamentAuditStore.isTournamentModeEnabled;
  const onPress = isHidden ? vm.openTournamentMode : vm.onPressTopBaits;
  const clarity = topBaits[0]?.waterClarity;
  const backgroundColor = clarityColor(colors, 'cardBgHome', clarity);

  return (
    <ToolCard
      tool={MapType.TopBaits}
      accent={vm.whyNoBaits ? undefined : vm.topBaitsDescriptionAccentText}
      onPress={vm.onPressTopBaits}
      onPressInfo={() => vm.openMapInfo(MapType.TopBaits)}
    >
      {vm.whyNoBaits ? (
        <NoDataBox>{vm.whyNoBaits}</NoDataBox>
      ) : (
        <View style={styles.rows}>
          {strategyLoadingState === StrategyLoadingState.Loading &&
            [1, 2, 3, 4].map((row) => <Blank key={row} style={styles.row} />)}
          {topBaits.map(({ name, effectiveness, asset, waterClarity }, index) => (
            <TouchableScale
              key={index}
              aria-label={isHidden ? 'Tournament Mode' : `${getBaitName(name)}, effectiveness ${effectiveness} of 10`}
              activeScale={0.98}
              onPress={onPress}
              style={[styles.row, { backgroundColor }]}
            >
              {isHidden ? (
                <HiddenBait />
              ) : (
                <>
                  <View style={styles.bait}>
                    <CardText isQuiet numberOfLines={2} style={[styles.baitName, { color: colors.textPrimary }]}>
                      {getBaitName(name)}
                    </CardText>
                    <EffectivenessBar effectiveness={effectiveness} waterClarity={waterClarity} />
                  </View>
                  <Image source={asset.image} resizeMode="contain" style={styles.baitPicture} />
                </>
              )}
            </TouchableScale>
          ))}
          {vm.moreBaitCount > 0 && (
            <TouchableScale
              aria-label={isHidden ? 'Tournament Mode' : 'More baits'}
              activeScale={0.98}
              onPress={onPress}
              style={[styles.row, styles.more, { backgroundColor: colors.panelQuaternary }]}
            >
              {isHidden ? <HiddenBait /> : <CardText isQuiet>More baits ...</CardText>}
            </TouchableScale>
          )}
        </View>
      )}
    </ToolCard>
  );
});

const HiddenBait = () => (
  <View style={styles.hidden}>
    <Image source={ImageAssets.baitButtonBlurred} resizeMode="cover" style={styles.blurred} />
    <TournamentModeChip />
  </View>
);

export const BestAreasCard = observer(function BestAreasCard({ vm }: Props) {
  const { uiStore, tournamentAuditStore } = useStores();
  const { bestCurrentAreaResults: area, colors } = uiStore;
  const isHidden = tournamentAuditStore.isTournamentModeEnabled;
  return (
    <ToolCard
      tool={MapType.BestAreas}
      accent={vm.whyNoPatterns ? undefined : vm.currentBestAreaText}
      onPress={isHidden ? vm.openTournamentMode : () => vm.onMapSelected(MapType.BestAreas)}
      onPressInfo={() => vm.openMapInfo(MapType.BestAreas)}
    >
      {isHidden ? (
        <View style={[styles.hiddenArea, { backgroundColor: colors.land }]}>
          <TournamentModeChip />
        </View>
      ) : (
        <MapPreview vm={vm} mapType={MapType.BestAreas}>
          {area && (
            <Gradient css={`linear-gradient(170deg, ${colors.vibrantBlue}, ${colors.vibrantPurple})`} style={bandStyle}>
              <CardText isQuiet style={[styles.area, { color: colors.white }]}>
                <CardText isQuiet style={[styles.areaName, { color: colors.white }]}>
                  {area.major}
                </CardText>
                {' in '}
                <CardText isQuiet style={[styles.areaName, { color: colors.white }]}>
                  {area.minor}
                </CardText>
              </CardText>
            </Gradient>
          )}
          {vm.whyNoPatterns && <NoDataBox>{vm.whyNoPatterns}</NoDataBox>}
        </MapPreview>
      )}
    </ToolCard>
  );
});

export const ProvenPatternsCard = observer(function ProvenPatternsCard({ vm }: Props) {
  const { uiStore, tournamentAuditStore } = useStores();
  const { topTournamentPattern: pattern } = vm;
  const open = () => vm.onMapSelected(MapType.Patterns);
  return (
    <ToolCard
      tool={MapType.Patterns}
      accent={vm.whyNoPatterns ? undefined : vm.currentTournamentPatternsText}
      onPress={tournamentAuditStore.isTournamentModeEnabled ? vm.openTournamentMode : open}
      onPressInfo={() => vm.openMapInfo(MapType.Patterns)}
    >
      {vm.whyNoPatterns && <NoDataBox>{vm.whyNoPatterns}</NoDataBox>}
      {!vm.whyNoPatterns && !pattern && <LoadingPatternCardView isHomeViewCard />}
      {pattern && (
        <PatternCardView
          key={getTournamentPatternKey(pattern)}
          pattern={pattern}
          isHomeViewCard
          isSelected={areStrategiesEqual(pattern, uiStore.selectedPattern)}
          onTap={open}
        />
      )}
    </ToolCard>
  );
});

const styles = StyleSheet.create({
  species: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    width: 150,
    height: 30,
    marginBottom: 15,
    paddingLeft: 9,
    paddingRight: 6,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 8,
  },
  speciesText: { flex: 1, fontSize: 12, fontWeight: '700' },
  arrows: { width: 14, height: 14 },

  rows: { gap: 10, pointerEvents: 'box-none' },
  row: { height: 50, flexDirection: 'row', alignItems: 'center', borderRadius: 10, overflow: 'hidden' },
  bait: { flex: 1, gap: 4, paddingHorizontal: 12 },
  baitName: { fontWeight: '700', lineHeight: 15 },
  baitPicture: { width: 80, height: 40, marginRight: 10 },
  more: { justifyContent: 'center' },
  hidden: { flex: 1, height: 50, alignItems: 'center', justifyContent: 'center' },
  blurred: { position: 'absolute', width: '100%', height: 50 },

  hiddenArea: { height: 80, borderRadius: 12, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  area: { fontSize: 12, textAlign: 'center' },
  areaName: { fontSize: 12, fontWeight: '700' },
});
