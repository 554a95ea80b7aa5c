import af from './af.json';
import en from './en.json';

const afrikaansOnly = ['COMMON.mk-away'];

const english = new Map(leaves(en));
const afrikaans = new Map(leaves(af));

describe('text tables', () => {
  it('have the same keys', () => {
    const sharedKeys = [...afrikaans.keys()].filter((key) => !afrikaansOnly.includes(key));

    expect(sharedKeys.sort()).toEqual([...english.keys()].sort());
  });

  it.each([
    ['English', english],
    ['Afrikaans', afrikaans],
  ])('hold only texts with words in them: %s', (_language, table) => {
    const faulty = [...table].filter(([, text]) => typeof text !== 'string' || !text.trim());

    expect(faulty).toEqual([]);
  });

  it('take the same parameters in both languages', () => {
    const differing = [...english.keys()].filter(
      (key) => parameters(english.get(key)) !== parameters(afrikaans.get(key)),
    );

    expect(differing).toEqual([]);
  });
});

function leaves(value: unknown, key = ''): [string, unknown][] {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) {
    return [[key, value]];
  }
  return Object.entries(value).flatMap(([name, child]) => leaves(child, key ? `${key}.${name}` : name));
}

function parameters(text: unknown): string {
  const names = [...String(text).matchAll(/{{\s?(\w+)\s?}}/g)].map(([, name]) => name);
  return [...new Set(names)].sort().join();
}
