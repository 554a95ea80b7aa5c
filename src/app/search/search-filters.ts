import { plainLetters } from 'app/core/utils/helpers/text';

const active = { eq: 'ACTIVE' };
const venueFields = ['city', 'area', 'description', 'summary', 'tags', 'title', 'cuisines', 'categories'];

export const datedEventsFilter = (term: string) => eventsFilter(term, { match: `${term.toLowerCase()}*` });

export function repeatEventsFilter(term: string) {
  const words = wordsOf(term);
  if (words.length === 1) return eventsFilter(term, beginsWith(words[0]));
  return { and: words.map((word) => ({ title: { regexp: `.*${spellings(word)}.*` } })), status: active };
}

/** Each word has to be somewhere in the venue. */
export const venuesFilter = (term: string, fields = venueFields) => ({
  and: wordsOf(term).map((word) => ({ or: fields.map((field) => ({ [field]: beginsWith(word) })) })),
  status: active,
});

export const activeTitlesFilter = (term: string) => ({ ...titleFilter(term), status: active });

export const titleFilter = (term: string) => ({ and: wordsOf(term).map((word) => ({ title: beginsWith(word) })) });

/** Puts titles that equal the typed term first, then titles that begin with it. */
export function byTitle<T extends { title?: string | null }>(found: T[], term: string): T[] {
  const wanted = nameOf(term);
  const rank = ({ title }: T) => {
    const name = nameOf(title ?? '');
    return name === wanted ? 0 : name.startsWith(wanted) ? 1 : 2;
  };
  return found.toSorted((a, b) => rank(a) - rank(b));
}

/** Puts whole titles first, then what is in the city; beyond that the order stays. */
export function ownCityFirst<T extends { title?: string | null; city?: string | null }>(
  found: T[],
  term: string,
  city?: string | null,
): T[] {
  const rank = (result: T) => (isTitle(term, result) ? 0 : 2) + (isInCity(result, city) ? 0 : 1);
  return found.toSorted((a, b) => rank(a) - rank(b));
}

export const isInCity = (result: { city?: string | null }, city?: string | null) =>
  !!city && nameOf(result.city ?? '') === nameOf(city);

/** Whether the typed term is the whole title. */
export const isTitle = (term: string, { title }: { title?: string | null }) => nameOf(title ?? '') === nameOf(term);

function eventsFilter(term: string, title: object) {
  const place = { regexp: `${wordsOf(term).map(spellings).join('.+')}.*` };
  return {
    or: [{ title }, { categories: { match: term.toLowerCase() } }, { city: place }, { area: place }],
    status: active,
  };
}

const nameOf = (text: string) => wordsOf(text).join(' ').replaceAll("'", '');

/** Signs between words don't count; without a word everything is found. */
const wordsOf = (text: string): string[] => plainLetters(text).match(/[\p{L}\p{N}][\p{L}\p{N}']*/gu) ?? [''];

const beginsWith = (word: string) => ({ regexp: `${spellings(word)}.*` });

const otherSpellings: Record<string, string> = {
  "'": '’',
  a: 'àáâãäå',
  c: 'ç',
  e: 'èéêë',
  i: 'ìíîï',
  n: 'ñ',
  o: 'òóôõö',
  u: 'ùúûü',
  y: 'ýÿ',
};

/** A pattern that finds the word however its letters are accented, and "Joe's" as "joes". */
const spellings = (word: string) =>
  word
    .replace(/./gu, (letter) => (letter in otherSpellings ? `[${letter}${otherSpellings[letter]}]` : letter))
    .replace(/(\['’\])?s$/, "['’]?s");
