import { flag, list, number, oneOf, or, record, text, time } from './reading';

const gauge = record({
  name: text,
  feet: or(number, null),
  isOpen: or(flag, false),
  kind: or(oneOf({ River: 'river', Lake: 'lake' }), 'lake'),
  readings: or(list(record({ date: time, flow: or(number, undefined) })), []),
});
const blank = { name: 'Mill', feet: null, isOpen: false, kind: 'lake', readings: [] };

test.each([
  ['what is left out', {}],
  ['null', { feet: null, isOpen: null, kind: null, readings: null }],
  ['another kind', { feet: '7', isOpen: 1, kind: 'pond', readings: { date: '2026-01-02' } }],
  ['no number at all', { feet: NaN, readings: [null, 'soon', { date: 'soon' }, { flow: 3 }] }],
  ['what nobody asked for', { toString: null, more: 1 }],
])('%s costs no more than itself', (_, sent) => {
  expect(gauge({ name: 'Mill', ...sent })).toStrictEqual(blank);
});

test('what is there arrives as it is', () => {
  const sent = {
    name: '',
    feet: 0,
    isOpen: true,
    kind: 'river',
    readings: [{ date: '2026-01-02T03:00-06:00', flow: 0 }],
  };
  expect(gauge(sent)).toStrictEqual(sent);
});

test('a record without what it must have is none', () => {
  for (const sent of [{}, null, undefined, 'Mill', [], { name: null }]) {
    expect(or(gauge, null)(sent)).toBeNull();
    expect(list(gauge)([sent, { name: 'Mill' }])).toStrictEqual([blank]);
  }
});
