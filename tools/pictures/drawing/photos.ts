import { coverGlyphs } from './covers';
import { type Drawing, fade, hash, match, symbol } from './svg';

const glyphs = {
  ...coverGlyphs,
  structure: 'chart-area-line',
  location: 'map-pin',
  allowLocation: 'map-pin',
  BestAreas: 'map-pin',
  TournamentPatterns: 'target-arrow',
  WaveImpacts: 'wind',
  Streamflow: 'ripple',
  Tides: 'wave-sine',
  BackCast: 'history',
  WaterClarity: 'eye',
  WaterInflowPoints: 'droplet-up',
  LakeLevel: 'ruler-measure',
  CurrentFlow: 'arrow-wave-right-up',
  TopBaits: 'fish-hook',
  BaitLibrary: 'fish-hook',
  Weather: 'sun',
  GenerationReleases: 'bolt',
  TournamentMode: 'trophy',
  Satellite: 'satellite',
  Simple: 'map-2',
  imagePlaceholder: 'photo',
};
/** A lake between two shores, with an icon of the subject on it. */
export const photo: Drawing = (key, width, height) => {
  const [shore, shallow, deep, ink] = key.endsWith('LightMode')
    ? ['#dfe5d3', '#bfe0f0', '#6fb1d8', '#17405f']
    : ['#2c3a34', '#2f6f93', '#123047', '#ffffff'];
  const far = 0.16 + (hash(key) % 7) / 60;
  const near = 0.84 - (hash(key) % 5) / 50;
  const lake = `M0 ${far}Q0.3 ${far + 0.14} 0.55 ${far}T1 ${far + 0.03}V${near}Q0.7 ${near - 0.1} 0.45 ${near + 0.04}T0 ${near}Z`;
  return `${fade(shallow, deep)}<rect width="${width}" height="${height}" fill="${shore}"/>
    <path transform="scale(${width} ${height})" d="${lake}" fill="url(#fade)"/>
    ${symbol(match(glyphs, key), width / 2, height / 2, height * 0.32, ink)}`;
};
