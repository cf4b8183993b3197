import { makeAutoObservable, runInAction } from 'mobx';
import {
  QuestionEnd,
  QuestionType,
  type Question,
  type QuestionAnswer,
  type QuestionChoice,
} from '@/stores/onboarding/question';

export interface QAFlowHost {
  /** The flow starts at the first one. */
  questions: readonly Question[];
  /** From an earlier showing, which the flow continues. */
  answers?: readonly QuestionAnswer[] | null;
  /** Whether the answer is enough, though its question leads on. */
  isDoneEarly?(answer: QuestionAnswer | undefined): boolean;
  onAnswer?(answer: QuestionAnswer, isFirstAnswer: boolean, answers: QuestionAnswer[]): void;
  onComplete(answers: QuestionAnswer[]): void;
}

/** Walks through a table of questions. Going back loses no answer. */
export class QAFlowModel {
  currentQuestion: Question;
  /** At most one for each question, the latest last. Some may lie off the path that was finally taken. */
  answers: readonly QuestionAnswer[];
  /** The questions that led to the current one. */
  questionHistory: readonly Question[] = [];
  /** What was pressed, while it blinks. */
  animatingAnswer: QuestionAnswer | null = null;
  textInput = '';

  constructor(readonly host: QAFlowHost) {
    this.currentQuestion = host.questions[0]!;
    this.answers = host.answers ?? [];
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
    // It may be built while a view draws.
    runInAction(() => {
      this.fillTextField();
      // On to the first question without an answer, or else to the last one.
      while (host.answers && this.currentAnswer && this.follow(this.currentAnswer.choice));
    });
  }

  get currentAnswer() {
    return this.answers.find(({ questionId }) => questionId === this.currentQuestion.id);
  }
  private get otherAnswers() {
    return this.answers.filter((answer) => answer !== this.currentAnswer);
  }
  get highlightedText() {
    return (this.currentAnswer ?? this.animatingAnswer)?.choice.text;
  }

  get backEnabled() {
    return this.questionHistory.length > 0;
  }
  get nextEnabled() {
    return this.currentAnswer !== undefined;
  }
  get doneEnabled() {
    const { currentAnswer, host } = this;
    return host.isDoneEarly?.(currentAnswer) || currentAnswer?.choice.nextQuestionId === QuestionEnd;
  }
  /** How far the questions have been passed. */
  get progress(): `${number}%` {
    return `${((this.questionHistory.length + 1) / this.host.questions.length) * 100}%`;
  }

  startAnimatingAnswer(choice: QuestionChoice) {
    this.animatingAnswer = { questionId: this.currentQuestion.id, choice };
  }
  /** Takes the choice that has blinked, unless the user has gone to another question meanwhile. */
  endAnimatingAnswer() {
    const { animatingAnswer } = this;
    if (animatingAnswer?.questionId === this.currentQuestion.id) this.next(animatingAnswer.choice);
  }

  next(choice: QuestionChoice) {
    this.animatingAnswer = null;
    const answer = { questionId: this.currentQuestion.id, choice };
    const isFirstAnswer = !this.currentAnswer;
    const answers = [...this.otherAnswers, answer];
    this.answers = answers;
    this.host.onAnswer?.(answer, isFirstAnswer, answers);
    this.follow(choice);
  }

  back() {
    this.animatingAnswer = null;
    const previous = this.questionHistory.at(-1);
    if (!previous) return;
    this.questionHistory = this.questionHistory.slice(0, -1);
    this.currentQuestion = previous;
    this.fillTextField();
  }

  onChangeTextInput(text: string) {
    this.textInput = text;
    const [template] = this.currentQuestion.choices;
    // Blanks are no name.
    const choice = template && { ...template, text: text.trim() };
    const answer = choice?.text ? [{ questionId: this.currentQuestion.id, choice }] : [];
    this.answers = [...this.otherAnswers, ...answer];
  }

  onDone() {
    this.host.onComplete([...this.answers]);
  }

  /** Tells whether the choice has led to another question. */
  private follow({ nextQuestionId }: QuestionChoice) {
    const next = this.host.questions.find(({ id }) => id === nextQuestionId);
    if (!next) return false;
    this.questionHistory = [...this.questionHistory, this.currentQuestion];
    this.currentQuestion = next;
    this.fillTextField();
    return true;
  }

  private fillTextField() {
    if (this.currentQuestion.type !== QuestionType.TextField) return;
    if (this.currentAnswer) this.textInput = this.currentAnswer.choice.text;
    else this.onChangeTextInput(this.currentQuestion.choices[0]?.text ?? '');
  }
}
