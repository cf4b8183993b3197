/*
 * Turns the key of a feature into a clip of five seconds. The key picks a map, an icon and a name
 * from one table; the map and the icon are drawn once, before the first frame. An inner function
 * then builds the SVG of a frame around them, with the map drifting above and a row of bars
 * running below, and film calls it for every frame number. A frame depends on its number alone,
 * and both movements end where they began, so the clip can repeat without a jump.
 */
import { darkColors } from '../../../src/theme/palettes';
import { film } from './film';
import { icon } from './icons';
import { lettering } from './iconSets';
import { mapType } from './mapTypes';
import { dot, gradient } from './paint';
import { type Drawing, place } from './svg';

/** The thumbnail that tells what the feature shows, its icon and its name. */
const features: Record<string, readonly [thumbnail: string, icon: string, name: string]> = {
  weather: ['mapTypeWeather', 'theme', 'LAKE WEATHER'],
  waveImpacts: ['mapTypeWaveImpacts', 'weatherIconWaveImpacts', 'WAVE IMPACTS'],
  waterClarity: ['mapTypeWaterClarity', 'weatherIconWaterClarity', 'WATER CLARITY'],
  waterInflows: ['mapTypeWaterInflowPoints', 'weatherIconWaterInflow', 'WATER INFLOWS'],
  streamflow: ['mapTypeStreamflow', 'streamflow', 'STREAMFLOW'],
  tides: ['mapTypeTides', 'tides', 'TIDES'],
  tournamentPatterns: ['mapTypeTournamentPatterns', 'strategiesIcon', 'PROVEN PATTERNS'],
  bestAreas: ['mapTypeBestAreas', 'mapPin', 'BEST AREAS'],
  baitTool: ['mapTypeTopBaits', 'bait', 'BAIT TOOL'],
  generationReleases: ['mapTypeGenerationReleases', 'weatherIconGenerator', 'RELEASES'],
  outflowHistory: ['mapTypeCurrentFlow', 'outflow', 'OUTFLOW'],
  lakeLevel: ['mapTypeLakeLevel', 'weatherIconLakeLevel', 'LAKE LEVEL'],
  baitLibrary: ['featureThumbBaitLibrary', 'list', 'BAIT LIBRARY'],
  tournamentMode: ['featureThumbTournamentMode', 'tournamentCup', 'TOURNAMENT MODE'],
  backCast: ['mapTypeBackCast', 'clockRewind', 'BACK CAST'],
  recentSatellite: ['mapTypeRecentSatellite', 'weatherIconRecentSatellite', 'SATELLITE'],
};

const [framesPerSecond, frames] = [30, 150];
/** The map is wider than the screen and drifts from side to side. */
const map = { width: 1120, height: 840 };
const { panelPrimary, panelTertiary, textPrimary, textSecondary, vibrantBlue } = darkColors;

/** Until a clip shows the feature itself: its map, over hours that pass. */
export const featureClip: Drawing = async (key, width, height) => {
  // An unknown key gives an empty list here, so it ends in the error below and not in a failed
  // destructuring.
  const [thumbnail, sign, name] = features[key] ?? [];
  if (!thumbnail || !sign || !name) throw new Error(`No clip for "${key}"`);
  // mapType needs a theme at the end of a key, except for satellite pictures, which it recognises
  // before it looks for one.
  const theme = thumbnail.endsWith('Satellite') ? '' : 'DarkMode';
  const picture = await mapType(thumbnail + theme, map.width, map.height);
  const source = `data:image/jpeg;base64,${Buffer.from(picture).toString('base64')}`;
  const drawnSign = await icon(sign, 96, 96);

  const [barStep, barCount, foot] = [30, 24, height - 110];
  const draw = (frame: number) => {
    const share = frame / frames;
    // The share of the spare width stays between 0.26 and 0.74, so no edge of the map comes into
    // view. At a width of 720, 400 pixels are spare and the map shifts by 104 to 296.
    const drift = (map.width - width) * (0.5 + 0.24 * Math.sin(share * Math.PI * 2));
    const moved = share * barStep * barCount;
    // The heights repeat after 24 bars, or 720 pixels, which is just how far the row moves in a
    // clip. The second 24 fill the right side while the first leave on the left.
    const bars = Array.from({ length: barCount * 2 }, (_, index) => {
      const x = index * barStep - moved;
      const turn = (index / barCount) * Math.PI * 2;
      // Between 10 and 114 at the extremes: never negative, and below the top of the centre line,
      // 126 above the foot.
      const tall = 62 + 34 * Math.sin(turn) + 18 * Math.sin(3 * turn + 1);
      const isChosen = Math.abs(x + 8 - width / 2) < barStep / 2;
      const colour = isChosen ? textPrimary : vibrantBlue;
      return `<rect x="${x.toFixed(1)}" y="${(foot - tall).toFixed(1)}" width="16" height="${tall.toFixed(1)}" rx="6"
        fill="${colour}" opacity="${x < width / 2 - barStep / 2 ? 0.45 : 1}"/>`;
    });
    // Later shapes cover earlier ones: the rounded panel hides the lowest 40 pixels of the map,
    // and the disc with the icon sits on that edge. The icon of 96 shrinks to 60, hence the offset
    // of 30.
    return `<rect width="${width}" height="${height}" fill="${panelPrimary}"/>
      <image x="${(-drift).toFixed(2)}" y="0" width="${map.width}" height="${map.height}" href="${source}"/>
      ${gradient('shade', [
        [0, panelPrimary, 0.85],
        [1, panelPrimary, 0],
      ])}<rect width="${width}" height="130" fill="url(#shade)"/>
      <rect y="${map.height - 40}" width="${width}" height="${height}" rx="40" fill="${panelPrimary}"/>
      ${dot(width / 2, map.height - 40, 52, vibrantBlue, `stroke="${panelPrimary}" stroke-width="10"`)}
      ${place(width / 2 - 30, map.height - 70, 0.625, String(drawnSign))}
      ${place(width / 2, map.height + 54, 1, lettering(name, 30, textPrimary))}
      <rect y="${foot + 6}" width="${width}" height="4" fill="${panelTertiary}"/>${bars.join('')}
      <rect x="${width / 2 - 1}" y="${foot - 126}" width="2" height="134" fill="${textSecondary}"/>
      ${dot(width / 2, foot + 8, 13, vibrantBlue, `stroke="${textPrimary}" stroke-width="4"`)}`;
  };
  return film({ width, height, framesPerSecond, frames }, draw);
};
