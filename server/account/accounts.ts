import express, { Router, type Request } from 'express';
import { z } from 'zod';
import { accountOf, changeAccount } from './authenticate';
import { hashPassword, isPassword } from './passwords';
import { PasswordTries } from './PasswordTries';
import { findInstallation } from '../installations';
import { checked, Refusal } from '../refusals';
import type { Account, State, StateFile, Ticket } from '../state';
import { findTicket, issueTicket, openSession, redeemTicket, refreshSession } from './tokens';
import { escape, webPage } from '../webPage';

const Email = z
  .string()
  .trim()
  .max(254)
  .regex(/^[^\s@]+@[^\s@]+$/, 'This is not an e-mail address');
// The app trims what the user types, so a blank at either end could never be typed again.
const Password = z.string().trim().min(6).max(200);
const deviceId = z.string().max(100).optional();
const isOptedInToEmailMarketing = z.boolean().default(false);

const Login = z.object({ email: Email, password: z.string(), deviceId });
const Registration = z.object({ email: Email, password: Password, isOptedInToEmailMarketing, deviceId });
const ExternalLogin = z.object({
  provider: z.literal('google'),
  idToken: z.string(),
  isOptedInToEmailMarketing,
  deviceId,
});
const Preferences = z.object({
  isOptedInToEmailMarketing: z.boolean().optional(),
  isOptedInToPushNotifications: z.boolean().optional(),
});

const findByEmail = (state: State, email: string) =>
  state.accounts.find((account) => account.email.toLowerCase() === email.toLowerCase());

function addAccount(state: State, start: Pick<Account, 'email' | 'password' | 'hasGoogle' | 'isEmailVerified'>) {
  const account: Account = {
    id: ++state.lastId,
    ...start,
    isOptedInToEmailMarketing: false,
    isOptedInToPushNotifications: false,
    deviceIds: [],
    sessions: [],
    properties: [],
    lakes: [],
    votes: [],
  };
  state.accounts.push(account);
  return account;
}

/** What the app gets to know of an account whenever it gets tokens. */
const answer = (account: Account, tokens: ReturnType<typeof openSession>) => ({
  isSuccess: true,
  message: '',
  ...tokens,
  accountId: String(account.id),
  email: account.email,
  isEmailVerified: account.isEmailVerified,
  isOptedInToEmailMarketing: account.isOptedInToEmailMarketing,
  isOptedInToPushNotifications: account.isOptedInToPushNotifications,
});

function signIn(request: Request, state: State, account: Account, device: string | undefined) {
  if (device && !account.deviceIds.includes(device) && findInstallation(request, state, device).isOwn) {
    account.deviceIds.push(device);
  }
  return answer(account, openSession(account));
}

/** Nothing is sent: the "mail" is a line in the console. It names no address, and its link works once, here only. */
function mail(request: Request, subject: string, purpose: Ticket['purpose'], token: string) {
  // Not the request's own host: whoever asks could have it point elsewhere.
  console.log(`[Mail] ${subject}: http://localhost:${request.socket.localPort}/account/${purpose}?token=${token}`);
}

function mailVerification(request: Request, state: State, { id, email }: Account) {
  mail(request, 'Verify your address', 'verify', issueTicket(state, { purpose: 'verify', email, accountId: id }));
}

