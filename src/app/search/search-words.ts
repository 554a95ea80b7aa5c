import { plainLetters } from 'app/core/utils/helpers/text';
import { cuisines } from './cuisines';

/**
 * The words of a text, without accents and punctuation. For a text without words, returns `['']`, which matches
 * everything.
 */
export const wordsOf = (text: string): string[] => plainLetters(text).match(/[\p{L}\p{N}][\p{L}\p{N}']*/gu) ?? [''];

/** The words of a name without "and", so that "Kettle and Crane" equals "Kettle & Crane". */
export const wordsOfName = (text: string) => leaveOut(['and'], wordsOf(text));

const littleWords = 'a and at best for good in me near place places the to tonight with'.split(' ');

/** A cuisine followed by "food": "Thai food" only means "Thai", whereas "street food" needs both words. */
const cuisineFood = RegExp(`\\b(${cuisines.join('|')}) +food\\b`, 'gi');

/**
 * The typed words without common ones that many venues and events would match: "best sushi near me" becomes "sushi".
 */
export const distinctiveWords = (term: string) => leaveOut(littleWords, wordsOf(term.replace(cuisineFood, '$1')));

const kindsOfPlace = ['bar', 'bars', 'club', 'clubs', 'pub', 'pubs'];

/**
 * The typed words for a search of events: "rooftop bars" becomes "rooftop", since any event at a bar would match
 * "bars".
 */
export const eventWords = (term: string) => leaveOut(kindsOfPlace, distinctiveWords(term));

/**
 * The typed words for a search of artists and lists by title. If there is only one distinctive word, keeps words such
 * as "the": otherwise "The Band" would find all bands.
 */
export function wordsOfTitle(term: string): string[] {
  const telling = distinctiveWords(term);
  return telling.length > 1 ? telling : leaveOut(['and', 'at', 'in'], wordsOf(term));
}

/** Removes the `little` words, unless there are no other words. */
function leaveOut(little: string[], words: string[]): string[] {
  const others = words.filter((word) => !little.includes(word));
  return others.length ? others : words;
}

export const nameOf = (text: string) => joined(wordsOfName(text));

/** Whether the typed term is the whole title. */
export const isTitle = (term: string, { title }: { title?: string | null }) => nameOf(title ?? '') === nameOf(term);

/** Whether the typed term contains a whole name. */
export const containsName = (term: string, name: string) => ` ${nameOf(term)} `.includes(` ${nameOf(name)} `);

/**
 * Returns a function that tells whether any of the given texts matches the term. A text matches if it contains the
 * typed letters, or the term's distinctive words in singular or plural.
 */
export function finder(term: string): (...texts: (string | null | undefined)[]) => boolean {
  const letters = plainLetters(term);
  const words = RegExp(`(^| )${wholeWords(distinctiveWords(term))}( |$)`);
  return (...texts) => texts.some((text) => text && (plainLetters(text).includes(letters) || words.test(nameOf(text))));
}

/** A regular expression for a name that matches singular and plural: "pizza" and "pizzas". */
export const wholeWords = (words: string[]) => joined(words.map((word) => `(${inBothNumbers(word).join('|')})`));

const joined = (words: string[]) => words.join(' ').replaceAll("'", '');

/** The singular and plural of a word: "gallery" and "galleries". "Swiss" and "lemon's" have no other form. */
function inBothNumbers(word: string): string[] {
  const [, stem] = /^(.*[^aeiou])(?:y|ies)$/.exec(word) ?? [];
  if (stem) return [`${stem}y`, `${stem}ies`, `${stem}ie`];
  const [, one] = /^(..+[^s'])s?$/.exec(word) ?? [];
  return one ? [one, `${one}s`] : [word];
}

/** A regular expression for words that begin with the typed word, or that are its singular or plural. */
export function beginsWith(word: string): string {
  const others = inBothNumbers(word).filter((other) => !other.startsWith(word));
  // Match the word's other form (singular or plural) only as a whole word. Otherwise, the typed letters "whis" would
  // also find "white", because their supposed singular is "whi".
  return [`${spellings(word)}.*`, ...others.map(spellings)].join('|');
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

/** A regular expression for a word that ignores accents, and the apostrophe in "Joe's". */
const spellings = (word: string) =>
  word
    .replace(/./gu, (letter) => (letter in otherSpellings ? `[${letter}${otherSpellings[letter]}]` : letter))
    .replace(/(\['’\])?s$/, "['’]?s");
