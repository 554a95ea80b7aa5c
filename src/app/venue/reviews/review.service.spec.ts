/*
 * Tests how a review is saved and how the user's own review is found, with mocks for the GraphQL
 * client, the analytics, the error handler, the usage counts and the toasts. The store is the real
 * one, and each test sets the signed-in user in it. The cases cover what is sent and counted for
 * each kind of parent, what happens on a failure, and what happens if a review already exists.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { ErrorHandlerService } from 'app/core/logging/error-handler.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { firstValueFrom } from 'rxjs';
import { ReviewService } from './review.service';

const scores = { food: 5, service: 4, vibe: 5, value: 3, overall: 4 };

describe('ReviewService', () => {
  const send = vi.fn();
  // One mock serves both counting methods, and the arguments show which of them was called.
  const addCount = vi.fn();
  const handleError = vi.fn();
  let reviews: ReviewService;

  beforeEach(() => {
    vi.resetAllMocks();
    // Replaces console.error, so the failures that the tests provoke print nothing.
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
        { provide: ErrorHandlerService, useValue: { handleError } },
        { provide: UsageService, useValue: { addCount, addVenueCount: addCount } },
        { provide: FeedbackService, useValue: { showToast: () => undefined } },
      ],
    });
    reviews = TestBed.inject(ReviewService);
    TestBed.inject(StoreService).setObject('currentUser', { id: '17' });
  });

  // The ids follow from the kind of parent. User 17 and venue 42 give 17-42, while promoter 9
  // gives 17-p-9, so a venue and a promoter with the same id don't collide.
  it.each([
    {
      what: 'a venue',
      parent: { id: '42', publisherId: '9', city: 'Durban' },
      sent: { id: '17-42', entityId: '42', publisherId: '9' },
      counted: [{ id: '42', publisherId: '9', city: 'Durban' }, 'reviews'],
    },
    {
      what: "a venue with its publisher's record",
      parent: { id: '42', publisher: { id: '9' } },
      sent: { id: '17-42', entityId: '42' },
      counted: [{ id: '42', publisherId: '9', publisher: { id: '9' } }, 'reviews'],
    },
    {
      what: 'a venue without a publisher',
      parent: { id: '42' },
      sent: { id: '17-42', entityId: '42' },
      counted: [{ id: '42', publisherId: 'na' }, 'reviews'],
    },
    {
      what: 'a promoter',
      parent: { id: '9', businessName: 'Harbour Lights' },
      sent: { id: '17-p-9', entityId: 'na', publisherId: '9' },
      counted: ['9', '9', 'PUBLISHER', 'reviews', 'promoter', 1],
    },
  ])('sends a review of $what', async ({ parent, sent, counted }) => {
    send.mockResolvedValue({ data: { createReview: { id: sent.id, review: 'Lovely' } } });
    expect(await firstValueFrom(reviews.createReview(parent, 'Lovely', scores))).toBe(true);
    const [, { input }] = send.mock.calls[0];
    // toMatchObject ignores further fields, such as the timestamps, which differ from run to run.
    expect(input).toMatchObject({ ...sent, userId: '17', review: 'Lovely', scores, verified: false });
    expect(addCount.mock.calls).toEqual([counted]);
  });

  it.each([
    ['the backend refuses it', { id: '17' }, 1],
    ['the user is signed out', null, 0],
  ])('reports a failure when %s', async (_, user, requests) => {
    TestBed.inject(StoreService).setObject('currentUser', user);
    send.mockRejectedValue({ errors: [{ message: 'Not allowed' }] });
    expect(await firstValueFrom(reviews.createReview({ id: '42' }, 'Lovely', scores))).toBe(false);
    // Without a user, no request is sent. In both cases, the error is handled once and nothing is
    // counted.
    expect([send, handleError, addCount].map(({ mock }) => mock.calls.length)).toEqual([requests, 1, 0]);
  });

  it.each([
    ['Lovely', true],
    ['An older one', false],
  ])('counts an existing review as saved only if its text is the same: "%s" is stored, %s', async (review, saved) => {
    // Only the first request fails, the one that creates the review. Later requests get the stored
    // review, and its text decides the result.
    send.mockRejectedValueOnce({ errors: [{ message: 'The conditional request failed' }] });
    send.mockResolvedValue({ data: { getReview: { userId: '17', review } } });
    expect(await firstValueFrom(reviews.createReview({ id: '42' }, 'Lovely', scores))).toBe(saved);
  });

  it.each([
    ['ENTITY', '17-42'],
    ['PUBLISHER', '17-p-42'],
  ] as const)("finds the user's own review of the type %s by its id", async (type, id) => {
    // Returns the variables of the query as the review, so the result reveals which id was
    // requested.
    send.mockImplementation((_, variables: { id: string }) => ({ data: { getReview: variables } }));
    const store = TestBed.inject(StoreService);
    store.setObject('currentUser', null);
    // This must not be awaited yet, since the timer that sets the user is started only afterwards.
    const answer = reviews.checkIfUserHasReviewed('42', type);
    // The user's record arrives only after the call, since it is still loading right after the sign-in.
    setTimeout(() => store.setObject('currentUser', { id: '17' }));
    expect(await answer).toEqual({ id });
  });
});
