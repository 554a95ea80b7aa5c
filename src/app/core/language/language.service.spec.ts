import { TestBed } from '@angular/core/testing';
import { TranslateLoader, TranslateService, provideTranslateService } from '@ngx-translate/core';
import { type Observable, of, throwError } from 'rxjs';
import { preferences } from '../device/preferences';
import { LanguageService } from './language.service';

describe('LanguageService', () => {
  function startOn(deviceLanguage: string, afrikaans: Observable<object> = of({})): LanguageService {
    vi.spyOn(navigator, 'language', 'get').mockReturnValue(deviceLanguage);
    const loader = {
      provide: TranslateLoader,
      useValue: { getTranslation: (code: string) => (code === 'af' ? afrikaans : of({})) },
    };
    TestBed.resetTestingModule().configureTestingModule({ providers: [provideTranslateService({ loader })] });
    return TestBed.inject(LanguageService);
  }

  beforeEach(() => preferences.clear());
  afterEach(() => vi.restoreAllMocks());

  it.each([
    { device: 'af-ZA', language: 'af' },
    { device: 'en-GB', language: 'en' },
    { device: 'de', language: 'en' },
  ])('speaks $language on a device set to $device', async ({ device, language }) => {
    const service = startOn(device);
    await service.setInitialAppLanguage();
    const translate = TestBed.inject(TranslateService);
    expect([service.selected(), translate.getCurrentLang(), translate.getFallbackLang()]).toEqual(
      Array(3).fill(language),
    );
    expect(await preferences.get('SELECTED_LANGUAGE')).toBe(language);
  });

  it('settles on English when the texts cannot be fetched, since the start waits for a language', async () => {
    const service = startOn(
      'af',
      throwError(() => new Error('offline')),
    );
    await service.setInitialAppLanguage();
    expect(service.selected()).toBe('en');
  });

  it('follows the device at each start until the user chooses a language', async () => {
    await startOn('af').setInitialAppLanguage();
    const service = startOn('en');
    await service.setInitialAppLanguage();
    expect(service.selected()).toBe('en');

    await service.setLanguage('af');
    const restarted = startOn('en');
    await restarted.setInitialAppLanguage();
    expect(restarted.selected()).toBe('af');
  });
});
