import { plainLetters } from 'app/core/utils/helpers/text';

const active = { eq: 'ACTIVE' };

export const datedEventsFilter = (term: string) => eventsFilter(term, { match: `${tellingText(term)}*` });

export function repeatEventsFilter(term: string) {
  const words = wordsOfTitle(term);
  if (words.length === 1) return eventsFilter(term, beginsWith(words[0]));
  return { and: words.map((word) => ({ title: { regexp: `.*${spellings(word)}.*` } })), status: active };
}

/** Each word that tells something has to be somewhere in the venue; if cities are given, it has to be in one of them. */
export const venuesFilter = (term: string, fields: string[], cities: string[] = []) => ({
  and: [
    ...tellingOf(wordsOf(term)).map((word) => ({ or: fields.map((field) => ({ [field]: beginsWith(word) })) })),
    ...(cities.length ? [{ or: cities.map((city) => ({ city: { eq: city } })) }] : []),
  ],
  status: active,
});

export const titleFilter = (term: string) => wordsInTitle(wordsOfTitle(term));

/** For who types a whole name: every "the" of it has to be there. */
export const activeTitlesFilter = (term: string) => ({ ...wordsInTitle(wordsOfName(term)), status: active });

const wordsInTitle = (words: string[]) => ({ and: words.map((word) => ({ title: beginsWith(word) })) });

/** Puts titles that equal the typed term first, then titles that begin with it. */
export function byTitle<T extends { title?: string | null }>(found: T[], term: string): T[] {
  const wanted = nameOf(term);
  const rank = ({ title }: T) => {
    const name = nameOf(title ?? '');
    return name === wanted ? 0 : name.startsWith(wanted) ? 1 : 2;
  };
  return found.toSorted((a, b) => rank(a) - rank(b));
}

/** Puts whole titles first, then what is in the cities; beyond that the order stays. */
export function ownCitiesFirst<T extends { title?: string | null; city?: string | null }>(
  found: T[],
  term: string,
  cities: string[],
): T[] {
  const rank = (result: T) => (isTitle(term, result) ? 0 : 2) + (isInCities(result, cities) ? 0 : 1);
  return found.toSorted((a, b) => rank(a) - rank(b));
}

export const isInCities = ({ city }: { city?: string | null }, cities: string[]) =>
  cities.some((title) => nameOf(title) === nameOf(city ?? ''));

/** Whether the typed term is the whole title. */
export const isTitle = (term: string, { title }: { title?: string | null }) => nameOf(title ?? '') === nameOf(term);

function eventsFilter(term: string, title: object) {
  // An area may be called "The Old Town".
  const place = { regexp: `(the )?${tellingOf(wordsOf(term)).map(spellings).join('.+')}.*` };
  return {
    or: [{ title }, { categories: { match: tellingText(term) } }, { city: place }, { area: place }],
    status: active,
  };
}

const nameOf = (text: string) => wordsOfName(text).join(' ').replaceAll("'", '');

/** Signs between words don't count; without a word everything is found. */
const wordsOf = (text: string): string[] => plainLetters(text).match(/[\p{L}\p{N}][\p{L}\p{N}']*/gu) ?? [''];

/** "Kettle and Crane" is "Kettle & Crane". */
const wordsOfName = (text: string) => leaveOut(['and'], wordsOf(text));

const tellingOf = (words: string[]) => leaveOut(['and', 'at', 'in', 'the'], words);

/** "The Band" is lost among all bands, unless "the" has to be there, too. */
function wordsOfTitle(term: string): string[] {
  const telling = tellingOf(wordsOf(term));
  return telling.length > 1 ? telling : leaveOut(['and', 'at', 'in'], wordsOf(term));
}

/** For a search that is content with any of the words. */
const tellingText = (term: string) => tellingOf(term.toLowerCase().trim().split(/\s+/)).join(' ');

/** Little words count where there are no others. */
function leaveOut(littleWords: string[], words: string[]): string[] {
  const others = words.filter((word) => !littleWords.includes(word));
  return others.length ? others : words;
}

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
