import { signal } from '@angular/core';

/** Texts, nested by the parts of their keys: "COMMON.copy" is `copy` inside `COMMON`. */
export interface Texts {
  [part: string]: string | Texts | undefined;
}

type Tables = Record<string, Texts | undefined>;

const spoken = signal('en');
const fetched = signal<Tables>({});
const carried = signal<Tables>({});
let carrying: Promise<void> | undefined;
let isForOthers = false;

/**
 * Returns the code of the language for texts and dates: the user's language, or English inside `inEnglish`. Templates
 * that use it update when the user switches the language.
 */
export function language(): string {
  return isForOthers ? 'en' : spoken();
}

/**
 * Returns the text of a key such as "COMMON.copy", with the values in place of "{{ name }}". Call it where the text
 * is shown or sent, never in a constant: only then does the text follow the user's language. Without a key, the text
 * is empty.
 */
export function translate(key: string, values?: Record<string, unknown>): string {
  if (!key) return '';
  const inLanguage = textOf(key);
  if (inLanguage === undefined) carryTexts().catch(() => undefined);
  const text = inLanguage ?? textOf(key, 'en') ?? key;
  return values ? text.replaceAll(/{{\s*(\w+)\s*}}/g, (_, name: string) => `${values[name] ?? ''}`) : text;
}

/**
 * Returns the text of a key, or undefined if the language lacks it. Use it for keys that contain a value from the
 * backend, since some values may have no text.
 */
export function textOf(key: string, code = language()): string | undefined {
  return textAt(fetched()[code], key) ?? textAt(carried()[code], key);
}

/** Runs `write` with English texts instead of the user's language. Use it for texts that are sent to other people. */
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

/** Switches all texts on screen to another language. */
export function speak(code: string): void {
  spoken.set(code);
}

/**
 * Loads the texts that are bundled with the app's code. They are used if a language file can't be loaded or lacks a
 * text.
 */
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
