import { isNative, isWebKit } from './platform';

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
  holdBackButton();
  return () => {
    closables.delete(closable);
    holdBackButton();
  };
}

/** Closes what the back button would close now. Returns false if nothing is open. */
export function closeOpened(): boolean {
  const opened = findOpened();
  opened?.close();
  return !!opened;
}

const findOpened = () => [...closables].find(({ isOpen }) => isOpen());

interface CloseWatcher {
  onclose: () => void;
  destroy: () => void;
}
const isAndroidBrowser = !isNative && navigator.userAgent.includes('Android');
const { CloseWatcher: Watcher } = globalThis as { CloseWatcher?: new () => CloseWatcher };
let watcher: CloseWatcher | undefined;

/**
 * Call this after something has opened or closed. A page can't prevent a step back to another site. But while a
 * `CloseWatcher` exists, the back button of Android's browsers doesn't go back, and only tells the page to close
 * something.
 */
export function holdBackButton(): void {
  if (!Watcher || !isAndroidBrowser) return;
  if (!findOpened()) {
    watcher?.destroy();
    watcher = undefined;
  } else if (!watcher) {
    watcher = new Watcher();
    watcher.onclose = () => {
      watcher = undefined;
      if (!closeOpened()) history.back();
      holdBackButton();
    };
  }
}

addEventListener('keydown', (event) => {
  // Ionic closes something on Escape. The watcher would then close the next thing.
  if (watcher && event.key === 'Escape') event.preventDefault();
});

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
