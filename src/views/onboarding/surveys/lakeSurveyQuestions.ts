import type { ImageSourcePropType } from 'react-native';
import { lakeCharacteristics } from '@/lakes/conditions';
import { ImageAssets } from '@/theme/images';

type WithoutHas<Name> = Name extends `has${infer Key}` ? Key : never;
/** The traits of a lake, as the web service names them in a survey. */
export type LakeSurveyQuestion = WithoutHas<(typeof lakeCharacteristics)[number]>;

export const lakeSurveyQuestions = lakeCharacteristics.map((name) => name.replace('has', '') as LakeSurveyQuestion);

/** Each answer is its place here, counted from 1. */
export const lakeSurveyAnswers = ['Unknown', 'No', 'Yes'];

interface Row {
  question: LakeSurveyQuestion;
  label: string;
  icon?: ImageSourcePropType;
}

export const lakeSurveySections: { title: string; rows: Row[] }[] = [
  {
    title: 'Structure',
    rows: [
      { question: 'DefinedChannel', label: 'Defined Creeks or River Channels' },
      { question: 'Canal', label: 'Canals' },
      { question: 'Jetty', label: 'Jetties' },
      { question: 'RoadBridge', label: 'Roads / Bridges' },
      { question: 'RoadBed', label: 'Road Beds (underwater)' },
    ],
  },
  {
    title: 'Cover',
    rows: [
      { question: 'BankGrass', label: 'Bank Grasses', icon: ImageAssets.coverBankGrass },
      { question: 'OffshoreGrass', label: 'Offshore Grasses', icon: ImageAssets.coverOffshoreGrass },
      { question: 'GrassMats', label: 'Grass Mats', icon: ImageAssets.coverGrassMats },
      { question: 'LilyPads', label: 'Lily Pads', icon: ImageAssets.coverLilyPads },
      { question: 'Reeds', label: 'Reeds', icon: ImageAssets.coverReeds },
      { question: 'Stumps', label: 'Stumps', icon: ImageAssets.coverStumps },
      { question: 'StandingTimber', label: 'Standing Timber', icon: ImageAssets.coverStandingTimber },
      { question: 'CyprusTrees', label: 'Cyprus Trees', icon: ImageAssets.coverCyprusTrees },
      { question: 'ShallowRock', label: 'Naturally Occurring Shallow Rocks', icon: ImageAssets.coverRockTransition },
      { question: 'RockPiles', label: 'Rock Piles (offshore)', icon: ImageAssets.coverRockPile },
      { question: 'Boulders', label: 'Boulders (offshore)', icon: ImageAssets.coverBoulder },
      { question: 'BluffWalls', label: 'Bluff Walls', icon: ImageAssets.coverBluffWall },
      { question: 'RipRap', label: 'Riprap', icon: ImageAssets.coverRipRap },
      { question: 'SeaWalls', label: 'Sea Walls', icon: ImageAssets.coverSeaWall },
      { question: 'Docks', label: 'Docks', icon: ImageAssets.coverDocks },
    ],
  },
  {
    title: 'Baitfish',
    rows: [
      { question: 'ThreadfinShad', label: 'Threadfin Shad' },
      { question: 'GizzardShad', label: 'Gizzard Shad' },
      { question: 'BluebackHerring', label: 'Blueback Herring' },
      { question: 'Alewife', label: 'Alewife' },
      { question: 'BluegillBream', label: 'Bluegill / Bream' },
      { question: 'GobySculpin', label: 'Goby / Sculpin' },
      { question: 'Crawfish', label: 'Crawfish' },
      { question: 'GoldenShiner', label: 'Golden Shiner' },
      { question: 'Perch', label: 'Northern Perch' },
      { question: 'Trout', label: 'Trout' },
      { question: 'Talapia', label: 'Talapia' },
    ],
  },
];
