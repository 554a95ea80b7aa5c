/*
 * Tests how InfluencerFeedService collects pages of lists and influencers, above all when
 * responses arrive twice, late or in the wrong order. Only the GraphqlClient is faked. Tests
 * either queue a finished answer with `answerNext`, or take a release function from `holdAnswer`
 * and decide themselves when the response arrives. Both must be set up before the request they
 * answer.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { StoreService } from 'app/core/store/store.service';
import { InfluencerFeedService } from './influencer-feed.service';

const page = (ids: string[], nextToken: string | null = null, details: object = {}) => ({
  items: ids.map((id) => ({ id, ...details })),
  nextToken,
});

describe('InfluencerFeedService', () => {
  const send = vi.fn();
  let feed: InfluencerFeedService;
  let store: StoreService;

  const ids = (shown: { items: { id?: string }[] } | null) => shown?.items.map(({ id }) => id);
  // Carries the records under the names of both queries, so the same helper answers requests for
  // lists and for influencers.
  const answer = (records: object) => ({
    data: { listUserListsByIsPublic: records, searchElasticInfluencers: records },
  });
  const answerNext = (records: object) => send.mockResolvedValueOnce(answer(records));
  /** Holds back the next response. Returns the function that sends it. */
  function holdAnswer() {
    // The promise runs its callback at once, so `release` is set before the function returns it;
    // the compiler can't see this, hence the "!".
    let release!: (records: object) => void;
    send.mockReturnValueOnce(new Promise((resolve) => (release = (records) => resolve(answer(records)))));
    return release;
  }

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({ providers: [{ provide: GraphqlClient, useValue: { send } }] });
    feed = TestBed.inject(InfluencerFeedService);
    store = TestBed.inject(StoreService);
  });

  describe('searchLists', () => {
    // With the random number fixed, the shuffled order is predictable. The first page is shuffled
    // for a chosen city and keeps its order around the user. The next page is appended unshuffled
    // in both cases.
    it.each([
      ['around me', ['1', '2', '3']],
      ['Cape Town', ['2', '3', '1']],
    ])('for %s, shows the first page in the order %s, then the next page', async (title, order) => {
      vi.spyOn(Math, 'random').mockReturnValue(0);
      store.setObject('city', { title });
      answerNext(page(['1', '2', '3'], 'more'));
      await feed.searchLists();
      answerNext(page(['4', '5', '6']));
      await feed.searchLists('more');
      expect(ids(feed.lists())).toEqual([...order, '4', '5', '6']);
    });

    it('adds a page only once if two visits request it', async () => {
      const first = [holdAnswer(), holdAnswer()];
      const visits = [feed.searchLists(), feed.searchLists()];
      // Both visits asked for the first page. List 0 arrives first and is stored; list 1 finds
      // lists already there and is dropped.
      first.forEach((release, i) => release(page([`${i}`], 'more')));
      await Promise.all(visits);
      const next = [holdAnswer(), holdAnswer()];
      // Both requests carry the token "more". Once the first response is added, the stored token
      // is null and no longer matches, so the second response is ignored.
      const ends = [feed.searchLists('more'), feed.searchLists('more')];
      next.forEach((release) => release(page(['last'])));
      await Promise.all(ends);
      expect(ids(feed.lists())).toEqual(['0', 'last']);
    });

    // The empty page still has a token, so a single call sends two requests and stores the second
    // page.
    it('loads the next page if all lists of a page were deleted', async () => {
      answerNext(page([], 'more'));
      answerNext(page(['1']));
      await feed.searchLists();
      expect(ids(feed.lists())).toEqual(['1']);
    });
  });

  it('shows the user’s current picture, not the one in the response', async () => {
    const person = { id: 'mila', profilePicture: 'old.jpg' };
    answerNext(page(['1'], null, { userId: 'mila', users: { items: [{ user: person }] } }));
    await feed.searchLists();
    // The influencers need a list here, because those without one are left out when there is no
    // query.
    answerNext(page(['mila', 'ben'], null, { profilePicture: 'old.jpg', lists: { items: [{ id: '1' }] } }));
    await feed.getInfluencers();
    // The user is set only after both responses have been stored. So the new picture must come
    // from the computed signals, not from the loading.
    store.setObject('currentUser', { id: 'mila', profilePicture: 'new.jpg' });
    expect(feed.lists()?.items[0].user?.profilePicture).toBe('new.jpg');
    expect(feed.zelkfluencers()?.items.map(({ profilePicture }) => profilePicture)).toEqual(['new.jpg', 'old.jpg']);
  });

  describe('getInfluencers', () => {
    const withLists = { lists: { items: [{ id: 'list' }] } };

    it('leaves out influencers without lists, except in a search', async () => {
      const found = {
        items: [
          { id: 'ann', ...withLists },
          { id: 'ben', lists: { items: [] } },
        ],
        nextToken: null,
      };
      answerNext(found);
      await feed.getInfluencers();
      answerNext(found);
      await feed.getInfluencers({ query: 'n' });
      expect([ids(feed.zelkfluencers()), ids(feed.found())]).toEqual([['ann'], ['ann', 'ben']]);
    });

    // The token in `found` holds the query along with the page's token. After "ben" fails, it
    // still belongs to "an", so the next page continues that search and is added to its result.
    it('continues the last successful search, not one that has failed since', async () => {
      answerNext(page(['ann'], 'more'));
      await feed.getInfluencers({ query: 'an' });
      send.mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
      vi.spyOn(console, 'error').mockReturnValue();
      expect(await feed.getInfluencers({ query: 'ben' })).toBe('NETWORK');
      answerNext(page(['anna']));
      await feed.getInfluencers(feed.found()!.nextToken!);
      expect(send.mock.lastCall![1]).toMatchObject({ input: { filter: { query: 'an' }, nextToken: 'more' } });
      expect(ids(feed.found())).toEqual(['ann', 'anna']);
    });

    it('ignores the response to an older search or a cleared one', async () => {
      const [older, newer] = [holdAnswer(), holdAnswer()];
      const searches = [feed.getInfluencers({ query: 'a' }), feed.getInfluencers({ query: 'an' })];
      // The newer search is answered first. The older response then arrives last, and must not
      // replace "ann" with "ben".
      newer(page(['ann']));
      older(page(['ben']));
      await Promise.all(searches);
      expect(ids(feed.found())).toEqual(['ann']);

      const late = holdAnswer();
      const search = feed.getInfluencers({ query: 'ann' });
      // Clearing while the request is under way must also discard its response, or the result
      // would reappear after the user has cleared the search.
      feed.clearSearch();
      late(page(['ann']));
      await search;
      expect(feed.found()).toBeNull();
    });
  });
});
