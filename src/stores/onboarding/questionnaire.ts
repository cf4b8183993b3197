/*
 * Builds the onboarding questions from tables of choices, and turns stored answer texts back into
 * choices, a species or a destination in the app. The choice texts are the keys throughout:
 * `restoreAnswers` matches them exactly, while `getProductDestination` also accepts older
 * spellings through the aliases in `products`. The question list is assembled while the module
 * loads and reads `products` and `heardMarks` at that moment, so both tables must stand above it.
 * Nothing here keeps state between calls.
 */
import type { Lake } from '@/lakes/Lake';
import { Species } from '@/patterns/vocabulary';
import { ImageAssets } from '@/theme/images';
import type { ValueOf } from '@/types';
import { mapLayers, MapType } from '../mapLayers';
import { Route } from '../ui/vocabulary';
import {
  answerTo,
  QuestionEnd,
  QuestionType,
  type Question,
  type QuestionAnswer,
  type QuestionChoice,
} from './question';

// What a new user is asked, and what the app makes of the answers. The ids and the choices' texts are stored with the
// account and read back by every version of the app.

/** Goes with every answer into the usage records. */
export const version = 'longboarding_v1';

/**
 * `END` is no question of its own: it is the marker that the last question's choices carry as
 * their next id.
 */
export const OnboardingQuestionId = {
  WATER_BODY_TYPE: 'water_body_type',
  VEHICLE: 'vehicle',
  SPECIES: 'species',
  EXPERIENCE: 'experience',
  FREQUENCY: 'frequency',
  PRODUCT: 'product',
  HEARD: 'heard',
  END: QuestionEnd,
} as const;

export const WaterBodyTypeChoices = { Lake: 'Lake', River: 'River', Pond: 'Pond', Other: 'Other' } as const;

/**
 * The value is both the label shown and the text stored; the key is used only in code. Rewording a
 * value means that answers stored with the old text are no longer restored.
 */
export const VehicleChoices = { Boat: 'From a boat', Kayak: 'From a kayak', Bank: 'From the bank' } as const;

export const SpeciesChoices = {
  LargemouthBass: 'Largemouth Bass',
  SmallmouthBass: 'Smallmouth Bass',
  SpottedBass: 'Spotted Bass',
  Catfish: 'Catfish',
  Crappie: 'Crappie',
  Walleye: 'Walleye',
  Other: 'Other',
} as const;

export const ExperienceChoices = {
  Beginner: 'Beginner',
  Intermediate: 'Intermediate',
  Advanced: 'Advanced',
  Expert: 'Expert',
} as const;

export const FrequencyChoices = {
  OnceMonthOrLess: 'Once a month or less',
  TwoToThreeMonth: '2-3 times a month',
  OnceWeek: 'Once a week',
  MoreThanOnceWeek: 'More than once a week',
} as const;

/**
 * The texts double as keys of `products`. If one is reworded, its old form has to be among the
 * aliases there for `getProductDestination` to keep finding it.
 */
export const ProductChoices = {
  WindEffects: 'Wave Impacts',
  WaterInflows: 'Water Inflows',
  WaterClarity: 'Water Clarity',
  Streamflow: 'Streamflow',
  Tides: 'Tides',
  BestAreas: 'Best Areas',
  RecentSatellite: 'Recent Satellite',
  LakeLevel: 'Lake Level & Outflow History',
  TournamentPatterns: 'Proven Patterns',
  LakeWeather: 'Lake Weather',
  GenerationReleases: 'Generation Releases',
  BaitTool: 'Bait Tool',
} as const;
export type ProductChoices = ValueOf<typeof ProductChoices>;

export const HeardChoices = {
  YouTube: 'YouTube',
  Instagram: 'Instagram',
  TikTok: 'TikTok',
  Facebook: 'Facebook',
  Tavrel: 'Tavrel',
  Quarro: 'Quarro',
  Pelion: 'Pelion',
  Lumbrook: 'Lumbrook',
  Oakhollow: 'Oakhollow',
  GoogleSearch: 'Google Search',
  WordOfMouth: 'Word of Mouth',
  Other: 'Other',
} as const;
type HeardChoices = ValueOf<typeof HeardChoices>;

interface Product {
  feature: MapType;
  /** Other names of the feature that were stored as an answer, as lower-case letters and digits. */
  aliases: readonly string[];
  /** The tab that shows it; absent for a layer of the map. */
  route?: Route;
  /** Absent: every lake has it. */
  isAvailable?(lake: Lake | null, hasGenerationSchedules: boolean): boolean;
}

/**
 * Without a lake the answer is no. Best Areas and Proven Patterns share this rule.
 */
const hasSections = (lake: Lake | null) => lake?.hasSectionOfLakeMap ?? false;

