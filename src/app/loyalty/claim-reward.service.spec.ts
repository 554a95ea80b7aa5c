/*
 * Tests when a claim pays for a reward, at which price, and what the user is told. Each test sets
 * the card that the fake loyalty service returns, claims the reward as the user saw it, and then
 * reads the calls of the fake `pay`. Services that are not replaced in the test bed, such as the
 * one that tracks a claim's progress, run for real, so the tests also cover the time limit and the
 * retries. Many cases use fake time, because pauses and time limits decide their results.
 */
import { TestBed } from '@angular/core/testing';
import type { ErrorType } from 'app/api/error-type';
import { GraphqlClient } from 'app/api/graphql-client';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { SpecialOffer } from 'app/api/models/offer';
import { NetworkService } from 'app/core/network/network.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ClaimRewardService } from './claim-reward.service';
import { LoyaltyService } from './loyalty.service';
import { RewardPaymentsService } from './reward-payments.service';

const seen: SpecialOffer = { id: 'song', title: 'A song', loyaltyPointsRequired: 120 };
const gold = { title: 'Gold', pointsRequired: 500 };

/**
 * Builds the latest card. `changes` are laid over the reward that the user saw, and null gives a
 * card without rewards. With the default 1000 points, a price raised to 1200 leaves 200 points to
 * go.
 */
function cardWith(changes: SpecialOffer | null, totalSpendablePoints = 1000): LoyaltyCard {
  const items = changes ? [{ ...seen, ...changes }] : [];
  const publisher = { config: { loyaltyConfig: { tiers: [gold] } } };
  return { id: 'ann#garden', totalPoints: 300, totalSpendablePoints, rewards: { items, nextToken: null }, publisher };
}

