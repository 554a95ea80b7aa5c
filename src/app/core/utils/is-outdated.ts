import { isNative } from '../device/platform';

const patience = 4000;

/**
 * Whether the server has a newer build of the app than this browser runs. The server then no longer has the files of
 * the older build. To find out, this looks for the running script's name in the server's start page: the name changes
 * with the script's content.
 */
export async function isOutdated(): Promise<boolean> {
  const running = document.querySelector('script[src^="main"]')?.getAttribute('src');
  // On a phone, all files of the app are installed.
  if (isNative || !running) return false;
  const startPage = await fetchStartPage().catch(() => '');
  // Ignore any other page, such as the login page of a public Wi-Fi or a maintenance notice.
  return startPage.includes('<app-root') && !startPage.includes(running);
}

async function fetchStartPage(): Promise<string> {
  const answer = await fetch(document.baseURI, { cache: 'no-store', signal: AbortSignal.timeout(patience) });
  return answer.text();
}
