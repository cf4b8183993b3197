import { MapType } from '@/stores/mapLayers';
import { SubMenuItem } from '@/views/settings/SubMenuItem';

// What each page about a map layer or tool explains, and its route in the settings, in the order of the list

export const mapPages = [
  [MapType.BestAreas, SubMenuItem.AboutToolsBestAreas],
  [MapType.Patterns, SubMenuItem.AboutToolsTournamentPatterns],
  [MapType.RecentSatellite, SubMenuItem.AboutToolsRecentSatellite],
  [MapType.WaterClarity, SubMenuItem.AboutToolsWaterClarity],
  [MapType.WindEffects, SubMenuItem.AboutToolsWindEffects],
  [MapType.Streamflow, SubMenuItem.AboutToolsStreamflow],
  [MapType.Tides, SubMenuItem.AboutToolsTides],
  [MapType.AnnualAverageFlow, SubMenuItem.AboutToolsWaterInflows],
] as const;

export const otherPages = [
  [MapType.TopBaits, SubMenuItem.AboutToolsBaitTool],
  [MapType.LakeLevel, SubMenuItem.AboutToolsLakeLevel],
  [MapType.Outflow, SubMenuItem.AboutToolsOutflow],
  [MapType.GenerationReleases, SubMenuItem.AboutToolsGenerationReleases],
  [MapType.Weather, SubMenuItem.AboutToolsWeather],
  [MapType.TournamentMode, SubMenuItem.AboutToolsTournamentMode],
] as const;
