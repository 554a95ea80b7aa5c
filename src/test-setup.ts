import { setTexts } from 'app/core/language/texts';
import 'app/core/utils/helpers/zone-table';
import en from 'assets/i18n/en.json';

// Tests run without a browser, so define the browser function that the app calls when it loads.
globalThis.matchMedia ??= ((query: string) => ({ matches: false, media: query })) as typeof matchMedia;

// All test files share a window, so delete what other files have saved.
beforeEach(() => localStorage.clear());

// Stops the app's clock. It starts a new timer every minute, so a test that runs all timers would never end.
beforeAll(() => {
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  document.dispatchEvent(new Event('visibilitychange'));
  hidden.mockRestore();
});

setTexts('en', en);
