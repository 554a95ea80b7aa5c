import { withTimeout } from 'app/api/reach';
import { waitFor } from 'app/api/retries';
import { preferences } from '../device/preferences';
import { type Texts, carryTexts, hasTexts, setTexts, speak } from './texts';

const patience = 5000;

/** The date formats of all languages except English. */
const dateWords: Record<string, (() => Promise<unknown>) | undefined> = {
  af: () => import('./af-dates'),
};

/**
 * Loads the texts in English and in the language that was last used. The app's start waits for both, so that no visible
 * text changes its language.
 */
export async function loadFirstTexts(): Promise<void> {
  await Promise.all([loadEnglish(), speakAsBefore()]);
}

async function speakAsBefore(): Promise<void> {
  const code = await preferences.get('SELECTED_LANGUAGE');
  if (code && code !== 'en' && (await withTimeout(() => loadTexts(code), patience).catch(() => false))) speak(code);
}

/** Loads the English texts. If the file fails to load within 5 s, the copy in the app's code is used. */
async function loadEnglish(): Promise<void> {
  const file = fetchTexts('en').then((texts) => setTexts('en', texts));
  try {
    await withTimeout(() => file, patience);
  } catch {
    await Promise.any([file, carryTexts()]).catch(() => waitFor(1000).then(loadEnglish));
  }
}

/** Loads the texts of a language, and returns whether the app has them. */
export async function loadTexts(code: string): Promise<boolean> {
  try {
    if (!hasTexts(code)) setTexts(code, (await Promise.all([fetchTexts(code), dateWords[code]?.()]))[0]);
    return true;
  } catch {
    return false;
  }
}

async function fetchTexts(code: string): Promise<Texts> {
  const response = await fetch(`assets/i18n/${code}.json`);
  return (await response.json()) as Texts;
}
