import { observer } from 'mobx-react-lite';
import type { RootStore } from '@/stores/RootStore';
import { useStores } from '@/stores/StoresContext';
import { GrowlId } from '@/stores/ui/growls';
import { ImageAssets } from '@/theme/images';
import { ComingPictures } from './ComingPictures';
import { GrowlCard, type GrowlCardProps } from './GrowlCard';

interface Props {
  onRefresh(): void;
  /** Only the map can do this: elsewhere its tip doesn't show. */
  onSwitchToRecentSatellite?: () => void;
}

/** Browsers have to load these while there is still a signal. */
const offlinePictures = [ImageAssets.alert, ImageAssets.refresh];

/** How old the forecast is, and whether the user has just tried to renew it. */
export function offlineText(ageInHours: number, hasRefreshFailed = false) {
  if (ageInHours < 1) return "The forecast couldn't be refreshed. Check your signal.";
  const [count, unit] = ageInHours <= 24 ? [Math.floor(ageInHours), 'hour'] : [Math.floor(ageInHours / 24), 'day'];
  const age = `${count} ${unit}${count === 1 ? '' : 's'}`;
  return hasRefreshFailed
    ? `No answer. The forecast is still ${age} old.`
    : `Forecast is ${age} old. Refresh to update.`;
}

const cards: Record<GrowlId, (stores: RootStore, props: Props) => GrowlCardProps> = {
  [GrowlId.OFFLINE]: ({ uiStore }, { onRefresh }) => ({
    image: ImageAssets.alert,
    text: offlineText(uiStore.weatherForecastAgeInHours ?? 0, uiStore.hasRefreshFailed),
    actionImage: ImageAssets.refresh,
    color: uiStore.colors.textTertiary,
    onPress: onRefresh,
  }),
  [GrowlId.CREATE_ACCOUNT]: ({ uiStore }) => ({
    image: ImageAssets.person,
    text: 'Log in or create your Fennick account.',
    onPress: () => uiStore.initUserLogin('growl'),
  }),
  [GrowlId.VERIFY_ACCOUNT]: ({ navigationStore }) => ({
    image: ImageAssets.mail,
    text: 'Please check your email to verify your Fennick account.',
    onPress: navigationStore.openAccountManagement,
  }),
  [GrowlId.WATER_CLARITY_RECENT_SATELLITE_TIP]: ({ uiStore }, { onSwitchToRecentSatellite }) => ({
    leadingText: 'TIP',
    text: 'Also spot clarity trends with Recent Satellite',
    secondaryText: '(Tap to switch layer)',
    onPress: onSwitchToRecentSatellite,
    onClose: () => uiStore.dismissGrowl(GrowlId.WATER_CLARITY_RECENT_SATELLITE_TIP),
  }),
  [GrowlId.NEW_VERSION]: ({ uiStore }) => ({
    image: ImageAssets.upgrade,
    text: 'New Version Available!',
    secondaryText: '(Tap to update)',
    onPress: uiStore.openAppStore,
    onClose: () => uiStore.dismissGrowl(GrowlId.NEW_VERSION),
  }),
};

/** The most important notice, if there is any. */
export const GrowlManager = observer(function GrowlManager(props: Props) {
  const stores = useStores();
  const id = Object.values(GrowlId).find(
    (each) =>
      stores.uiStore.isGrowlActive(each) &&
      (each !== GrowlId.WATER_CLARITY_RECENT_SATELLITE_TIP || props.onSwitchToRecentSatellite),
  );
  return (
    <>
      {id && <GrowlCard key={id} {...cards[id](stores, props)} />}
      <ComingPictures pictures={offlinePictures} />
    </>
  );
});
