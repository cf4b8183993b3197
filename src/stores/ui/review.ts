import { DAY } from '@/helpers/time';
import { appStore } from '@/platform/appStore';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import { writeJson } from '@/platform/stored';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { Panels } from '../panels';

const MIN_TIME_BETWEEN_PROMPTS = 90 * DAY;
const MIN_TIME_SINCE_FIRST_USE = 3 * DAY;

/** Whether it is time to ask. The dates are stored texts: milliseconds since the epoch. */
function isReviewDue(firstUse: string | null, lastPrompt: string | null, now: number) {
  const wasPromptedLately = lastPrompt !== null && now - Number.parseInt(lastPrompt) < MIN_TIME_BETWEEN_PROMPTS;
  return firstUse !== null && !wasPromptedLately && now - Number.parseInt(firstUse) >= MIN_TIME_SINCE_FIRST_USE;
}

/** Asks, now and then, whether the user enjoys the app. */
export const reviewMembers = membersOf<UIStore>()({
  /** Call it when the user takes the app's advice, and not only looks around. */
  setFirstUseDate(): void {
    this.firstUseDate ??= Date.now();
  },

  async promptForReview(): Promise<void> {
    if (!(await appStore.canRequestReview())) return;
    const now = Date.now();
    try {
      const [firstUse = null, lastPrompt = null] = await keyValue.getMany([
        StorageKey.firstUseDate,
        StorageKey.lastReviewPromptDate,
      ]);
      if (!isReviewDue(firstUse, lastPrompt, now)) return;
    } catch {
      return;
    }
    // What the user is busy with goes first. There will be another return to the app.
    const isBusy = this.activePanel !== null || this.activeOnboardPanel !== null;
    if (isBusy || this.toolTipStore?.isAnyTooltipShowing) return;
    this.openPanel(Panels.REVIEW);
    void writeJson(StorageKey.lastReviewPromptDate, now);
  },
});
