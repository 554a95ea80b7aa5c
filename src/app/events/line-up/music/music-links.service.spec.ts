/*
 * Checks which single action follows from a link, depending on whether the app is installed. Stubs
 * replace the link and feedback services and write their calls to a list.
 */
import { TestBed } from '@angular/core/testing';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { type MusicLink, MusicLinksService } from './music-links.service';

// Each row holds the test's name, the link, whether the app is installed, the expected call with
// its inputs, and the method, which is `open` unless given.
it.each<[string, MusicLink, boolean, unknown[], ('open' | 'openPage')?]>([
  ['opens the app if it is installed', { appUrl: 'app:1', url: 'web' }, true, ['openUrl', 'app:1', true]],
  ["opens the web page if the app isn't installed", { appUrl: 'app:1', url: 'web' }, false, ['openUrl', 'web']],
  ['opens the web page in the browser if there is no link to the app', { url: 'web' }, true, ['openBrowser', 'web']],
  ['opens the app if there is no web page', { appUrl: 'app:1' }, true, ['openUrl', 'app:1', true]],
  [
    'shows a toast if there is neither the app nor a web page',
    { appUrl: 'app:1' },
    false,
    ['showToast', 'You do not have the Tidal App!', { duration: 2000 }],
  ],
  [
    'openPage opens the web page even if the app is installed',
    { appUrl: 'app:1', url: 'web' },
    true,
    ['openUrl', 'web'],
    'openPage',
  ],
  ['openPage opens the app if there is no web page', { appUrl: 'app:1' }, true, ['openUrl', 'app:1', true], 'openPage'],
])('%s', async (_, link, hasApp, expected, open = 'open') => {
  const calls: unknown[][] = [];
  const record =
    (name: string) =>
    (...inputs: unknown[]) =>
      void calls.push([name, ...inputs]);
  // `canOpenUrl` only answers and isn't recorded, so the list holds just what the user would
  // notice.
  const links = { canOpenUrl: async () => hasApp, openUrl: record('openUrl'), openBrowser: record('openBrowser') };
  TestBed.configureTestingModule({
    providers: [
      { provide: LinksService, useValue: links },
      { provide: FeedbackService, useValue: { showToast: record('showToast') } },
    ],
  });
  await TestBed.inject(MusicLinksService)[open]('Tidal', link);
  // Comparing the whole list also rules out a second action, such as a toast after a page.
  expect(calls).toEqual([expected]);
});
