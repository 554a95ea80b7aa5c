const patience = 4000;

let resolveShown: () => void;
const shown = new Promise<void>((resolve) => (resolveShown = resolve));

/** Called by each page that the app can open with, once its main content is shown. */
export const firstContentShown = () => resolveShown();

/**
 * Waits until the first page has shown its main content, but at most 4 s, and then until the browser is idle. Call it
 * before any work that the first page doesn't need.
 */
export async function afterFirstContent(): Promise<void> {
  await Promise.race([shown, new Promise((resolve) => setTimeout(resolve, patience))]);
  await new Promise<void>((resolve) => {
    if ('requestIdleCallback' in globalThis) requestIdleCallback(() => resolve());
    else setTimeout(resolve);
  });
}
