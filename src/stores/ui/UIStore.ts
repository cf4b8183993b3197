import { DateTime } from 'luxon';
import { computed, makeAutoObservable, observable, type IComputedValue } from 'mobx';
import { Appearance, Dimensions } from 'react-native';
import { config } from '@/config';
import type {
  GenerationSchedule,
  LakeCharacteristics,
  LakeLevelReading,
  SectionOfLakeBounds,
} from '@/lakes/conditions';
import type { Bounds, Lake } from '@/lakes/Lake';
import { LakeService } from '@/lakes/LakeService';
import type { TimeOfDay } from '@/lakes/timeOfDay';
import type { WaterClarityMap } from '@/lakes/mapData';
import type { WeatherDay } from '@/lakes/weather';
import { weatherDb } from '@/lakes/WeatherDatabase';
import { WeatherService } from '@/lakes/WeatherService';
import type { BaitEntry } from '@/patterns/BaitEntry';
import { DatabaseWrapper } from '@/patterns/DatabaseWrapper';
import { PatternEngine } from '@/patterns/PatternEngine';
import type { PatternOptionSet } from '@/patterns/patternOptions';
import type { Strategy, TournamentPattern, UniversalPattern } from '@/patterns/strategy';
import { StrategyDB } from '@/patterns/StrategyDB';
import type { BaitStyle, WaterClarity } from '@/patterns/vocabulary';
import type { ApplicationUserPropertiesService } from '@/services/ApplicationUserPropertiesService';
import type { CustomerIOService } from '@/services/CustomerIOService';
import { LakeSurveyQueue } from '@/services/LakeSurveyQueue';
import type { AppEnvironment } from '@/services/metrics';
import { UITheme } from '@/theme/UITheme';
import type { AccountStore } from '../AccountStore';
import type { AppMetricsStore } from '../AppMetricsStore';
import { DateSlider } from '../DateSlider';
import { defaultBestAreaOptions, type BestAreaOptionSet } from '../mapVocabulary';
import type { LngLat } from '@/platform/mapView/types';
import { visits } from '@/platform/visits';
import type { MapStore } from '../MapStore';
import type { TabNavigation } from '../NavigationStore';
import type { QuestionAnswer } from '../onboarding/question';
import type { SettingsStore } from '../SettingsStore';
import type { StartupModalQueue } from '../StartupModalQueue';
import type { ToolTipStore } from '../ToolTipStore';
import type { UserLakeStore } from '../UserLakeStore';
import { addedLakeMembers } from './addedLakes';
import { adviceMembers } from './advice';
import type { AdviceList } from './Advisor';
import { appearanceMembers } from './appearance';
import { backCastMembers } from './backCast';
import { conditionsMembers } from './conditions';
import { favoriteMembers } from './favorites';
import { growlMembers } from './growls';
import { identityMembers } from './identity';
import { lakeListMembers } from './lakeLists';
import { lakeSelectionMembers } from './lakeSelection';
import { addMembers } from './members';
import { mapMembers } from './map';
import { metricMembers } from './metrics';
import { onboardingMembers } from './onboarding';
import { panelMembers } from './panels';
import type { MapSubPanel, OnboardPanel, Panels } from '../panels';
import { patternOptionMembers } from './patternOptions';
import type {
  AnglerOnMap,
  LakeSurveyPresentation,
  OnboardMapQueryResult,
  SelectedFlowline,
  SelectedLakeFeature,
  SelectedTideForecast,
  UserSurveyMetaData,
} from './records';
import { reviewMembers } from './review';
import { holdSplashScreen, startupMembers } from './startup';
import { surveyMembers } from './surveys';
import { tabMembers } from './tabs';
import { timeMembers } from './time';
import { tooltipMembers } from './tooltips';
import { userMetaDataMembers } from './userMetaData';
import { userProfileMembers } from './userProfile';
import { waterClarityAgeText, waterClarityMembers } from './waterClarity';
import { weatherMembers } from './weather';
import { convertSystemTheme, type HelpPanel, type Route } from './vocabulary';

