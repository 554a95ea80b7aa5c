const active = { eq: 'ACTIVE' };
const venueFields = ['city', 'area', 'description', 'summary', 'tags', 'title', 'cuisines', 'categories'];

export const datedEventsFilter = (term: string) => ({
  ...eventsFilter(term, { match: `${term.toLowerCase()}*` }),
  dateTime: { gte: Date.now() },
});

export function repeatEventsFilter(term: string) {
  const words = term.split(' ');
  if (words.length === 1) return eventsFilter(term, beginsWith(term));
  return { and: words.map((word) => ({ title: { regexp: `.*${literal(word)}.*` } })), status: active };
}

/** Each word has to be somewhere in the venue. */
export const venuesFilter = (term: string) => ({
  and: term
    .toLowerCase()
    .split(' ')
    .map((word) => ({ or: venueFields.map((field) => ({ [field]: { regexp: `${literal(word)}.*` } })) })),
  status: active,
});

export const titleFilter = (term: string) => ({ title: beginsWith(term) });

function eventsFilter(term: string, title: object) {
  const place = { regexp: `${literal(term)}.*` };
  return {
    or: [{ title }, { categories: { match: term.toLowerCase() } }, { city: place }, { area: place }],
    status: active,
  };
}

const beginsWith = (term: string) => ({ wildcard: `${term.toLowerCase().replace(/[*?\\]/g, '\\$&')}*` });

/** What somebody typed must not act as a pattern. */
const literal = (text: string) => text.replace(/[.?+*|{}[\]()"\\#@&<>~]/g, '\\$&');
