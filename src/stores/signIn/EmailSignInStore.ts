/*
 * Holds the state of an e-mail sign-in form and carries out its three operations: login,
 * registration and the request for a password reset. Each public operation checks the input, then
 * goes through one private method that sends the request, keeps the loading flag and turns
 * failures into a message. An accepted login or registration is handed on to the shared account
 * code. Two flags steer what comes next: one offers a new account for an unknown address, the
 * other blocks credentials that were refused until the user types again.
 */
import { isAxiosError } from 'axios';
import { makeAutoObservable, runInAction } from 'mobx';
import { Keyboard } from 'react-native';
import { config } from '@/config';
import type { AccountReply } from '@/services/account/accountApi';
import { getSafeAuthErrorDetails } from '@/services/account/authReports';
import { baseApi, statusOf } from '@/services/api';
import { endpoints } from '@/services/endpoints';
import { AppMetricTypeCode } from '@/services/metrics';
import { EMAIL_REGULAR_EXPRESSION } from '@/addresses';
import { acceptAccount, type SignInStores } from './acceptAccount';
import { explainFailure } from './explainFailure';

/**
 * Counted after trimming: " abcde " has five characters left and is too short.
 */
const MIN_PASSWORD_LENGTH = 6;
const SUPPORT = `An error occurred. Please email support at ${config.supportEmailAddress}`;

const withoutReason = (status: number) =>
  status === 401 ? 'Invalid email or password.' : 'Authentication failed. Please try again.';

/** What the log calls each operation, and what the user reads when a refusal has no message or not even a body. */
const operations = {
  login: {
    name: 'login',
    withoutMessage: 'Authentication failed. Please check your credentials.',
    withoutBody: withoutReason,
  },
  register: { name: 'registration', withoutMessage: 'Invalid email or password.', withoutBody: withoutReason },
  forgotPassword: {
    name: 'forgotten password email request',
    withoutMessage: SUPPORT,
    withoutBody: () => SUPPORT,
  },
};
type Operation = keyof typeof operations;

/**
 * The body may be null, which is told apart from a body without a message.
 */
type Refusal = { isAccountNotFound?: unknown } | null;

type Body = Readonly<Record<string, unknown>>;
/**
 * A reply with a success status can still say no through isSuccess, so callers have to check both.
 */
interface AnyReply {
  isSuccess: boolean;
  message?: string;
}

/**
 * The operation names double as keys of the endpoints, so a new operation needs an entry there
 * too.
 */
const post = <Reply extends AnyReply>(operation: Operation, body: Body) =>
  baseApi.post<Reply>(endpoints[operation], body);

/** A refused registration may have made the account before, when its answer got lost: then what was entered opens it. */
async function register<Reply extends AnyReply>(operation: Operation, body: Body) {
  // The promise is kept, not just its result, so that the original outcome can still be returned
  // at the end.
  const registration = post<Reply>(operation, body);
  const answer = await registration.catch((error: unknown) => {
    // Without a status no answer came, and a login would hardly fare better. An error with a
    // status leaves the answer undefined and goes on.
    if (!statusOf(error)) throw error;
  });
  if (answer?.data.isSuccess) return answer;
  const { email, password, deviceId } = body;
  // Its own failure is swallowed, because the user asked for a registration and should read why
  // that was refused.
  const signIn = await post<Reply>('login', { email, password, deviceId }).catch(() => null);
  // Returning the first promise repeats its outcome: a 400 is thrown again, a 200 with isSuccess
  // false comes back as a reply.
  return signIn?.data.isSuccess ? signIn : registration;
}

/** What a screen for signing in by e-mail shows and does. Each screen has its own. */
export class EmailSignInStore {
  emailAddress: string | null;
  password: string | null = null;
  isEnteringEmail = false;
  isEnteringPassword = false;
  errorMessage: string | null = null;
  /**
   * Outlasts the message: clearing errorMessage leaves the level as it was.
   */
  errorMessageLevel: 'error' | 'info' = 'error';
  isLoading = false;
  /** The service knows no account for the address: the screen offers to create one. */
  isCreatingAccount = false;
  /**
   * Sent along with a registration, but compared with the account's own setting after a login.
   */
  isOptedInToEmailMarketing = true;
  /** The service refused these credentials; sending them again makes no sense. */
  credentialsNeedUpdate = false;
  /**
   * Set once a reset e-mail was accepted. Nothing in this class takes it back.
   */
  hasCompletedAction = false;

