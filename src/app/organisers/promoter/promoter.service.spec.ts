import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { StoreService } from 'app/core/store/store.service';
import { UsageService } from 'app/core/utils/usage.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import { PromoterService } from './promoter.service';

describe('PromoterService', () => {
  const send = vi.fn();
  const addCount = vi.fn();
  const getCategoryImage = (title: string) => `${title}.jpg`;
  let promoters: PromoterService;
  let store: StoreService;

  const answer = (getPublisher: object | null) => ({ data: { getPublisher } });

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: UsageService, useValue: { addCount } },
        { provide: CategoriesService, useValue: { getCategories: async () => undefined, getCategoryImage } },
      ],
    });
    promoters = TestBed.inject(PromoterService);
    store = TestBed.inject(StoreService);
  });

  it('loads a promoter with active reviews only, and counts the visit', async () => {
    const reviews = [{ id: 'a', status: 'ACTIVE' }, { id: 'b', status: 'INACTIVE' }, { id: 'c' }];
    send.mockResolvedValue(answer({ id: 'lights', reviews: { items: reviews, nextToken: null } }));
    await promoters.fetchPromoter('lights');
    expect(store.getObject('currentPromoter')?.reviews?.items).toEqual([reviews[0]]);
    expect(addCount.mock.calls).toEqual([['lights', 'lights', 'PUBLISHER', 'views', 'promoter', 1]]);
  });

  it.each([
    ['doesn’t exist', () => Promise.resolve(answer(null)), null],
    ["can't be loaded", () => Promise.reject({ errors: [{ message: 'Network Error' }] }), 'NETWORK'],
  ])('counts no visit if the promoter %s', async (_, reply, told) => {
    send.mockImplementation(reply);
    expect(await promoters.fetchPromoter('lights')).toBe(told);
    expect(addCount).not.toHaveBeenCalled();
  });

  it.each([
    { name: 'promoterEvents', field: 'events', load: 'getPromoterEvents' },
    { name: 'promoterRepeatEvents', field: 'repeatEvents', load: 'getUpcomingRepeatEvents' },
  ] as const)('fills $name page by page', async ({ name, field, load }) => {
    store.setList(name, { items: [{ id: 'a' }], nextToken: '2nd' });
    send.mockResolvedValue(answer({ [field]: { items: [{ id: 'b' }], nextToken: null } }));
    expect(await promoters[load]('lights', '2nd')).toBeNull();
    expect(store.getList(name)).toMatchObject({ items: [{ id: 'a' }, { id: 'b' }], nextToken: null });
    expect(await promoters[load]('lights')).toBeNull();
    expect(store.getList(name)?.items).toMatchObject([{ id: 'b' }]);
  });

  it('adds the picture of its category to an event without one', async () => {
    const events = { items: [{ id: 'a', categories: ['jazz'] }], nextToken: null };
    send.mockResolvedValue(answer({ id: 'lights', events }));
    await promoters.fetchPromoter('lights');
    const image = expect.stringMatching(/categories\/600\/jazz.jpg$/);
    expect(store.getObject('currentPromoter')?.events?.items).toMatchObject([{ cardImages: [{ image }] }]);
  });
});
