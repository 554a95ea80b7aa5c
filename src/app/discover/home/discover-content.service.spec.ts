/*
 * Runs the service with the injected store and mocked requests, and checks which posts and topics
 * end up in the store's lists. The cases cover late answers, failures, retries, and the visit
 * saved in the preferences for the next start. A load doesn't wait for impressions to be counted
 * or for the visit to be saved, so the tests wait for these separately.
 */
import { TestBed } from '@angular/core/testing';
import { ErrorType } from 'app/api/error-type';
import { preferences } from 'app/core/device/preferences';
import { afterFirstContent, firstContentShown } from 'app/core/first-content';
import { StoreService } from 'app/core/store/store.service';
import { PlacesService } from 'app/search/places/places.service';
import { DiscoverService } from '../data/discover.service';
import { TopicsService } from '../data/topics.service';
import { DiscoverContentService } from './discover-content.service';

const list = (...ids: string[]) => ({ items: ids.map((id) => ({ id })), nextToken: null });
const capeTown = { title: 'Cape Town' };
const durban = { title: 'Durban' };

describe('DiscoverContentService', () => {
  const getPodcasts = vi.fn();
  const searchPromotedPosts = vi.fn();
  const getVenueTopicResults = vi.fn();
  const fetchVenueCategoryTopics = vi.fn();
  const addFeaturedImpressions = vi.fn();
  const addPlacesImpressions = vi.fn();
  let store: StoreService;
  let content: DiscoverContentService;

  // Gives the ids of the posts, then those of the topics. Undefined means that a list hasn't been
  // filled for the city, whereas an empty array means that it has loaded without entries.
  const shown = () =>
    (['featured', 'venueCategoryTopics'] as const).map((name) => store.getList(name)?.items.map(({ id }) => id));

  beforeAll(firstContentShown);
  // The service counts impressions only after the first content is shown.
  afterEach(afterFirstContent);

  beforeEach(() => {
    vi.resetAllMocks();
    getPodcasts.mockResolvedValue(true);
    // Finds something for each topic, but without a venue, so there are no places whose
    // impressions would count.
    getVenueTopicResults.mockImplementation((topics: object[]) =>
      Promise.resolve(topics.map((topic) => ({ topic, images: [] }))),
    );
    TestBed.configureTestingModule({
      providers: [
        {
          provide: DiscoverService,
          useValue: { getPodcasts, searchPromotedPosts, getVenueTopicResults, addFeaturedImpressions },
        },
        { provide: TopicsService, useValue: { fetchVenueCategoryTopics } },
        { provide: PlacesService, useValue: { addPlacesImpressions } },
      ],
    });
    store = TestBed.inject(StoreService);
    content = TestBed.inject(DiscoverContentService);
    // Writes the topics to the store as well as returning them. The service replaces that list
    // only once a topic has a finding, so if all requests fail, what this mock wrote stays
    // visible.
    fetchVenueCategoryTopics.mockImplementation(() =>
      Promise.resolve(store.setList('venueCategoryTopics', list('coffee'))),
    );
  });

  it('shows the content of the last chosen city, even if an earlier response comes later', async () => {
    let answerLate = (_: object) => {};
    // Keeps the first load waiting until `answerLate` is called, which happens after the load for
    // Durban has finished.
    searchPromotedPosts.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)));
    const first = content.generateDiscoverPageContent(capeTown);
    searchPromotedPosts.mockResolvedValue(list('surf'));
    expect(await content.generateDiscoverPageContent(durban)).toBe(true);
    answerLate(list('mountain'));
    // By now another reading has replaced the one for Cape Town, so its late posts are neither
    // stored nor counted as impressions.
    expect(await first).toBeUndefined();
    expect(shown()).toEqual([['surf'], ['coffee']]);
    await vi.waitFor(() => expect(addFeaturedImpressions).toHaveBeenCalledTimes(1));
  });

  // Another city sets the lists to null and forgets the received posts, so an empty response gives
  // an empty list and a failure leaves null. In the same city, an empty response shows the
  // received posts again, and a failure doesn't touch the list.
  it.each([
    ['an empty response for another city', list(), durban, []],
    ['a network failure in another city', ErrorType.NETWORK, durban, undefined],
    ['an empty response for the same city', list(), capeTown, ['mountain']],
    ['an error in the same city', ErrorType.ERROR, capeTown, ['mountain']],
  ])('keeps old posts only if the city is the same: %s', async (_, answer, city, posts) => {
    searchPromotedPosts.mockResolvedValueOnce(list('mountain')).mockResolvedValue(answer);
    await content.generateDiscoverPageContent(capeTown);
    expect(await content.generateDiscoverPageContent(city)).toBe(
      answer !== ErrorType.NETWORK && answer !== ErrorType.ERROR,
    );
    expect(shown()[0]).toEqual(posts);
  });

  it('leaves out topics without a result, but keeps all of them if every request fails', async () => {
    fetchVenueCategoryTopics.mockImplementation(() =>
      Promise.resolve(store.setList('venueCategoryTopics', list('coffee', 'beach'))),
    );
    searchPromotedPosts.mockResolvedValue(list());
    // Both requests fail, so there are no findings and the list stays as the fetch wrote it.
    getVenueTopicResults.mockResolvedValueOnce([ErrorType.NETWORK, ErrorType.NETWORK]);
    expect(await content.generateDiscoverPageContent(durban)).toBe(false);
    expect(shown()[1]).toEqual(['coffee', 'beach']);
    // Null means that nothing was found, which isn't a failure. So beach disappears from the list,
    // yet the load counts as complete.
    getVenueTopicResults.mockResolvedValueOnce([{ topic: { id: 'coffee' }, images: [] }, null]);
    expect(await content.generateDiscoverPageContent(durban)).toBe(true);
    expect(shown()[1]).toEqual(['coffee']);
  });

  it('retries only the requests that have failed, and counts each impression once', async () => {
    const topics = list('coffee', 'beach');
    const found = (id: string) => ({ topic: { id }, images: [], venue: { id: `${id} bar` } });
    getPodcasts.mockResolvedValueOnce(false);
    // After the null answer the service still sets an empty list of topics, because the posts wait
    // until that list is no longer null.
    fetchVenueCategoryTopics.mockResolvedValueOnce(null).mockResolvedValue(topics);
    searchPromotedPosts.mockResolvedValue(list('surf'));
    getVenueTopicResults.mockResolvedValueOnce([ErrorType.ERROR, found('beach')]).mockResolvedValue([found('coffee')]);
    const rounds = [];
    // The first round begins a load and gets only the posts. The second gets the podcasts, the
    // topics and the finding for beach, the third asks for coffee alone, and the fourth has
    // nothing left to retry.
    for (const again of [false, true, true, true]) {
      const isComplete = await content.generateDiscoverPageContent(durban, again);
      rounds.push([isComplete, ...shown()]);
    }
    expect(rounds).toEqual([
      [false, ['surf'], []],
      [false, ['surf'], ['beach']],
      [true, ['surf'], ['coffee', 'beach']],
      [undefined, ['surf'], ['coffee', 'beach']],
    ]);
    const asked = [getPodcasts, searchPromotedPosts, fetchVenueCategoryTopics, getVenueTopicResults];
    // The topics are fetched twice because the first answer was null. Once loaded they are kept,
    // so the third round only repeats the search.
    expect(asked.map(({ mock }) => mock.calls.length)).toEqual([2, 1, 2, 2]);
    expect(getVenueTopicResults).toHaveBeenLastCalledWith([{ id: 'coffee' }]);
    const counted = (count: typeof addPlacesImpressions) =>
      count.mock.calls.flatMap(([records]) => (records as { id: string }[]).map(({ id }) => id));
    // The order follows the rounds, not the list: beach was found one round before coffee.
    await vi.waitFor(() => expect(counted(addPlacesImpressions)).toEqual(['beach bar', 'coffee bar']));
    expect(counted(addFeaturedImpressions)).toEqual(['surf']);
  });

  it('shows the same content at the next start, if the city is the same', async () => {
    searchPromotedPosts.mockResolvedValue(list('surf'));
    await content.generateDiscoverPageContent(durban);
    // The load doesn't wait for the visit to be saved, so the test has to.
    await vi.waitFor(async () => expect(await preferences.get('last-discover-visit')).toBeTruthy());
    for (const [city, posts] of [
      [capeTown, undefined],
      [durban, ['surf']],
    ] as const) {
      // `showLastVisit` does nothing while the store has posts, so they are cleared to imitate a
      // new start.
      store.setList('featured', null);
      store.setObject('lastMainCitySelected', city);
      await content.showLastVisit();
      expect(shown()[0]).toEqual(posts);
    }
  });

  it('keeps the content saved before for the next start, if all topics fail to load', async () => {
    const visit = { city: durban, posts: [], topics: list('coffee', 'beach').items };
    await preferences.setJson('last-discover-visit', visit);
    searchPromotedPosts.mockResolvedValue(list('mountain'));
    fetchVenueCategoryTopics.mockResolvedValue(list('coffee'));
    // Without any finding, `saveForNextStart` returns before it writes, so the visit to Durban
    // isn't replaced.
    getVenueTopicResults.mockResolvedValue([ErrorType.NETWORK]);
    await content.generateDiscoverPageContent(capeTown);
    // A visit is written only after the first content, so checking earlier could miss an unwanted
    // write.
    await afterFirstContent();
    expect(await preferences.getJson('last-discover-visit')).toEqual(visit);
  });

  // Saved posts don't count as received in this run, so an empty response clears them, and its
  // empty array is saved too. After a failure, the reading has no posts, so nothing is saved and
  // the list stays.
  it.each([
    ['keeps the saved posts, also for the next start, if the request fails', ErrorType.ERROR, ['surf'], ['surf']],
    ['removes the saved posts, also for the next start, if the response is empty', list(), [], []],
  ])('%s', async (_, answer, now, next) => {
    const visit = { city: durban, posts: list('surf').items, topics: [] };
    await preferences.setJson('last-discover-visit', visit);
    store.setObject('lastMainCitySelected', durban);
    await content.showLastVisit();
    searchPromotedPosts.mockResolvedValue(answer);
    await content.generateDiscoverPageContent(durban);
    expect(shown()[0]).toEqual(now);
    const kept = async () =>
      (await preferences.getJson<typeof visit>('last-discover-visit'))?.posts.map(({ id }) => id);
    await vi.waitFor(async () => expect(await kept()).toEqual(next));
  });
});
