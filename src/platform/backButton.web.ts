/** An entry in the browser's history. */
interface Entry {
  /** The navigator gives one to each visit of a page. */
  id?: string;
  /** Of a copy of the page's entry: which one it is. */
  copy?: number;
}

/** Where the browser is. When it tells of a step, it is elsewhere already. */
let here: { entry: Entry | null; address: string } = { entry: null, address: '' };
const arrive = () => (here = { entry: history.state as Entry | null, address: location.href });

let expectedSteps = 0;
let update: ReturnType<typeof setTimeout> | undefined;

/**
 * Back closes what is open instead of leaving the page: for each such step the history gets a copy of the page's entry.
 * The copy stays when its panel closes in another way, for the step that takes it out would stop a reload. It serves the
 * next panel, or Back passes over it.
 */
function addCopies() {
  const entry = history.state as Entry | null;
  for (let copy = (entry?.copy ?? 0) + 1; copy <= expectedSteps; copy++) history.pushState({ ...entry, copy }, '');
}

/** Tells how many steps back there are to take before the page is left. */
export function expectBack(steps: number) {
  expectedSteps = steps;
  clearTimeout(update);
  // The same press may close one panel and open another, or lead to another page.
  update = setTimeout(addCopies);
}

/** Who types on a page doesn't expect the Escape key to take it away. */
const isTypingOnPage = ({ target }: Event) =>
  target instanceof Element &&
  target.matches('input:not([type=checkbox]), textarea') &&
  !target.closest('[role=dialog]');

/**
 * From now on the Escape key calls `goBack`, and so does Back while there is something to close. The navigator would follow
 * each step in the history: it has to come later.
 */
export function onBackButton(goBack: () => void) {
  // Browsers don't tell of the entries that a page adds.
  const pushState = history.pushState.bind(history);
  history.pushState = (...entry) => {
    pushState(...entry);
    arrive();
    expectBack(expectedSteps);
  };
  // The navigator writes an entry anew when it returns to it. A copy has to stay one, or nobody could tell Forward from Back.
  const replaceState = history.replaceState.bind(history);
  history.replaceState = (entry: Entry | null, ...rest) =>
    replaceState({ ...entry, copy: (history.state as Entry | null)?.copy }, ...rest);
  arrive();

  addEventListener('popstate', (event) => {
    const { entry, address } = here;
    arrive();
    const isSamePage = entry?.id !== undefined && entry.id === here.entry?.id;
    if (expectedSteps > 0) {
      event.stopImmediatePropagation();
      // Held down, the button leads further than one step.
      if (!isSamePage) history.pushState({ ...entry, copy: 0 }, '', address);
      goBack();
      expectBack(expectedSteps);
    } else if (isSamePage) {
      event.stopImmediatePropagation();
      history.go((here.entry?.copy ?? 0) > (entry?.copy ?? 0) ? 1 : -1);
    }
  });

  let isEscapePressed = false;
  // Text fields keep their keys from the window, so it listens before them.
  addEventListener('keydown', ({ key, isComposing }) => (isEscapePressed = key === 'Escape' && !isComposing), true);
  // A picture or question on top closes when the key comes up, and keeps that from the window.
  addEventListener('keyup', (event) => {
    if (event.key === 'Escape' && isEscapePressed && !isTypingOnPage(event)) goBack();
  });
}
