/*
 * Checks that a reward is paid for once, even if the response is lost, damaged or late, or the app
 * restarts in between. `startApp` replaces the GraphQL client, the usage counter and the toasts,
 * and fills the store. The fake client plays the backend: it records a request with `input` in
 * `paid` and answers it with `answerClaim`, and treats other requests as searches through `held`.
 * Tests set these two, pay or call `isPaid`, and then compare the result with the store lists and
 * the toasts.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { learnTime } from 'app/api/server-clock';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { RewardPaymentsService } from './reward-payments.service';

const reward: SpecialOffer = {
  id: 'song',
  publisherId: 'garden',
  entityId: 'bar',
  entity: { id: 'bar' },
  loyaltyPointsRequired: 120,
};
const business = { id: 'garden', businessName: 'Night Garden', logo: 'garden.png' };
/**
 * Only the card's publisher has `cognitoUsername`. The claimed offer is compared with `business`,
 * so a test fails if this field is copied along.
 */
const publisher = { ...business, cognitoUsername: 'garden-staff' };
const card: LoyaltyCard = { id: 'ann#garden', totalSpendablePoints: 300, publisher };
/**
 * The app takes this as a network failure, so the outcome of a claim stays unknown.
 */
const noAnswer = { errors: [{ message: 'Network Error' }] };
const hour = 3_600_000;

/** The variables of the GraphQL query that searches for claimed rewards. */
interface Search {
  createdAt: { ge: number };
  filter: { offerId: { eq: string } };
}

