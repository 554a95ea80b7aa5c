import { signal } from '@angular/core';

/** Texts by the parts of their keys. */
export interface Texts {
  [part: string]: string | Texts | undefined;
}

type Tables = Record<string, Texts | undefined>;

const spoken = signal('en');
const fetched = signal<Tables>({});
const carried = signal<Tables>({});
let carrying: Promise<void> | undefined;
let isForOthers = false;

/** The language of what is being written. Whatever shows it is drawn anew when the user chooses another one. */
export function language(): string {
  return isForOthers ? 'en' : spoken();
}

/**
 * The text of a key such as "COMMON.copy", with the values in place of "{{ name }}". Call it where the text is shown or
 * sent, never while a file is read: only then it is in the user's language, and changes with it. No key, no text.
 */
export function translate(key: string, values?: Record<string, unknown>): string {
  if (!key) return '';
  const inLanguage = textOf(key);
  if (inLanguage === undefined) carryTexts().catch(() => undefined);
  const text = inLanguage ?? textOf(key, 'en') ?? key;
  return values ? text.replaceAll(/{{\s*(\w+)\s*}}/g, (_, name: string) => `${values[name] ?? ''}`) : text;
}

/** Nothing when there is no such text, for keys that are made of what a record says. */
export function textOf(key: string, code = language()): string | undefined {
  return textAt(fetched()[code], key) ?? textAt(carried()[code], key);
}

/** What goes to other people is written in English, whatever this user reads. */
export function inEnglish<T>(write: () => T): T {
  isForOthers = true;
  try {
    return write();
  } finally {
    isForOthers = false;
  }
}

export const hasTexts = (code: string) => !!fetched()[code];

export function setTexts(code: string, texts: Texts): void {
  fetched.update((tables) => ({ ...tables, [code]: texts }));
}

/** Changes all texts on screen. */
export function speak(code: string): void {
  spoken.set(code);
}

/** Brings the copies that the app carries. */
export function carryTexts(): Promise<void> {
  carrying ??= import('./carried-texts').then(({ carriedTexts }) => carried.set(carriedTexts));
  carrying.catch(() => (carrying = undefined));
  return carrying;
}

function textAt(texts: Texts | undefined, key: string): string | undefined {
  const found = key
    .split('.')
    .reduce<string | Texts | undefined>((node, part) => (typeof node === 'object' ? node[part] : undefined), texts);
  return typeof found === 'string' ? found : undefined;
}
