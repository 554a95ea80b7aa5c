const patience = 4000;

let resolveShown: () => void;
const shown = new Promise<void>((resolve) => (resolveShown = resolve));

/** Called by each page that the app can open with, once its main content is shown. */
export const firstContentShown = () => resolveShown();

/**
 * Resolves when the first content is shown, or after 4 s, and the browser is idle. Work that the first page doesn't
 * need waits for this.
 */
export async function afterFirstContent(): Promise<void> {
  await Promise.race([shown, new Promise((resolve) => setTimeout(resolve, patience))]);
  await new Promise<void>((resolve) => {
    if ('requestIdleCallback' in globalThis) requestIdleCallback(() => resolve());
    else setTimeout(resolve);
  });
}
