import { Injectable, signal } from '@angular/core';
import { deviceLanguage } from '../device/language';
import { preferences } from '../device/preferences';
import { whenReconnected } from '../network/when-reconnected';
import { loadTexts } from './load-texts';
import { language, speak } from './texts';

export interface LanguageOption {
  text: string;
  value: string;
  img: string;
}

export const languages: LanguageOption[] = [
  { text: 'English', value: 'en', img: 'assets/flags/en.svg' },
  { text: 'Afrikaans', value: 'af', img: 'assets/flags/af.svg' },
];

/** Selects the app's language. */
@Injectable({ providedIn: 'root' })
export class LanguageService {
  private readonly current = signal('');
  private wanted = '';

  /** The code of the current language, such as "en". Empty until the app's start has selected a language. */
  readonly selected = this.current.asReadonly();

  getLanguages(): LanguageOption[] {
    return languages;
  }

  /**
   * Selects the language at the app's start: the user's earlier choice, else the device's language if the app offers
   * it, else English.
   */
  async setInitialAppLanguage(): Promise<void> {
    const wanted = (await chosenLanguage()) ?? (await deviceLanguage());
    const offered = languages.some(({ value }) => value === wanted) ? wanted : 'en';
    if (await this.apply(offered)) return;
    // The texts couldn't be loaded: keep the current language, and retry once the connection is back.
    this.current.set(language());
    whenReconnected(async () => this.wanted !== offered || this.apply(offered)).subscribe();
  }

  /**
   * Switches to the language that the user has chosen. From now on, this choice overrides the device's language.
   * Returns false and keeps the previous language if the texts can't be loaded.
   */
  async setLanguage(code: string): Promise<boolean> {
    if (!(await this.apply(code))) return false;
    void preferences.set('language-chosen', 'true');
    return true;
  }

  private async apply(code: string): Promise<boolean> {
    this.wanted = code;
    const isLoaded = await loadTexts(code);
    // While the texts were loading, the user may have chosen another language: then keep that one.
    if (this.wanted !== code) return true;
    if (!isLoaded) return false;
    speak(code);
    void preferences.set('SELECTED_LANGUAGE', code);
    this.current.set(code);
    document.documentElement.lang = code;
    return true;
  }
}

/** Returns the language that the user has chosen, or null if they have never chosen any. */
async function chosenLanguage(): Promise<string | null> {
  return (await preferences.get('language-chosen')) && preferences.get('SELECTED_LANGUAGE');
}
