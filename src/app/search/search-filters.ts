import { plainLetters } from 'app/core/utils/helpers/text';

const active = { eq: 'ACTIVE' };

export const datedEventsFilter = (term: string) => eventsFilter(term, { match: `${tellingText(term)}*` });

export function repeatEventsFilter(term: string) {
  const words = wordsOfTitle(term);
  if (words.length === 1) return eventsFilter(term, beginsWith(words[0]));
  return { and: words.map((word) => ({ title: { regexp: `.*${beginsWith(word).regexp}` } })), status: active };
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

/** Puts the title that was typed first, then those that begin with its words, hold them, or begin with its letters. */
export function byTitle<T extends { title?: string | null }>(found: T[], term: string): T[] {
  const words = wholeWords(term);
  const patterns = [`^${words}$`, `^${words} `, ` ${words}( |$)`, `^${nameOf(term)}`, ''].map((each) => RegExp(each));
  const rank = ({ title }: T) => patterns.findIndex((pattern) => pattern.test(nameOf(title ?? '')));
  return inOrderOf(found, rank);
}

/** Puts titles that hold several of the typed words first, the more the higher; beyond that the order stays. */
export function severalWordsFirst<T extends { title?: string | null }>(found: T[], term: string): T[] {
  const patterns = wordsOfTitle(term).map((word) => RegExp(`^(${beginsWith(word).regexp})$`));
  const rank = ({ title }: T) => {
    const words = wordsOf(title ?? '');
    const { length } = patterns.filter((pattern) => words.some((word) => pattern.test(word)));
    return length > 1 ? -length : 0;
  };
  return inOrderOf(found, rank);
}

/** Puts whole titles first, then what is in the cities; beyond that the order stays. */
export function ownCitiesFirst<T extends { title?: string | null; city?: string | null }>(
  found: T[],
  term: string,
  cities: string[],
): T[] {
  const rank = (result: T) => (isTitle(term, result) ? 0 : 2) + (isInCities(result, cities) ? 0 : 1);
  return inOrderOf(found, rank);
}

/** Ranks each only once: words are compared slowly. Beyond that the order stays. */
function inOrderOf<T>(found: T[], rank: (result: T) => number): T[] {
  const ranked = found.map((result) => ({ result, rank: rank(result) }));
  return ranked.toSorted((a, b) => a.rank - b.rank).map(({ result }) => result);
}

export const isInCities = ({ city }: { city?: string | null }, cities: string[]) =>
  cities.some((title) => nameOf(title) === nameOf(city ?? ''));

/** Whether the typed term is the whole title. */
export const isTitle = (term: string, { title }: { title?: string | null }) => nameOf(title ?? '') === nameOf(term);

/** Tells whether one of some texts holds the typed letters, or the typed words with or without their "s". */
export function finder(term: string): (...texts: (string | null | undefined)[]) => boolean {
  const letters = plainLetters(term);
  const words = RegExp(`(^| )${wholeWords(term)}( |$)`);
  return (...texts) => texts.some((text) => text && (plainLetters(text).includes(letters) || words.test(nameOf(text))));
}

function eventsFilter(term: string, title: object) {
  // An area may be called "The Old Town".
  const place = { regexp: `(the )?${tellingOf(wordsOf(term)).map(spellings).join('.+')}.*` };
  const words = tellingText(term);
  // Who types "hike" means the category "Hikes".
  const categories = { match: `${words} ${words}s` };
  return { or: [{ title }, { categories }, { city: place }, { area: place }], status: active };
}

/** A pattern of the typed name that takes "pizza" for "pizzas", too. */
const wholeWords = (term: string) => joined(wordsOfName(term).map((word) => word.replace(pluralS, '$1s?')));

const nameOf = (text: string) => joined(wordsOfName(text));

const joined = (words: string[]) => words.join(' ').replaceAll("'", '');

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
function tellingText(term: string): string {
  const words = tellingOf(term.toLowerCase().trim().split(/\s+/));
  const one = singular(words[0]);
  // Beside "rooftop bars", all that goes on in a bar would hide the rooftops.
  return words.length > 1 || one === words[0] ? words.join(' ') : `${one} ${words[0]}`;
}

/** Little words count where there are no others. */
function leaveOut(littleWords: string[], words: string[]): string[] {
  const others = words.filter((word) => !littleWords.includes(word));
  return others.length ? others : words;
}

/** The "s" of "pizzas", but not that of "swiss" or "lemon's". */
const pluralS = /(..[^s'’])s$/;

const singular = (word: string) => word.replace(pluralS, '$1');

/** Without its "s" a word has to be whole: "whis", on the way to "whisky", would find "white". */
function beginsWith(word: string) {
  const one = singular(word);
  return { regexp: `${spellings(word)}.*${one === word ? '' : `|${spellings(one)}`}` };
}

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
