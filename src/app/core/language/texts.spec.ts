import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { inEnglish, setTexts, speak, translate } from './texts';
import { TranslatePipe } from './translate.pipe';

@Component({ imports: [TranslatePipe], template: `{{ 'ALERT.cancel' | translate }}` })
class CancelLabel {}

describe('texts', () => {
  afterEach(() => speak('en'));

  it('on screen change with the language, those for other people stay English', async () => {
    setTexts('af', { ALERT: { cancel: 'Kanselleer' } });
    const label = TestBed.createComponent(CancelLabel);
    await label.whenStable();
    expect(label.nativeElement.textContent).toBe('Cancel');
    speak('af');
    await label.whenStable();
    expect(label.nativeElement.textContent).toBe('Kanselleer');
    expect(inEnglish(() => translate('ALERT.cancel'))).toBe('Cancel');
  });

  it('that a fetched file lacks come from the app itself, filled in, and without one in English', async () => {
    const told = () => translate('ALERT.CHECKIN.timeMessage', { entity: 'Zododu Bar' });
    setTexts('af', {});
    speak('af');
    await vi.waitFor(() => expect(told()).toContain("Jy het onlangs by 'Zododu Bar'"));
    speak('fr');
    expect(told()).toContain("You checked into 'Zododu Bar'");
    expect(translate('ALERT.unknownKey')).toBe('ALERT.unknownKey');
    expect(translate('ALERT.CHECKIN')).toBe('ALERT.CHECKIN');
  });
});