describe('RewardPaymentsService', () => {
  const showToast = vi.fn<(message: string, options?: object) => void>();
  const clearToast = vi.fn();
  const addRewardCounter = vi.fn();
  /** Returns the backend's response to a claim. If it throws, the claim may have been carried out anyway. */
  let answerClaim: () => unknown;
  /** The inputs of the claims that were sent. */
  let paid: string[];
  /** The user's claims at the backend. By default, a claim is for `reward` and was made just now. */
  let held: ClaimedOffer[];
  let store: StoreService;

  beforeEach(() => {
    // The reset has to come before the `console.error` mock, since it would drop the mocked return
    // value.
    vi.resetAllMocks();
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    [paid, held] = [[], []];
    startApp();
  });

  // Also serves as a restart: the new services start with an empty `heardOf` and fresh lists,
  // while `paid`, `held` and the saved payments remain.
  function startApp(): void {
    const send = async (document: string, { input, ...search }: { input?: string } & Search) => {
      if (!input) return { data: { userClaimedOffersBetweenMonths: { items: find(search) } } };
      // Recorded before the answer is awaited, so a claim counts as sent even if `answerClaim`
      // throws or never resolves.
      paid.push(input);
      return { data: { claimLoyaltyReward: await answerClaim() } };
    };
    TestBed.resetTestingModule().configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: UsageService, useValue: { addRewardCounter } },
        { provide: FeedbackService, useValue: { showToast, clearToast } },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setObject('currentUser', { id: 'ann', cognitoUsername: 'ann-1' });
    store.setList('userOffers', { items: [{ id: 'old' }], nextToken: null });
    store.setList('userLoyalty', { items: [{ id: 'other', totalSpendablePoints: 5 }, card], nextToken: null });
  }

  afterEach(() => vi.useRealTimers());

  // Without `createdAt`, a claim counts as made at `Infinity`, which is later than any earliest
  // time. The status in the filter is ignored here.
  const find = ({ createdAt: { ge: earliest }, filter }: Search) =>
    held.filter(
      ({ offerId = reward.id, createdAt = Infinity }) => offerId === filter.offerId.eq && createdAt! >= earliest,
    );

  async function pay(wanted = reward): Promise<boolean> {
    // Not awaited yet: retries and the time limit run on the fake clock, so the promise might
    // never settle before the timers are run.
    const paying = TestBed.inject(RewardPaymentsService).pay(card, wanted);
    await vi.runAllTimersAsync();
    return paying;
  }

  const claims = () => store.getList('userOffers')!.items.map(({ id }) => id);
  const points = () => store.getList('userLoyalty')!.items.map(({ totalSpendablePoints }) => totalSpendablePoints);
  const failWith = (failure: unknown) => () => {
    throw failure;
  };

  // The first two responses contain the claim. The others force a search, in which `old` has to be
  // passed over because it was listed before the payment.
  it.each<{ name: string; answer: () => unknown; isHeld?: boolean }>([
    { name: 'JSON text', answer: () => '{"statusCode":200,"body":"{\\"id\\":\\"new\\"}"}' },
    { name: 'an object', answer: () => ({ statusCode: 200, body: { id: 'new' } }) },
    { name: 'lost', answer: failWith(noAnswer), isHeld: true },
    { name: 'incomplete', answer: () => '{"statusCode":200,"bo', isHeld: true },
    { name: 'without a claim', answer: () => '{"statusCode":200}', isHeld: true },
  ])('pays once if the response is $name', async ({ answer, isHeld }) => {
    answerClaim = answer;
    if (isHeld) held = [{ id: 'old' }, { id: 'new' }];
    const claimed = { id: 'new', offer: reward, entity: reward.entity, publisher: business };
    expect(await pay()).toBe(true);
    expect(paid).toHaveLength(1);
    expect(store.getList('userOffers')!.items).toEqual([claimed, { id: 'old' }]);
    // 300 points minus 120 leaves 180. The other card keeps its 5.
    expect(points()).toEqual([5, 180]);
    expect([addRewardCounter, showToast].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
  });

  // The known ids are collected before sending, so `new` is still recognized although the reloaded
  // list has it. The points come from the card passed to `pay`: subtracting from the reloaded 180
  // would give 60.
  it('finds the claim after a lost response, even if the lists were reloaded meanwhile', async () => {
    answerClaim = () => {
      held = [{ id: 'new' }];
      store.setList('userOffers', { items: [{ id: 'new' }, { id: 'old' }], nextToken: null });
      store.setList('userLoyalty', { items: [{ ...card, totalSpendablePoints: 180 }], nextToken: null });
      throw noAnswer;
    };
    expect(await pay()).toBe(true);
    expect([claims(), points()]).toEqual([['new', 'old'], [180]]);
  });

  it('does not mistake an earlier claim for one that never arrived', async () => {
    answerClaim = () => ({ statusCode: 200, body: { id: 'first' } });
    await pay();
    // With the list gone, only `heardOf` still knows `first`.
    store.setList('userOffers', null);
    [answerClaim, held] = [failWith(noAnswer), [{ id: 'first' }]];
    expect(await pay()).toBe(false);
    // A toast without a duration stays until it is tapped.
    expect(showToast.mock.calls).toEqual([
      [
        "We couldn't confirm that your reward was claimed. Please check your offers before you try again.",
        { route: ['tabs/tabs/account/offers'], about: 'reward' },
      ],
    ]);
  });

  it('does not pay again if the last claim turns out to be successful later', async () => {
    answerClaim = failWith(noAnswer);
    await pay();
    // Restart the app. It has to remember the payment nevertheless.
    startApp();
    const payments = TestBed.inject(RewardPaymentsService);
    expect(await payments.isPaid(card, reward)).toBe(false);
    held = [{ id: 'late' }];
    // Payments are saved by card and reward, so another card with the same reward has none to
    // check.
    expect(await payments.isPaid({ ...card, id: 'bob#garden' }, reward)).toBe(false);
    expect(await payments.isPaid(card, reward)).toBe(true);
    expect(claims()).toEqual(['late', 'old']);
    expect(clearToast).toHaveBeenCalledWith('reward');
    // The outcome of the first payment is known now. If the user claims the reward again, that is a second payment.
    expect(await payments.isPaid(card, reward)).toBe(false);

    await pay();
    held = [{ id: 'known for long' }];
    // At least 60 minutes have now passed since the payment, and only a shorter time counts as
    // recent. So the unknown claim isn't even searched for.
    vi.advanceTimersByTime(hour);
    expect(await payments.isPaid(card, reward)).toBe(false);
  });

  it('does not pay again if the app was closed during the claim', async () => {
    answerClaim = () => new Promise(() => undefined);
    // This promise never settles, so it can't be awaited. The test relies on the payment being
    // saved before the response arrives.
    void TestBed.inject(RewardPaymentsService).pay(card, reward);
    startApp();
    const payments = TestBed.inject(RewardPaymentsService);
    const search = vi.spyOn(TestBed.inject(GraphqlClient), 'send').mockRejectedValue(noAnswer);
    // A failed search must not be reported as false, because the outcome is still unknown. The
    // payment stays saved for the next checks, also after one that finds only the claim for
    // another reward.
    expect(await payments.isPaid(card, reward)).toBe('NETWORK');
    search.mockRestore();
    held = [{ id: 'cake', offerId: 'cake' }];
    expect(await payments.isPaid(card, reward)).toBe(false);
    held = [{ id: 'cake', offerId: 'cake' }, { id: 'new' }];
    expect(await payments.isPaid(card, reward)).toBe(true);
  });

  // The claim is dated by the server's time. Counted from the phone's time, the search would start
  // two hours minus ten minutes, so 110 minutes, after the claim was made, and miss it.
  it('finds the claim even if the phone’s clock is two hours ahead', async () => {
    const time = Date.now() - 2 * hour;
    learnTime(new Date(time).toUTCString());
    answerClaim = () => {
      held = [{ id: 'new', createdAt: time }];
      throw noAnswer;
    };
    expect(await pay()).toBe(true);
    // Reset the server's clock, which other tests share.
    vi.setSystemTime('1960-01-01T00:00:01Z');
    learnTime('1960-01-01');
  });

  it.each([
    { name: "the backend's reason", body: 'You need 20 more points.', says: 'You need 20 more points.' },
    {
      name: 'a general message if there is no reason',
      body: undefined,
      says: 'An unknown error occurred. Please contact us for help.',
    },
  ])('keeps the points if the claim is refused, and shows $name', async ({ body, says }) => {
    // `JSON.stringify` leaves out an undefined `body`, so the second case is a response with only
    // a status code.
    answerClaim = () => JSON.stringify({ statusCode: 400, body });
    expect(await pay()).toBe(false);
    expect(showToast.mock.calls).toEqual([[says, { duration: 3000 }]]);
    expect([claims(), points()]).toEqual([['old'], [5, 300]]);
  });

  // A status from 400 to 499 is a refusal, so the saved payment is forgotten and a later claim
  // isn't linked to it. After a 500, the points may have been spent, so the payment stays saved
  // and `isPaid` finds the claim.
  it.each([
    { statusCode: 400, isFound: false },
    { statusCode: 500, isFound: true },
  ])(
    'after status $statusCode, counts a claim that appears later as paid: $isFound',
    async ({ statusCode, isFound }) => {
      answerClaim = () => ({ statusCode });
      await pay();
      held = [{ id: 'new' }];
      expect(await TestBed.inject(RewardPaymentsService).isPaid(card, reward)).toBe(isFound);
    },
  );

  it('sends the claim in the format that the backend expects', async () => {
    answerClaim = () => ({ statusCode: 200, body: { id: 'new' } });
    const free: SpecialOffer = { id: 'song', rewardType: 'Bookable Reward' };
    await pay(free);
    // Compared as text, so the order of the fields counts too. `points` is absent because the
    // reward has no price, and `publisherId` is null because it's taken from the reward, not from
    // the card.
    expect(paid).toEqual([
      '{"publisherId":null,"rewardId":"song","entityId":null,"owners":["ann-1","garden-staff"],"env":"dev",' +
        '"rewardType":"Bookable Reward","user":{"id":"ann","cognitoUsername":"ann-1"}}',
    ]);
  });
});
