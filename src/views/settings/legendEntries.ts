import { ImageAssets } from '@/theme/images';
import type { Colors, MapColors } from '@/theme/palettes';

/** The gaps between the pieces of a bar, as shares of its width. */
const GAP = 0.005;
/** Where the pieces of a bar end, by their number. */
const pieceEnds: Record<number, number[]> = {
  3: [0.32, 0.655, 1],
  5: [0.1975, 0.4, 0.6025, 0.805, 1],
  6: [0.1625, 0.33, 0.4975, 0.665, 0.8325, 1],
};

const gradient = (stops: (readonly [color: string, position: number])[]) =>
  `linear-gradient(90deg, ${stops.map(([color, position]) => `${color} ${+(position * 100).toFixed(2)}%`).join(', ')})`;

/** A bar of one solid piece for each colour. */
export function pieces(colors: readonly string[]) {
  const ends = pieceEnds[colors.length]!;
  return gradient(
    colors.flatMap((color, index) => {
      const from = index > 0 ? ends[index - 1]! + GAP : 0;
      const to = ends[index]!;
      const gap = [
        ['transparent', to],
        ['transparent', to + GAP],
      ] as const;
      return [[color, from], [color, to], ...(to < 1 ? gap : [])] as const;
    }),
  );
}

interface Scale {
  title: string;
  labels: string[];
  /** The bar's gradient. */
  bar(colors: Colors, mapColors: MapColors): string;
}

/** What the colours of the map layers mean. Tides and patterns look the same on every base map. */
export const scales: Scale[] = [
  {
    title: 'Water Clarity',
    labels: ['Clear', 'Stained', 'Dirty'],
    bar: (_, map) =>
      gradient([
        [map.waterClarityClear, 0.1],
        [map.waterClarityStained, 0.5],
        [map.waterClarityDirty, 0.9],
      ]),
  },
  {
    title: 'Streamflow',
    labels: ['Lower Flow Rate', 'Higher Flow Rate'],
    bar: (_, map) => pieces(map.flowForecastAbsolute.legend),
  },
  {
    title: 'Water Inflows',
    labels: ['Lower Flow Rate', 'Higher Flow Rate'],
    bar: (_, map) =>
      pieces([map.waterInflowOne, map.waterInflowTwo, map.waterInflowThree, map.waterInflowFour, map.waterInflowFive]),
  },
  {
    title: 'Proven Patterns',
    labels: ['Less Patterns', 'More Patterns'],
    bar: (colors) =>
      pieces([
        colors.tournamentPatternsDensitySix,
        colors.tournamentPatternsDensityFive,
        colors.tournamentPatternsDensityFour,
        colors.tournamentPatternsDensityThree,
        colors.tournamentPatternsDensityTwo,
        colors.tournamentPatternsDensityOne,
      ]),
  },
  {
    title: 'Wave Impacts',
    labels: ['Lower Intensity', 'Higher Intensity'],
    bar: (_, map) => pieces([map.waveImpactsLow, map.waveImpactsMedium, map.waveImpactsHigh]),
  },
  {
    title: 'Tides',
    labels: ['Low Tide', 'High Tide'],
    bar: ({ map }) =>
      gradient(
        (
          [
            [7, 0],
            [6, 0.1],
            [5, 0.2],
            [3, 0.25],
            [4, 0.5],
            [3, 0.75],
            [2, 0.8],
            [1, 0.9],
            [0, 1],
          ] as const
        ).map(([entry, position]) => [map.tides.legend[entry]!, position]),
      ),
  },
  {
    title: 'Generation Releases',
    labels: ['Fewer Generators', 'More Generators'],
    bar: (_, map) =>
      pieces([
        map.generationReleasesZero,
        map.generationReleasesOne,
        map.generationReleasesTwo,
        map.generationReleasesThree,
        map.generationReleasesFour,
      ]),
  },
];

export const waterFeatures = [
  ['Outflow History', ImageAssets.outflow],
  ['Lake Level', ImageAssets.weatherIconLakeLevel],
  ['Generator', ImageAssets.weatherIconGenerator],
  ['Water Inflow', ImageAssets.weatherIconWaterInflow],
  ['Streamflow', ImageAssets.streamflow],
  ['Tides', ImageAssets.tides],
  ['Water Clarity', ImageAssets.weatherIconWaterClarity],
  ['Wind Blown Area', ImageAssets.weatherIconWindBlownArea],
  ['Wave Impacts', ImageAssets.weatherIconWaveImpacts],
  ['Aquatic Vegetation', ImageAssets.weatherIconGrassPresent],
  ['Recent Satellite', ImageAssets.weatherIconRecentSatellite],
] as const;

/** With the picture's name, which goes on with the theme. */
export const skyConditions = [
  ['Clear', 'weatherIconSunny'],
  ['Clear - Night', 'weatherIconClearNight'],
  ['Fair', 'weatherIconFairMostlySunny'],
  ['Fair - Night', 'weatherIconFairNight'],
  ['Partly Cloudy', 'weatherIconPartlyCloudy'],
  ['Partly Cloudy - Night', 'weatherIconPartlyCloudyNight'],
  ['Mostly Cloudy', 'weatherIconMostlyCloudy'],
  ['Mostly Cloudy - Night', 'weatherIconMostlyCloudyNight'],
  ['Cloudy', 'weatherIconCloudy'],
  ['Breezy, Windy', 'weatherIconBreezy'],
  ['Isolated Thunderstorms', 'weatherIconIsolatedThunderstorms'],
  ['Isolated Thunderstorms - Night', 'weatherIconIsolatedThunderstormsNight'],
  ['Scattered Thunderstorms', 'weatherIconScatteredThunderstorms'],
  ['Scattered Thunderstorms - Night', 'weatherIconScatteredThunderstormsNight'],
  ['Heavy Rain', 'weatherIconHeavyRain'],
  ['Rain', 'weatherIconRain'],
  ['Drizzle, Showers, Scattered Showers', 'weatherIconDrizzle'],
  ['Strong Storms, Thunderstorms', 'weatherIconStrongStorms'],
  ['Rain / Snow, Wintry Mix', 'weatherIconRainSnow'],
  ['Freezing Drizzle', 'weatherIconFreezingDrizzle'],
  ['Rain / Sleet, Freezing Rain, Mixed Rain and Hail', 'weatherIconRainSleet'],
  ['Hail, Sleet', 'weatherIconHail'],
  ['Flurries', 'weatherIconFlurries'],
  ['Snow Showers, Snow', 'weatherIconSnowShowers'],
  ['Heavy Snow, Blizzard', 'weatherIconHeavySnow'],
  ['Blowing / Drifting Snow, Frigid / Ice Crystals', 'weatherIconBlowingDriftingSnow'],
  ['Scattered Snow Showers', 'weatherIconScatteredSnowShowers'],
  ['Scattered Snow Showers - Night', 'weatherIconScatteredSnowShowersNight'],
  ['Blowing Dust / Sandstorm, Foggy, Haze, Smoke', 'weatherIconBlowingDustSandstorm'],
  ['Data Not Available', 'weatherIconNotAvailable'],
] as const;