  constructor(private readonly stores: SignInStores) {
    // The address of the account wins over the one the UI store remembers. Empty texts count as
    // missing.
    this.emailAddress = stores.accountStore.email || stores.uiStore.userEmail || null;
    // Binding lets screens pass the methods on as handlers, and lets onResetEmailSent be handed to
    // run as it is.
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  get isEmailValid(): boolean {
    return !!this.emailAddress && EMAIL_REGULAR_EXPRESSION.test(this.emailAddress);
  }

  get isPasswordValid(): boolean {
    return (this.password ?? '').length >= MIN_PASSWORD_LENGTH;
  }

  /**
   * Stays false after a refusal even if both texts are well formed, so login and createAccount
   * send nothing until one of them is edited.
   */
  get isValid(): boolean {
    return this.isEmailValid && this.isPasswordValid && !this.credentialsNeedUpdate;
  }

  onEmailTextChange(text: string): void {
    this.emailAddress = text ? text.trim() : null;
    // Emptying the field lifts neither flag; the next character typed does.
    if (!text) return;
    this.credentialsNeedUpdate = false;
    if (this.isCreatingAccount) {
      this.isCreatingAccount = false;
      this.errorMessage = null;
    }
  }

  onPasswordTextChange(text: string): void {
    this.password = text ? text.trim() : null;
    // An offer to create an account stays, since it depends on the address alone.
    if (text) this.credentialsNeedUpdate = false;
  }

  setEnteringEmail(isEntering: boolean): void {
    this.isEnteringEmail = isEntering;
  }

  setEnteringPassword(isEntering: boolean): void {
    this.isEnteringPassword = isEntering;
  }

  async login(): Promise<void> {
    Keyboard.dismiss();
    if (!this.isValid || this.isLoading) return;
    const { emailAddress: email, password } = this;
    // The opt-in is reconciled only here. A registration sends the choice in its request.
    await this.run('login', { email, password, deviceId: this.stores.uiStore.userGuid }, (reply: AccountReply) =>
      acceptAccount(this.stores, reply, AppMetricTypeCode.SignedIn, 'email', () => this.reconcileOptIn(reply)),
    );
  }

  async createAccount(): Promise<void> {
    Keyboard.dismiss();
    if (!this.isValid || this.isLoading) return;
    const { emailAddress: email, password, isOptedInToEmailMarketing } = this;
    const request = { email, password, isOptedInToEmailMarketing, deviceId: this.stores.uiStore.userGuid };
    await this.run('register', request, (reply: AccountReply) =>
      acceptAccount(this.stores, reply, AppMetricTypeCode.CreatedAccount, 'email'),
    );
  }

  async sendForgotPasswordEmail(): Promise<void> {
    // Needs neither a password nor accepted credentials, so it still works right after a refused
    // login.
    if (!this.isEmailValid || this.isLoading) return;
    Keyboard.dismiss();
    await this.run('forgotPassword', { email: this.emailAddress }, this.onResetEmailSent);
  }

  /** Sends a request and hands a successful answer to `onSuccess`. All other outcomes become a message. */
  private async run<Reply extends AnyReply>(
    operation: Operation,
    body: Body,
    onSuccess: (reply: Reply) => void | Promise<void>,
  ) {
    // Set before the first await, so a second tap finds it and returns early.
    this.isLoading = true;
    this.errorMessage = null;
    try {
      const send = operation === 'register' ? register : post;
      const { data } = await send<Reply>(operation, body);
      if (operation === 'forgotPassword') this.stores.uiStore.addAppMetric(AppMetricTypeCode.ForgotPassword);
      // Awaited, so that a failure while the account is taken over also ends in the catch, and
      // loading lasts until that work is done.
      if (data.isSuccess) await onSuccess(data);
      else this.showMessage(data.message);
    } catch (error) {
      // An axios error carries the request, password included, so the error itself must not be
      // logged.
      const details = getSafeAuthErrorDetails(error);
      console.error(`[EmailSignInStore] Error during ${operations[operation].name}`, details);
      this.tellFailure(operation, error);
    } finally {
      // Code after an await runs outside the action that MobX wrapped around the method, hence the
      // explicit one.
      runInAction(() => (this.isLoading = false));
    }
  }

  private onResetEmailSent({ message }: { message?: string }) {
    this.showMessage(message, 'info');
    this.hasCompletedAction = true;
  }

  private showMessage(message: string | null | undefined, level = this.errorMessageLevel) {
    this.errorMessage = message || null;
    this.errorMessageLevel = level;
  }

  private tellFailure(operation: Operation, error: unknown) {
    // Errors without a response, such as a lost connection or a failure on the device, get status
    // 0 and never count as refused.
    const { status = 0, data } = (isAxiosError<Refusal>(error) && error.response) || {};
    const isRefused = status >= 400 && status < 500;
    // Returns before the credentials are blocked, so the same address and password can go straight
    // into createAccount.
    if (isRefused && operation === 'login' && data?.isAccountNotFound === true) {
      this.showMessage("Welcome! Let's set up your account.", 'info');
      this.isCreatingAccount = true;
      return;
    }
    const { withoutMessage, withoutBody } = operations[operation];
    // With a 401 to a login, null gives "Invalid email or password." and an empty text gives the
    // request to check the credentials.
    const refused = (code: number, body: unknown) => (body === null ? withoutBody(code) : withoutMessage);
    // The level is given because an earlier welcome may have left it at 'info'.
    this.showMessage(explainFailure(error, refused), 'error');
    // A 503 or a lost connection leaves the credentials usable, so the user can simply try again.
    if (isRefused) this.credentialsNeedUpdate = true;
  }

  /** After signing in to an account that exists, its choice follows the checkbox of the first screen. */
  private async reconcileOptIn({ accountId, isOptedInToEmailMarketing }: AccountReply) {
    const { accountStore } = this.stores;
    // Read before the request, so that what is sent and what is stored agree even if the checkbox
    // changes meanwhile.
    const choice = this.isOptedInToEmailMarketing;
    if (choice === isOptedInToEmailMarketing) return;
    const isAccepted = await accountStore.updateCommunicationPreferences(
      { isOptedInToEmailMarketing: choice },
      'EmailSignInStore',
      'Failed to update email marketing preference after login:',
    );
    // The user may have signed out meanwhile.
    if (isAccepted && accountStore.accountId === accountId) {
      // Stored only after the service agreed, so the device doesn't claim a choice the service
      // lacks.
      await accountStore.setAndPersistCommunicationPreferences(choice);
    }
  }
}
