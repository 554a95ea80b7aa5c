import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Review } from 'app/api/models/review';
import { ReviewListService } from './review-list.service';

const reviews = (count: number, first = 0): Review[] =>
  Array.from({ length: count }, (_, i) => ({ id: `${first + i}`, status: 'ACTIVE' }));

describe('the list of reviews', () => {
  const send = vi.fn();
  let list: ReviewListService;

  const answer = (items: Review[], nextToken: string | null) =>
    send.mockResolvedValueOnce({ data: { getEntity: { id: '42', reviews: { items, nextToken } } } });
  const tokens = () => send.mock.calls.map(([, { nextToken }]) => nextToken);

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({ providers: [ReviewListService, { provide: GraphqlClient, useValue: { send } }] });
    list = TestBed.inject(ReviewListService);
  });

  it('leaves out what was taken down, and still knows a full page', async () => {
    answer([...reviews(13), { id: 'x', status: 'DELETED' }, { id: 'y', status: 'INACTIVE' }], 'more');
    answer(reviews(3, 13), 'even more');
    await list.fetchReviews('42', 'ENTITY');
    expect([list.reviews()?.length, list.nextToken()]).toEqual([13, 'more']);
    await list.fetchReviews('42', 'ENTITY', true);
    expect([list.reviews()?.length, list.nextToken()]).toEqual([16, null]);
  });

  it('goes on after a failure where it stopped', async () => {
    answer(reviews(15), 'more');
    await list.fetchReviews('42', 'ENTITY');
    send.mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
    await list.fetchReviews('42', 'ENTITY', true);
    expect([list.reviews()?.length, list.failure()]).toEqual([15, 'NETWORK']);
    answer(reviews(1, 15), null);
    await list.fetchReviews('42', 'ENTITY', true);
    expect([list.reviews()?.length, list.failure()]).toEqual([16, null]);
    expect(tokens()).toEqual([null, 'more', 'more']);
  });

  it('adds a page once, however often it is asked for, and forgets it when the list starts over', async () => {
    answer(reviews(15), 'more');
    await list.fetchReviews('42', 'ENTITY');
    answer(reviews(15, 15), 'last');
    await Promise.all([list.fetchReviews('42', 'ENTITY', true), list.fetchReviews('42', 'ENTITY', true)]);
    expect(list.reviews()?.length).toBe(30);
    answer(reviews(1, 30), null);
    answer(reviews(15), 'more');
    await Promise.all([list.fetchReviews('42', 'ENTITY', true), list.fetchReviews('42', 'ENTITY')]);
    expect([list.reviews()?.length, list.nextToken()]).toEqual([15, 'more']);
  });

  it('is empty where there is no such venue', async () => {
    send.mockResolvedValueOnce({ data: { getEntity: null } });
    await list.fetchReviews('42', 'ENTITY');
    expect([list.reviews(), list.parent()]).toEqual([[], null]);
  });
});
