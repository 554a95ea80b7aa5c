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

/** Decides which language the app speaks. */
@Injectable({ providedIn: 'root' })
export class LanguageService {
  private readonly current = signal('');
  private wanted = '';

  /** The code of the language in use; empty until the start has settled on one. */
  readonly selected = this.current.asReadonly();

  getLanguages(): LanguageOption[] {
    return languages;
  }

  /** Speaks the language that the user chose once, else the device's when the app has it, else English. */
  async setInitialAppLanguage(): Promise<void> {
    const wanted = (await chosenLanguage()) ?? (await deviceLanguage());
    const offered = languages.some(({ value }) => value === wanted) ? wanted : 'en';
    if (await this.apply(offered)) return;
    // Until its texts can be had, the app goes on in the language that it has begun in.
    this.current.set(language());
    whenReconnected(async () => this.wanted !== offered || this.apply(offered)).subscribe();
  }

  /**
   * The user's own choice: from now on it counts more than the device's language. False when its texts can't be
   * fetched; the former language stays then.
   */
  async setLanguage(code: string): Promise<boolean> {
    if (!(await this.apply(code))) return false;
    void preferences.set('language-chosen', 'true');
    return true;
  }

  private async apply(code: string): Promise<boolean> {
    this.wanted = code;
    const isLoaded = await loadTexts(code);
    // The user may have chosen another language meanwhile.
    if (this.wanted !== code) return true;
    if (!isLoaded) return false;
    speak(code);
    void preferences.set('SELECTED_LANGUAGE', code);
    this.current.set(code);
    document.documentElement.lang = code;
    return true;
  }
}

/** Null as long as the app follows the device. */
async function chosenLanguage(): Promise<string | null> {
  return (await preferences.get('language-chosen')) && preferences.get('SELECTED_LANGUAGE');
}
