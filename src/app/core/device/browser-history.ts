import { isWebKit } from './platform';

/** The browser's Navigation API, which knows the entries of the history. Undefined in older browsers. */
export const browserHistory = (globalThis as Partial<typeof globalThis>).navigation;

/** What the back button closes. The first one that is open comes first. */
const closables = new Set<{ isOpen: () => boolean; close: () => void }>();

/**
 * While `isOpen` returns true, the browser's back button calls `close` instead of leaving the page. Returns a function
 * that ends this.
 */
export function closeBeforeGoingBack(isOpen: () => boolean, close: () => void): () => void {
  const closable = { isOpen, close };
  closables.add(closable);
  return () => closables.delete(closable);
}

/** Closes what the back button would close now. Returns false if nothing is open. */
export function closeOpened(): boolean {
  const opened = findOpened();
  opened?.close();
  return !!opened;
}

const findOpened = () => [...closables].find(({ isOpen }) => isOpen());

if (browserHistory && !isWebKit) {
  browserHistory.addEventListener('navigate', (event) => {
    if (event.navigationType === 'traverse' && event.cancelable && closeOpened()) event.preventDefault();
  });
} else {
  undoSteps();
}

/**
 * Lets the step back happen, undoes it, and only then closes what is open. Older browsers can't prevent a step. Safari
 * can, but then loses track of its position in the history.
 */
function undoSteps(): void {
  let steps = 1; // older browsers don't tell the number, so assume one step back
  browserHistory?.addEventListener('currententrychange', ({ from }) => {
    steps = from.index - browserHistory.currentEntry!.index;
  });

  let isUndoing = false;
  const answer = (step: PopStateEvent) => {
    if (!isUndoing && !findOpened()) return;
    step.stopImmediatePropagation(); // The router must not see either of the two steps.
    if (isUndoing) closeOpened();
    else history.go(steps);
    isUndoing = !isUndoing;
  };
  addEventListener('popstate', answer, { capture: true });
}
