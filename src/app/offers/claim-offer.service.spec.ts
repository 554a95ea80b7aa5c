/*
 * Runs claims through `ClaimOfferService` with the real store and offers service, against a fake
 * backend that answers by GraphQL field. A test fills `answers`, then `claim` adds the current
 * offer, starts the claim and runs the fake timers to the end. The results are read from the
 * toasts, the alert, the navigation and `written`, the claims that the backend accepted.
 * `beforeEach` renews this shared state, so no test depends on another.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { GraphqlClient } from 'app/api/graphql-client';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { ClaimOfferService } from './claim-offer.service';
import { OffersService } from './offers.service';

/**
 * Has no offset, so it is 20:40 on the device's clock in whatever zone the tests run. The rows
 * that speak of "today" and "yesterday" rely on this.
 */
const now = Date.parse('2026-05-15T20:40:00');
const minute = 60_000;
/**
 * The version that the user has seen. Tests pass altered copies to `claim` as the version that the
 * backend has now.
 */
const offer: SpecialOffer = {
  id: 'song',
  title: 'A song',
  status: 'ACTIVE' as SpecialOffer['status'],
  entityId: 'bar',
  publisherId: 'garden',
  entity: { id: 'bar', title: 'Bar', phone: '021' },
};

describe('ClaimOfferService', () => {
  const showToast = vi.fn<(message: string) => void>();
  const presentYesNoAlert = vi.fn<(title: string, question: string) => Promise<boolean>>();
  const hideLoading = vi.fn();
  // Hides the overlay when the work settles, whether it succeeds or fails. The calls of
  // `hideLoading` therefore show when the service lets go of the overlay.
  const whileLoading = (_: string, work: () => Promise<unknown>) => work().finally(hideLoading);
  const closeModals = vi.fn();
  const navigateForward = vi.fn();
  /** The backend's responses by root field; a string is an error message. */
  let answers: Record<string, unknown>;
  let written: ClaimedOffer[];
  /** The variables of the last request for the user's claims. */
  let askedFor: object | undefined;
  let store: StoreService;

  beforeAll(zonesKnown);

  beforeEach(() => {
    // The mocks are shared by all tests, so their calls and their prepared results must be
    // cleared.
    vi.resetAllMocks();
    vi.useFakeTimers({ now });
    vi.spyOn(console, 'error').mockReturnValue();
    [answers, written] = [{ userClaimedOffersBetweenMonths: { items: [] } }, []];
    const send = async (document: string, variables: { input?: ClaimedOffer }) => {
      // Takes the first word after the first brace, which is the root field: "query Q { getEntity"
      // gives "getEntity".
      const [, field] = /{\s*(\w+)/.exec(document)!;
      const { input } = variables;
      if (field === 'userClaimedOffersBetweenMonths') askedFor = variables;
      // An answer may be a promise, which lets a test delay a single field.
      const answer = await answers[field];
      if (typeof answer === 'string') throw { errors: [{ message: answer }] };
      // Comes after the error check, so a refused claim is never counted as written.
      if (input) written.push(input);
      // A request with an input gets that input back, as if the backend had stored it. Others get
      // the prepared answer.
      return { data: { [field]: input ?? answer } };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: NavController, useValue: { navigateForward } },
        { provide: NetworkService, useValue: { checkOnline: async () => true } },
        {
          provide: FeedbackService,
          useValue: { showToast, presentYesNoAlert, whileLoading, closeModals },
        },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setObject('currentUser', { id: 'ann' });
    store.setKey('authenticated', true);
  });

  afterEach(() => vi.useRealTimers());

  async function claim(offerNow: SpecialOffer = offer) {
    // The test's own answers are spread last, so a row can replace the current offer, for example
    // with null for a deleted one.
    answers = { getSpecialOffer: offerNow, ...answers };
    const claiming = TestBed.inject(ClaimOfferService).addSpecialOfferToUser(offer);
    // The timers must run before the claim is awaited. The clock is fake, so a claim that waits
    // for a timer would otherwise never finish.
    await vi.runAllTimersAsync();
    await claiming;
  }

  const saved = 'Offer was saved to your offers page. Ready to redeem!';
  const isHeld = 'You have already claimed this offer. Please redeem it to claim another one.';
  const onceADay = 'You can only redeem the same offer once a day!';
  const gone = 'This offer is no longer available!';
  const failed = "We couldn't claim this offer. Try again shortly.";
  /** An offer that the user claimed `createdAgo` hours ago and, if `usedAgo` is given, redeemed `usedAgo` hours ago. */
  const claimed = (createdAgo: number, usedAgo?: number, offerId = 'song'): ClaimedOffer => ({
    offerId,
    status: 'ACTIVE' as ClaimedOffer['status'],
    createdAt: now - createdAgo * 60 * minute,
    activated: usedAgo === undefined ? null : new Date(now - usedAgo * 60 * minute).toISOString(),
  });

  // Keeps `activated`, so a claim that was used and then removed still counts against today's
  // limit, while one given back unused doesn't.
  const givenBack = (claim: ClaimedOffer) => ({ ...claim, status: 'INACTIVE' as ClaimedOffer['status'] });

  // The current time is 20:40.
  it.each<{
    name: string;
    /**
     * How many claims a day are allowed. Without a number, the rows behave as with 1, where only
     * claims of the same offer count. With 2, claims of the publisher's other offers count as
     * well, even unused ones: a soup used today and olives still held make two, so a third is
     * refused.
     */
    quantity?: number;
    publisher?: SpecialOffer['publisher'];
    /**
     * A string makes the request for earlier claims fail with that message.
     */
    claims?: ClaimedOffer[] | string;
    answers?: object;
    /**
     * Without a text, the row expects no toast at all.
     */
    says?: string;
  }>([
    { name: 'claims an offer', says: saved },
    { name: 'refuses an offer that the user holds', claims: [claimed(48)], says: isHeld },
    { name: 'refuses an offer claimed an hour ago', claims: [claimed(1)], says: isHeld },
    { name: 'refuses an offer used today', claims: [claimed(2, 1)], says: onceADay },
    { name: 'refuses an old claim that was used today', claims: [claimed(90, 1)], says: onceADay },
    { name: 'refuses an offer used and removed today', claims: [givenBack(claimed(2, 1))], says: onceADay },
    { name: 'claims an offer given back unused', claims: [givenBack(claimed(1))], says: saved },
    { name: 'claims an offer used yesterday evening', claims: [claimed(22, 21)], says: saved },
    { name: 'shows no toast for a negative quantity', quantity: -1, claims: [claimed(2, 1)] },
    {
      name: 'refuses a third offer if two are allowed',
      quantity: 2,
      claims: [claimed(2, 1, 'soup'), claimed(3, undefined, 'olives')],
      says: 'You can only redeem 2 offers a day from this business!',
    },
    {
      name: 'names the business in the refusal',
      quantity: 2,
      publisher: { businessName: 'Night Garden' },
      claims: [claimed(2, 1, 'soup'), claimed(3, undefined, 'olives')],
      says: 'You can only redeem 2 offers a day from Night Garden!',
    },
    { name: 'claims an offer after using another one', quantity: 1, claims: [claimed(2, 1, 'soup')], says: saved },
    {
      name: 'claims a second offer if two are allowed',
      quantity: 2,
      claims: [claimed(2, 1), claimed(22, 21)],
      says: saved,
    },
    { name: 'reports a failure to load earlier claims', claims: 'Broken', says: failed },
    { name: 'refuses an offer that was deleted', answers: { getSpecialOffer: null }, says: gone },
    { name: 'reports a claim that the backend refuses', answers: { createClaimedOffer: 'Not allowed' }, says: failed },
    {
      name: 'suggests a retry for an unknown outcome',
      answers: { createClaimedOffer: 'Network Error', getClaimedOffer: 'Network Error' },
      says: "We got no answer. Try again shortly: you won't get this offer twice.",
    },
  ])('$name', async ({ quantity, publisher, claims = [], answers: given, says }) => {
    // The row's own answers come last. For the unknown outcome, both the creation and the look-up
    // of the claim fail, so nothing tells whether it was stored.
    answers = { userClaimedOffersBetweenMonths: typeof claims === 'string' ? claims : { items: claims }, ...given };
    await claim({ ...offer, quantity, publisher });
    expect(showToast.mock.calls.map(([message]) => message)).toEqual(says ? [says] : []);
    expect(written).toHaveLength(says === saved ? 1 : 0);
    // The overlay has to close exactly once, also after a refusal or an error.
    expect(hideLoading).toHaveBeenCalledTimes(1);
  });

  // With a limit of 1 the request is narrowed to the offer, and with 2 to the publisher, whose
  // offers share the limit.
  it.each([
    { quantity: 1, filter: { offerId: { eq: 'song' } } },
    { quantity: 2, filter: { publisherId: { eq: 'garden' } } },
  ])('loads the latest claims that count towards a limit of $quantity a day', async ({ quantity, filter }) => {
    await claim({ ...offer, quantity });
    expect(askedFor).toEqual({ userId: 'ann', filter, sortDirection: 'DESC' });
    expect(written).toEqual([
      {
        id: 'ann#song#2026-05-15',
        userId: 'ann',
        status: 'ACTIVE',
        offerId: 'song',
        entityId: 'bar',
        publisherId: 'garden',
        type: 'PERK',
        activated: null,
        createdAt: now,
        updatedAt: now,
      },
    ]);
  });

  it.each([
    { clock: 'the venue', entity: { id: 'bar', location: { lat: -33.92, lon: 18.42 } }, isMade: false },
    { clock: 'the phone if the offer names no venue', entity: null, isMade: true },
  ])('applies the daily limit in the time zone of $clock', async ({ entity, isMade }) => {
    // Dhaka is four hours ahead of Cape Town. The claim is made at 03:00 at the venue, which still
    // counts as the evening of the use, but at 07:00 on the phone, which counts as a new day.
    vi.stubEnv('TZ', 'Asia/Dhaka');
    vi.setSystemTime(new Date('2026-05-16T03:00+02:00'));
    const used = { offerId: 'song', createdAt: Date.parse('2026-05-15T18:00+02:00'), activated: '2026-05-15T16:10Z' };
    answers = { userClaimedOffersBetweenMonths: { items: [used] } };
    await claim({ ...offer, entity });
    vi.unstubAllEnvs();
    expect(written).toHaveLength(isMade ? 1 : 0);
  });

  // The limit doesn't start afresh at midnight. A use at 00:20 belongs to the evening before, and
  // at 05:00 that night still isn't over.
  it.each([
    { at: 'the same night', now: '2026-05-16T05:00', isMade: false },
    { at: 'the next evening', now: '2026-05-16T20:00', isMade: true },
  ])('after a use past midnight, allows another claim $at: $isMade', async ({ now, isMade }) => {
    vi.setSystemTime(new Date(now));
    const used = { offerId: 'song', createdAt: Date.parse('2026-05-15T21:00'), activated: '2026-05-16T00:20' };
    answers = { userClaimedOffersBetweenMonths: { items: [used] } };
    await claim();
    expect(written).toHaveLength(isMade ? 1 : 0);
  });

  it('gives simultaneous claims on two phones the same id, and the next claim a new one', async () => {
    // The two empty lists stand for phones that both loaded their claims before either had
    // claimed. The third list holds a claim used 29 hours ago, which allows a new claim but leads
    // to another id.
    for (const claims of [[], [], [claimed(30, 29)]]) {
      answers = { userClaimedOffersBetweenMonths: { items: claims } };
      await claim();
    }
    const [first, second, next] = written.map(({ id }) => id);
    expect(second).toBe(first);
    expect(next).not.toBe(first);
  });

  // If the venue's name can't be loaded, the alert still says that there are fewer venues, without
  // naming them.
  it.each([
    { isWanted: true, venues: { getEntity: { title: 'Café' } }, where: 'It can now be used only at: Café.' },
    { isWanted: false, venues: { getEntity: 'Broken' }, where: 'It can now be used at fewer venues.' },
  ])(
    'asks once before claiming an offer that has become worse, confirmed: $isWanted',
    async ({ isWanted, venues, where }) => {
      presentYesNoAlert.mockResolvedValue(isWanted);
      answers = { ...answers, ...venues };
      // Changes the title, days, hours and venue at once. The offer has a start but no end, so the
      // alert gives the end as 00:00. The price is the same and isn't mentioned.
      await claim({ ...offer, title: 'A poem', daysAvailable: [1], startTime: '18:00', availableEntities: ['café'] });
      const changes = `This has replaced “A song”. Its days are now: Monday. Its hours are now 18:00 to 00:00. ${where}`;
      expect(presentYesNoAlert.mock.calls).toEqual([['A poem', `${changes} Claim\u00a0it?`, ['Claim Reward']]]);
      expect(written).toHaveLength(isWanted ? 1 : 0);
      // A user who declines gets no toast, since nothing was claimed.
      expect(showToast).toHaveBeenCalledTimes(isWanted ? 1 : 0);
    },
  );

  it.each([
    { place: 'without a link if the claims page opens', goesTo: '', route: undefined },
    { place: 'without a link on the claims page', goesTo: '/tabs/tabs/account/offers', route: undefined },
    { place: 'with a link if another page has opened', goesTo: '/place/bar', route: ['tabs/tabs/account/offers'] },
  ])('shows a toast $place', async ({ goesTo, route }) => {
    const before = location.pathname;
    // Changes the address while the claim is under way, as if the user had opened another page in
    // the meantime.
    vi.spyOn(TestBed.inject(OffersService), 'getSpecialById').mockImplementation(async () => {
      history.replaceState(null, '', goesTo || before);
      return offer;
    });
    await claim();
    // The address outlives the test, so it is put back for the next one.
    history.replaceState(null, '', before);
    expect(showToast).toHaveBeenCalledExactlyOnceWith(saved, expect.objectContaining({ route }));
  });

  it('reports an offer as unavailable if it is deleted while the claim is sent', async () => {
    // The first look-up finds the offer and later ones don't. The refusal is then explained by the
    // missing offer instead of the general failure text.
    vi.spyOn(TestBed.inject(OffersService), 'getSpecialById').mockResolvedValueOnce(offer).mockResolvedValue(null);
    answers['createClaimedOffer'] = 'Not allowed';
    await claim();
    expect(showToast.mock.calls.map(([message]) => message)).toEqual([gone]);
  });

  const waiting = "We're still waiting for an answer to your claim. We'll tell you what became of it.";

  // What is slow decides the outcome. If the offer itself arrives after the deadline, no claim is
  // sent any more. A claim that was already sent can still succeed, and its result is told later.
  it.each([
    { slow: 'getSpecialOffer', isMade: false, says: [waiting, waiting, failed] },
    { slow: 'createClaimedOffer', isMade: true, says: [waiting, waiting, saved] },
  ])(
    'closes the loading overlay after 15 seconds if $slow is slow, claimed later: $isMade',
    async ({ slow, isMade, says }) => {
      const claims = TestBed.inject(ClaimOfferService);
      // Answers five seconds after the overlay has closed. For the creation only the delay
      // matters, since the fake backend returns the input.
      const inTwentySeconds = new Promise((resolve) => setTimeout(() => resolve(offer), 20_000));
      answers = { getSpecialOffer: offer, ...answers, [slow]: inTwentySeconds };
      void claims.addSpecialOfferToUser(offer);
      void claims.addSpecialOfferToUser(offer); // A double tap shows no toast.
      await vi.advanceTimersByTimeAsync(14_900);
      expect([hideLoading, showToast].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
      await vi.advanceTimersByTimeAsync(100);
      expect(hideLoading).toHaveBeenCalledTimes(1);
      // A further tap while the answer is pending returns at once and accounts for the second
      // waiting toast. The first came when the 15 seconds were over.
      await claims.addSpecialOfferToUser(offer);
      await vi.runAllTimersAsync();
      expect(showToast.mock.calls.map(([message]) => message)).toEqual(says);
      expect(written).toHaveLength(isMade ? 1 : 0);
      // A late result is told by toast only, and the list isn't opened.
      expect(navigateForward).not.toHaveBeenCalled();
    },
  );

  it('adds the claim at the top of the user’s list, and opens the list', async () => {
    const other = { id: 'other', offerId: 'olives' };
    store.setList('userOffers', { items: [other], nextToken: null });
    await claim();
    const [first, second] = store.getList('userOffers')!.items;
    // The page of the claimed offer can show everything without another request.
    expect(first).toMatchObject({ offerId: 'song', activated: null, offer, entity: offer.entity });
    expect(second).toEqual(other);
    // The count isn't the length of the list, which now has two items.
    expect(store.getObject('counterStore')!['offers']!.count).toBe(1);
    expect(navigateForward).toHaveBeenCalledWith('tabs/tabs/account/offers');
  });
});
