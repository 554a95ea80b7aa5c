import { isNative } from '../device/platform';

const patience = 4000;

/**
 * Returns why only a reload can load the code that has failed to load with this error: a part of the key of the texts
 * that offer the reload. Returns null if another try may succeed, and if the server doesn't answer: the reload would
 * then replace the app by the browser's error page.
 */
export async function reloadReason(error: unknown): Promise<'LOST_PART' | 'NEW_VERSION' | null> {
  const running = document.querySelector('script[src^="main"]')?.getAttribute('src');
  // On a phone, all files of the app are installed.
  if (isNative || !running) return null;
  const startPage = await fetchStartPage().catch(() => '');
  // Ignore any other page, such as the login page of a public Wi-Fi or a maintenance notice.
  if (!startPage.includes('<app-root')) return null;
  // The main script's name changes with its content. The server no longer has the files of an older build.
  if (!startPage.includes(running)) return 'NEW_VERSION';
  // Firefox never requests a script again that has failed to load.
  return String(error).includes('error loading dynamically imported module') ? 'LOST_PART' : null;
}

async function fetchStartPage(): Promise<string> {
  const answer = await fetch(document.baseURI, { cache: 'no-store', signal: AbortSignal.timeout(patience) });
  return answer.text();
}
