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

describe('ClaimedOffersService', () => {
  const error = vi.fn();
  const showToast = vi.fn<(message: string, options?: object) => void>();
  const presentYesNoAlert = vi.fn<(header: string) => Promise<boolean>>();
  const addCount = vi.fn();
  /** The next responses by root field; a string is an error message. */
  let answers: Record<string, unknown>;
  /** The responses that replace those in `answers` after the first mutation. */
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

  /** Redeems a claimed offer in the same steps as the page of the claimed offer. */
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
    /** The fields that have changed when the app loads the claimed offer after the request to redeem it. */
    stored?: object | null;
    /** How many seconds the connection stays down after the request to redeem the offer. */
    silence?: number;
    asks?: boolean;
    used?: string;
    isGone?: boolean;
    isTold?: boolean;
  }>([
    { name: 'uses a claim at the venue', offer: evening, used: now.toISOString() },
    { name: 'refuses a use away from the venue', isThere: false },
    { name: 'refuses a use outside the offer’s hours', offer: lunch, isTold: true },
    { name: 'refuses a use on the wrong weekday', offer: { daysAvailable: [6] }, isTold: true }, // Today is a Friday.
    {
      name: 'uses a bookable reward from anywhere',
      offer: { ...lunch, rewardType: 'Bookable Reward' },
      asks: false,
      used: now.toISOString(),
    },
    { name: 'shows a toast if the backend refuses', answer: refused, isTold: true },
    { name: 'finds the use after a lost response', answer: lost, stored: usedNow, used: now.toISOString() },
    {
      name: 'finds the use after 8 seconds offline',
      answer: lost,
      silence: 8,
      stored: usedNow,
      used: now.toISOString(),
    },
    { name: 'shows a toast if the request is lost', answer: lost, isTold: true },
    { name: 'shows a toast after a minute offline', answer: lost, silence: 60, isTold: true },
    { name: 'returns the use by another phone', answer: refused, stored: { activated: anHourAgo }, used: anHourAgo },
    { name: 'removes a claim that was given back', answer: refused, stored: { status: 'INACTIVE' }, isGone: true },
  ])('$name', async (example) => {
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

  it('checks the hours of the offer in the time zone of the venue', async () => {
    vi.setSystemTime(new Date('2026-05-15T14:00-04:00'));
    const entity = { id: 'bar', location: { lat: 40.73, lon: -73.99 } };
    presentYesNoAlert.mockResolvedValue(true);
    expect((await use({ id: '1', offer: lunch, entity }))?.activated).toBeTruthy();
  });

  it.each([
    { leaves: 'before the request is sent', isUsed: false, isBack: false, notices: [] },
    { leaves: 'while the outcome is unknown', isUsed: true, isBack: false, notices: [{ id: '1' }] },
    { leaves: 'and reopened with the outcome unknown', isUsed: true, isBack: true, notices: [] },
  ])('if the page is closed $leaves, the claim is used: $isUsed', async ({ isUsed, isBack, notices }) => {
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
    { name: 'says that the reward can be shown', sentAgo: 5, usedAgo: 5, says: canBeShown },
    { name: 'shows no toast if the claim was opened', sentAgo: 5, usedAgo: 5, isSeen: true },
    { name: 'says that the time to show it is over', sentAgo: 30, usedAgo: 30, says: isOver('20:10') },
    {
      name: 'adds the date if it was used yesterday',
      sentAgo: 23 * 60,
      usedAgo: 23 * 60,
      says: isOver('21:40 (14 May)'),
    },
    { name: 'shows no toast after more than a day', sentAgo: 25 * 60, usedAgo: 25 * 60 },
    { name: 'tells the time of an earlier use', sentAgo: 5, usedAgo: 22, says: isOver('20:18') },
    { name: 'shows no toast if the request was lost', sentAgo: 5 },
  ])('after a restart with a use in progress, $name', async (example) => {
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
  ])('removes a claim from the list only if the backend confirms it: $isGone', async ({ answer, isGone }) => {
    answers = { updateClaimedOffer: answer, getClaimedOffer: { status: 'ACTIVE' } };
    store.setList('userOffers', { items: [{ id: '1' }], nextToken: null });
    expect(await claims.deleteClaimedOffer({ id: '1', entityId: 'bar' })).toBe(isGone);
    expect(written).toEqual([{ id: '1', entityId: 'bar', updatedAt: now.getTime(), status: 'INACTIVE' }]);
    expect(store.getList('userOffers')!.items).toHaveLength(isGone ? 0 : 1);
    expect(showToast).toHaveBeenCalledTimes(isGone ? 0 : 1);
  });

  it.each([
    { name: 'the backend has it', answer: { id: 'ann#garden', userId: 'ann' }, hasCard: true },
    { name: 'the backend has none', answer: null, hasCard: false },
    { name: 'no response', answer: lost, hasCard: 'NETWORK' },
    { name: 'no response, but it is in the list', answer: lost, listed: 'ann#garden', hasCard: true },
    {
      name: 'no response, and only another card is in the list',
      answer: lost,
      listed: 'ann#ember',
      hasCard: 'NETWORK',
    },
  ])('tells whether the user has the loyalty card of a business: $name', async ({ answer, listed, hasCard }) => {
    answers = { getLoyaltyCard: answer };
    store.setObject('currentUser', { id: 'ann' });
    store.setKey('authenticated', true);
    if (listed) store.setList('userLoyalty', { items: [{ id: listed }], nextToken: null });
    const reading = claims.checkForLoyaltyCard('garden');
    await vi.runAllTimersAsync();
    expect(await reading).toBe(hasCard);
  });

  it('returns null for a claim given back on another phone, and removes it from the list', async () => {
    answers = { getClaimedOffer: { id: '1', status: 'INACTIVE' } };
    store.setList('userOffers', { items: [{ id: '1' }], nextToken: null });
    expect(await claims.getClaimedOffer('1')).toBeNull();
    expect(store.getList('userOffers')!.items).toEqual([]);
  });

  it('loads the claims, and gives back those used more than a day ago', async () => {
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

  it('removes claims used more than a day ago from the list, even if the request fails', async () => {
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
