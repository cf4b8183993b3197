// @vitest-environment happy-dom
import { expectBack } from './backButton';

test("a screen that opens with its page gets its own entry after the page's", async () => {
  expectBack(true);
  history.pushState({ id: 'settings' }, '');
  await vi.waitFor(() => expect(history.state).toEqual({ id: 'settings', isSheet: true }));
});
