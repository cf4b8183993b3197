import type { CustomerIOService } from '@/services/CustomerIOService';
import { AccountStore } from './AccountStore';

test('a start without an account ends signed out and tells the listeners in the order of their registration', async () => {
  const account = new AccountStore({} as CustomerIOService);
  const heard: string[] = [];
  account.registerLogoutListener(() => heard.push(`first, loaded: ${account.isLoaded}`));
  account.registerLogoutListener(() => heard.push('second'));
  expect(account.needsReLogin).toBe(false);

  expect(await account.ensureActiveAccessToken()).toBeNull();
  expect(heard).toEqual(['first, loaded: false', 'second']);
  expect(account).toMatchObject({ isLoaded: true, needsReLogin: true, isLoggedIn: false });
});
