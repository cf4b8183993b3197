import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { BlurViewWrapper } from '@/theme/controls/BlurViewWrapper';
import { Icon } from '@/theme/controls/Icon';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { ImageAssets } from '@/theme/images';
import { CardText } from '@/views/shared/CardText';
import { useTooltipAnchor } from '@/views/shared/TooltipAnchor';
import type { BaitsVM } from './BaitsVM';

/** Leads to what the forecast doesn't know: season, species, cover. The dot reminds of it. */
export const BaitsPatternOptions = observer(function BaitsPatternOptions({ vm }: { vm: BaitsVM }) {
  const { uiStore, deviceStore } = useStores();
  const { colors } = uiStore;
  return (
    <TouchableScale
      ref={useTooltipAnchor('baitToolYourConditions')}
      activeScale={0.96}
      hitSlop={2}
      onPress={vm.onPressConditions}
      style={[
        styles.button,
        deviceStore.hasPanes
          ? { borderWidth: 1, borderColor: colors.panelTertiary }
          : { boxShadow: `0 0 5px ${colors.dropShadowAlphaFifty}` },
      ]}
    >
      <BlurViewWrapper style={styles.ground} androidFallbackColor={colors.overlayAlphaNinety} />
      <Icon source={ImageAssets.options} color={colors.textPrimary} style={styles.icon} />
      <CardText numberOfLines={1} style={styles.text}>
        Your Conditions
      </CardText>
      <Icon source={ImageAssets.selectArrows} color={colors.textSecondary} style={styles.arrows} />
      {vm.showPatternOptionsNotificationDot && (
        <View role="img" aria-label="Check them" style={[styles.dot, { backgroundColor: colors.vibrantBlue }]} />
      )}
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  button: {
    minWidth: 160,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 7,
    paddingHorizontal: 9,
    borderRadius: 10,
  },
  ground: { ...StyleSheet.absoluteFill, borderRadius: 10 },
  icon: { width: 15, height: 15 },
  text: { flexGrow: 1, fontSize: 12, fontWeight: '700' },
  arrows: { width: 12, height: 12 },
  dot: { position: 'absolute', top: -6, right: -6, width: 16, height: 16, borderRadius: 8 },
});
