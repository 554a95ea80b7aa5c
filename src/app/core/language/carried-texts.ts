import af from 'assets/i18n/af.json';
import en from 'assets/i18n/en.json';
import type { Texts } from './texts';

/**
 * Copies of the translation files, bundled with the app's code. They are used if a file can't be loaded, or if it is
 * older than the app and lacks a text.
 */
export const carriedTexts: Record<string, Texts> = { en, af };
