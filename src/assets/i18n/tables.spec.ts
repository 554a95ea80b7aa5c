/*
 * Compares the texts of each language with the English ones: the same keys, no empty texts and the
 * same parameters. To do so, the nested tables are flattened into dotted keys, and each text is
 * reduced to the names of its placeholders.
 */
import { carriedTexts as tables } from 'app/core/language/carried-texts';
import { languages } from 'app/core/language/language.service';

const afrikaansOnly = ['COMMON.mk-away'];
const english = new Map(leaves(tables['en']));

describe.each(languages)('the texts in $text', ({ value: language }) => {
  const table = new Map(leaves(tables[language]));

  it('have the same keys as the English ones', () => {
    const keys = [...table.keys()].filter((key) => !afrikaansOnly.includes(key));

    expect(keys.sort()).toEqual([...english.keys()].sort());
  });

  it('are not empty', () => {
    const faulty = [...table].filter(([, text]) => typeof text !== 'string' || !text.trim());

    expect(faulty).toEqual([]);
  });

  it('have the same parameters as the English ones', () => {
    const differing = [...english].filter(([key, text]) => parameters(text) !== parameters(table.get(key)));

    expect(differing).toEqual([]);
  });
});

function leaves(value: unknown, key = ''): [string, unknown][] {
  // Arrays count as leaves, so the test for empty texts reports them, as they aren't strings.
  if (typeof value !== 'object' || value === null || Array.isArray(value)) {
    return [[key, value]];
  }
  // A text "OK" under the name ok inside COMMON gets the key COMMON.ok.
  return Object.entries(value).flatMap(([name, child]) => leaves(child, key ? `${key}.${name}` : name));
}

function parameters(text: unknown): string {
  const names = [...String(text).matchAll(/{{\s?(\w+)\s?}}/g)].map(([, name]) => name);
  // Order and repetition don't matter: placeholders b, a and b again give "a,b".
  return [...new Set(names)].sort().join();
}
