const underOwnNames = <Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { [Each in Name]: Each };

/** The fields of the settings store, each kept under its own name. */
export const settingKeys = underOwnNames(
  'mapboxAnalyticsEnabled',
  'selectedBasemap',
  'didInteractWithBaitConditions',
  'lastInteractionWithBaitConditions',
  'didInteractWithStreamflow',
  'didInteractWithTides',
  'isDrawingToolsEnabled',
  'isAnglerLocationsEnabled',
  'isPresentationModeEnabled',
  'pinnedAnglerIds',
  'selectedTournamentSeries',
);

export const tournamentKeys = underOwnNames(
  'isTournamentModeEnabled',
  'tournamentFilterShowAppOpens',
  'tournamentFilterShowModeToggles',
);

/** All other keys of the key-value store. Devices hold values under them: a key never changes. */
export const StorageKey = {
  // The central store
  selectedLake: 'selectedLake',
  recentLakeIds: 'recentLakeIds',
  uiTheme: 'uiTheme',
  isDeveloperModeEnabled: 'isDeveloperModeEnabled',
  patternOptions: 'patternOptions',
  lakeSurveyPresentations: 'lakeSurveyPresentations',
  userGuid: 'userGuid',
  userProfileAnswers: 'userProfileAnswers',
  /** The open page of onboarding. */
  onboardStep: 'onboardStep',
  firstUseDate: 'firstUseDate',
  lastReviewPromptDate: 'lastReviewPromptDate',
  lastVersionUsed: 'lastVersionUsed',
  /** Followed by the survey's id. */
  hasSeenSurvey: 'hasSeenSurvey-',
  userEmail: 'userEmail',
  userEmailUploaded: 'userEmailUploaded',
  hasUserSelectedAnyLake: 'hasUserSelectedAnyLake',
  accessibilitySettings: 'accessibilitySettings',
  userDeviceInfo: 'userDeviceInfo',

  // The account
  credentials: 'com.fennickapp.userAuthCredentials',
  /** Who was signed in last. */
  lastAccountId: 'lastAccountId',
  pendingEmailChange: 'pendingEmailChange',
  /** Stored while the user has turned push messages off. */
  pushOptOut: 'hasOptedOutOfPushNotifications',

  // Lakes; the names that end in a mark are followed by a lake's id
  lakes: 'lakes',
  userLakes: 'userLakesV2',
  lakeLevels: 'lakeLevels-',
  lakeCharacteristics: 'lakeCharacteristics-',
  sectionOfLakeBounds: 'sectionOfLakeBounds-',
  generationSchedules: 'generationSchedules-',
  lakeMaps: 'LakeMaps-',
  baseMapUrls: 'baseMapUrls',

  /** Followed by an account's id and what it holds. */
  userProperties: '@UserProperties:',
  lakeSurveyQueue: 'lakeSurveyQueue',
  /** Stored once the user has closed a chart of the lake's level or outflow. */
  hasSeenChartsTip: 'hasSeenChartsTip',
  tourItemsViewed: 'userEducation_getToKnowOrvelItemsViewed',
  tooltipCoreSetSeen: 'tooltipCoreSetSeen',
  tooltipNonCoreTooltipsSeen: 'tooltipNonCoreTooltipsSeen',
  tooltipNewUserEligible: 'tooltipNewUserEligible',
  /** Written before the app restarts itself to show a map layer. */
  startOnMapTab: 'startOnMapTab',
  /** Followed by the name of a fishing database. */
  databaseVersion: 'lastLoadedAppVersionDb_',
} as const;

/** What older versions of the app kept, and the marks that it has moved. */
export const LegacyKey = {
  favoriteLakeIds: 'favoriteLakeIds',
  favoritesMigrated: '@migrated:favorites:v1',
  userLakes: 'userLakes',
  userLakesMigrated: 'userLakesV2MigrationDone',
  /** One flag for whoever was signed in. */
  emailVerificationStatus: 'emailVerificationStatus',
  usageRecords: 'appMetricQueue',
  /** Followed by a lake's id. */
  weather: 'weather_lakeId',
  weatherMigrated: 'weather_migration_complete',
  /** Followed by a lake's id and a date. */
  pastWeather: 'backcast_weather_',
  tournamentFilterStartDate: 'tournamentFilterStartDate',
  tournamentFilterEndDate: 'tournamentFilterEndDate',
} as const;
