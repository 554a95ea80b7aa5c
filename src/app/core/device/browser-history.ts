/**
 * The browser's Navigation API, which reports steps through the history. Undefined in older browsers, where the back
 * button can't be intercepted.
 */
export const browserHistory = (globalThis as Partial<typeof globalThis>).navigation;

/**
 * Calls `takes` when the user is about to go back in the browser. If `takes` returns true, the browser stays on the
 * page. Returns a function that removes the listener.
 */
export function beforeGoingBack(takes: () => boolean): () => void {
  const stopped = new AbortController();
  const ask = (event: NavigateEvent) => {
    const isFree = event.navigationType === 'traverse' && event.cancelable && !event.defaultPrevented;
    if (isFree && takes()) event.preventDefault();
  };
  browserHistory?.addEventListener('navigate', ask, { signal: stopped.signal });
  return () => stopped.abort();
}
