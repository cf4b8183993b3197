import { QuestionType, type Question, type QuestionAnswer } from '@/stores/onboarding/question';
import { QAFlowModel, type QAFlowHost } from './QAFlowModel';

const question = (
  id: string,
  choices: Record<string, string>,
  type: QuestionType = 'MultipleChoiceButton',
): Question => ({
  id,
  text: id,
  type,
  choices: Object.entries(choices).map(([text, nextQuestionId]) => ({ text, nextQuestionId })),
});
const questions = [
  question('name', { 'Mill Pond': 'kind' }, QuestionType.TextField),
  question('kind', { Lake: 'depth', River: 'END' }),
  question('depth', { Deep: 'END', Shallow: 'END' }),
];

function open(host: Partial<QAFlowHost> = {}) {
  const [onAnswer, onComplete] = [vi.fn(), vi.fn()];
  const flow = new QAFlowModel({ questions, onAnswer, onComplete, ...host });
  const press = (text: string) =>
    flow.startAnimatingAnswer(flow.currentQuestion.choices.find((choice) => choice.text === text)!);
  const choose = (text: string) => {
    press(text);
    flow.endAnimatingAnswer();
  };
  return { flow, press, choose, onAnswer, onComplete };
}
const textsOf = (answers: readonly QuestionAnswer[]) =>
  answers.map(({ questionId, choice }) => [questionId, choice.text]);

test('answers lead on, and going back loses none of them', () => {
  const { flow, choose, onAnswer, onComplete } = open();
  flow.onChangeTextInput(' ');
  expect(flow.nextEnabled).toBe(false);
  flow.onChangeTextInput('Quiet Pond ');
  flow.next(flow.currentAnswer!.choice);
  choose('Lake');
  choose('Deep');
  expect([flow.currentQuestion.id, flow.doneEnabled, flow.progress]).toEqual(['depth', true, '100%']);

  flow.back();
  expect(flow.highlightedText).toBe('Lake');
  flow.back();
  expect([flow.textInput, flow.backEnabled]).toEqual(['Quiet Pond', false]);
  flow.next(flow.currentAnswer!.choice);
  choose('River');
  expect([flow.currentQuestion.id, flow.doneEnabled]).toEqual(['kind', true]);
  flow.onDone();
  expect(textsOf(onComplete.mock.lastCall![0])).toEqual([
    ['depth', 'Deep'],
    ['name', 'Quiet Pond'],
    ['kind', 'River'],
  ]);
  expect(onAnswer.mock.calls.map(([answer, isFirst]) => [answer.choice.text, isFirst])).toEqual([
    ['Quiet Pond', false],
    ['Lake', true],
    ['Deep', true],
    ['Quiet Pond', false],
    ['River', false],
  ]);
});

test('a choice that still blinks when the user goes back answers no other question', () => {
  const { flow, press } = open();
  flow.next(flow.currentAnswer!.choice);
  press('Lake');
  flow.back();
  flow.endAnimatingAnswer();
  expect([flow.currentQuestion.id, textsOf(flow.answers)]).toEqual(['name', [['name', 'Mill Pond']]]);
});

test('an interrupted flow goes on where it was', () => {
  const { flow, choose } = open();
  flow.next(flow.currentAnswer!.choice);
  choose('Lake');
  const next = open({ answers: flow.answers });
  expect([next.flow.currentQuestion.id, next.flow.questionHistory.length]).toEqual(['depth', 2]);
  expect(next.onAnswer).not.toHaveBeenCalled();
  next.choose('Deep');
  expect(open({ answers: next.flow.answers }).flow.doneEnabled).toBe(true);
});
