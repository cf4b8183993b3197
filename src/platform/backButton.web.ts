/** The press that opens or closes a sheet may lead to another page, too, whose entry comes a moment later. */
const NAVIGATION_DELAY = 100;

const isSheetsEntry = () => (history.state as { isSheet?: boolean } | null)?.isSheet === true;

let isExpected = false;
let update: ReturnType<typeof setTimeout> | undefined;
/** The next step back is ours: the user asked for none. */
let isOwnStep = false;

/** Only the last one is called. */
const listeners: (() => void)[] = [];
const goBack = () => listeners.at(-1)?.();

/**
 * An open sheet gets an entry in the browser's history, a copy of the page's, so that Back closes it instead of leaving
 * the page.
 */
export function expectBack(hasSomethingToClose: boolean): void {
  isExpected = hasSomethingToClose;
  clearTimeout(update);
  update = setTimeout(() => {
    if (isExpected === isSheetsEntry()) return;
    if (isExpected) {
      history.pushState({ ...history.state, isSheet: true }, '');
    } else {
      isOwnStep = true;
      history.back();
    }
  }, NAVIGATION_DELAY);
}

/**
 * Calls `listener` when the Escape key is pressed, or the browser's Back button while there is something to close, in
 * place of the listeners before it.
 */
export function onBackButton(listener: () => void): () => void {
  listeners.push(listener);
  return () => void listeners.splice(listeners.indexOf(listener), 1);
}

// The navigator hears of steps back too, and has nothing to do with these. The window calls its listeners in the order in
// which they came, so this one comes before there is a navigator.
addEventListener('popstate', (event) => {
  if (!isOwnStep && !isExpected) return;
  event.stopImmediatePropagation();
  if (isOwnStep) {
    isOwnStep = false;
    return;
  }
  goBack();
  if (isExpected) expectBack(true);
});

let isEscapePressed = false;
// Text fields keep their keys from the window, so it listens before them.
addEventListener('keydown', ({ key, isComposing }) => (isEscapePressed = key === 'Escape' && !isComposing), true);
/** Who types on a page doesn't expect that key to take it away. */
const isTypingOnPage = ({ target }: Event) =>
  target instanceof Element &&
  target.matches('input:not([type=checkbox]), textarea') &&
  !target.closest('[role=dialog]');
// A picture or question on top closes when the key comes up, and keeps that from the window.
addEventListener('keyup', (event) => {
  if (event.key === 'Escape' && isEscapePressed && !isTypingOnPage(event)) goBack();
});
