import { serviceOrigin } from '@/platform/serviceOrigin';

// The bundler replaces each `process.env.EXPO_PUBLIC_…` by its value, so each must be written out.
// `.env` tells what they mean.
export const config = {
  apiUrl: process.env.EXPO_PUBLIC_FENNICK_API_URL || serviceOrigin,
  webHost: process.env.EXPO_PUBLIC_WEB_HOST || `${serviceOrigin}/site`,
  tilesUrl: process.env.EXPO_PUBLIC_TILES_URL || `${serviceOrigin}/tiles`,

  isTestBuild: process.env.EXPO_PUBLIC_TEST_BUILD === 'true',

  mapStyles: {
    satellite: process.env.EXPO_PUBLIC_MAP_STYLE_SATELLITE || `${serviceOrigin}/styles/satellite.json`,
    hybrid: process.env.EXPO_PUBLIC_MAP_STYLE_HYBRID || `${serviceOrigin}/styles/hybrid.json`,
    light: process.env.EXPO_PUBLIC_MAP_STYLE_LIGHT || `${serviceOrigin}/styles/light.json`,
    dark: process.env.EXPO_PUBLIC_MAP_STYLE_DARK || `${serviceOrigin}/styles/dark.json`,
  },
  shoreTilePath: process.env.EXPO_PUBLIC_SHORE_TILE_PATH ?? '',
  mapAccessToken: process.env.EXPO_PUBLIC_MAP_ACCESS_TOKEN ?? '',

  helpEmailAddress: process.env.EXPO_PUBLIC_HELP_EMAIL_ADDRESS ?? '',
  supportEmailAddress: process.env.EXPO_PUBLIC_SUPPORT_EMAIL_ADDRESS ?? '',
  appOverviewVideoUrl: process.env.EXPO_PUBLIC_APP_OVERVIEW_VIDEO_URL ?? '',
  appStoreUrl: process.env.EXPO_PUBLIC_APP_STORE_URL ?? '',
  surveyUrl: process.env.EXPO_PUBLIC_SURVEY_URL ?? '',
  androidApplicationId: process.env.EXPO_PUBLIC_ANDROID_APPLICATION_ID ?? '',
  privateRelayDomain: process.env.EXPO_PUBLIC_PRIVATE_RELAY_DOMAIN ?? '',

  googleWebClientId: process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID ?? '',
  googleIosClientId: process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID ?? '',

  analyticsKey: process.env.EXPO_PUBLIC_ANALYTICS_KEY ?? '',
  errorReporterDsn: process.env.EXPO_PUBLIC_ERROR_REPORTER_DSN ?? '',
  sendDefaultPii: process.env.EXPO_PUBLIC_SEND_DEFAULT_PII === 'true',
  attributionDevKey: process.env.EXPO_PUBLIC_ATTRIBUTION_DEV_KEY ?? '',
  attributionAppId: process.env.EXPO_PUBLIC_ATTRIBUTION_APP_ID ?? '',
  messagingCdpApiKey: process.env.EXPO_PUBLIC_MESSAGING_CDP_API_KEY ?? '',
  messagingSiteId: process.env.EXPO_PUBLIC_MESSAGING_SITE_ID ?? '',
};
