import {
  beginsWith,
  eventWords,
  isTitle,
  nameOf,
  distinctiveWords,
  wholeWords,
  wordsOf,
  wordsOfName,
} from './search-words';

interface Found {
  title?: string | null;
  categories?: string[] | null;
  city?: string | null;
}

/**
 * Sorts records by how well they match the term. For "lemon", the order is "Lemon", "Lemon Tree", "The Lemon Tree",
 * "Lemonade". A record of the category "Lemon" comes first, too.
 */
export function byTitle<T extends Found>(found: T[], term: string): T[] {
  const words = wholeWords(wordsOfName(term));
  const patterns = [`^${words}$`, `^${words} `, ` ${words}( |$)`, `^${nameOf(term)}`, ''].map((each) => RegExp(each));
  const category = RegExp(`^${wholeWords(distinctiveWords(term))}$`);
  return inOrderOf(found, ({ title, categories }) => {
    if (categories?.some((each) => category.test(nameOf(each)))) return 0;
    return patterns.findIndex((pattern) => pattern.test(nameOf(title ?? '')));
  });
}

/**
 * If the user has typed several words, puts events first whose title and categories contain the most of these words.
 */
export function severalWordsFirst<T extends Found>(events: T[], term: string): T[] {
  const words = eventWords(term);
  if (words.length === 1) return events;
  // Ignore "night" after another word: for "jazz night", a jazz brunch is a better match than a quiz night.
  const patterns = words
    .filter((word, i) => !i || !/^nights?$/.test(word))
    .map((word) => RegExp(`^(${beginsWith(word)})$`));
  return inOrderOf(events, ({ title, categories }) => {
    const own = wordsOf([title, ...(categories ?? [])].join(' '));
    return -patterns.filter((pattern) => own.some((word) => pattern.test(word))).length;
  });
}

/** Puts records first whose title is the typed term, then those in the given cities. Otherwise the order stays. */
export const ownCitiesFirst = <T extends Found>(found: T[], term: string, cities: string[]): T[] =>
  inOrderOf(found, (result) => (isTitle(term, result) ? 0 : 2) + (isInCities(result, cities) ? 0 : 1));

/** Sorts by rank, and otherwise keeps the order. Ranks each result only once, since comparing words is slow. */
function inOrderOf<T>(found: T[], rank: (result: T) => number): T[] {
  const ranked = found.map((result) => ({ result, rank: rank(result) }));
  return ranked.toSorted((a, b) => a.rank - b.rank).map(({ result }) => result);
}

export const isInCities = ({ city }: { city?: string | null }, cities: string[]) =>
  cities.some((title) => nameOf(title) === nameOf(city ?? ''));
