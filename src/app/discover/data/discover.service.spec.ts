/*
 * Tests how DiscoverService widens a search that finds nothing, shares requests and remembers what
 * it has loaded. The GraphQL client is a fake whose answers are queued in the order of the
 * expected requests, and the store is real. The tests then compare the results with the filters or
 * the number of requests sent.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { StoreService } from 'app/core/store/store.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import { DiscoverService } from './discover.service';

const send = vi.fn();
/**
 * The filters of the requests so far, oldest first, which shows how a second search differs from
 * the first.
 */
const filters = () => send.mock.calls.map(([, variables]) => (variables as { filter: object }).filter);
const status = { eq: 'ACTIVE' };
let store: StoreService;
let discover: DiscoverService;

beforeEach(() => {
  // `send` is shared by the tests, so an unused queued answer would otherwise reach the next one.
  vi.resetAllMocks();
  TestBed.configureTestingModule({
    providers: [
      { provide: GraphqlClient, useValue: { send } },
      { provide: CategoriesService, useValue: {} },
    ],
  });
  store = TestBed.inject(StoreService);
  store.setKey('authenticated', false);
  discover = TestBed.inject(DiscoverService);
});

it('shows the posts of the whole city if an area has none', async () => {
  const posts = [{ id: 'post', entity: { id: 'bar' } }];
  send.mockResolvedValueOnce({ data: { searchFeaturedPlaces: { items: [] } } });
  send.mockResolvedValueOnce({ data: { searchFeaturedPlaces: { items: posts } } });
  const answer = await discover.searchPromotedPosts({ title: 'Gardens', parentCity: 'Cape Town' });
  expect(answer).toMatchObject({ items: posts });
  // The second request drops the area and searches its `parentCity` instead.
  expect(filters()).toEqual([{ area: { eq: 'Gardens' } }, { city: { eq: 'Cape Town' } }]);
});

it('finds any venue in the city if the category has none there', async () => {
  // The title isn't a city's name here, so the filter must take 'Durban' from `nearestCity`.
  store.setObject('city', { title: 'around me', location: { lat: 0, lon: 0 }, nearestCity: 'Durban' });
  send.mockResolvedValueOnce({ data: { searchEntitys: { items: [] } } });
  send.mockResolvedValueOnce({ data: { searchEntitys: { items: [{ id: 'bar' }] } } });
  expect(await discover.randomSearch('Wine Farms')).toEqual([{ id: 'bar' }]);
  const inDurban = { status, city: { eq: 'Durban' } };
  // The second search keeps the status and the city, and gives up only the category.
  expect(filters()).toEqual([{ ...inDurban, categories: { match: 'Wine Farms' } }, inDurban]);
});

it('sends only one request for topics with the same search', async () => {
  store.setObject('city', { title: 'around me', location: { lat: 0, lon: 0 } });
  send.mockResolvedValue({ data: { searchElasticPlaces: { items: [{ id: 'bar', images: ['bar.jpg'] }] } } });
  const findings = await discover.getVenueTopicResults([{ id: 'new' }, { id: 'best' }, { id: 'wine', tag: 'Wine' }]);
  expect(findings).toMatchObject([{ venue: { id: 'bar' } }, { venue: { id: 'bar' } }, { venue: { id: 'bar' } }]);
  // 'new' and 'best' share one request, and 'wine' needs its own because of its tag: three
  // findings from two requests.
  expect(send).toHaveBeenCalledTimes(2);
});

it('loads the podcasts again after a failure, but not after a success', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  send.mockRejectedValueOnce({ errors: [{ message: 'Internal failure' }] });
  send.mockResolvedValue({ data: { listPodcastsByStatus: { items: [{ id: 'picks', list: { id: 'bars' } }] } } });
  expect(await discover.getPodcasts()).toBe(false);
  // The failure leaves no list behind.
  expect(store.getList('podcasts')).toBeNull();
  // The calls run one after the other, so the second starts when the podcasts are already loaded.
  expect([await discover.getPodcasts(), await discover.getPodcasts()]).toEqual([true, true]);
  expect(store.getList('podcasts')?.items).toHaveLength(1);
  // One failed and one successful request, although `getPodcasts` was called three times.
  expect(send).toHaveBeenCalledTimes(2);
});
