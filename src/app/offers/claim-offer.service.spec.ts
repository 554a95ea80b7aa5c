import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { GraphqlClient } from 'app/api/graphql-client';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { preferences } from 'app/core/device/preferences';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ClaimOfferService } from './claim-offer.service';

const now = Date.parse('2026-05-15T20:40:00');
const minute = 60_000;
const offer: SpecialOffer = {
  id: 'song',
  entityId: 'bar',
  publisherId: 'garden',
  entity: { id: 'bar', title: 'Bar', phone: '021' },
};
const recent = (id: string, minutesAgo: number) => ({ id, date: String(now - minutesAgo * minute) });

describe('a claim', () => {
  const showToast = vi.fn<(message: string) => void>();
  const hideLoading = vi.fn();
  const closeModals = vi.fn();
  const navigateForward = vi.fn();
  /** The backend's answers by root field; a text is the message of a failure. */
  let answers: Record<string, unknown>;
  let written: ClaimedOffer[];
  let store: StoreService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers({ now });
    vi.spyOn(console, 'error').mockReturnValue();
    [answers, written] = [{ userClaimedOffersBetweenMonths: { items: [] } }, []];
    const send = async (document: string, { input }: { input?: ClaimedOffer }) => {
      const [, field] = /{\s*(\w+)/.exec(document)!;
      const answer = answers[field];
      if (typeof answer === 'string') throw { errors: [{ message: answer }] };
      if (input) written.push(input);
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
          useValue: { showToast, showLoading: async () => undefined, hideLoading, closeModals },
        },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setObject('currentUser', { id: 'ann' });
  });

  afterEach(async () => {
    vi.useRealTimers();
    await preferences.clear();
  });

  async function claim(wanted: SpecialOffer = offer) {
    const claiming = TestBed.inject(ClaimOfferService).addSpecialOfferToUser(wanted);
    await vi.runAllTimersAsync();
    await claiming;
  }

  const saved = 'Offer was saved to your offers page. Ready to redeem!';
  const [limit, failed] = [
    'You can only redeem the same offer once every 24 hours!',
    "We couldn't claim this offer. Try again shortly.",
  ];
  /** What the user has claimed, on any phone: how many hours ago, and when they used it. */
  const claimed = (createdAgo: number, usedAgo?: number, offerId = 'song'): ClaimedOffer => ({
    offerId,
    status: 'ACTIVE' as ClaimedOffer['status'],
    createdAt: now - createdAgo * 60 * minute,
    activated: usedAgo === undefined ? null : new Date(now - usedAgo * 60 * minute).toISOString(),
  });

  it.each<{
    name: string;
    quantity?: number;
    before?: object[];
    claims?: ClaimedOffer[] | string;
    answers?: object;
    says?: string;
  }>([
    { name: 'is made', says: saved },
    {
      name: 'of an offer that one holds',
      claims: [claimed(48)],
      says: 'You have already claimed this offer. Please redeem it to claim another one.',
    },
    { name: 'within a day after the last', before: [recent('song', 24 * 60 + 59)], says: limit },
    { name: 'a day later', before: [recent('song', 25 * 60)], says: saved },
    { name: 'after that of another offer', before: [recent('olives', 5)], says: saved },
    { name: 'that the venue has closed for today', quantity: -1, before: [recent('song', 5)] },
    { name: 'after one on another phone', claims: [claimed(23, 22)], says: limit },
    { name: 'of what was claimed days ago and used today', claims: [claimed(90, 1)], says: limit },
    { name: 'a day after the last was used', claims: [claimed(26, 25)], says: saved },
    {
      name: 'too many today',
      quantity: 2,
      claims: [claimed(2, 1), claimed(3, undefined, 'olives')],
      says: 'You can only redeem the same offer 2 times every 24 hours!',
    },
    { name: 'one more today', quantity: 2, claims: [claimed(2, 1), claimed(22, 21)], says: saved },
    { name: 'without knowing how many there are', claims: 'Broken', says: failed },
    { name: 'that is refused', answers: { createClaimedOffer: 'Not allowed' }, says: failed },
  ])('$name', async ({ quantity, before, claims = [], answers: given, says }) => {
    answers = { userClaimedOffersBetweenMonths: typeof claims === 'string' ? claims : { items: claims }, ...given };
    if (before) await preferences.setJson('zelk-redeemed-offers', before);
    await claim({ ...offer, quantity });
    expect(showToast.mock.calls.map(([message]) => message)).toEqual(says ? [says] : []);
    expect(written).toHaveLength(says === saved ? 1 : 0);
    expect(hideLoading).toHaveBeenCalledTimes(1);
  });

  it.each([
    ['the venue', { ...offer, entity: { id: 'bar', location: { lat: -33.92, lon: 18.42 } } }],
    ['the city', { ...offer, entity: null }],
  ])('isn’t made on a day that only the phone has begun, by the clock of %s', async (_, wanted) => {
    vi.stubEnv('TZ', 'Asia/Dhaka');
    vi.setSystemTime(new Date('2026-05-15T20:40+02:00'));
    store.setObject('city', { title: 'Cape Town', location: { lat: -33.92, lon: 18.42 } });
    const createdAt = Date.parse('2026-05-15T18:00+02:00');
    answers = { userClaimedOffersBetweenMonths: { items: [{ createdAt }, { createdAt }] } };
    await claim({ ...wanted, quantity: 2 });
    vi.unstubAllEnvs();
    expect(written).toEqual([]);
  });

  it('is the same one when two phones make it at once, and another one the next time', async () => {
    for (const claims of [[], [], [claimed(30, 29)]]) {
      answers = { userClaimedOffersBetweenMonths: { items: claims } };
      await preferences.clear(); // as on another phone
      await claim();
    }
    const [first, second, next] = written.map(({ id }) => id);
    expect(second).toBe(first);
    expect(next).not.toBe(first);
  });

  it('stands first among those that the user holds', async () => {
    const other = { id: 'other', offerId: 'olives' };
    store.setList('userOffers', { items: [other], nextToken: null });
    await claim();
    const [first, second] = store.getList('userOffers')!.items;
    expect(first).toMatchObject({ offerId: 'song', activated: null, offer, entity: { id: 'bar', title: 'Bar' } });
    expect(second).toEqual(other);
    expect(store.getObject('counterStore')!['offers']!.count).toBe(1);
    expect(navigateForward).toHaveBeenCalledWith('tabs/tabs/account/offers');
  });

  it('is remembered on the phone, with the last nineteen before it', async () => {
    const before = Array.from({ length: 20 }, (_, index) => recent(`offer ${index}`, 5));
    await preferences.setJson('zelk-redeemed-offers', before);
    await claim();
    const remembered = await preferences.getJson<object[]>('zelk-redeemed-offers');
    expect(remembered).toEqual([
      ...before.slice(1),
      { id: 'song', entityId: 'bar', publisher: 'garden', date: String(Date.now()) },
    ]);
  });
});
