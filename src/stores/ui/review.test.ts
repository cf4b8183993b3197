import { keyValue } from '@/platform/keyValue';
import { appStore } from '@/platform/appStore';
import { RootStore } from '../RootStore';
import { Panels } from '../panels';

const HOUR = 60 * 60_000;
const DAY = 24 * HOUR;

async function prompt(firstUse: number | null, lastPrompt: number | null, openPanel: Panels | null = null) {
  await keyValue.clear();
  const ago = (time: number) => JSON.stringify(Date.now() - time);
  if (firstUse) await keyValue.set('firstUseDate', ago(firstUse));
  if (lastPrompt) await keyValue.set('lastReviewPromptDate', ago(lastPrompt));
  const { uiStore } = new RootStore();
  uiStore.openPanel(openPanel);
  await uiStore.promptForReview();
  return uiStore.activePanel;
}

beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(appStore, 'canRequestReview').mockResolvedValue(true);
});

test.each([
  ['who only looked around', null, null, null],
  ['3 days after the first use', 3 * DAY + HOUR, null, Panels.REVIEW],
  ['not yet 3 days after it', 3 * DAY - HOUR, null, null],
  ['asked 89 days ago', 200 * DAY, 89 * DAY, null],
  ['asked 91 days ago', 200 * DAY, 91 * DAY, Panels.REVIEW],
])('a user %s', async (_, firstUse, lastPrompt, expected) => {
  expect(await prompt(firstUse, lastPrompt)).toBe(expected);
  if (!expected) return;
  const stored = await keyValue.get('lastReviewPromptDate');
  expect(Date.now() - Number(stored)).toBeLessThan(HOUR);
});

test('the question neither replaces a panel nor comes where there is no store', async () => {
  expect(await prompt(9 * DAY, null, Panels.LOGIN)).toBe(Panels.LOGIN);
  vi.mocked(appStore.canRequestReview).mockResolvedValue(false);
  expect(await prompt(9 * DAY, null)).toBeNull();
});

test('the first use is remembered, and stays the first', async () => {
  await keyValue.clear();
  const { uiStore } = new RootStore();
  uiStore.setFirstUseDate();
  const first = uiStore.firstUseDate;
  await new Promise((resolve) => setTimeout(resolve, 5));
  uiStore.setFirstUseDate();
  await vi.waitFor(async () => expect(await keyValue.get('firstUseDate')).toBe(String(first)));
  const next = new RootStore().uiStore;
  await vi.waitFor(() => expect(next.firstUseDate).toBe(first));
});
