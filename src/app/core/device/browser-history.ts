/** Tells of steps through the browser's history. Older browsers lack it, and go back as they do by themselves. */
export const browserHistory = (globalThis as Partial<typeof globalThis>).navigation;

/**
 * Lets something on the page have the browser's way back for itself: `takes` deals with it and answers true.
 * Gives back how to stop.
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
