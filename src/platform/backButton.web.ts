/** An entry in the browser's history. */
interface Entry {
  /** The navigator gives one to each visit of a page. */
  id?: string;
  /** How many copies of the page's entry this one follows, itself included. */
  copies?: number;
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
  arrive();
  const { entry } = here;
  for (let copies = (entry?.copies ?? 0) + 1; copies <= expectedSteps; copies++)
    history.pushState({ ...entry, copies }, '');
}

/** Tells how many steps back there are to take before the page is left. */
export function expectBack(steps: number): void {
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

/** Calls `goBack` when the Escape key is pressed, or Back while there is something to close. Returns what ends that. */
export function onBackButton(goBack: () => void): () => void {
  const ending = new AbortController();
  const { signal } = ending;
  // Before others hear of it: text fields keep their keys to themselves, and the navigator would follow each step.
  const early = { signal, capture: true };

  // Browsers don't tell of the entries that a page adds.
  const pushState = history.pushState.bind(history);
  history.pushState = (...entry) => {
    pushState(...entry);
    arrive();
    expectBack(expectedSteps);
  };
  signal.addEventListener('abort', () => (history.pushState = pushState));
  arrive();

  const onStep = (event: PopStateEvent) => {
    const { entry, address } = here;
    arrive();
    const isSamePage = entry?.id !== undefined && entry.id === here.entry?.id;
    if (expectedSteps > 0) {
      event.stopImmediatePropagation();
      // Held down, the button leads further than one step.
      if (!isSamePage) history.pushState({ ...entry, copies: 0 }, '', address);
      goBack();
      expectBack(expectedSteps);
    } else if (isSamePage) {
      event.stopImmediatePropagation();
      history.go((here.entry?.copies ?? 0) > (entry?.copies ?? 0) ? 1 : -1);
    }
  };
  addEventListener('popstate', onStep, early);

  let isEscapePressed = false;
  addEventListener('keydown', ({ key, isComposing }) => (isEscapePressed = key === 'Escape' && !isComposing), early);
  // A picture or question on top closes when the key comes up, and keeps that from the window.
  addEventListener(
    'keyup',
    (event) => {
      if (event.key === 'Escape' && isEscapePressed && !isTypingOnPage(event)) goBack();
    },
    { signal },
  );
  return () => ending.abort();
}
