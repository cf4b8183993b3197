import { LakeType } from '@/lakes/vocabulary';
import { addLakeQuestions, getLakeType } from './addLakeQuestions';

const ids = addLakeQuestions('').map(({ id }) => id);

test.each([
  ['Florida', [], LakeType.FloridaLake],
  ['Texas', [], null],
  ['Texas', ['River'], LakeType.RiverSystem],
  ['Texas', ['Oxbow'], LakeType.RiverSystem],
  ['Texas', ['Pond'], LakeType.SmallReservoir],
  ['Texas', ["I don't know"], null],
  ['Texas', ['Lake'], null],
  ['Texas', ['Lake', 'Natural Lake'], LakeType.NaturalLake],
  ['Texas', ['Lake', "I don't know"], null],
  ['Texas', ['Lake', 'Dam', 'Yes', 'Yes'], LakeType.LowlandReservoir],
  ['Texas', ['Lake', 'Dam', 'Yes', 'No'], LakeType.HighlandReservoir],
  ['Texas', ['Lake', 'Dam', 'No', 'Yes'], LakeType.LowlandReservoir],
  ['Texas', ['Lake', 'Dam', 'No', 'No'], LakeType.NaturalLake],
  ['Texas', ['Lake', 'Dam', 'Yes', "I don't know"], null],
  ['Texas', ['Lake', 'Dam', "I don't know"], null],
  // The user went back from the dam's questions.
  ['Texas', ['River', 'Dam', 'Yes', 'No'], LakeType.RiverSystem],
  [undefined, ['Lake', 'Natural Lake', 'Yes', 'No'], LakeType.NaturalLake],
])('in %s, the answers %j make it a "%s"', (state, texts, expected) => {
  const answers = texts.map((text, index) => ({ questionId: ids[index + 1]!, choice: { text, nextQuestionId: '' } }));
  expect(getLakeType(answers, state)).toBe(expected);
});
