import { isNative } from '../device/platform';

const patience = 4000;

/**
 * Whether the server has a newer build than the one that runs in this browser. Then it doesn't have the older build's
 * parts any more. A build's scripts are named by their content, so the start page tells.
 */
export async function isOutdated(): Promise<boolean> {
  const running = document.querySelector('script[src^="main"]')?.getAttribute('src');
  // On a phone, all parts lie on the phone.
  if (isNative || !running) return false;
  const startPage = await fetchStartPage().catch(() => '');
  // Something else may have answered: a hotel's network, or a server that is being mended.
  return startPage.includes('<app-root') && !startPage.includes(running);
}

async function fetchStartPage(): Promise<string> {
  const answer = await fetch(document.baseURI, { cache: 'no-store', signal: AbortSignal.timeout(patience) });
  return answer.text();
}