describe('ClaimRewardService', () => {
  const showToast = vi.fn<(message: string) => void>();
  const presentYesNoAlert = vi.fn<(title: string, question: string) => Promise<boolean>>();
  const fetchLoyaltyCard = vi.fn();
  const pay = vi.fn<(card: LoyaltyCard, reward: SpecialOffer) => Promise<boolean>>();
  const isPaid = vi.fn();
  /** The backend's responses by the id of a venue. */
  let venues: Record<string, unknown>;
  let claims: ClaimRewardService;

  beforeEach(() => {
    // Also drops return values that an earlier test queued, so the two defaults below must be set
    // after it.
    vi.resetAllMocks();
    pay.mockResolvedValue(true);
    isPaid.mockResolvedValue(false);
    const readVenue = async (_: string, { id }: { id: string }) => {
      // Awaiting the entry lets a test store a plain venue, null, or a promise that never settles.
      // An `Error` is stored as a value and thrown only when that venue is read.
      const venue = await venues[id];
      if (venue instanceof Error) throw venue;
      return { data: { getEntity: venue } };
    };
    // Runs the work directly, without a loading overlay.
    const whileLoading = (_: string, work: () => unknown) => work();
    TestBed.configureTestingModule({
      providers: [
        { provide: FeedbackService, useValue: { showToast, presentYesNoAlert, whileLoading } },
        { provide: GraphqlClient, useValue: { send: readVenue } },
        { provide: LoyaltyService, useValue: { fetchLoyaltyCard } },
        { provide: NetworkService, useValue: { checkOnline: async () => true } },
        { provide: RewardPaymentsService, useValue: { pay, isPaid } },
      ],
    });
    claims = TestBed.inject(ClaimRewardService);
  });

  // The price in each payment, in order. An empty list proves that nothing was paid, and a number
  // shows whether the old or the latest version of the reward was used.
  const prices = () => pay.mock.calls.map(([, reward]) => reward.loyaltyPointsRequired);

  it.each<{ what: string; card: LoyaltyCard | ErrorType | null; says: string }>([
    { what: 'was withdrawn', card: cardWith(null), says: 'This offer is no longer available!' },
    { what: 'was removed with its card', card: null, says: 'This offer is no longer available!' },
    { what: 'has ended', card: cardWith({ endDate: '2015-06-15' }), says: 'This offer is no longer available!' },
    { what: 'was postponed', card: cardWith({ dateAvailable: '2099-01-01' }), says: 'Available from January 1, 2099' },
    {
      what: 'now requires a tier',
      card: cardWith({ totalLoyaltyPointsRequiredForAccess: 500 }),
      says: 'For Gold members',
    },
    { what: 'has become too expensive', card: cardWith({ loyaltyPointsRequired: 1200 }), says: '200 points to go' },
    { what: 'costs more points than are left', card: cardWith({}, 100), says: '20 points to go' },
    { what: 'fails to load', card: 'ERROR', says: "We couldn't claim this offer. Try again shortly." },
  ])('does not pay if the reward $what', async ({ card, says }) => {
    fetchLoyaltyCard.mockResolvedValue(card);
    expect(await claims.redeemReward('ann#garden', seen)).toBe(false);
    // Compares the whole list, so a second message would fail the test too.
    expect(showToast.mock.calls.map(([message]) => message)).toEqual([says]);
    expect(prices()).toEqual([]);
  });

  // `slow` never settles: a claim that waited for this venue without a limit would hang.
  const [there, slow] = [{ status: 'ACTIVE' }, new Promise(() => undefined)];

  // `hall` is deleted unless a case sets it, so `bar: null` alone leaves the opened reward without
  // venues. `nowAt` lists the venues of the latest version; without it they are the same as
  // before. `waits` is the time in milliseconds that may pass before the payment is expected.
  it.each<{ what: string; bar: unknown; hall?: unknown; nowAt?: string[]; waits?: number; pays: boolean }>([
    { what: 'has lost all its venues', bar: null, pays: false },
    { what: 'has kept one of its venues', bar: there, hall: slow, pays: true },
    { what: 'has a venue that fails to load', bar: new Error('Broken'), pays: true },
    { what: 'has a venue that loads slowly', bar: slow, waits: 2000, pays: true },
    { what: 'has one more venue', bar: null, nowAt: ['bar', 'hall', 'café'], pays: true },
    { what: 'can be used everywhere now', bar: null, nowAt: [], pays: true },
  ])(
    'if the reward $what, pays for it: $pays',
    async ({ bar, hall = { status: 'DELETED' }, nowAt, waits = 0, pays }) => {
      vi.useFakeTimers();
      vi.spyOn(console, 'error').mockReturnValue();
      venues = { bar, hall, café: there };
      const availableEntities = ['bar', 'hall'];
      fetchLoyaltyCard.mockResolvedValue(cardWith({ availableEntities: nowAt ?? availableEntities }));
      const claiming = claims.redeemReward('ann#garden', { ...seen, availableEntities });
      // Advancing by 0 still lets pending promises continue. The cases without `waits` therefore
      // prove that the claim does not sit out the two-second limit, even when `hall` never answers
      // but `bar` exists.
      await vi.advanceTimersByTimeAsync(waits);
      vi.useRealTimers();
      expect(prices()).toEqual(pays ? [120] : []);
      expect(await claiming).toBe(pays);
    },
  );

  it('pays the new price without a question if the reward has become cheaper', async () => {
    fetchLoyaltyCard.mockResolvedValue(cardWith({ loyaltyPointsRequired: 80 }));
    expect(await claims.redeemReward('ann#garden', seen)).toBe(true);
    expect([prices(), presentYesNoAlert.mock.calls]).toEqual([[80], []]);
  });

  it('asks before paying a higher price, and again if it rises meanwhile', async () => {
    // The first read says 800 points and all later ones say 900. In the first claim the user
    // accepts 800, then declines 900. In the second claim the user accepts 900, and as the price
    // stays the same, it is paid.
    fetchLoyaltyCard
      .mockResolvedValueOnce(cardWith({ loyaltyPointsRequired: 800 }))
      .mockResolvedValue(cardWith({ loyaltyPointsRequired: 900 }));
    presentYesNoAlert.mockResolvedValueOnce(true).mockResolvedValueOnce(false).mockResolvedValue(true);
    expect(await claims.redeemReward('ann#garden', seen)).toBe(false);
    expect(prices()).toEqual([]);
    expect(await claims.redeemReward('ann#garden', seen)).toBe(true);
    expect(prices()).toEqual([900]);
    // 900 appears twice: once for the declined question and once for the accepted one. The text
    // has a no-break space before "it", which the comparison needs.
    expect(presentYesNoAlert.mock.calls.map(([, question]) => question)).toEqual(
      [800, 900, 900].map((points) => `This reward now takes ${points} points. Claim\u00a0it?`),
    );
  });

  it('does not pay again if an earlier claim with a lost response was successful', async () => {
    // With 0 points left, this claim can only succeed if the earlier payment is found before the
    // points are checked.
    fetchLoyaltyCard.mockResolvedValue(cardWith({}, 0));
    isPaid.mockResolvedValue(true);
    expect(await claims.redeemReward('ann#garden', seen)).toBe(true);
    expect(prices()).toEqual([]);
    // When it is unknown whether the reward was paid, the claim must fail rather than risk a
    // second payment.
    isPaid.mockResolvedValue('ERROR');
    expect(await claims.redeemReward('ann#garden', seen)).toBe(false);
    expect(prices()).toEqual([]);
  });

  // `seconds` is how long each read takes, and `waits` is when the claim ends. Retries follow
  // after a pause: one pause takes 3 seconds, two take 6. A read lost at 13 seconds would be
  // repeated at 16, but the claim ends at 15, so there is no second read.
  it.each<{ name: string; answers: unknown[]; seconds?: number; reads: number; waits: number; paid: number[] }>([
    { name: 'is lost once', answers: ['NETWORK', cardWith({})], reads: 2, waits: 3, paid: [120] },
    { name: 'is always lost', answers: ['NETWORK'], reads: 3, waits: 6, paid: [] },
    { name: 'is an error', answers: ['ERROR'], reads: 1, waits: 0, paid: [] },
    { name: 'is lost shortly before the timeout', answers: ['NETWORK'], seconds: 13, reads: 1, waits: 15, paid: [] },
    {
      name: 'is lost after the timeout',
      answers: ['NETWORK', cardWith({})],
      seconds: 30,
      reads: 1,
      waits: 15,
      paid: [],
    },
  ])(
    'if the response with the card $name, reads $reads times and pays $paid',
    async ({ answers, seconds = 0, reads, waits, paid }) => {
      vi.useFakeTimers();
      const startedAt = Date.now();
      let waited = 0;
      fetchLoyaltyCard.mockImplementation(async () => {
        // Keeps the last answer in the list, so it repeats for every further read.
        const answer = answers.length > 1 ? answers.shift() : answers[0];
        await new Promise((resolve) => setTimeout(resolve, 1000 * seconds));
        return answer;
      });
      // Not awaited here, because the claim can only finish while the timers below are running.
      void claims.redeemReward('ann#garden', seen).then(() => (waited = Date.now() - startedAt));
      // Also runs the timers that are left after the claim has ended, such as a card that arrives
      // at 30 seconds, so a late retry or payment would be noticed.
      await vi.runAllTimersAsync();
      vi.useRealTimers();
      expect(fetchLoyaltyCard).toHaveBeenCalledTimes(reads);
      expect(waited).toBe(1000 * waits);
      expect(prices()).toEqual(paid);
    },
  );

  // A slow card arrives after the limit, so its payment is never sent. A slow payment was already
  // sent when the limit passed: the claim resolves to false, yet one payment is recorded.
  it.each([
    { slow: 'card', paid: [] },
    { slow: 'payment', paid: [120] },
  ])('stops waiting after 15 seconds, and pays once or not at all: slow $slow', async (example) => {
    vi.useFakeTimers();
    const inTwentySeconds = <T>(answer: T) => new Promise<T>((resolve) => setTimeout(() => resolve(answer), 20_000));
    const card = cardWith({});
    fetchLoyaltyCard.mockReturnValue(example.slow === 'card' ? inTwentySeconds(card) : card);
    pay.mockReturnValue(inTwentySeconds(true));
    const first = claims.redeemReward('ann#garden', seen);
    await vi.advanceTimersByTimeAsync(15_000);
    // The second claim starts while the first one's request is still open until 20 seconds. It
    // resolves without the clock moving and must not pay again.
    expect([await first, await claims.redeemReward('ann#garden', seen)]).toEqual([false, false]);
    await vi.runAllTimersAsync();
    vi.useRealTimers();
    expect(prices()).toEqual(example.paid);
  });

  it('pays once on a double tap', async () => {
    fetchLoyaltyCard.mockResolvedValue(cardWith({}));
    // Both claims start before either is awaited, as with two quick taps. The second resolves to
    // false instead of sharing the first one's result.
    const taps = [seen, seen].map((reward) => claims.redeemReward('ann#garden', reward));
    expect(await Promise.all(taps)).toEqual([true, false]);
    expect(prices()).toEqual([120]);
  });
});
