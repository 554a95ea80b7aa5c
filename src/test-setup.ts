import { App } from '@capacitor/app';
import { reach } from 'app/api/reach';
import { setTexts } from 'app/core/language/texts';
import 'app/core/utils/helpers/zone-table';
import en from 'assets/i18n/en.json';

// The tests' simulated browser has no `matchMedia`, which the app needs when it loads.
globalThis.matchMedia ??= ((query: string) => ({ matches: false, media: query })) as typeof matchMedia;

// Parts of the app are loaded on demand. While other test files start, this can take longer than the default of 1 s.
const { waitFor } = vi;
vi.waitFor = (check, options = { timeout: 4000 }) => waitFor(check, options);

// Test files share one window: clear the storage, so that no test finds data of another.
beforeEach(() => localStorage.clear());

// Stops the app's clock, which pauses while the page is hidden. It sets a new timer every minute, so a test that runs
// all timers would never end.
beforeAll(() => {
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  document.dispatchEvent(new Event('visibilitychange'));
  hidden.mockRestore();
});

// Test files also share the app's code, which remembers a lost request and then retries more often: play a response.
beforeAll(() => reach(async () => undefined));

// Loads the plugin that reports a return to the app. Until then, a test that plays a return has no effect.
beforeAll(async () => void (await App.getLaunchUrl()));

setTexts('en', en);
