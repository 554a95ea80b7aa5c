import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { StoreService } from 'app/core/store/store.service';
import { UsageService } from 'app/core/utils/usage.service';
import { InfluencerService } from './influencer.service';

const send = vi.fn();
const addVenueCount = vi.fn();
let influencers: InfluencerService;

const place = (id: string) => ({ id, entity: { id, title: id } });
const list = (id: string, ...places: object[]) => ({ id, collectionLink: { items: places, nextToken: null } });

beforeEach(() => {
  vi.resetAllMocks();
  TestBed.configureTestingModule({
    providers: [
      { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
      { provide: UsageService, useValue: { addVenueCount } },
      { provide: GraphqlClient, useValue: { send } },
    ],
  });
  influencers = TestBed.inject(InfluencerService);
  TestBed.inject(StoreService).setKey('authenticated', false);
});

it('leaves out an influencer’s lists without places', async () => {
  const items = [list('bars', place('1')), list('empty')];
  send.mockResolvedValueOnce({ data: { searchPlaceCollections: { items, nextToken: '2' } } });
  const page = await influencers.getUserLists('mila');
  expect(page).toEqual({ items: [expect.objectContaining({ id: 'bars', venueCount: 1 })], nextToken: '2' });
});

it.each([
  { found: list('bars', place('1'), { id: 'gone', entity: null }, place('2')), title: 'bars', counted: 4 },
  { found: { ...list('bars', place('1')), status: 'DELETED' }, title: null, counted: 0 },
  { found: null, title: null, counted: 0 },
])('of a list that is $found, $counted views of places count', async ({ found, title, counted }) => {
  send.mockResolvedValueOnce({ data: { getPlaceCollection: found } });
  expect(await influencers.getListById('bars')).toEqual(title && expect.objectContaining({ id: title }));
  expect(addVenueCount).toHaveBeenCalledTimes(counted);
});
