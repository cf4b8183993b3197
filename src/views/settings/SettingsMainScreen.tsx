import { DateTime } from 'luxon';
import { observer } from 'mobx-react-lite';
import { Linking, Platform, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { config } from '@/config';
import { Alert } from '@/platform/alert';
import { AppMetricTypeCode } from '@/services/metrics';
import { useStores } from '@/stores/StoresContext';
import { Panels } from '@/stores/panels';
import { Route } from '@/stores/ui/vocabulary';
import { Url } from '@/addresses';
import { Gradient } from '@/theme/controls/Gradient';
import { ImageAssets } from '@/theme/images';
import { GrowlManager } from '@/views/shared/GrowlManager';
import { RefreshableScrollView } from '@/views/shared/RefreshableScrollView';
import { DeveloperSection } from './DeveloperSection';
import { findWaterbodyOnMap } from './findWaterbodyOnMap';
import { GradientButton } from '@/views/shared/GradientButton';
import { MapToolsSection } from './MapToolsSection';
import type { SettingsScreenProps } from './SettingsScreenProps';
import { SettingsLakeHeader } from './SettingsLakeHeader';
import { LinkRow } from '@/views/shared/Row';
import { Section } from '@/views/shared/Section';
import { SignInButton } from '@/views/shared/SignInButton';
import { useColumnInset } from '@/views/shared/useColumnInset';

const store = Platform.select({
  ios: { label: 'Rate Us on the App Store', url: Url.FennickAppStore, alert: 'Please check for the App Store' },
  default: {
    label: 'Rate Us on the Play Store',
    url: Platform.OS === 'android' ? `market://details?id=${config.androidApplicationId}` : Url.FennickGooglePlay,
    alert: 'Please check for the Google Play Store',
  },
});

/** The first screen of the Settings tab. */
export const SettingsMainScreen = observer(function SettingsMainScreen({
  navigation,
}: Pick<SettingsScreenProps, 'navigation'>) {
  const stores = useStores();
  const { uiStore, accountStore, deviceStore, tournamentAuditStore } = stores;
  const { isTablet } = deviceStore;
  const { activeTab, backCastDate, colors, isBackCastActive, safeAreaInsets } = uiStore;
  const paddingHorizontal = useColumnInset();
  const refresh = () => void uiStore.refreshConditions();

  const screenRow = (text: string, icon: ImageSourcePropType | string, route: string, value?: string) => (
    <LinkRow text={text} icon={icon} value={value} onPress={() => navigation.navigate(route)} />
  );

  return (
    <View style={styles.fill}>
      <RefreshableScrollView
        isRefreshing={uiStore.isRefreshingCurrentConditions && activeTab === Route.Settings}
        color={colors.pullToRefresh}
        topInset={safeAreaInsets.top}
        onRefresh={refresh}
      >
        <View style={{ height: isBackCastActive ? 10 : safeAreaInsets.top + (isTablet ? 20 : 5) }} />
        <GrowlManager onRefresh={refresh} />
        <View style={{ paddingHorizontal }}>
          <SettingsLakeHeader />

          <Section title="Search">
            <LinkRow
              text="Search Lake List"
              icon={ImageAssets.lakeSearchIcon}
              onPress={uiStore.openLakeBottomSheetPanel}
            />
            <LinkRow
              text="Find Waterbody On a Map"
              icon={ImageAssets.searchCrosshair}
              onPress={() => findWaterbodyOnMap(uiStore)}
            />
          </Section>
          <Section title="Learn">
            <LinkRow
              text="Get the most out of Fennick ORVEL"
              icon={ImageAssets.graduationCap}
              onPress={() => uiStore.openPanel(Panels.GET_TO_KNOW_ORVEL)}
            />
            {screenRow('About Fennick Tools', ImageAssets.tools, 'AboutToolsList')}
          </Section>
          <Section title="Reference">
            <LinkRow
              text="Back Cast"
              icon={ImageAssets.clockRewind}
              value={backCastDate?.toLocal().toLocaleString(DateTime.DATE_MED)}
              leadsTo="outOfApp"
              onPress={() => uiStore.openPanel(Panels.BACK_CAST_DATE_PICKER)}
            />
            <LinkRow
              text="Bait Library"
              icon={ImageAssets.tabView.baitsIcon}
              onPress={() => {
                uiStore.addAppMetric(AppMetricTypeCode.BaitLibraryOpened, undefined, null);
                navigation.navigate('BaitLibrary');
              }}
            />
            {screenRow('App Updates', ImageAssets.upgrade, 'Updates')}
          </Section>
          <Section title="Help">
            {screenRow('Get Help', ImageAssets.megaphone, 'GetHelp')}
            {screenRow('FAQ', '?', 'FAQList')}
          </Section>
          <Section title="Appearance">
            {screenRow('Theme', ImageAssets.theme, 'Theme', uiStore.uiThemePreference)}
            {screenRow(
              'Tournament Mode',
              ImageAssets.tournamentCup,
              'TournamentMode',
              tournamentAuditStore.isTournamentModeEnabled ? 'On' : 'Off',
            )}
          </Section>
          {/* They bring tools to the map, which come together with its list of anglers. */}
          <MapToolsSection />
          <Section title="Account">
            {screenRow('Manage Account', ImageAssets.person, 'ManageAccount')}
            {accountStore.isLoggedIn && screenRow('Communications', ImageAssets.mail, 'Communications')}
          </Section>
          <SignInButton triggerSource="settings" style={styles.logIn} />
          <Section title="Other">
            {screenRow('Legend', ImageAssets.list, 'Legend')}
            {screenRow('About', ImageAssets.info, 'About')}
          </Section>

          {uiStore.isDeveloperModeEnabled && <DeveloperSection />}

          <GradientButton
            label={store.label}
            icon={Platform.OS === 'ios' ? undefined : ImageAssets.playStore}
            style={isTablet ? styles.storeOnTablet : styles.store}
            onPress={() => void Linking.openURL(store.url).catch(() => Alert.alert(store.alert))}
          />
        </View>
      </RefreshableScrollView>
      {!isBackCastActive && (
        <Gradient
          css={`linear-gradient(${colors.panelSettings}, ${colors.panelSettingsAlphaZero})`}
          pointerEvents="none"
          style={[styles.fade, { height: safeAreaInsets.top + 5 }]}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  logIn: { marginTop: 12, marginHorizontal: 20 },
  store: { marginTop: 30, marginBottom: 50, marginHorizontal: 20 },
  storeOnTablet: { marginTop: 50, marginBottom: 50, marginHorizontal: 20 },
  fade: { position: 'absolute', top: 0, left: 0, right: 0 },
});