export interface SafeAreaInsets {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

type Members = typeof addedLakeMembers &
  typeof adviceMembers &
  typeof appearanceMembers &
  typeof backCastMembers &
  typeof conditionsMembers &
  typeof favoriteMembers &
  typeof growlMembers &
  typeof identityMembers &
  typeof lakeListMembers &
  typeof lakeSelectionMembers &
  typeof mapMembers &
  typeof metricMembers &
  typeof onboardingMembers &
  typeof panelMembers &
  typeof patternOptionMembers &
  typeof reviewMembers &
  typeof startupMembers &
  typeof surveyMembers &
  typeof tabMembers &
  typeof timeMembers &
  typeof tooltipMembers &
  typeof userMetaDataMembers &
  typeof userProfileMembers &
  typeof waterClarityMembers &
  typeof weatherMembers;

// oxlint-disable typescript/no-unsafe-declaration-merging -- `addMembers` below adds what the interface promises
export interface UIStore extends Members {}

holdSplashScreen();

/**
 * The store that every screen reads. This file is its table of contents: what it holds. What it does stands in the
 * files beside it, one for each concern.
 *
 * Fields are observed by reference: replace a list or record, never change it in place.
 */
export class UIStore {
  // Appearance, layout, modes
  uiThemePreference: UITheme = UITheme.Auto;
  systemTheme = convertSystemTheme(Appearance.getColorScheme());
  isDeveloperModeEnabled = false;
  /** Presentation mode: no status bar, no tab bar. */
  isNoNavModeEnabled = false;
  isSixteenByNineModeEnabled = false;
  /** The decorative lake name in the map's header. */
  isFancyTitleModeEnabled = false;
  /** Until the device reports its own, the top leaves room for any status bar. */
  safeAreaInsets: SafeAreaInsets = { left: 0, right: 0, top: 200, bottom: 0 };
  isLandscape = false;
  /** With developer mode on, shows the developer entries of the settings. */
  isTestBuild = config.isTestBuild;

  // Tabs and what covers them
  activeTab: Route | null = null;
  activePanel: Panels | null = null;
  activeOnboardPanel: OnboardPanel | null = null;
  activeMapSubPanel: MapSubPanel | null = null;
  activeHelpPanel: HelpPanel | null = null;
  /** Until the app knows whether to greet somebody new, it shows nothing. */
  isFindingUser = !visits.wasHere();

  // Lakes
  selectedLake: Lake | null = null;
  /** The catalogue. */
  lakes: Lake[] | null = null;
  /** The latest first, at most 6. */
  recentLakeIds: number[] = [];

  // Onboarding and surveys
  onboardMapQueryResult: OnboardMapQueryResult | null = null;
  skipOnboardMapQuery = false;
  /** So far, or of the whole questionnaire. */
  onboardSurveyAnswers: QuestionAnswer[] | null = null;
  onboardMapClosedCallback: ((isLakeChosen: boolean) => void) | null = null;
  addLakeWizardCompleteCallback: (() => void) | null = null;
  addLakeWizardCloseCallback: (() => void) | null = null;
  currentUserSurveyMetaData: UserSurveyMetaData | null = null;
  lakeSurveyPresentations: LakeSurveyPresentation[] = [];

  // User and session
  userGuid: string | null = null;
  userEmail: string | null = null;
  appEnvironment: AppEnvironment | null = null;
  sessionId: string | null = null;
  /** Milliseconds since the epoch. */
  firstUseDate: number | null = null;

  // Notices
  isNewVersionAvailable = false;
  dismissedGrowls = new Set<string>();
  /** What has just happened, in a line. */
  passingNotice: string | null = null;

