import { act, render, screen } from '@testing-library/react';
import { Suspense } from 'react';
import { loadedOnUse } from './loadedOnUse';

test('what fails without a signal loads once there is one', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  const load = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue('the texts');
  const useTexts = loadedOnUse<string>(load);
  const Page = () => useTexts();
  await act(async () => render(<Suspense fallback="waiting">{<Page />}</Suspense>));
  expect(screen.getByText('waiting')).toBeTruthy();
  await act(() => vi.advanceTimersByTimeAsync(5000));
  expect(screen.getByText('the texts')).toBeTruthy();
  expect(load).toHaveBeenCalledTimes(2);
  vi.useRealTimers();
});
