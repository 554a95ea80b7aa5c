import { withTimeout } from 'app/api/reach';

const scripts = new Map<string, Promise<void>>();

/**
 * Loads an external script into the page. Calls with the same address share one script. After a failed download, or
 * if `isUsable` returns false, the next call loads it again.
 */
export function loadScript(
  address: string,
  attributes: Record<string, string> = {},
  isUsable: () => boolean = () => true,
): Promise<void> {
  const known = scripts.get(address);
  if (known) return known;
  const script = document.createElement('script');
  script.src = address;
  for (const [name, value] of Object.entries(attributes)) script.setAttribute(name, value);
  const loading = withTimeout(
    () =>
      new Promise<void>((resolve, reject) => {
        script.onload = () => (isUsable() ? resolve() : reject(new Error('Unusable script')));
        script.onerror = reject;
        document.head.append(script);
      }),
  ).catch((error: unknown) => {
    scripts.delete(address);
    script.remove();
    throw error;
  });
  scripts.set(address, loading);
  return loading;
}
