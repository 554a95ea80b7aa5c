import { beginsWith, wordsOfTitle } from './search-words';

const status = { eq: 'ACTIVE' };

/**
 * The backend's filter for records that contain every word in at least one of the fields. With `cities`, only records
 * in one of these cities match.
 */
export const everyWordFilter = (words: string[], fields: string[], cities: string[] = []) => ({
  and: [
    ...words.map((word) => inOneOf(fields, word)),
    ...(cities.length ? [{ or: cities.map((city) => ({ city: { eq: city } })) }] : []),
  ],
  status,
});

export const anyWordFilter = (words: string[], fields: string[]) => ({
  or: words.map((word) => inOneOf(fields, word)),
  status,
});

export const titleFilter = (term: string) => ({ and: wordsOfTitle(term).map((word) => inOneOf(['title'], word)) });

const inOneOf = (fields: string[], word: string) => ({
  or: fields.map((field) => ({ [field]: { regexp: beginsWith(word) } })),
});