/**
 * The record type demands an entry for every product choice, so a new choice does not compile
 * until it has a feature and aliases. An alias should belong to one entry only, since the first
 * match in the order of `ProductChoices` wins.
 */
const products: Record<ProductChoices, Product> = {
  [ProductChoices.WindEffects]: { aliases: ['waveimpacts', 'windeffects'], feature: MapType.WindEffects },
  [ProductChoices.WaterInflows]: { aliases: ['waterinflows', 'inflows'], feature: MapType.AnnualAverageFlow },
  [ProductChoices.WaterClarity]: {
    aliases: ['waterclarity'],
    feature: MapType.WaterClarity,
    isAvailable: (lake) => lake?.hasTurbidityMap ?? false,
  },
  [ProductChoices.Streamflow]: { aliases: ['streamflow'], feature: MapType.Streamflow },
  [ProductChoices.Tides]: {
    aliases: ['tides'],
    feature: MapType.Tides,
    isAvailable: (lake) => Boolean(lake?.tidalAreaKey),
  },
  [ProductChoices.BestAreas]: { aliases: ['bestareas'], feature: MapType.BestAreas, isAvailable: hasSections },
  [ProductChoices.RecentSatellite]: {
    aliases: ['recentsatellite', 'recentsatellitemap'],
    feature: MapType.RecentSatellite,
  },
  [ProductChoices.LakeLevel]: {
    feature: MapType.LakeLevel,
    aliases: ['lakelevelandoutflowhistory', 'lakelevel', 'outflowhistory'],
    route: Route.Home,
    // Either figure is enough. A zero counts as missing, so a lake with a full pool of 0 and no
    // average discharge does not have the feature.
    isAvailable: (lake) => Boolean(lake?.fullPool || lake?.averageDischarge),
  },
  [ProductChoices.TournamentPatterns]: {
    aliases: ['tournamentpatterns', 'patterns'],
    feature: MapType.Patterns,
    isAvailable: hasSections,
  },
  [ProductChoices.LakeWeather]: {
    feature: MapType.Weather,
    aliases: ['lakeweather', 'weather'],
    route: Route.Weather,
  },
  [ProductChoices.GenerationReleases]: {
    feature: MapType.GenerationReleases,
    aliases: ['generationreleases'],
    route: Route.Home,
    // Schedules are passed in separately, so this can be true even while no lake is known.
    isAvailable: (_lake, hasGenerationSchedules) => hasGenerationSchedules,
  },
  [ProductChoices.BaitTool]: {
    feature: MapType.TopBaits,
    aliases: ['baittool', 'topbaits'],
    route: Route.Baits,
  },
};

type Mark = Pick<QuestionChoice, 'image' | 'iconName'>;

const heardMarks: Record<HeardChoices, Mark> = {
  [HeardChoices.YouTube]: { iconName: 'youtube' },
  [HeardChoices.Instagram]: { iconName: 'instagram' },
  [HeardChoices.TikTok]: { iconName: 'tiktok' },
  [HeardChoices.Facebook]: { iconName: 'facebook' },
  [HeardChoices.Tavrel]: { image: ImageAssets.tavrel },
  [HeardChoices.Quarro]: { image: ImageAssets.quarro },
  [HeardChoices.Pelion]: { image: ImageAssets.pelion },
  [HeardChoices.Lumbrook]: { image: ImageAssets.lumbrook },
  [HeardChoices.Oakhollow]: { image: ImageAssets.oakhollow },
  [HeardChoices.GoogleSearch]: { iconName: 'google' },
  [HeardChoices.WordOfMouth]: { image: ImageAssets.comment },
  [HeardChoices.Other]: { image: ImageAssets.dots },
};

/**
 * Choices come out in the order in which the table lists them, and all lead to the same next
 * question. What `lookOf` returns is spread last, so it would override the text or the next id if
 * it contained them.
 */
function choicesOf<Text extends string>(
  texts: Readonly<Record<string, Text>>,
  nextQuestionId: string,
  lookOf?: (text: Text) => Partial<QuestionChoice>,
): QuestionChoice[] {
  return Object.values(texts).map((text) => ({ text, nextQuestionId, ...lookOf?.(text) }));
}

/**
 * The order matters twice: each question names the id of the one after it, and `restoreAnswers`
 * returns answers in this order. To insert a question, also change the next id of the one before
 * it.
 */
