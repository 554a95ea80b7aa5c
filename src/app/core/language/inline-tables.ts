import type { TranslationObject } from '@ngx-translate/core';
import af from 'assets/i18n/af.json';
import en from 'assets/i18n/en.json';

export const tables: Record<string, TranslationObject> = { en, af };

/** The text that the app itself carries for a key: in the given language, else in English. */
export function inlineText(key: string, language: string | null): string | undefined {
  return textAt(tables[language ?? 'en'], key) ?? textAt(en, key);
}

function textAt(table: TranslationObject | undefined, key: string): string | undefined {
  const text = key.split('.').reduce<unknown>((node, name) => (node as TranslationObject | undefined)?.[name], table);
  return typeof text === 'string' ? text : undefined;
}
