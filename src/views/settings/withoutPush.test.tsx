import { fireEvent, render, screen } from '@testing-library/react';
import { Alert } from '@/platform/alert';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { NotificationsOnboardView } from '@/views/onboarding/prompts/NotificationsOnboardView';
import { CommunicationsView } from './CommunicationsView';

test("browsers can't receive push messages: nothing asks for them, and the settings say so", async () => {
  const requestPermission = vi.fn();
  vi.stubGlobal('Notification', { permission: 'default', requestPermission });
  const stores = new RootStore();
  const request = vi.spyOn(stores.accountStore.authenticatedApi, 'post');
  const alert = vi.spyOn(Alert, 'alert');
  const onClose = vi.fn();
  render(
    <StoresContext value={stores}>
      <NotificationsOnboardView onClose={onClose} />
      <CommunicationsView />
    </StoresContext>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  await vi.waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  expect(requestPermission).not.toHaveBeenCalled();
  expect(alert).not.toHaveBeenCalled();
  expect(request).not.toHaveBeenCalled();

  expect(screen.getByText("This version of the app can't receive them.")).toBeTruthy();
  expect(screen.getAllByRole('switch').map((row) => row.getAttribute('aria-label'))).toEqual(['Emails']);
});