/** Sign-in and everything that concerns the account itself, below "/v1.0/Account". */
export function accountRouter(state: StateFile) {
  const router = Router();
  const tries = new PasswordTries();

  router.post('/login', async (request, response) => {
    const { email, password, deviceId: device } = checked(Login, request.body);
    const known = findByEmail(state.current, email);
    if (!known) throw new Refusal(404, 'There is no account for this address.', { isAccountNotFound: true });
    if (!known.password) throw new Refusal(401, 'This account signs in with Google.');
    tries.begin(known.id);
    if (!(await isPassword(password, known.password))) throw new Refusal(401, 'Invalid email or password.');
    tries.succeed(known.id);
    response.json(
      state.change((current) => {
        const account = current.accounts.find(({ id }) => id === known.id);
        if (!account) throw new Refusal(401, 'Invalid email or password.');
        return signIn(request, current, account, device);
      }),
    );
  });

  router.post('/register', async (request, response) => {
    const { email, password, deviceId: device, ...preferences } = checked(Registration, request.body);
    const stored = await hashPassword(password);
    response.json(
      state.change((current) => {
        if (findByEmail(current, email)) throw new Refusal(400, 'There is an account for this address already.');
        const account = addAccount(current, { email, password: stored, hasGoogle: false, isEmailVerified: false });
        Object.assign(account, preferences);
        mailVerification(request, current, account);
        return signIn(request, current, account, device);
      }),
    );
  });

  router.post('/external-login', (request, response) => {
    const { idToken, deviceId: device, ...sent } = checked(ExternalLogin, request.body);
    response.json(
      state.change((current) => {
        const { email } = findTicket(current, 'google', idToken);
        let account = findByEmail(current, email);
        // Nobody has checked the address behind a development token, so it opens only what such a token began.
        if (account && !account.hasGoogle) throw new Refusal(400, 'This account signs in with its password.');
        if (!account) {
          account = addAccount(current, { email, password: null, hasGoogle: true, isEmailVerified: true });
          account.isOptedInToEmailMarketing = sent.isOptedInToEmailMarketing;
        }
        return signIn(request, current, account, device);
      }),
    );
  });

  router.post('/refresh-token', (request, response) => {
    const { refreshToken } = checked(z.object({ refreshToken: z.string() }), request.body);
    const { account, pair } = state.change((current) => refreshSession(current, refreshToken));
    response.json(answer(account, pair));
  });

  router.post('/forgot-password', (request, response) => {
    const { email } = checked(z.object({ email: Email }), request.body);
    const account = findByEmail(state.current, email);
    if (account) {
      const ticket = { purpose: 'reset', email: account.email, accountId: account.id } as const;
      mail(
        request,
        'Choose a new password',
        'reset',
        state.change((current) => issueTicket(current, ticket)),
      );
    }
    response.json({ isSuccess: true, message: 'If this address has an account, a mail is on its way to it.' });
  });

  router.get('/email-verification-status', (request, response) => {
    response.json({ isEmailVerified: accountOf(request, state).isEmailVerified });
  });

  router.post('/update-communication-preferences', (request, response) => {
    const preferences = checked(Preferences, request.body);
    changeAccount(request, state, (account) => Object.assign(account, preferences));
    response.status(204).end();
  });

  router.post('/send-verification-email', (request, response) => {
    changeAccount(request, state, (account, current) => {
      if (!account.isEmailVerified) mailVerification(request, current, account);
    });
    response.json({ isSuccess: true, message: '' });
  });

  router.post('/change-email', (request, response) => {
    const { newEmail } = checked(z.object({ newEmail: Email }), request.body);
    const token = changeAccount(request, state, (account, current) => {
      const owner = findByEmail(current, newEmail);
      if (owner && owner !== account) throw new Refusal(400, 'There is an account for this address already.');
      return issueTicket(current, { purpose: 'change', email: newEmail, accountId: account.id });
    });
    mail(request, 'Confirm your new address', 'change', token);
    response.json({ isSuccess: true, message: 'Please confirm the new address: a mail is on its way to it.' });
  });

  router.delete('/', (request, response) => {
    changeAccount(request, state, (account, current) => {
      current.accounts = current.accounts.filter((known) => known !== account);
      current.tickets = current.tickets.filter((ticket) => ticket.accountId !== account.id);
      current.installations = current.installations.filter(({ id }) => !account.deviceIds.includes(id));
    });
    response.status(204).end();
  });

  return router;
}

/** Takes the account that a link was mailed for. */
function redeemLink(state: State, purpose: Ticket['purpose'], token: unknown) {
  const ticket = redeemTicket(state, purpose, checked(z.string(), token));
  const account = state.accounts.find(({ id }) => id === ticket.accountId);
  if (!account) throw new Refusal(401, 'This account is gone.');
  return { account, email: ticket.email };
}

/** The pages behind the links of the mails, below "/account". */
export function accountLinks(state: StateFile) {
  const router = Router();

  router.get('/verify', (request, response) => {
    state.change((current) => {
      const { account, email } = redeemLink(current, 'verify', request.query.token);
      if (account.email === email) account.isEmailVerified = true;
    });
    response.send(webPage('Your address is verified', '<p>You can go back to the app.</p>'));
  });

  router.get('/change', (request, response) => {
    state.change((current) => {
      const { account, email } = redeemLink(current, 'change', request.query.token);
      const owner = findByEmail(current, email);
      if (owner && owner !== account) throw new Refusal(400, 'There is an account for this address already.');
      Object.assign(account, { email, isEmailVerified: true });
    });
    response.send(webPage('Your new address is confirmed', '<p>The app shows it within a few minutes.</p>'));
  });

  router.get('/reset', (request, response) => {
    const token = checked(z.string(), request.query.token);
    findTicket(state.current, 'reset', token);
    const fields = `<input type="hidden" name="token" value="${escape(token)}">
      <input type="password" name="password" minlength="6" required autocomplete="new-password" aria-label="New password">
      <button>Save</button>`;
    response.send(webPage('Choose a new password', `<form method="post">${fields}</form>`));
  });

  router.post('/reset', express.urlencoded(), async (request, response) => {
    const { token, password } = checked(z.object({ token: z.string(), password: Password }), request.body);
    findTicket(state.current, 'reset', token);
    const stored = await hashPassword(password);
    state.change((current) => {
      const { account } = redeemLink(current, 'reset', token);
      // An older mail may have been read by somebody else.
      current.tickets = current.tickets.filter(
        ({ purpose, accountId }) => purpose !== 'reset' || accountId !== account.id,
      );
      // Whoever knew the old password is signed out.
      Object.assign(account, { password: stored, sessions: [] });
    });
    response.send(webPage('Your new password is saved', '<p>Sign in with it in the app.</p>'));
  });

  return router;
}

export const isOwnAddress = (address = '') => /^(::1$|(::ffff:)?127\.)/.test(address);

/**
 * Stands in for Google, below "/dev": `POST /dev/google-token` with an `email` answers an `idToken` for that address,
 * which "external-login" accepts for an hour. It accepts no other. Whoever asks needs no password, so only the machine
 * itself may.
 */
export function googleStandIn(state: StateFile) {
  return Router().post('/google-token', (request, response) => {
    if (!isOwnAddress(request.socket.remoteAddress))
      throw new Refusal(403, 'Only the machine that runs the service has Google accounts.');
    const { email } = checked(z.object({ email: Email }), request.body);
    const idToken = state.change((current) => issueTicket(current, { purpose: 'google', email, accountId: null }));
    response.json({ idToken });
  });
}
