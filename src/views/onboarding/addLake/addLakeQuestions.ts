import { isFlorida } from '@/lakes/UserLake';
import { LakeType } from '@/lakes/vocabulary';
import { answerTo, QuestionEnd, QuestionType, type Question, type QuestionAnswer } from '@/stores/onboarding/question';

// What the app asks of a water that no catalogue knows, and the type of lake that it makes of the answers.

export const AddLakeQuestionId = {
  START: 'start',
  RIVER_OR_LAKE: 'river_or_lake',
  LAKE: 'lake',
  CREEK_CHANNELS: 'creek_channels',
  VISIBILITY: 'visbility',
  END: QuestionEnd,
} as const;

export const dontKnowText = "I don't know";

/** Choices by the question that each leads to. */
const choicesOf = (choices: Readonly<Record<string, string>>) =>
  Object.entries(choices).map(([text, nextQuestionId]) => ({ text, nextQuestionId }));

const { START, RIVER_OR_LAKE, LAKE, CREEK_CHANNELS, VISIBILITY, END } = AddLakeQuestionId;

/** The name field starts with the place's name. */
export const addLakeQuestions = (placeName: string): Question[] => [
  {
    id: START,
    type: QuestionType.TextField,
    text: 'What is the name of this waterbody?',
    note: 'Please enter some quick details about this waterbody so you can get started.',
    choices: [{ text: placeName, nextQuestionId: RIVER_OR_LAKE }],
  },
  {
    id: RIVER_OR_LAKE,
    type: QuestionType.MultipleChoiceButton,
    text: 'What type of water?',
    choices: choicesOf({
      Lake: LAKE,
      River: END,
      Pond: END,
      Stream: END,
      'Tidal Waters': END,
      Oxbow: END,
      [dontKnowText]: END,
    }),
  },
  {
    id: LAKE,
    type: QuestionType.MultipleChoiceButton,
    text: 'Does it have a dam or is it a natural lake?',
    choices: choicesOf({ Dam: CREEK_CHANNELS, 'Natural Lake': END, [dontKnowText]: END }),
  },
  {
    id: CREEK_CHANNELS,
    type: QuestionType.MultipleChoiceButton,
    text: 'Does it have defined creek channels?',
    choices: choicesOf({ Yes: VISIBILITY, No: VISIBILITY, [dontKnowText]: END }),
  },
  {
    id: VISIBILITY,
    type: QuestionType.MultipleChoiceButton,
    text: 'Is the average water visibility less than 3ft?',
    choices: choicesOf({ Yes: END, No: END, [dontKnowText]: END }),
  },
];

const waters: Readonly<Record<string, LakeType>> = {
  River: LakeType.RiverSystem,
  Stream: LakeType.RiverSystem,
  'Tidal Waters': LakeType.RiverSystem,
  Oxbow: LakeType.RiverSystem,
  Pond: LakeType.SmallReservoir,
};

/** By defined creek channels and water that is mostly less than 3 feet clear. */
const dammedLakes: Readonly<Record<string, LakeType>> = {
  'Yes,Yes': LakeType.LowlandReservoir,
  'Yes,No': LakeType.HighlandReservoir,
  'No,Yes': LakeType.LowlandReservoir,
  'No,No': LakeType.NaturalLake,
};

/** Null when the answers don't tell. Answers off the path that was taken don't count. */
export function getLakeType(answers: readonly QuestionAnswer[], state: string | undefined): LakeType | null {
  if (isFlorida(state)) return LakeType.FloridaLake;
  const water = answerTo(answers, RIVER_OR_LAKE) ?? '';
  if (water !== 'Lake') return waters[water] ?? null;
  const kind = answerTo(answers, LAKE);
  if (kind === 'Natural Lake') return LakeType.NaturalLake;
  const traits = [answerTo(answers, CREEK_CHANNELS), answerTo(answers, VISIBILITY)];
  return (kind === 'Dam' && dammedLakes[traits.join()]) || null;
}
