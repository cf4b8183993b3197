import { render, screen } from '@testing-library/react';
import { CoverableView } from './CoverableView';

test('whoever comes back to a tab finds the focus where it was, wherever it went meanwhile', async () => {
  const tabs = (shown: string) =>
    ['Home', 'Map'].map((name) => (
      <CoverableView key={name} isCovered={name !== shown}>
        <button aria-label={name} />
      </CoverableView>
    ));
  const find = (name: string) => screen.getByRole('button', { name, hidden: true });
  const view = render(tabs('Home'));
  find('Home').focus();
  view.rerender(tabs('Map'));
  find('Map').focus();
  view.rerender(tabs('Home'));
  await vi.waitFor(() => expect(document.activeElement).toBe(find('Home')));
});
