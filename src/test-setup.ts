import { setTexts } from 'app/core/language/texts';
import 'app/core/utils/helpers/zone-table';
import en from 'assets/i18n/en.json';

// Tests run without a browser: what the app asks of one at load is given here.
globalThis.matchMedia ??= ((query: string) => ({ matches: false, media: query })) as typeof matchMedia;

// Files share a window: none finds what another has left on the phone.
beforeEach(() => localStorage.clear());

// The app's clock rests: it begins a new minute after each one, and a test that plays all timers would never end.
beforeAll(() => {
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  document.dispatchEvent(new Event('visibilitychange'));
  hidden.mockRestore();
});

setTexts('en', en);
