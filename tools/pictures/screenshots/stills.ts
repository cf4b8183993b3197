import type { MapType } from '@/stores/mapLayers';
import { Basemap } from '@/stores/mapVocabulary';
import { Panels } from '@/stores/panels';
import { Route } from '@/stores/ui/vocabulary';
import { tournamentSwitch, type Scene } from './scenes';

export interface Still {
  scene: Scene;
  /** The picture begins at this text, or so many points below the top. By default it begins at the top. */
  from?: string | number;
  /** Of the app's window, in points; by default that of a phone. A wide one makes room for flat pictures. */
  windowWidth?: number;
}

const home: Scene = { tab: Route.Home };
const baits: Scene = { tab: Route.Baits };
const weather: Scene = { tab: Route.Weather };
const map = (layer: MapType, more: Partial<Scene> = {}): Scene => ({ tab: Route.Map, layer, ...more });
const panel = (panel: Panels): Scene => ({ ...home, panel });
const screen = (settings: string, more: Partial<Scene> = {}): Scene => ({ tab: Route.Settings, settings, ...more });

/** Lakes with something to show. */
const dams = { lakeId: 17 };
const tidal = { lakeId: 38 };

/** The middle of the map, and the lower end of the screen. */
const [middle, end] = [230, Infinity];

const on = (scene: Scene, from?: string | number): Still => ({ scene, from });
const onTablet = (scene: Scene): Still => ({ scene, windowWidth: 1024 });
/** A whole card or chart. */
const flat = (scene: Scene, from: string): Still => ({ scene, from, windowWidth: 560 });

/** The pictures of the release notes, by version and name. How high they are stands there. */
export const stills: Record<string, Record<string, Still>> = {
  '2.21': {
    'weather-multi-day': on(weather),
    temperature: flat(weather, 'Temperature'),
    wind: flat(weather, 'Wind'),
    pressure: flat(weather, 'Pressure'),
    rain: flat(weather, 'Rain'),
    'cloud-cover': flat(weather, 'Cloud Cover'),
    'uv-index': flat(weather, 'UV Index'),
  },
  '2.20': { 'back-cast': on({ ...home, backCast: 30 }) },
  '2.19': { 'recent-satellite': on(map('Recent Satellite'), middle) },
  '2.18': { 'wave-impacts': on(map('Wave Impacts'), middle) },
  '2.17': { recents: on({ ...panel(Panels.LAKE_BOTTOM_SHEET), pastLakeIds: [17, 27, 8] }, 'Selected') },
  '2.16': {
    'blocked-products': on({ ...home, isTournament: true }, 'Species-specific tools'),
    'tournament-mode-screen': on(screen('TournamentMode', { taps: [tournamentSwitch] }), 85),
  },
  '2.15': {
    'generation-releases': on({ ...home, ...dams }, 'Generation Releases'),
    'data-on-map-view': on(map('Wave Impacts', dams), 310),
  },
  '2.12': { timeline: on(map('Wave Impacts'), end) },
  '2.11': {
    'tides-overview': on(map('Tides', tidal), 330),
    'tides-graph': on(map('Tides', { ...tidal, tapsMap: true }), end),
  },
  '2.10': {
    'water-inflows-map-all-streams': on(map('Streamflow'), middle),
    'water-inflows-map-stream-graph': on(map('Streamflow', { tapsMap: true }), 570),
  },
  '2.9': {
    'wind-effects-map-waves-and-banks': on(map('Wave Impacts', { taps: ['Calm'] }), middle),
    'wind-effects-map-calm-areas': on(map('Wave Impacts', { taps: ['Waves & Banks'] }), 350),
  },
  '2.8': {
    'bait-library-list': on(screen('BaitLibrary')),
    'bait-library-details': on(screen('BaitLibrary', { taps: ['Buzzbait'] })),
  },
  '2.7': {
    'improved-map-satellite': on(map('Wave Impacts', { basemap: Basemap.SatelliteOnly }), middle),
    'improved-map-simple': on(map('Wave Impacts'), middle),
  },
  '2.6': {
    map: onTablet(map('Wave Impacts')),
    baits: onTablet({ ...baits, taps: ['effectiveness'] }),
    weather: onTablet(weather),
  },
  '2.4': { 'water-clarity-history': on(map('Water Clarity'), '30-Day History') },
  '2.3': {
    'weather-temperature': flat(weather, 'Temperature'),
    'weather-feeding-windows': flat(weather, 'Feeding Windows'),
    'weather-wind': flat(weather, 'Wind'),
    'weather-pressure': flat(weather, 'Pressure'),
    'weather-chance-of-rain': flat(weather, 'Rain'),
  },
  '2.2': {
    'wind-effects-map-preview': flat(home, 'Wave Impacts'),
    'wind-effects-map': on(map('Wave Impacts')),
  },
  '2.1': { 'top-baits-preview': flat(home, 'Bait Tool'), 'baits-tab': on(baits) },
  '2.0': {
    'home-tab': on(home),
    'water-clarity-preview': flat(home, 'Water Clarity'),
    'best-areas-preview': flat(home, 'Best Areas'),
    'top-tournament-pattern-preview': flat(home, 'Proven Patterns'),
    'home-tab-graphs': flat(home, 'Lake Level'),
    'interactive-graph-lake-level': on(panel(Panels.LAKE_LEVEL_CHART)),
    'interactive-graph-current-flow': on(panel(Panels.CURRENT_FLOW_CHART)),
  },
  '1.13': {
    'first-image': flat({ ...home, lakeId: 3 }, 'Proven Patterns'),
    'second-image': flat({ ...home, lakeId: 14 }, 'Proven Patterns'),
  },
  '1.12': { 'first-image': flat({ ...home, lakeId: 8 }, 'Lake Level') },
  '1.11': {
    'first-image': on(map('Best Areas')),
    'second-image': on(map('Best Areas', { lakeId: 8 }), 480),
    'third-image': on(map('Best Areas', { lakeId: 8, basemap: Basemap.Satellite, taps: ['3D'] })),
  },
  '1.10': { 'first-image': on(map('Water Inflows')) },
  '1.9': { 'second-image': on(weather) },
  '1.8': {
    '': on(map('Tournament Patterns'), middle),
    'third-image': on(map('Water Clarity', { taps: ['Filter'] }), 390),
  },
  '1.7': { '': on(map('Water Clarity', { taps: ['Overview'] }), middle) },
  '1.6': { '': on(panel(Panels.LAKE_BOTTOM_SHEET), 'Closest to Me') },
  '1.5': { '': on({ ...baits, lakeId: 8, species: 'Smallmouth Bass' }) },
  '1.4': { '': on(baits, end) },
  '1.3': {
    '': on({ ...baits, taps: ['effectiveness'] }, 'Gear'),
    'second-image': on({ ...baits, taps: ['effectiveness'] }, 'Cover'),
  },
  '1.2': { '': on(baits, 150) },
};
