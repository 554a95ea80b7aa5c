import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { provideTranslations } from './translations';

@Component({ imports: [TranslatePipe], template: `{{ 'ALERT.cancel' | translate }}` })
class CancelLabel {}

describe('translations', () => {
  let translate: TranslateService;

  function use(language: string, table: object): void {
    translate.use(language).subscribe();
    TestBed.inject(HttpTestingController).expectOne(`assets/i18n/${language}.json`).flush(table);
  }

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting(), provideTranslations()],
    });
    translate = TestBed.inject(TranslateService);
  });

  it('redraws a text that is on screen when the language changes', async () => {
    use('en', { ALERT: { cancel: 'Cancel' } });
    const label = TestBed.createComponent(CancelLabel);
    await label.whenStable();
    expect(label.nativeElement.textContent).toBe('Cancel');
    use('af', { ALERT: { cancel: 'Kanselleer' } });
    await label.whenStable();
    expect(label.nativeElement.textContent).toBe('Kanselleer');
  });

  it('falls back to the text that the app carries itself, filled in, and to English without one', () => {
    const entity = 'Zododu Bar';
    use('af', {});
    expect(translate.instant('ALERT.CHECKIN.timeMessage', { entity })).toContain("Jy het onlangs by 'Zododu Bar'");
    use('fr', {});
    expect(translate.instant('ALERT.CHECKIN.timeMessage', { entity })).toContain("You checked into 'Zododu Bar'");
    expect(translate.instant('ALERT.unknownKey')).toBe('ALERT.unknownKey');
    expect(translate.instant('ALERT.CHECKIN')).toBe('ALERT.CHECKIN');
  });
});
