import type { ImageSourcePropType } from 'react-native';
import type { ThemedPicture } from '@/theme/images/themedPicture';
import type { ValueOf } from '@/types';

/** How a question is laid out. */
export const QuestionType = {
  TextField: 'TextField',
  MultipleChoiceRadio: 'MultipleChoiceRadio',
  MultipleChoiceButton: 'MultipleChoiceButton',
  MultipleChoiceFlexWrapWithImages: 'MultipleChoiceFlexWrapWithImages',
  MultipleChoiceButtonsWithImages: 'MultipleChoiceButtonsWithImages',
} as const;
export type QuestionType = ValueOf<typeof QuestionType>;

/** In place of a next question: the flow is at its end. */
export const QuestionEnd = 'END';

export interface QuestionChoice {
  /** The label, and what is recorded; no two choices of a question share it. */
  text: string;
  nextQuestionId: string;
  /** What it looks like. */
  picture?: ThemedPicture;
  /** A mark beside the label, in its colour: a picture or a brand's icon. */
  image?: ImageSourcePropType;
  iconName?: 'youtube' | 'instagram' | 'tiktok' | 'facebook' | 'google';
}

export interface Question {
  id: string;
  text: string;
  /** A hint above a text field. */
  note?: string;
  type: QuestionType;
  /** A text field has one: it holds the text to start with. */
  choices: readonly QuestionChoice[];
}

export interface QuestionAnswer {
  questionId: string;
  /** Of a text field, the choice with what was typed. */
  choice: QuestionChoice;
}

/** The text of an answer; none for a question without one. */
export const answerTo = (answers: readonly QuestionAnswer[] | null, questionId: string) =>
  answers?.find((answer) => answer.questionId === questionId)?.choice.text ?? null;
