import { translate } from 'app/core/language/texts';

/** A cuisine, a diet or a vibe in the user's language. One that only records or links know keeps its name. */
export function valueName(value: string): string {
  const key = `FILTER.VALUES.${value}`;
  const text = translate(key);
  return text === key ? value : text;
}
