/*
 * Renders the library on a database that fails once and then answers, and checks that the notice
 * gives way to the baits.
 */
import { act, render, screen } from '@testing-library/react';
import { StrategyDB } from '@/patterns/StrategyDB';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import type { SettingsScreenProps } from '@/views/settings/SettingsScreenProps';
import { BaitLibraryScreen } from './BaitLibraryScreen';

test("while the databases can't be read the library says so, and it fills once they can", async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  // Spying on the prototype reaches the instance that the stores make for themselves. The single
  // rejection is used up first, and later calls get the one bait.
  vi.spyOn(StrategyDB.prototype, 'getBaitEntries')
    .mockRejectedValueOnce(new Error('locked'))
    .mockResolvedValue([{ bait: 'Swim Jig', retrieve: 'Swim Jig' } as never]);
  const stores = new RootStore();
  render(
    <StoresContext value={stores}>
      <BaitLibraryScreen {...({} as SettingsScreenProps)} />
    </StoresContext>,
  );
  expect((await screen.findByRole('alert')).textContent).toMatch(/can't be read/);

  // Moving the clock on is what makes the store read the entries again.
  act(() => stores.uiStore.updateNowTime());
  await screen.findByText('Swim Jig');
  // queryByRole returns null when nothing matches, where getByRole would throw.
  expect(screen.queryByRole('alert')).toBeNull();
});