  // Time, day and conditions
  /** The app's clock, in UTC; ticks once a minute. */
  nowTime: DateTime = DateTime.utc();
  /** The start of the past day that the user looks back at. */
  backCastDate: DateTime | null = null;
  isLoadingBackCast = false;
  /** What the user chose: the advice's day and period, and the map's moment. Null follows the next one, and it the clock. */
  chosenDayIndex: number | null = null;
  chosenTimeOfDay: TimeOfDay | null = null;
  chosenTimestamp: number | null = null;
  /** Under a moving finger. */
  previewedTimestamp: number | null = null;
  /** Read it as `weatherForDays`. */
  loadedWeather: WeatherDay[] | null = null;
  isRefreshingCurrentConditions = false;
  /** The lake whose shown day the web service was asked for, whatever came of it. */
  answeredLakeId: number | null = null;
  /** The web service couldn't be reached, or answered in no way that helps. */
  haveConditionsFailed = false;
  /** The user asked for new conditions, in vain. */
  hasRefreshFailed = false;
  selectedLakeRecentLakeLevels: LakeLevelReading[] | null = null;
  selectedLakeCharacteristics: LakeCharacteristics | null = null;
  selectedLakeSectionOfLakeBounds: SectionOfLakeBounds[] | null = null;
  inflowGenerationSchedules: GenerationSchedule[] | null = null;
  outflowGenerationSchedule: GenerationSchedule | null = null;

  // Advice: for the selected time, and for now (`current…`)
  /** What the angler picked. `patternOptions` has the rest too. */
  chosenOptions: Partial<PatternOptionSet> = {};
  /** None while a query runs. */
  strategies: Strategy[] | null = null;
  currentStrategies: Strategy[] | null = null;
  baitEntries: BaitEntry[] | null = null;
  /** The lists that the databases failed to give. The clock asks for them again. */
  readonly failedAdvice = new Set<AdviceList | 'baitEntries'>();
  tournamentPatterns: TournamentPattern[] | null = null;
  currentTournamentPatterns: TournamentPattern[] | null = null;
  /** Those of any weather, while the bait filter is open. */
  seasonPatterns: TournamentPattern[] | null = null;
  selectedPattern: UniversalPattern | null = null;
  homeTabTopPatternWaterClarity: WaterClarity | null = null;
  selectedWaterClarityForBaitTab: WaterClarity | null = null;
  /** Of the map's patterns only those with this bait count. */
  selectedBait: BaitStyle | null = null;

  // The map
  bestAreasOptions: BestAreaOptionSet = defaultBestAreaOptions;
  selectedLakeFeature: SelectedLakeFeature | null = null;
  selectedFlowline: SelectedFlowline | null = null;
  selectedTideForecast: SelectedTideForecast | null = null;
  shouldAutoSelectStreamflowSegment = false;
  shouldAutoSelectTidePoint = false;
  shouldAutoSelectBestArea = false;
  shouldAutoSelectFirstPattern = false;
  waterClarityFilterValue = 0.6;
  readonly waterClaritySlider = new DateSlider<WaterClarityMap>({
    all: () => this.mapStore.lakeMaps?.waterClarityMaps ?? [],
    today: () => this.effectiveDay,
    ageText: waterClarityAgeText,
  });
  flowFilterValue = 0;
  flowFilterEnabled = true;
  longPressLocation: LngLat | null = null;
  anglersOnMap: AnglerOnMap[] = [];
  selectedLakeInFocus: boolean | null = null;
  mapBounds: Bounds | null = null;
  /** What the Map tab had to frame when its camera last moved. While that stays the same, so does the camera. */
  settledMapBounds: Bounds | null = null;
  mapPreviewBounds: Bounds | null = null;
  mapBoundsSetTimestamp: number | null = null;

