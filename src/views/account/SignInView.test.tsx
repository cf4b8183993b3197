import { act, fireEvent, render, screen } from '@testing-library/react';
import { AxiosError } from 'axios';
import { AlertHost } from '@/platform/alert';
import { baseApi } from '@/services/api';
import { googleAccounts } from '@/services/outside/googleAccounts';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { testAccount } from '@/stores/testing/testAccount';
import { SignInView } from './SignInView';

/** What the web service answers, by path. */
const service: Record<string, (body: Record<string, string>) => unknown> = {
  '/v1.0/Account/login': () => {
    throw new AxiosError('Refused', 'ERR_BAD_REQUEST', undefined, null, {
      status: 404,
      data: { isAccountNotFound: true },
    } as never);
  },
  '/v1.0/Account/register': ({ email }) => testAccount({ email }),
  '/dev/google-token': ({ email }) => ({ idToken: `token of ${email}` }),
  '/v1.0/Account/external-login': () => testAccount({ email: 'angler@gmail.example' }),
};

let requests: Record<string, unknown>;
beforeEach(() => {
  requests = {};
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'warn').mockReturnValue();
  // What the other stores ask for stays without an answer.
  vi.spyOn(XMLHttpRequest.prototype, 'send').mockReturnValue();
  vi.spyOn(baseApi, 'post').mockImplementation(async (url, body) => {
    const { pathname } = new URL(url, 'http://localhost');
    requests[pathname] = body;
    return { status: 200, data: service[pathname]?.(body as Record<string, string>) };
  });
});
afterEach(() => void vi.restoreAllMocks());

async function openView() {
  const stores = new RootStore();
  const onClose = vi.fn();
  render(
    <StoresContext value={stores}>
      <SignInView isBottomSheet={false} isClosable={false} onClose={onClose} />
      <AlertHost colors={stores.uiStore.colors} />
    </StoresContext>,
  );
  expect(screen.getByRole('progressbar')).toBeTruthy();
  await screen.findByRole('button', { name: 'Continue with Email' });
  return { stores, onClose };
}

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const enter = (label: string, value: string) => fireEvent.change(screen.getByLabelText(label), { target: { value } });

test('a newcomer signs up by e-mail, without news', async () => {
  const { stores, onClose } = await openView();
  fireEvent.click(screen.getByRole('checkbox'));
  press('Continue with Email');
  enter('Email address', 'ann@lake.example');
  enter('Password', 'short');
  expect(screen.getByText('Your password must be at least 6 characters long.')).toBeTruthy();
  enter('Password', 'long enough');
  press('Continue');
  await screen.findByText("Welcome! Let's set up your account.");
  expect(onClose).not.toHaveBeenCalled();
  press('Create Account');
  await vi.waitFor(() => expect(onClose).toHaveBeenCalled());
  expect(requests['/v1.0/Account/register']).toMatchObject({
    email: 'ann@lake.example',
    password: 'long enough',
    isOptedInToEmailMarketing: false,
  });
  await act(() => stores.accountStore.clearAllTokens());
});

test('Google signs in after a second thought', async () => {
  const { stores, onClose } = await openView();
  press('Continue with Google');
  fireEvent.click(await screen.findByRole('button', { name: 'Cancel' }));
  await screen.findByRole('alertdialog', { name: 'Sign In Cancelled' });
  press('OK');
  press('Continue with Google');
  fireEvent.click(await screen.findByRole('button', { name: 'angler@gmail.example' }));
  await vi.waitFor(() => expect(onClose).toHaveBeenCalled());
  expect(requests['/v1.0/Account/external-login']).toMatchObject({
    provider: 'google',
    idToken: 'token of angler@gmail.example',
    isOptedInToEmailMarketing: true,
  });
  await act(() => stores.accountStore.clearAllTokens());
});

test('a build that cannot ask Google does not offer it', async () => {
  vi.spyOn(googleAccounts, 'isAvailable', 'get').mockReturnValue(false);
  await openView();
  expect(screen.queryByText(/Google/)).toBeNull();
});
