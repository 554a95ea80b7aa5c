import af from 'assets/i18n/af.json';
import en from 'assets/i18n/en.json';
import type { Texts } from './texts';

/** Copies of the text files in the app's code, in case a file can't be loaded or is older than the app. */
export const carriedTexts: Record<string, Texts> = { en, af };
