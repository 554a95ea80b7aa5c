const patience = 4000;

let resolveShown: () => void;
const shown = new Promise<void>((resolve) => (resolveShown = resolve));

/** A page that can open the app calls this when it has drawn what its user came for. */
export const firstContentShown = () => resolveShown();

/** Ends when the first content is shown and the browser has time. What the first page does without waits for this. */
export async function afterFirstContent(): Promise<void> {
  await Promise.race([shown, new Promise((resolve) => setTimeout(resolve, patience))]);
  await new Promise<void>((resolve) => {
    if ('requestIdleCallback' in globalThis) requestIdleCallback(() => resolve());
    else setTimeout(resolve);
  });
}
