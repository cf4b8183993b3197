const lakeConditions = '/v1.0/Conditions';
const account = '/v1.0/Account';
const userMeta = '/v1.0/applicationUserMeta';
const userProperties = 'ApplicationUserProperties';

/** The paths that need no account, and those that lead to one. */
export const endpoints = {
  lakes: '/v1/Lakes',
  /** A user's own lake has no id that the service knows: leave it out and ask by latitude and longitude. */
  conditions: (lakeId?: number) => (lakeId === undefined ? lakeConditions : `${lakeConditions}/${lakeId}`),
  historicWeather: (lakeId?: number) =>
    lakeId === undefined ? `${lakeConditions}/historic-weather` : `${lakeConditions}/historic-weather/${lakeId}`,
  baseMap: '/v1.0/BaseMap',
  flowForecastMaps: '/v1.0/FlowForecastMaps',
  lookUpLake: '/v1.0/UserLakes/lookup',

  userSurvey: '/v1.0/UserSurvey',
  customerFeedback: '/v1.0/CustomerFeedback',
  userInteractions: '/v1.0/UserInteractions',
  lakeSurveys: '/v1.0/LakeSurveys',
  updateEmail: `${userMeta}/updateEmail`,
  updateAccessibilityMetrics: `${userMeta}/updateAccessibilityMetrics`,
  updateDeviceInfo: `${userMeta}/updateDeviceInfo`,

  login: `${account}/login`,
  register: `${account}/register`,
  externalLogin: `${account}/external-login`,
  forgotPassword: `${account}/forgot-password`,
  refreshToken: `${account}/refresh-token`,
} as const;

/** The paths of `createAuthenticatedApi`'s clients, relative to their own base. */
export const authenticatedEndpoints = {
  account: 'Account',
  emailVerificationStatus: 'Account/email-verification-status',
  updateCommunicationPreferences: 'Account/update-communication-preferences',
  sendVerificationEmail: 'Account/send-verification-email',
  changeEmail: 'Account/change-email',
  userProperties,
  userProperty: (key: string) => `${userProperties}/${encodeURIComponent(key)}`,
  userLakes: 'ApplicationUserLakes',
  userLake: (serverId: number | string) => `ApplicationUserLakes/${encodeURIComponent(serverId)}`,
  satelliteDates: 'satellite-tile/TileAvailability/dates',
  lakeFeatureVotes: 'LakeFeatureVotes',
} as const;
