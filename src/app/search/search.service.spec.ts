/*
 * Tests how SearchService merges, orders and pages its results, with a mock in place of the
 * GraphQL client. A test fills `replies`, runs a search and reads the page that a stream such as
 * `places$` then holds, while `send` picks the reply by the root field of the request. The
 * replies, the recorded calls and the service are shared variables, so they are renewed before
 * each test. The city has to be in the store before a first page is requested, because the service
 * reads it at that moment.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { rollbar } from 'app/core/logging/rollbar';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, firstValueFrom } from 'rxjs';
import { SearchService } from './search.service';

const pageOf = (items: object[], nextToken: string | null = null) => ({ items, nextToken });
/**
 * Without a token, `undefined` is passed on, so the default of `pageOf` turns it into `null`,
 * which marks the last page.
 */
const page = (ids: string[], nextToken?: string) =>
  pageOf(
    ids.map((id) => ({ id })),
    nextToken,
  );
const webPlaces = [{ name: 'Paarl', geometry: { location: { lat: -33.7, lng: 18.9 } } }];

describe('SearchService', () => {
  /** The responses by root field, or functions that make them. A request for any other field fails. */
  let replies: Record<string, unknown>;
  const send = vi.fn((document: string, variables: object, _mode: string) => {
    // Takes the first word after the first brace, so `query Q { searchEvents(...) }` gives
    // `searchEvents`.
    const [, rootField] = /{\s*(\w+)/.exec(document)!;
    const known = replies[rootField];
    const reply = typeof known === 'function' ? (known as (variables: object) => unknown)(variables) : known;
    if (reply === undefined) return Promise.reject({ errors: [{ message: 'Network Error' }] });
    // `Promise.resolve` also accepts a reply that is itself a promise. A test can thus delay a
    // response, or hold it back forever.
    return Promise.resolve(reply).then((data) => ({ data: { [rootField]: data } }));
  });
  let search: SearchService;

  // Gives the ids of all pages loaded so far, in the displayed order, or `undefined` while the
  // stream still holds `null`.
  const shown = async <T>(stream: Observable<{ items: T[] } | null>) =>
    (await firstValueFrom(stream))?.items.map((item) => (item as { id?: string }).id);
  // Covers the requests since the last `mockClear`, so a test can clear the calls to look at one
  // search alone.
  const variables = () => send.mock.calls.map(([, given]) => given as { nextToken?: string });

  beforeEach(() => {
    replies = {};
    send.mockClear();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: rollbar, useValue: { error: () => undefined } },
      ],
    });
    search = TestBed.inject(SearchService);
  });

  it('shows the results of each kind without duplicates, dated events first', async () => {
    replies = {
      searchEvents: page(['tonight', 'tomorrow']),
      searchRepeatEvents: page(['fridays', 'tonight']),
      searchEntitys: page(['bar', 'bar']),
    };
    // Lists, artists and influencers have no reply and report the failure, while the web search
    // turns its failure into an empty list. That explains the last four answers.
    const answers = await search.search('blue');
    expect(await shown(search.events$)).toEqual(['tonight', 'tomorrow', 'fridays']);
    expect(await shown(search.places$)).toEqual(['bar']);
    expect(await shown(search.artists$)).toBeUndefined();
    expect(answers.slice(2)).toEqual(['NETWORK', 'NETWORK', 'NETWORK', []]);
  });

  it('keeps the order of events that begin at the same time, even if the clock ticks meanwhile', async () => {
    replies = { searchEvents: page(['jazz', 'blues']) };
    let now = Date.now();
    // Each reading is 1 ms later than the one before. If the sort read the clock anew for every
    // comparison, events with equal times would seem to differ and could change places.
    const clock = vi.spyOn(Date, 'now').mockImplementation(() => now++);
    const { items } = await search.searchEvents('blue', 'next page');
    clock.mockRestore();
    expect(items.map(({ id }) => id)).toEqual(['jazz', 'blues']);
  });

  it('puts the event first whose title was typed, also a repeating one', async () => {
    const openStage = { id: 'tuesdays', title: 'Open Stage' };
    // Repeating events normally follow the dated ones, so only the match of the title can move
    // `tuesdays` ahead of `tonight`.
    replies = { searchEvents: page(['tonight']), searchRepeatEvents: { items: [openStage], nextToken: null } };
    await search.searchAllEvents('open stage');
    expect(await shown(search.events$)).toEqual(['tuesdays', 'tonight']);
  });

  describe('in a city', () => {
    interface Asked {
      filter: object;
      limit: number;
      nextToken?: string;
    }
    // Recognises a request that is limited to the active city by the exact condition in its
    // filter, wherever that is nested.
    const isInCity = ({ filter }: Asked) => JSON.stringify(filter).includes('{"city":{"eq":"Johannesburg"}}');
    const record = (id: string, title: string, city: string) => ({ id, title, city });
    const named = record('named', 'Coffee', 'London');
    const alike = record('alike', 'Coffee Works', 'London');
    const far = record('far', 'Café', 'London');
    // The second city is in capitals, yet the venue is still expected among those of Johannesburg.
    const [near, nearToo] = [
      record('near', 'Roasters', 'Johannesburg'),
      record('near too', 'Espresso', 'JOHANNESBURG'),
    ];

    beforeEach(() => TestBed.inject(StoreService).setObject('city', { title: 'Johannesburg' }));

    it('shows the venue with the typed name, then those of the city page by page, then all others', async () => {
      replies = {
        searchEntitys: (asked: Asked) => {
          const isFirst = !asked.nextToken;
          const page = (first: object[], second: object[]) =>
            isFirst ? { items: first, nextToken: 'more' } : pageOf(second);
          if (isInCity(asked)) return page([near], [nearToo]);
          // A limit of 30 marks the search for a venue with the typed name. The search through all
          // venues asks for 10.
          return asked.limit === 30 ? pageOf([alike, named]) : page([near, alike, named], [far]);
        },
      };
      // The space at the end must not prevent the match with the title `Coffee`. `alike` has
      // arrived by now too, but waits until the venues of the city are used up.
      await search.searchPlaces('coffee ');
      expect(await shown(search.places$)).toEqual(['named', 'near']);
      for (const expected of [
        ['named', 'near', 'near too'],
        ['named', 'near', 'near too', 'alike'],
        ['named', 'near', 'near too', 'alike', 'far'],
      ]) {
        const marker = (await firstValueFrom(search.places$))!.nextToken;
        // Neither the new city nor the empty term may affect the following pages, since the marker
        // continues the original search.
        TestBed.inject(StoreService).setObject('city', { title: 'London' });
        await search.searchPlaces('', marker);
        expect(await shown(search.places$)).toEqual(expected);
      }
      expect((await firstValueFrom(search.places$))!.nextToken).toBeNull();
    });

    // Each row names the request that goes wrong, the condition that recognises it, and the venues
    // that the other two requests still provide.
    it.each([
      ['venues of the city', isInCity, ['named', 'alike']],
      ['a venue of that name', ({ limit }: Asked) => limit === 30, ['near', 'alike']],
      ['all venues', (asked: Asked) => !isInCity(asked) && asked.limit === 10, ['named', 'near']],
    ])('shows the other results if the search for %s fails or gets no response', async (_, isTroubled, expected) => {
      vi.useFakeTimers();
      for (const trouble of [Promise.reject(new Error()), new Promise(() => undefined)]) {
        // Marks the rejection as handled, so that the test run doesn't report it as an unhandled
        // error. The search still receives it.
        trouble.catch(() => undefined);
        replies = {
          searchEntitys: (asked: Asked) => {
            if (isTroubled(asked)) return trouble;
            return pageOf(isInCity(asked) ? [near] : asked.limit === 30 ? [named] : [alike]);
          },
        };
        // Not awaited, because the search may be waiting for a response that never comes. It can
        // only go on once the fake clock has moved past the time limit.
        void search.searchPlaces('coffee');
        await vi.advanceTimersByTimeAsync(900);
        expect(await shown(search.places$)).toEqual(expected);
      }
      vi.useRealTimers();
    });

    it('adds the venues of the city below the visible ones if they load late', async () => {
      vi.useFakeTimers();
      const elsewhere = ['1', '2', '3', '4', '5', '6'].map((id) => record(id, 'Café', 'London'));
      let isSlow = true;
      replies = {
        searchEntitys: (asked: Asked) => {
          // The first request never settles, so the venues of the city can only appear if a later
          // page requests them again.
          if (isInCity(asked)) return isSlow ? new Promise(() => undefined) : pageOf([near, nearToo]);
          if (asked.limit === 30) return pageOf([]);
          return asked.nextToken ? pageOf([far]) : { items: elsewhere, nextToken: 'more' };
        },
      };
      void search.searchPlaces('coffee');
      await vi.advanceTimersByTimeAsync(900);
      // Six venues have arrived but only four are shown. `5` and `6` are kept for a later page,
      // below the venues of the city.
      expect(await shown(search.places$)).toEqual(['1', '2', '3', '4']);
      isSlow = false;
      for (const expected of [
        ['near', 'near too'],
        ['near', 'near too', '5', '6'],
        ['near', 'near too', '5', '6', 'far'],
      ]) {
        // The marker is read again in each round, as every page brings a new one.
        await search.searchPlaces('coffee', (await firstValueFrom(search.places$))!.nextToken);
        expect(await shown(search.places$)).toEqual(['1', '2', '3', '4', ...expected]);
      }
      expect((await firstValueFrom(search.places$))!.nextToken).toBeNull();
      vi.useRealTimers();
    });

    it('shows the events of the city first, and sorts them by time rather than by title', async () => {
      const inHours = (hours: number) => ({ dateTime: Date.now() + hours * 3_600_000 });
      const brunch = record('brunch', 'Jazz Brunch', 'Johannesburg');
      const [tonight, tomorrow] = [record('tonight', 'Piano', 'Johannesburg'), record('tomorrow', 'Jazz!', 'London')];
      const abroad = record('abroad', 'Jazz Cellar', 'London');
      replies = {
        searchEvents: pageOf([
          { ...abroad, ...inHours(1) },
          { ...tonight, ...inHours(2) },
          { ...tomorrow, ...inHours(30) },
        ]),
        searchRepeatEvents: pageOf([brunch]),
      };
      await search.searchAllEvents('jazz');
      // `Jazz!` equals the term apart from the punctuation, so it comes first despite its city and
      // date. Next are those in Johannesburg, where `Piano` in 2 hours precedes the repeating
      // `Jazz Brunch`. `abroad` begins soonest but is last because of its city.
      expect(await shown(search.events$)).toEqual(['tomorrow', 'tonight', 'brunch', 'abroad']);
    });

    it('shows the events of the city first, and among them those that match more of the words', async () => {
      replies = {
        searchEvents: pageOf([
          record('abroad', 'Quiz Night Live', 'London'),
          record('disco', 'All Night', 'Johannesburg'),
        ]),
        searchRepeatEvents: pageOf([record('quiz', 'Quiz Night at the Pub', 'Johannesburg')]),
      };
      await search.searchAllEvents('quiz night');
      // `quiz` has both words in its title and `disco` only one, so `quiz` leads although it is a
      // repeating event. `abroad` has both words too, but the city counts more.
      expect(await shown(search.events$)).toEqual(['quiz', 'disco', 'abroad']);
    });
  });

  it('puts the artist and the list with the typed name first, wherever the response has them', async () => {
    // The response has the exact reverse of the expected order: the longer word, then the title
    // that starts with the term, then the exact title.
    const jazz = ['Jazzmin', 'Jazz Hands', 'Jazz'].map((title) => ({ id: title, title }));
    replies = { searchArtists: pageOf(jazz), searchPlaceCollections: pageOf(jazz) };
    await search.search('jazz');
    for (const found of [search.artists$, search.lists$])
      expect(await shown<object>(found)).toEqual(['Jazz', 'Jazz Hands', 'Jazzmin']);
  });

  it('finds events until they end, together with those that begin soon', async () => {
    // Only `Date` is faked, so timers inside the search still run. Times without an offset are
    // local time, here as in `Date.parse`.
    vi.useFakeTimers({ now: new Date('2026-05-20T21:10'), toFake: ['Date'] });
    const event = (id: string, start: string, endDate: string) => ({
      id,
      dateTime: Date.parse(start),
      startDate: start,
      endDate,
    });
    const concert = event('concert', '2026-05-20T21:00', '2026-05-20T23:00');
    const festival = event('festival', '2026-05-18T10:00', '2026-05-22T20:00');
    const over = event('over', '2026-05-20T18:00', '2026-05-20T20:00');
    const tomorrow = event('tomorrow', '2026-05-21T20:00', '2026-05-21T22:00');
    const answer = (items: object[]) => Promise.resolve({ data: { searchEvents: { items, nextToken: null } } });
    // The order matters: the service first requests events that have begun, then those ahead. The
    // term is empty, so no additional search for the whole title uses up these replies.
    send
      .mockImplementationOnce(() => answer([over, concert, festival]))
      .mockImplementationOnce(() => answer([tomorrow]));
    replies = { searchRepeatEvents: page([]) };
    await search.searchAllEvents('');
    // Sorted by the distance of the start from now, in either direction: 10 minutes, then 22 hours
    // 50 minutes, then 59 hours 10 minutes. `over` ended at 20:00 and is dropped.
    expect(await shown(search.events$)).toEqual(['concert', 'tomorrow', 'festival']);
    vi.useRealTimers();
  });

  it('keeps the last results when a search fails, except for events', async () => {
    replies = { searchEvents: page(['tonight']), searchRepeatEvents: page([]), searchEntitys: page(['bar']) };
    await search.search('blue');
    replies = {};
    await search.search('sushi');
    expect(await shown(search.places$)).toEqual(['bar']);
    // A failed request for events counts as an empty page, which replaces the old one. For venues
    // the failure itself is passed on, and the old page stays.
    expect(await shown(search.events$)).toEqual([]);
  });

  it('ignores a response that arrives after that of a newer search', async () => {
    let answerFirst!: (page: object) => void;
    // The promise calls its function at once, so `answerFirst` is set before the search starts.
    replies = { searchEntitys: new Promise((resolve) => (answerFirst = resolve)) };
    const first = search.searchPlaces('s');
    replies = { searchEntitys: page(['sushi']) };
    await search.searchPlaces('sushi');
    answerFirst(page(['salad']));
    // Waits until the late response has been processed; otherwise the check could pass too early.
    await first;
    expect(await shown(search.places$)).toEqual(['sushi']);
  });

  it('adds the next pages below the results, until the last page', async () => {
    replies = {
      searchEvents: page(['tonight']),
      searchRepeatEvents: page(['fridays'], 'more events'),
      searchEntitys: page(['bar'], 'more bars'),
      searchArtists: page(['band']),
    };
    await search.search('');
    send.mockClear();
    replies = { searchRepeatEvents: page(['sundays']), searchEntitys: page(['pub']) };
    await search.search('', true);
    expect(await shown(search.places$)).toEqual(['bar', 'pub']);
    expect(await shown(search.events$)).toEqual(['tonight', 'fridays', 'sundays']);
    expect(await shown(search.artists$)).toEqual(['band']);
    // Dated events and artists had no further page, so they send no request. Requests without a
    // token, such as the web search, are left out here.
    expect(variables().flatMap(({ nextToken }) => nextToken ?? [])).toEqual(['more events', 'more bars']);

    send.mockClear();
    await search.search('', true);
    // Only the web search is left, because it has no pages and runs with every search.
    expect(variables()).toEqual([{ query: '' }]);
  });

  it.each([
    ['the results from an object', { statusCode: 200, body: webPlaces }, webPlaces],
    ['the results from JSON text', { statusCode: 200, body: JSON.stringify(webPlaces) }, webPlaces],
    ['no results from a refusal', { statusCode: 403, body: 'Over the limit' }, []],
    ['nothing from invalid JSON', { statusCode: 200, body: 'no JSON' }, null],
  ])('the web search for places reads %s', async (_, answer, found) => {
    replies = { googlePlacesSearch: JSON.stringify(answer) };
    // The returned list is empty both for a refusal and for unreadable JSON. Only the stream tells
    // them apart: it holds an empty list after the first and stays `null` after the second.
    expect(await search.searchFromQuery('paarl')).toEqual(found ?? []);
    expect(await firstValueFrom(search.googlePlaces$)).toEqual(found);
  });

  it.each([
    [null, 'AWS_IAM'],
    [true, 'AMAZON_COGNITO_USER_POOLS'],
  ])('signs requests as a user or as a guest (signed in: %s)', async (authenticated, mode) => {
    TestBed.inject(StoreService).setKey('authenticated', authenticated);
    await search.search('blue');
    // A set with a single member shows that all requests of the search used the same mode.
    expect(new Set(send.mock.calls.map((call) => call[2]))).toEqual(new Set([mode]));
  });

  it('isStale is true in another city until that is searched, and after an hour', async () => {
    const store = TestBed.inject(StoreService);
    const inCity = (title: string, parentCity?: string) => {
      store.setObject('city', { title, parentCity });
      return search.isStale();
    };
    inCity('Cape Town');
    replies = { searchEntitys: page(['bar']) };
    await search.search('blue');
    // `Gardens` counts as its parent city, `Cape Town`, which was searched. The city stays
    // `London` for the search that follows.
    expect([inCity('Gardens', 'Cape Town'), inCity('London')]).toEqual([false, true]);
    replies = {};
    await search.search('');
    // The search in London failed, so the service still regards Cape Town as the city of its
    // results.
    expect([inCity('London'), inCity('Cape Town')]).toEqual([true, false]);
    vi.useFakeTimers({ now: Date.now() + 2 * 3_600_000, toFake: ['Date'] });
    // The active city is Cape Town again, so only the age of 2 hours, above the limit of one,
    // makes the results stale.
    expect(search.isStale()).toBe(true);
    vi.useRealTimers();
  });

  it('remembers the last six results that the user opened', async () => {
    // One at a time, since each call reads the stored list, adds to it and writes it back. Results
    // opened twice are kept twice, so the eight calls push out `1` and `2`.
    for (const id of ['1', '2', '3', '4', '5', '6', '7', '7']) await search.storeSearchQuery({ id }, 'places');
    const recent = await search.recentSearches();
    expect(recent.map(({ id }) => id)).toEqual(['7', '7', '6', '5', '4', '3']);
    expect(recent[0]).toEqual({ id: '7', resultType: 'places' });
  });
});
