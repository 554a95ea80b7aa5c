/** Calls back once the device has a connection again; never, if it hasn't lost it. */
export function whenReconnected(callback: () => void): void {
  if (!navigator.onLine) addEventListener('online', callback, { once: true });
}
