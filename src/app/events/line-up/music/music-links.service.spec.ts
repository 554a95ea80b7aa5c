import { TestBed } from '@angular/core/testing';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { type MusicLink, MusicLinksService } from './music-links.service';

it.each<[MusicLink, boolean, unknown[], ('open' | 'openPage')?]>([
  [{ appUrl: 'app:1', url: 'web' }, true, ['openUrl', 'app:1', true]],
  [{ appUrl: 'app:1', url: 'web' }, false, ['openUrl', 'web']],
  [{ url: 'web' }, true, ['openBrowser', 'web']],
  [{ appUrl: 'app:1' }, true, ['openUrl', 'app:1', true]],
  [{ appUrl: 'app:1' }, false, ['showToast', 'You do not have the Tidal App!', { duration: 2000 }]],
  [{ appUrl: 'app:1', url: 'web' }, true, ['openUrl', 'web'], 'openPage'],
  [{ appUrl: 'app:1' }, true, ['openUrl', 'app:1', true], 'openPage'],
])('opens %j, with the app on the phone: %s', async (link, hasApp, expected, open = 'open') => {
  const calls: unknown[][] = [];
  const record =
    (name: string) =>
    (...inputs: unknown[]) =>
      void calls.push([name, ...inputs]);
  const links = { canOpenUrl: async () => hasApp, openUrl: record('openUrl'), openBrowser: record('openBrowser') };
  TestBed.configureTestingModule({
    providers: [
      { provide: LinksService, useValue: links },
      { provide: FeedbackService, useValue: { showToast: record('showToast') } },
    ],
  });
  await TestBed.inject(MusicLinksService)[open]('Tidal', link);
  expect(calls).toEqual([expected]);
});
