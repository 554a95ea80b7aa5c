import { isNative } from '../device/platform';

const patience = 4000;

/**
 * Whether the server has a newer build than the one that runs in this browser. The files of the older build are then
 * no longer available. The start page shows this: it names the current scripts, whose names change with their
 * content.
 */
export async function isOutdated(): Promise<boolean> {
  const running = document.querySelector('script[src^="main"]')?.getAttribute('src');
  // On a phone, all files of the app are installed.
  if (isNative || !running) return false;
  const startPage = await fetchStartPage().catch(() => '');
  // The response may come from a hotel's login page, or from a server under maintenance.
  return startPage.includes('<app-root') && !startPage.includes(running);
}

async function fetchStartPage(): Promise<string> {
  const answer = await fetch(document.baseURI, { cache: 'no-store', signal: AbortSignal.timeout(patience) });
  return answer.text();
}
