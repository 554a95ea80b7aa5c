import { withTimeout } from 'app/api/reach';
import { waitFor } from 'app/api/retries';
import { preferences } from '../device/preferences';
import { type Texts, carryTexts, hasTexts, setTexts, speak } from './texts';

const patience = 5000;

/** How dates are written in a language other than English. */
const dateWords: Record<string, (() => Promise<unknown>) | undefined> = {
  af: () => import('./af-dates'),
};

/** The start waits for English and for the language of the last run, so that no screen changes under its reader. */
export async function loadFirstTexts(): Promise<void> {
  await Promise.all([loadEnglish(), speakAsBefore()]);
}

async function speakAsBefore(): Promise<void> {
  const code = await preferences.get('SELECTED_LANGUAGE');
  if (code && code !== 'en' && (await withTimeout(() => loadTexts(code), patience).catch(() => false))) speak(code);
}

/** If the file is lost or late, the copy that the app carries takes its place. */
async function loadEnglish(): Promise<void> {
  const file = fetchTexts('en').then((texts) => setTexts('en', texts));
  try {
    await withTimeout(() => file, patience);
  } catch {
    await Promise.any([file, carryTexts()]).catch(() => waitFor(1000).then(loadEnglish));
  }
}

/** Whether the app can speak the language now. */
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
