import { Refusal } from '../refusals';

/** Everyone mistypes a password now and then. */
const freeTries = 3;
const longestWait = 60_000;

/** Makes guessing slow: each further wrong password doubles the time until the next one may be tried, up to a minute. */
export class PasswordTries {
  /** The wrong ones in a row, by account. */
  private readonly tries = new Map<number, { count: number; waitsUntil: number }>();

  /** To be called before the password is checked: many at once would all be free otherwise. */
  begin(accountId: number) {
    const { count, waitsUntil } = this.tries.get(accountId) ?? { count: 0, waitsUntil: 0 };
    const seconds = Math.ceil((waitsUntil - Date.now()) / 1000);
    if (seconds > 0) throw new Refusal(429, `Too many wrong passwords. Please try again in ${seconds} seconds.`);
    const wait = count < freeTries ? 0 : Math.min(1000 * 2 ** (count - freeTries), longestWait);
    this.tries.set(accountId, { count: count + 1, waitsUntil: Date.now() + wait });
  }

  succeed(accountId: number) {
    this.tries.delete(accountId);
  }
}
