/*
 * Checks how the service turns a backend response into the page that the list shows, with a mocked
 * GraphQL client. Each test queues one response and compares the resulting items, token and
 * parent.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Review } from 'app/api/models/review';
import { ReviewListService } from './review-list.service';

const reviews = (count: number): Review[] =>
  Array.from({ length: count }, (_, i) => ({ id: `${i}`, status: 'ACTIVE' }));

describe('ReviewListService', () => {
  const send = vi.fn();

  function fetchReviews(venue: object | null) {
    send.mockResolvedValueOnce({ data: { getEntity: venue } });
    return TestBed.inject(ReviewListService).fetchReviews('42', 'ENTITY');
  }

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({ providers: [{ provide: GraphqlClient, useValue: { send } }] });
  });

  it('leaves out deleted reviews, but counts them to find out whether another page follows', async () => {
    const takenDown = [
      { id: 'x', status: 'DELETED' },
      { id: 'y', status: 'INACTIVE' },
    ];
    // 13 active and 2 hidden reviews make 15, which is a full page, so the token is kept although
    // only 13 are returned.
    const full = { reviews: { items: [...reviews(13), ...takenDown], nextToken: 'more' } };
    expect(await fetchReviews(full)).toMatchObject({ items: reviews(13), nextToken: 'more' });
    // Only 3 of 15 possible reviews arrive, so the token is dropped even though the response
    // contains one.
    const last = { reviews: { items: reviews(3), nextToken: 'even more' } };
    expect(await fetchReviews(last)).toMatchObject({ items: reviews(3), nextToken: null });
  });

  it("returns an empty page if the venue doesn't exist", async () => {
    expect(await fetchReviews(null)).toEqual({ items: [], nextToken: null, parent: null });
  });
});
