/*
 * Runs the translation library with the app's own loader and its handler for missing keys, and
 * checks what appears on screen and what `instant` returns. `use` answers the request for a
 * language file with a given table, then waits until the service has switched. An empty table
 * makes every key missing, which sends the lookup to the texts bundled with the app.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { loadInlineTables, provideTranslations } from './translations';

@Component({ imports: [TranslatePipe], template: `{{ 'ALERT.cancel' | translate }}` })
class CancelLabel {}

describe('translations', () => {
  let translate: TranslateService;

  async function use(language: string, table: object): Promise<void> {
    vi.stubGlobal('fetch', async (address: string) => {
      expect(address).toBe(`assets/i18n/${language}.json`);
      return Response.json(table);
    });
    await firstValueFrom(translate.use(language));
  }

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideTranslations()] });
    translate = TestBed.inject(TranslateService);
  });

  afterEach(() => vi.unstubAllGlobals());

  it('redraws a text that is on screen when the language changes', async () => {
    await use('en', { ALERT: { cancel: 'Cancel' } });
    const label = TestBed.createComponent(CancelLabel);
    await label.whenStable();
    expect(label.nativeElement.textContent).toBe('Cancel');
    await use('af', { ALERT: { cancel: 'Kanselleer' } });
    await label.whenStable();
    expect(label.nativeElement.textContent).toBe('Kanselleer');
  });

  it('falls back to the text that the app carries itself, filled in, and to English without one', async () => {
    // The handler reads the bundled tables synchronously, so they must be loaded before the first
    // lookup; otherwise the key itself would be shown.
    await loadInlineTables();
    const entity = 'Zododu Bar';
    await use('af', {});
    expect(translate.instant('ALERT.CHECKIN.timeMessage', { entity })).toContain("Jy het onlangs by 'Zododu Bar'");
    // No table is bundled for "fr", so `inlineText` goes on to the English one.
    await use('fr', {});
    expect(translate.instant('ALERT.CHECKIN.timeMessage', { entity })).toContain("You checked into 'Zododu Bar'");
    expect(translate.instant('ALERT.unknownKey')).toBe('ALERT.unknownKey');
    expect(translate.instant('ALERT.CHECKIN')).toBe('ALERT.CHECKIN');
  });
});
