import { fireEvent, render, screen } from '@testing-library/react';
import { observable, runInAction } from 'mobx';
import { Slider } from './Slider';

test('a slider shows a value whoever changes it, and reports the moves of a hand, without a render', () => {
  const filter = observable({ value: 5 });
  const renders = vi.fn(() => null);
  const onChange = vi.fn((value: number) => runInAction(() => (filter.value = value)));
  render(
    <Slider aria-label="Filter" read={() => filter.value} max={10} least={2} thumbColor="black" onChange={onChange}>
      {renders}
    </Slider>,
  );
  const input = screen.getByRole<HTMLInputElement>('slider', { name: 'Filter' });
  expect(input.value).toBe('5');
  runInAction(() => (filter.value = 7));
  expect(input.value).toBe('7');
  fireEvent.input(input, { target: { value: '4' } });
  fireEvent.input(input, { target: { value: '0' } });
  expect(onChange.mock.calls).toEqual([[4], [2]]);
  expect([input.value, renders.mock.calls.length]).toEqual(['2', 1]);
});
