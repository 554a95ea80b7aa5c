const longestWait = 30_000;

const scripts = new Map<string, Promise<void>>();

/** Loads an outside script into the page, once for all who ask for it. One that got lost is fetched anew. */
export function loadScript(address: string): Promise<void> {
  const known = scripts.get(address);
  if (known) return known;
  const loading = new Promise<void>((resolve, reject) => {
    const script = document.createElement('script');
    const giveUp = () => {
      clearTimeout(timer);
      scripts.delete(address);
      script.remove();
      reject(new Error(`No answer from ${address}`));
    };
    const timer = setTimeout(giveUp, longestWait);
    script.src = address;
    script.onload = () => {
      clearTimeout(timer);
      resolve();
    };
    script.onerror = giveUp;
    document.head.append(script);
  });
  scripts.set(address, loading);
  return loading;
}
