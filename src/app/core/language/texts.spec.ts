/*
 * Tests that texts on screen follow the spoken language, which the whole module shares and each
 * test therefore sets back to English, and what is shown if a table lacks a key.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { inEnglish, setTexts, speak, translate } from './texts';
import { TranslatePipe } from './translate.pipe';

@Component({ imports: [TranslatePipe], template: `{{ 'ALERT.cancel' | translate }}` })
class CancelLabel {}

describe('translate', () => {
  afterEach(() => speak('en'));

  it('follows the language on screen, but stays English in texts for other people', async () => {
    setTexts('af', { ALERT: { cancel: 'Kanselleer' } });
    const label = TestBed.createComponent(CancelLabel);
    await label.whenStable();
    expect(label.nativeElement.textContent).toBe('Cancel');
    speak('af');
    await label.whenStable();
    expect(label.nativeElement.textContent).toBe('Kanselleer');
    expect(inEnglish(() => translate('ALERT.cancel'))).toBe('Cancel');
  });

  it('uses the copy in the app if the loaded file lacks a text, and else English', async () => {
    const told = () => translate('ALERT.CHECKIN.timeMessage', { entity: 'Zododu Bar' });
    setTexts('af', {});
    speak('af');
    // A call that finds no Afrikaans text starts loading the bundled copy, so the text may appear
    // only after a while.
    await vi.waitFor(() => expect(told()).toContain("Jy het onlangs by 'Zododu Bar'"));
    speak('fr');
    expect(told()).toContain("You checked into 'Zododu Bar'");
    expect(translate('ALERT.unknownKey')).toBe('ALERT.unknownKey');
    // `ALERT.CHECKIN` is a group of texts, not a text, so the key itself is returned.
    expect(translate('ALERT.CHECKIN')).toBe('ALERT.CHECKIN');
  });
});