  // What works behind the screens
  /** The start of the usage session, in milliseconds since the epoch. */
  appOpenedTime = Date.now();
  /** Until then the selected lake is the app's choice, and no usage record names it. */
  hasUserSelectedAnyLake = false;
  /** The user's own lakes that lie in no state. */
  readonly placelessLakes = new Set<number>();
  readonly lakeService = new LakeService();
  readonly weatherService = new WeatherService();
  readonly db = new StrategyDB(new DatabaseWrapper());
  readonly patternEngine = new PatternEngine(this.db);
  readonly lakeSurveyQueue = new LakeSurveyQueue();
  readonly lakesInitializationPromise: Promise<void>;
  /** Only the newest request counts. */
  currentConditionsRequestId = 0;
  currentConditionsAbortController: AbortController | null = null;
  historicalWeatherAbortController: AbortController | null = null;
  readonly timelineReferenceDayStartMillisByZone = new Map<string, IComputedValue<number>>();
  /** What the app's store last said. `lastChecked` is in milliseconds since the epoch. */
  latestStoreVersionInfo: { version: string; needsUpdate: boolean; lastChecked: number } | null = null;
  isCheckingForNewVersion = false;
  /** The root store sets this and the next one right after building this store. */
  toolTipStore: ToolTipStore | null = null;
  startupModalQueue: StartupModalQueue | null = null;
  tabNavigation: TabNavigation | null = null;

  constructor(
    readonly mapStore: MapStore,
    readonly accountStore: AccountStore,
    readonly customerIOService: CustomerIOService,
    readonly settingsStore: SettingsStore,
    readonly userPropertiesService: ApplicationUserPropertiesService,
    readonly appMetricsStore: AppMetricsStore,
    readonly userLakeStore: UserLakeStore,
  ) {
    makeAutoObservable(
      this,
      {
        dismissedGrowls: observable,
        failedAdvice: observable,
        favoriteLakeIds: computed.struct,
        patternOptions: computed.struct,
        selectedSituation: computed.struct,
        currentSituation: computed.struct,
        seasonSituation: computed.struct,
        todaysPeriods: computed.struct,
        effectiveDay: computed({ equals: (first: DateTime, second: DateTime) => first.equals(second) }),
        // Map taps look it up, and nobody observes it.
        polygonLookupTable: computed({ keepAlive: true }),
      },
      { autoBind: true, deep: false },
    );
    mapStore.moment = this;
    this.updateOrientation(Dimensions.get('window'));
    this.setupOrientationListener();
    this.updateNowTimeEveryMinute();

    // Everything that follows the fields is in place before the first of them is restored.
    this.followThemeInNavigationBar();
    this.dateSatelliteImages();
    this.followSelectedLake();
    this.followJoinedLakes();
    this.leaveLostLakes();
    this.renewSelectedUserLake();
    this.keepSpeciesSupported();
    this.startAdvice();
    this.startTooltipReactions();
    this.keepOnboardStep();

    void this.restorePreferences();
    this.lakesInitializationPromise = this.initializeLakes();
    this.startUsageRecords();
    void this.initFavoriteLakes();
    void weatherDb.migrateFromKeyValueStore();
    void weatherDb.forgetPastDaysOfOlderVersions();
    void this.mapStore.refreshBaseMaps();
    this.keepLoadingMissing();
    void this.loadBaitEntries();
    void this.checkForAppUpdate();
    void this.initializeUserEmail();
    void this.initializeUser();
  }
}

addMembers(
  UIStore,
  addedLakeMembers,
  adviceMembers,
  appearanceMembers,
  backCastMembers,
  conditionsMembers,
  favoriteMembers,
  growlMembers,
  identityMembers,
  lakeListMembers,
  lakeSelectionMembers,
  mapMembers,
  metricMembers,
  onboardingMembers,
  panelMembers,
  patternOptionMembers,
  reviewMembers,
  startupMembers,
  surveyMembers,
  tabMembers,
  timeMembers,
  tooltipMembers,
  userMetaDataMembers,
  userProfileMembers,
  waterClarityMembers,
  weatherMembers,
);
