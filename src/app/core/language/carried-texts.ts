import af from 'assets/i18n/af.json';
import en from 'assets/i18n/en.json';
import type { Texts } from './texts';

/** Copies of the files of texts, for when a file is lost, or older than the app. */
export const carriedTexts: Record<string, Texts> = { en, af };
