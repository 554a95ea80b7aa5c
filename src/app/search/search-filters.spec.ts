import { datedEventsFilter, repeatEventsFilter, titleFilter, venuesFilter } from './search-filters';

const active = { status: { eq: 'ACTIVE' } };

/** What the first field of each part asks for. */
const firstField = ({ and }: { and?: { or?: object[] }[] }) => and?.map((part) => part.or?.[0] ?? part);

it('looks for events by title, category and place', () => {
  vi.setSystemTime(5000);
  const common = [{ categories: { match: 'live' } }, { city: { regexp: 'Live.*' } }, { area: { regexp: 'Live.*' } }];
  expect(datedEventsFilter('Live')).toEqual({
    or: [{ title: { match: 'live*' } }, ...common],
    dateTime: { gte: 5000 },
    ...active,
  });
  expect(repeatEventsFilter('Live')).toEqual({ or: [{ title: { wildcard: 'live*' } }, ...common], ...active });
  vi.useRealTimers();
});

it('wants every word in a venue, and in the title of a repeating event', () => {
  expect(firstField(venuesFilter('Blue Room'))).toEqual([
    { city: { regexp: 'blue.*' } },
    { city: { regexp: 'room.*' } },
  ]);
  expect(repeatEventsFilter('Blue Room')).toEqual({
    and: [{ title: { regexp: '.*Blue.*' } }, { title: { regexp: '.*Room.*' } }],
    ...active,
  });
});

it.each([
  ['(', '\\(.*', '(*'],
  ['.*', '\\.\\*.*', '.\\**'],
  ['a\\b?', 'a\\\\b\\?.*', 'a\\\\b\\?*'],
  ['café', 'café.*', 'café*'],
  ['', '.*', '*'],
])('takes %j literally', (typed, regexp, wildcard) => {
  expect(firstField(venuesFilter(typed))).toEqual([{ city: { regexp } }]);
  expect(titleFilter(typed)).toEqual({ title: { wildcard } });
});
