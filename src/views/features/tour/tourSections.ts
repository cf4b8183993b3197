import type { ImageRequireSource } from 'react-native';
import { mapLayers, MapType } from '@/stores/mapLayers';
import { ImageAssets } from '@/theme/images';
import type { ThemedPicture } from '@/theme/images/themedPicture';

export interface TourItem {
  /** Under this name the device remembers that the user has viewed it. */
  id: string;
  label: string;
  picture?: ThemedPicture;
  clip: ImageRequireSource;
  /** Where to find it, what it shows, and what to do with it. */
  steps: readonly [string, string, string];
}

export interface TourSection {
  id: string;
  title: string;
  items: readonly TourItem[];
}

const { onboard: clips } = ImageAssets.video;

/** What the map's table knows of a tool. */
const look = (tool: MapType) => ({ label: mapLayers[tool].title, picture: mapLayers[tool].picture });

/** The tour's screens: the list of its sections, and one section to leaf through. */
export type TourRoutes = {
  Main: undefined;
  /** `initialIndex` is the item's place in the section. */
  Details: { sectionId: string; initialIndex?: number };
};

/** The feature tour. Each section is a row of clips to swipe through. */
export const tourSections: readonly TourSection[] = [
  {
    id: 'gainAnEdge',
    title: 'Gain an Edge',
    items: [
      {
        id: 'LakeWeather',
        ...look(MapType.Weather),
        label: 'Lake Weather',
        clip: clips.weather,
        steps: [
          'Open the Weather tab.',
          'Slide the charts to see the last two days and the next six.',
          'Find a feeding window with wind that you can fish in.',
        ],
      },
      {
        id: 'generationReleases',
        ...look(MapType.GenerationReleases),
        clip: clips.generationReleases,
        steps: [
          'Look for Generation Releases on the Home tab. Lakes of the TVA and Alabama Power have them.',
          'Slide the timeline to see when the dams will run.',
          'Be on the water when they start: bass feed on what the current brings.',
        ],
      },
      {
        id: 'outflowHistory',
        ...look(MapType.Outflow),
        clip: clips.outflowHistory,
        steps: [
          'Tap Outflow History on the Home tab.',
          'Each peak shows when water ran through the dam. That is when bass feed.',
          'Do the peaks come at the same hour? Be there for the next one.',
        ],
      },
      {
        id: 'lakeLevel',
        ...look(MapType.LakeLevel),
        clip: clips.lakeLevel,
        steps: [
          'Tap Lake Level on the Home tab.',
          'Slide your finger over the graph to see how far the water rose or fell.',
          'Fish shallower after a rise, deeper after a drop.',
        ],
      },
      {
        id: 'recentSatellite',
        ...look(MapType.RecentSatellite),
        clip: clips.recentSatellite,
        steps: [
          'Choose the Recent Satellite layer on the Map tab.',
          'Drag the slider through the images of the last 30 days.',
          'Find muddy creeks, clear pockets and grass before you launch.',
        ],
      },
    ],
  },
  {
    id: 'findFishFaster',
    title: 'Find Fish Faster',
    items: [
      {
        id: 'windEffects',
        ...look(MapType.WindEffects),
        clip: clips.waveImpacts,
        steps: [
          'Choose the Wave Impacts layer on the Map tab.',
          'Slide the timeline to the hours when you will be out.',
          'Fish the banks that the waves hit, and plan your way home around rough water.',
        ],
      },
      {
        id: 'waterClarity',
        ...look(MapType.WaterClarity),
        clip: clips.waterClarity,
        steps: [
          'Choose the Water Clarity layer on the Map tab.',
          'Blue water is clear, brown water is dirty. The slider shows how that changed in 30 days.',
          'Tap Filter to find every place with the clarity that you like to fish.',
        ],
      },
      {
        id: 'streamflow',
        ...look(MapType.Streamflow),
        clip: clips.streamflow,
        steps: [
          'Choose the Streamflow layer on the Map tab.',
          'After rain, watch for streams that change color: they are filling up.',
          'Tap one to see when it peaks, and fish its mouth.',
        ],
      },
      {
        id: 'waterInflows',
        ...look(MapType.AnnualAverageFlow),
        clip: clips.waterInflows,
        steps: [
          'Choose the Water Inflows layer on the Map tab.',
          'Each dot is a place where a stream enters the lake.',
          'Drag the slider to the right until only the strongest are left.',
        ],
      },
      {
        id: 'tides',
        ...look(MapType.Tides),
        clip: clips.tides,
        steps: [
          'Pick a tidal lake and choose the Tides layer on the Map tab.',
          'Slide the timeline to see where the water is high and where it is low.',
          'Tap the water for the exact times at that spot.',
        ],
      },
    ],
  },
  {
    id: 'upgradeYourApproach',
    title: 'Upgrade Your Approach',
    items: [
      {
        id: 'bestAreas',
        ...look(MapType.BestAreas),
        clip: clips.bestAreas,
        steps: [
          'Choose the Best Areas layer on the Map tab.',
          'Tap the season button and pick the season that fits your water temperature.',
          'Tap a blue area to see which baits to throw there.',
        ],
      },
      {
        id: 'tournamentPatterns',
        ...look(MapType.Patterns),
        clip: clips.tournamentPatterns,
        steps: [
          'Choose the Proven Patterns layer on the Map tab.',
          'Each number counts patterns from top tournament finishes that suit that part of the lake.',
          'Change the time of day or the season to see how the pros would move.',
        ],
      },
      {
        id: 'baitTool',
        ...look(MapType.TopBaits),
        clip: clips.baitTool,
        steps: [
          'Open the Baits tab.',
          'Tap Your Conditions and set what you see on the water.',
          'Pick the clarity and tie on the bait at the top of the list.',
        ],
      },
      {
        id: 'baitLibrary',
        label: 'Bait Library',
        picture: 'featureThumbBaitLibrary',
        clip: clips.baitLibrary,
        steps: [
          'Tap Bait Library on the Settings tab.',
          'Pick a bait for its popular colors and the gear that it needs.',
          'Watch the video to learn how to work it.',
        ],
      },
      {
        id: 'tournamentMode',
        ...look(MapType.TournamentMode),
        clip: clips.tournamentMode,
        steps: [
          'Tap Tournament Mode on the Settings tab.',
          'Turn it on to hide Best Areas, Proven Patterns and the Bait Tool.',
          'If an official asks, show the history.',
        ],
      },
      {
        id: 'backCast',
        label: 'Back Cast',
        picture: 'mapTypeBackCast',
        clip: clips.backCast,
        steps: [
          'Tap Back Cast on the Settings tab.',
          'Pick a day when you caught them, up to two years ago.',
          'See what wind, water and light they bit in.',
        ],
      },
    ],
  },
];