export const questions: readonly Question[] = [
  {
    id: OnboardingQuestionId.WATER_BODY_TYPE,
    text: 'What type of waterbody do you normally fish?',
    type: QuestionType.MultipleChoiceButton,
    choices: choicesOf(WaterBodyTypeChoices, OnboardingQuestionId.VEHICLE),
  },
  {
    id: OnboardingQuestionId.VEHICLE,
    text: 'How do you fish on your waterbody?',
    type: QuestionType.MultipleChoiceButton,
    choices: choicesOf(VehicleChoices, OnboardingQuestionId.SPECIES),
  },
  {
    id: OnboardingQuestionId.SPECIES,
    text: 'What species do you fish the most?',
    type: QuestionType.MultipleChoiceButton,
    choices: choicesOf(SpeciesChoices, OnboardingQuestionId.EXPERIENCE),
  },
  {
    id: OnboardingQuestionId.EXPERIENCE,
    text: 'What is your experience level?',
    type: QuestionType.MultipleChoiceButton,
    choices: choicesOf(ExperienceChoices, OnboardingQuestionId.FREQUENCY),
  },
  {
    id: OnboardingQuestionId.FREQUENCY,
    text: 'How often do you fish?',
    type: QuestionType.MultipleChoiceButton,
    choices: choicesOf(FrequencyChoices, OnboardingQuestionId.PRODUCT),
  },
  {
    id: OnboardingQuestionId.PRODUCT,
    text: 'What feature are you most interested in?',
    type: QuestionType.MultipleChoiceFlexWrapWithImages,
    choices: choicesOf(ProductChoices, OnboardingQuestionId.HEARD, (text) => ({
      picture: mapLayers[products[text].feature].picture,
    })),
  },
  {
    id: OnboardingQuestionId.HEARD,
    text: 'How did you hear about Fennick?',
    type: QuestionType.MultipleChoiceButtonsWithImages,
    choices: choicesOf(HeardChoices, OnboardingQuestionId.END, (text) => heardMarks[text]),
  },
];

/** Finds the answers again whose texts were stored, by question id. */
export const restoreAnswers = (texts: Readonly<Record<string, string>>): QuestionAnswer[] =>
  questions.flatMap(({ id, choices }) => {
    // A question without a stored text compares with undefined and finds nothing.
    const choice = choices.find(({ text }) => text === texts[id]);
    // The empty array makes `flatMap` leave the question out, so a missing or unknown text yields
    // no answer rather than a failure.
    return choice ? [{ questionId: id, choice }] : [];
  });

/** The species that the user fishes most, if the app knows it. */
export function getSpeciesFromAnswers(answers: readonly QuestionAnswer[] | null): Species | null {
  const answer = answerTo(answers, OnboardingQuestionId.SPECIES);
  // Searching the values of `Species` narrows the type without a cast. A choice that is no species
  // there, such as "Other", gives null, as does a missing answer.
  return Object.values(Species).find((species) => species === answer) ?? null;
}

/**
 * Null is in the element type only so that `includes` accepts it; the list holds none, so
 * `isBass(null)` is false.
 */
const basses: readonly (Species | null)[] = [Species.LargemouthBass, Species.SmallmouthBass, Species.SpottedBass];
export const isBass = (species: Species | null) => basses.includes(species);

/**
 * Tries the current label first, then the aliases, and returns undefined if neither fits.
 */
function normalizeProductChoice(text: string): ProductChoices | undefined {
  const choices = Object.values(ProductChoices);
  // Case, blanks and punctuation drop out: "lake-level" becomes "lakelevel", which is an alias of
  // the lake level choice.
  const key = text.toLowerCase().replace(/[^a-z0-9]/g, '');
  // The exact comparison is needed beside the aliases: "Lake Level & Outflow History" reduces to
  // "lakeleveloutflowhistory" and "Proven Patterns" to "provenpatterns", and neither is listed as
  // an alias.
  return (
    choices.find((choice) => choice === text.trim()) ?? choices.find((choice) => products[choice].aliases.includes(key))
  );
}

/**
 * `mapType` is set only when the route is the map; a feature with a tab of its own leaves it out.
 */
export interface ProductDestination {
  route: Route;
  mapType?: MapType;
  /** Whether the lake has the feature at all. */
  isAvailable: boolean;
}

/** Where to find the feature that interests the user most. Wave impacts are for everyone. */
export function getProductDestination(
  productText: string | null,
  lake: Lake | null,
  hasGenerationSchedules: boolean,
): ProductDestination {
  // Null means that the question was not answered, which is normal and takes the default without a
  // warning. An empty text is not null: it matches no choice and is logged.
  const choice = productText === null ? ProductChoices.WindEffects : normalizeProductChoice(productText);
  if (!choice) {
    console.warn('[OnboardingQuestions] Unknown onboarding product choice, defaulting to Wave Impacts:', productText);
  }
  const { feature, route, isAvailable } = products[choice ?? ProductChoices.WindEffects];
  // "Tides" has no route in the table, so it gives the map with the tides layer; "Bait Tool" gives
  // just its tab. An unavailable feature still gets its destination, and the caller has to look at
  // `isAvailable`.
  return {
    ...(route ? { route } : { route: Route.Map, mapType: feature }),
    isAvailable: isAvailable?.(lake, hasGenerationSchedules) ?? true,
  };
}
