import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { unsettledUses } from './claimed/unsettled-uses';
import { ClaimedOffersService } from './claimed-offers.service';

const now = new Date('2026-05-15T20:40:00');

describe('claimed offers', () => {
  const error = vi.fn();
  const showToast = vi.fn<(message: string, options?: object) => void>();
  const presentYesNoAlert = vi.fn<(header: string) => Promise<boolean>>();
  const addCount = vi.fn();
  /** The next answers by root field; a text is the message of a failure. */
  let answers: Record<string, unknown>;
  /** Those that are different from the first write on. */
  let laterAnswers: Record<string, unknown>;
  let written: ClaimedOffer[];
  let store: StoreService;
  let claims: ClaimedOffersService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers({ now });
    vi.spyOn(console, 'error').mockReturnValue();
    [answers, laterAnswers, written] = [{}, {}, []];
    const send = async (document: string, { input }: { input?: ClaimedOffer }) => {
      const [, field] = /{\s*(\w+)/.exec(document)!;
      const answer = answers[field];
      if (input) {
        written.push(input);
        answers = { ...answers, ...laterAnswers };
      }
      if (typeof answer === 'string') throw { errors: [{ message: answer }] };
      return { data: { [field]: answer ?? {} } };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error } },
        { provide: NetworkService, useValue: { checkOnline: async () => true } },
        {
          provide: UsageService,
          useValue: { addCount, addRewardCounter: UsageService.prototype.addRewardCounter },
        },
        { provide: FeedbackService, useValue: { showToast, clearToast: () => undefined, presentYesNoAlert } },
      ],
    });
    store = TestBed.inject(StoreService);
    claims = TestBed.inject(ClaimedOffersService);
  });

  afterEach(() => vi.useRealTimers());

  /** As the page of a claim does. */
  async function use(claim: ClaimedOffer, left = new AbortController().signal): Promise<ClaimedOffer | null> {
    return (await claims.isAtVenue(claim, { known: [], areAll: true })) ? claims.redeemOffer(claim, left) : null;
  }

  const [lost, refused] = ['Network Error', 'The conditional request failed'];
  const evening = { startTime: '18:00', endTime: '23:00' };
  const lunch = { startTime: '12:00', endTime: '15:00' };
  const anHourAgo = '2026-05-15T18:40:00.000Z';
  const usedNow = { activated: now.toISOString() };

  it.each<{
    name: string;
    offer?: SpecialOffer;
    isThere?: boolean;
    answer?: string;
    /** The record after the write, which isn't read before. */
    stored?: object | null;
    /** For how many seconds there is no answer after a failure. */
    silence?: number;
    asks?: boolean;
    used?: string;
    isGone?: boolean;
    isTold?: boolean;
  }>([
    { name: 'at the venue', offer: evening, used: now.toISOString() },
    { name: 'elsewhere', isThere: false },
    { name: 'at another time of the day', offer: lunch, isTold: true },
    { name: 'on another day', offer: { daysAvailable: [6] }, isTold: true }, // It is a Friday.
    {
      name: 'by booking it, from anywhere',
      offer: { ...lunch, rewardType: 'Bookable Reward' },
      asks: false,
      used: now.toISOString(),
    },
    { name: 'and the backend refuses', answer: refused, isTold: true },
    { name: 'and the answer gets lost', answer: lost, stored: usedNow, used: now.toISOString() },
    { name: 'and the line breaks', answer: lost, silence: 8, stored: usedNow, used: now.toISOString() },
    { name: 'and nobody hears of it', answer: lost, isTold: true },
    { name: 'and nobody hears of it for a minute', answer: lost, silence: 60, isTold: true },
    { name: 'after another phone has used it', answer: refused, stored: { activated: anHourAgo }, used: anHourAgo },
    { name: 'after another phone has given it back', answer: refused, stored: { status: 'INACTIVE' }, isGone: true },
  ])('a claim is used $name', async (example) => {
    const {
      offer = {},
      isThere = true,
      answer,
      stored = {},
      silence = 0,
      asks = true,
      used,
      isGone = false,
      isTold = isGone,
    } = example;
    const claim = { id: '1', status: 'ACTIVE' as const, offer, entity: { id: 'bar' }, publisherId: 'garden' };
    answers = { getClaimedOffer: lost, updateClaimedOffer: answer };
    const after = { getClaimedOffer: { ...claim, ...stored } };
    laterAnswers = silence ? { getClaimedOffer: lost } : after;
    if (silence) setTimeout(() => (answers = { ...answers, ...after }), silence * 1000);
    presentYesNoAlert.mockResolvedValue(isThere);
    store.setList('userOffers', { items: [{ id: 'other' }, { id: '1' }], nextToken: null });
    const redeeming = use(claim);
    await vi.runAllTimersAsync();

    expect((await redeeming)?.activated).toBe(used);
    const listed = store.getList('userOffers')!.items.map((claim) => claim.activated);
    expect(listed).toEqual(isGone ? [undefined] : [undefined, used]);
    expect(presentYesNoAlert).toHaveBeenCalledTimes(asks ? 1 : 0);
    expect(showToast).toHaveBeenCalledTimes(isTold ? 1 : 0);
    expect(written.length).toBeLessThan(2);
    const isOwnUse = used === now.toISOString();
    expect(addCount.mock.calls).toEqual(isOwnUse ? [['bar', 'garden', 'ENTITY', 'offersClaimed', 'entity', 1]] : []);
  });

  it('a claim is used in the hours of its offer on the clock at the venue', async () => {
    vi.setSystemTime(new Date('2026-05-15T14:00-04:00'));
    const entity = { id: 'bar', location: { lat: 40.73, lon: -73.99 } };
    presentYesNoAlert.mockResolvedValue(true);
    expect((await use({ id: '1', offer: lunch, entity }))?.activated).toBeTruthy();
  });

  it.each([
    { leaves: 'before it is used', isUsed: false, isBack: false, notices: [] },
    { leaves: 'while nobody knows', isUsed: true, isBack: false, notices: [{ id: '1' }] },
    { leaves: 'and comes back while nobody knows', isUsed: true, isBack: true, notices: [] },
  ])('whoever closes the page $leaves has used the claim: $isUsed', async ({ isUsed, isBack, notices }) => {
    const page = new AbortController();
    const claim = { id: '1', status: 'ACTIVE' as const, offer: {} };
    answers = { getClaimedOffer: lost, updateClaimedOffer: lost };
    const using = claims.redeemOffer(claim, page.signal);
    if (isUsed) await vi.advanceTimersByTimeAsync(5000);
    page.abort();
    const usingAgain = isBack ? claims.redeemOffer({ id: '1' }, new AbortController().signal) : null;
    answers['getClaimedOffer'] = { ...claim, activated: now.toISOString() };
    await vi.runAllTimersAsync();

    expect(written).toHaveLength(isUsed ? 1 : 0);
    expect([!!(await using), !!(await usingAgain)]).toEqual([isUsed, isBack]);
    // A toast without a duration stays until it is tapped.
    expect(showToast.mock.calls.map(([, options]) => options)).toEqual(
      notices.map((queryParams) => expect.objectContaining({ route: ['tabs/tabs/account/offers'], queryParams })),
    );
    expect(showToast.mock.calls.every(([, options]) => !('duration' in options!))).toBe(true);
  });

  const canBeShown = 'Your reward is active now. Open it to use it.';
  const isOver = (time: string) => `Your reward was activated at ${time}. The time to show it is over.`;

  it.each<{ name: string; sentAgo: number; usedAgo?: number; isSeen?: boolean; says?: string }>([
    { name: 'can still be shown', sentAgo: 5, usedAgo: 5, says: canBeShown },
    { name: 'has been seen since', sentAgo: 5, usedAgo: 5, isSeen: true },
    { name: 'was over half an hour later', sentAgo: 30, usedAgo: 30, says: isOver('20:10') },
    { name: 'was over the next day', sentAgo: 23 * 60, usedAgo: 23 * 60, says: isOver('21:40 (14 May)') },
    { name: 'has left the list since', sentAgo: 25 * 60, usedAgo: 25 * 60 },
    { name: 'had been used before, on another phone', sentAgo: 5, usedAgo: 22, says: isOver('20:18') },
    { name: 'never arrived', sentAgo: 5 },
  ])('after a restart, a use that had no answer: $name', async (example) => {
    const { sentAgo, usedAgo, isSeen = false, says } = example;
    const ago = (minutes: number) => new Date(now.getTime() - minutes * 60_000).toISOString();
    const claim = {
      id: '1',
      userId: 'ann',
      status: 'ACTIVE',
      activated: usedAgo ? ago(usedAgo) : null,
    } as ClaimedOffer;
    await unsettledUses.save('ann 1', { id: '1', activated: ago(sentAgo) });
    answers = { getClaimedOffer: lost };
    setTimeout(() => (answers = { getClaimedOffer: claim }), 8000);
    const [[subject, use]] = await unsettledUses.list('ann');
    const settling = claims.settleUse(subject, use);
    if (isSeen) claims.forgetUse(claim);
    await vi.runAllTimersAsync();
    await settling;
    expect(showToast.mock.calls.map(([message]) => message)).toEqual(says ? [says] : []);
    expect(await unsettledUses.list('ann')).toEqual([]);
  });

  it.each([
    { answer: {}, isGone: true },
    { answer: lost, isGone: false },
  ])('a claim that is given back stays until the backend has answered: $isGone', async ({ answer, isGone }) => {
    answers = { updateClaimedOffer: answer, getClaimedOffer: { status: 'ACTIVE' } };
    store.setList('userOffers', { items: [{ id: '1' }], nextToken: null });
    expect(await claims.deleteClaimedOffer({ id: '1', entityId: 'bar' })).toBe(isGone);
    expect(written).toEqual([{ id: '1', entityId: 'bar', updatedAt: now.getTime(), status: 'INACTIVE' }]);
    expect(store.getList('userOffers')!.items).toHaveLength(isGone ? 0 : 1);
    expect(showToast).toHaveBeenCalledTimes(isGone ? 0 : 1);
  });

  it.each([
    { answer: { id: 'ann#garden', userId: 'ann' }, hasCard: true },
    { answer: null, hasCard: false },
    { answer: lost, hasCard: 'NETWORK' },
  ])(
    'the loyalty card that a reward takes is there, or not, or nobody knows: $hasCard',
    async ({ answer, hasCard }) => {
      answers = { getLoyaltyCard: answer };
      store.setObject('currentUser', { id: 'ann' });
      store.setKey('authenticated', true);
      const reading = claims.checkForLoyaltyCard('garden');
      await vi.runAllTimersAsync();
      expect(await reading).toBe(hasCard);
    },
  );

  it('knows nothing of a claim that was given back on another phone', async () => {
    answers = { getClaimedOffer: { id: '1', status: 'INACTIVE' } };
    store.setList('userOffers', { items: [{ id: '1' }], nextToken: null });
    expect(await claims.getClaimedOffer('1')).toBeNull();
    expect(store.getList('userOffers')!.items).toEqual([]);
  });

  it('are read, and those given back that were redeemed more than a day ago', async () => {
    const items = [23, 25].map((hours) => {
      const activated = new Date(now.getTime() - hours * 60 * 60 * 1000).toISOString();
      return { id: `${hours} hours ago`, offer: {}, activated };
    });
    answers = { getUser: { offers: { items, nextToken: null } } };
    store.setObject('currentUser', { id: 'ann' });
    await claims.getUserOffers();
    expect(store.getList('userOffers')!.items.map(({ id }) => id)).toEqual(['23 hours ago']);
    expect(written.map(({ id, status }) => [id, status])).toEqual([['25 hours ago', 'INACTIVE']]);
  });

  it('takes back what was used more than a day ago, also when the backend is not told', async () => {
    const items = [
      { id: 'not used', activated: null },
      { id: 'a day ago', activated: new Date(now.getTime() - 86_400_000).toISOString() },
      { id: 'longer ago', activated: new Date(now.getTime() - 86_400_001).toISOString() },
    ];
    answers = { updateClaimedOffer: lost };
    store.setList('userOffers', { items, nextToken: null });
    await claims.deleteOldOffers(items);
    expect(store.getList('userOffers')?.items).toEqual(items.slice(0, 2));
    expect(written.map(({ id, status }) => [id, status])).toEqual([['longer ago', 'INACTIVE']]);
    expect(error).toHaveBeenCalledWith('NETWORK', 'REMOVING OLD OFFERS');
  });
});
