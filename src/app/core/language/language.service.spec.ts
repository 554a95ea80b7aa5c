/*
 * Tests how the app's language is selected at the start, remembered, and switched by the user,
 * with `fetch` and the device's language stubbed. Each start gets a new service, while the stored
 * preferences and the loaded texts carry over from one start to the next within a test. The spoken
 * language is therefore reset after each test, and a table is cleared where its file has to fail.
 */
import { TestBed } from '@angular/core/testing';
import { preferences } from '../device/preferences';
import { LanguageService } from './language.service';
import { loadFirstTexts } from './load-texts';
import { language, setTexts, speak } from './texts';

describe('LanguageService', () => {
  function startOn(deviceLanguage: string): LanguageService {
    vi.spyOn(navigator, 'language', 'get').mockReturnValue(deviceLanguage);
    TestBed.resetTestingModule();
    return TestBed.inject(LanguageService);
  }

  // An empty table is enough, since `hasTexts` only asks whether a table exists.
  beforeEach(() => vi.stubGlobal('fetch', async () => Response.json({})));
  afterEach(() => {
    speak('en');
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
  });

  it.each([
    { meanwhile: 'has chosen English', choose: (service: LanguageService) => service.setLanguage('en'), spoken: 'en' },
    { meanwhile: 'has chosen nothing', choose: () => undefined, spoken: 'af' },
  ])(
    'retries texts that failed to load at the start, and uses $spoken if the user $meanwhile',
    async ({ choose, spoken }) => {
      // Another test may have loaded these texts.
      setTexts('af', undefined!);
      // The body of `Response.error()` is empty, so that `json()` rejects and `loadTexts` returns
      // false for Afrikaans only.
      vi.stubGlobal('fetch', async (file: string) => (file.includes('af') ? Response.error() : Response.json({})));
      const service = startOn('af');
      await service.setInitialAppLanguage();
      expect([service.selected(), language()]).toEqual(['en', 'en']);

      // Choosing English sets `wanted` to "en", so the retry for "af" ends without applying
      // anything.
      await choose(service);
      vi.stubGlobal('fetch', async () => Response.json({}));
      dispatchEvent(new Event('online'));
      // Wait 50 ms, since the retry must not replace English later if the user has chosen it. Then wait for the texts,
      // which may take longer on a busy machine.
      await new Promise((resolve) => setTimeout(resolve, 50));
      await vi.waitFor(() => expect([service.selected(), language()]).toEqual([spoken, spoken]));
    },
  );

  it.each([
    { device: 'af-ZA', spoken: 'af' },
    { device: 'en-GB', spoken: 'en' },
    { device: 'de', spoken: 'en' },
  ])('uses $spoken on a device set to $device', async ({ device, spoken }) => {
    const service = startOn(device);
    await service.setInitialAppLanguage();
    expect([service.selected(), language()]).toEqual([spoken, spoken]);
    expect(await preferences.get('SELECTED_LANGUAGE')).toBe(spoken);
  });

  it('uses the language of the device at each start until the user chooses one', async () => {
    await startOn('af').setInitialAppLanguage();
    // The first start stored "af" without marking it as chosen, so this one goes by the device
    // again.
    const service = startOn('en');
    await service.setInitialAppLanguage();
    expect(service.selected()).toBe('en');

    await service.setLanguage('af');
    const restarted = startOn('en');
    await restarted.setInitialAppLanguage();
    expect(restarted.selected()).toBe('af');

    // Puts the screen back to English, so that only `loadFirstTexts` can bring back the stored
    // "af".
    speak('en');
    await loadFirstTexts();
    expect(language()).toBe('af');
  });
});
