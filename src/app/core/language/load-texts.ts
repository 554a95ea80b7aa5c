import { pause } from 'app/api/look-again';
import { inTime } from 'app/api/reach';
import { type Texts, carryTexts, hasTexts, setTexts } from './texts';

const patience = 5000;

/** How dates are written in a language other than English. */
const dateWords: Record<string, (() => Promise<unknown>) | undefined> = {
  af: () => import('./af-dates'),
};

/** The start waits for English. If its file is lost or late, the copy that the app carries takes its place. */
export async function loadEnglish(): Promise<void> {
  const file = fetchTexts('en').then((texts) => setTexts('en', texts));
  try {
    await inTime(() => file, patience);
  } catch {
    await Promise.any([file, carryTexts()]).catch(() => pause(1).then(loadEnglish));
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
