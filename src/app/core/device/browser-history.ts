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

/** The number of steps that lead back to the visible page. It is 0, except while `undoStep` waits for the browser. */
let stepsAway = 0;
/** The length of the browser's last step: 1 after one step back, -1 after one step forward. */
let lastSteps = 0;

browserHistory?.addEventListener('currententrychange', ({ from, navigationType }) => {
  lastSteps = from.index - browserHistory.currentEntry!.index;
  if (navigationType !== 'traverse') stepsAway = 0; // another page has opened, so there is nothing left to undo
});

// Safari can prevent steps, too, but then loses track of its position in the history.
if (!isWebKit) {
  browserHistory?.addEventListener('navigate', (event) => {
    if (event.navigationType === 'traverse' && event.cancelable && !stepsAway && closeOpened()) event.preventDefault();
  });
}

/**
 * Undoes a step that wasn't prevented, and only then closes what is open. Chrome lets a page prevent only one step until
 * the user's next click, and older browsers none.
 */
function undoStep(step: PopStateEvent): void {
  if (!stepsAway && !findOpened()) return;
  step.stopImmediatePropagation(); // The router must not see any of these steps.
  // Add up the steps, since the user may go back again in the meantime. Older browsers don't tell their number: assume
  // one step back.
  stepsAway = browserHistory ? stepsAway + lastSteps : 1 - stepsAway;
  if (stepsAway) history.go(stepsAway);
  else closeOpened();
}
addEventListener('popstate', undoStep, { capture: true });
