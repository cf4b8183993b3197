import { fireEvent, render, screen } from '@testing-library/react';
import { runInAction } from 'mobx';
import { Alert } from '@/platform/alert';
import { keyValue } from '@/platform/keyValue';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { AddLakeWizardView } from './AddLakeWizardView';

const nhdPolygon = { id: 'pond', bounds: [-82, 28, -81, 29], area: 12, location: [-81.5, 28.5] } as never;

test.each([
  // The first, for the added lake may still be on its way into the storage.
  ['says that nothing was added when the water is gone', {}, [], 1],
  ['adds the water once', { nhdPolygon }, ['Mill Pond'], 0],
])('a double press of "Done" %s', async (_, found, added, messages) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const alert = vi.spyOn(Alert, 'alert').mockReset();
  await keyValue.clear();
  const stores = new RootStore();
  const { uiStore, userLakeStore } = stores;
  await userLakeStore.initializationPromise;
  runInAction(
    () => (uiStore.onboardMapQueryResult = { ...found, placeResult: { name: 'Mill Pond', state: 'Florida' } }),
  );
  render(
    <StoresContext value={stores}>
      <AddLakeWizardView onClose={() => undefined} />
    </StoresContext>,
  );
  const done = await screen.findByRole('button', { name: 'Done' });
  fireEvent.click(done);
  fireEvent.click(done);
  await vi.waitFor(() => expect(uiStore.userLakes.map(({ name }) => name)).toEqual(added));
  expect(alert).toHaveBeenCalledTimes(messages);
});
