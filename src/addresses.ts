import { config } from '@/config';

export const { helpEmailAddress } = config;

export const Url = {
  Privacy: `${config.webHost}/privacy`,
  Terms: `${config.webHost}/terms`,
  Updates: `${config.webHost}/updates`,
  AppOverviewVideo: config.appOverviewVideoUrl,
  FennickAppStore: config.appStoreUrl,
  FennickGooglePlay: `https://play.google.com/store/apps/details?id=${config.androidApplicationId}`,
  Survey: config.surveyUrl,
  /** Tiles lie at `MapTiles`, "/", a tile path and "/{z}/{x}/{y}.pbf". */
  MapTiles: config.tilesUrl,
  MapTilesV2: `${config.tilesUrl}/v2`,
} as const;

export const EMAIL_REGULAR_EXPRESSION =
  /^[a-zA-Z0-9](?:[a-zA-Z0-9._%+-]*[a-zA-Z0-9])?@[a-zA-Z0-9](?:[a-zA-Z0-9-]*[a-zA-Z0-9])?(?:\.[a-zA-Z]{2,})+$/;
