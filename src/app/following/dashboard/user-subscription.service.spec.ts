/*
 * Runs the real UserSubscriptionService and StoreService against a stubbed backend client. `send`
 * answers requests from `records`, which a test replaces to shape the backend; the test then
 * compares the service's result with the store in memory or the copy on the device. Keys such as
 * `17-42` join the signed-in user `17` to the venue `42`, so the fixtures, the user and the keys
 * must change together.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { UserService } from 'app/auth/user.service';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { TapticService } from 'app/core/taptic.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { followSlot } from 'app/hearts/follow-record';
import { ClaimedOffersService } from 'app/offers/claimed-offers.service';
import { firstValueFrom } from 'rxjs';
import type { DashboardSubscriber } from './dashboard-subscriber';
import { UserSubscriptionService } from './user-subscription.service';

const id = '17E42';
const slot = followSlot(id);
const page = (...ids: string[]) => ({ items: ids.map((id) => ({ id })), nextToken: null });
const venue = { id: '42', publisherId: '9', events: page('gin', 'jazz', 'ink') };
const follow = { id, status: 'ACTIVE', entity: venue, notificationsEnabled: true, subscriptionArns: ['phone'] };
const noConnection = new Error('Network Error');
/**
 * The update `old` tells this saved copy apart from a fresh response.
 */
const copy = { id, status: 'ACTIVE', updates: [{ id: 'old' }] } as DashboardSubscriber;

describe('UserSubscriptionService', () => {
  const showToast = vi.fn<(message: string) => void>();
  const getUserOffers = vi.fn<(next?: boolean) => void>();
  /** The backend's responses, by operation or record id. */
  let records: Record<string, unknown>;
  let store: StoreService;
  let follows: UserSubscriptionService;

  // Takes the first word after a brace in the document as the field, then looks in `records` by
  // field, by `id` and by `parentId`. A `getReview` request with id `17-42` thus gets `{ data: {
  // getReview: { id: '17-42' } } }`. Without a record the field is null, and an Error is thrown
  // inside an `errors` list.
  const send = vi.fn(async (document: string, { id, parentId }: Record<string, string>): Promise<object> => {
    const [, field] = /{\s*(\w+)/.exec(document)!;
    const record = records[field] ?? records[id ?? parentId] ?? null;
    if (record instanceof Error) throw { errors: [record] };
    return { data: { [field]: record } };
  });
  const saved = () => firstValueFrom(store.getDataFromLocalDb(slot, 'object'));

  beforeEach(() => {
    // Forgets recorded calls but keeps implementations, so `send` still answers.
    vi.clearAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    records = { [id]: follow };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: TapticService, useValue: { notification: () => undefined } },
        { provide: ClaimedOffersService, useValue: { getUserOffers } },
        { provide: UserService, useValue: { getUserBookings: () => undefined } },
      ],
    });
    store = TestBed.inject(StoreService);
    follows = TestBed.inject(UserSubscriptionService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: '17' });
  });

  // A later test waits for a real `setTimeout`, which would never fire on a fake clock.
  afterEach(() => vi.useRealTimers());

  const card = { id: '17#9', visits: 3 };
  // Both cases store the loyalty card, but a promoter's result has none: without an `entity` the
  // service doesn't ask for it.
  it.each([
    { kind: 'venue', record: follow, review: '17-42', news: 'entity-42', loyaltyData: card },
    {
      kind: 'promoter',
      record: { id, status: 'ACTIVE', entity: null, publisher: { id: '9', events: venue.events } },
      review: '17-p-9',
      news: 'promoter-9',
      loyaltyData: null,
    },
  ])('loads everything that the page of a followed $kind shows', async ({ record, review, news, loyaltyData }) => {
    records = { [id]: record, [card.id]: card, [review]: { id: review }, [news]: page('new') };
    records['17#jazz'] = { id: '17#jazz', status: 'ACTIVE' };
    records['17#ink'] = { id: '17#ink', status: 'INACTIVE' };
    const gathered = { ...record, hasReviewed: true, loyaltyData, updates: [{ id: 'new' }], repeatEvents: [] };
    // `jazz` is dropped because the user's attendance `17#jazz` is ACTIVE. `ink` stays since its
    // record is INACTIVE, and `gin` because it has no record.
    expect(await follows.getSubscription(id)).toEqual({ ...gathered, events: [{ id: 'gin' }, { id: 'ink' }] });
    expect(store.getObject(slot)).toEqual(await saved());
  });

  it.each([
    { name: 'the follow does not exist', found: null, answer: null },
    { name: 'the follow was ended', found: { ...follow, status: 'INACTIVE' }, answer: null },
    { name: 'the venue was deleted', found: { ...follow, entity: null }, answer: null },
    { name: 'the backend refuses', found: new Error('Not allowed'), answer: 'ERROR' },
    { name: 'the connection fails', found: noConnection, answer: 'NETWORK' },
  ])('shows the saved copy while loading, and returns $answer if $name', async ({ found, answer }) => {
    // Saves the copy on the device too, then the next line removes it from memory only. The page
    // therefore starts with null and gets the copy from the device.
    store.setObject(slot, copy, true);
    store.deleteObject(slot);
    const shown: unknown[] = [];
    store.object$(slot).subscribe((value) => shown.push(value));
    records = found ? { [id]: found } : {};
    expect(await follows.getSubscription(id)).toBe(answer);
    expect(shown).toEqual([null, copy]);
    // A failure must leave the saved copy for the next visit; only a null answer, meaning that the
    // follow is gone, deletes it.
    expect(await saved()).toEqual(answer ? copy : undefined);
  });

  it('waits for slow responses, then shows the follow', async () => {
    vi.useFakeTimers();
    const late = (data: object) => new Promise<object>((resolve) => setTimeout(() => resolve({ data }), 7000));
    send.mockImplementationOnce(() => late({ getSubscriber: follow }));
    send.mockImplementationOnce(() => late({ getReview: null }));
    const reading = follows.getSubscription(id);
    // The review is requested only after the follow has arrived, so the delays add up: 7000 + 7000
    // = 14,000 ms. The async variant also runs promise callbacks between timers, without which the
    // second timer would never be set.
    await vi.advanceTimersByTimeAsync(14_000);
    expect(await reading).toMatchObject(follow);
    expect(store.getObject(slot)).toMatchObject(follow);
  });

  const failed = "We couldn't change your notifications. Try again shortly.";
  // A status of 500 arrives inside a successful response. If `stored` is null, reading the setting
  // back fails as well, so the store keeps its old value. The last toast doesn't come from
  // `switchNotifications`, which shows one only if notifications were on.
  it.each([
    { wereOn: true, answer: 200, stored: false, toasts: [] },
    { wereOn: true, answer: 500, stored: true, toasts: [failed] },
    { wereOn: true, answer: 500, stored: null, toasts: [failed] },
    { wereOn: false, answer: 200, stored: true, toasts: [] },
    { wereOn: false, answer: 500, stored: false, toasts: ['Unable to follow. Try again shortly'] },
  ])(
    'switches notifications (on before: $wereOn, status $answer) and shows the saved setting: $stored',
    async (example) => {
      const { wereOn, answer, stored, toasts } = example;
      const before = { ...copy, entity: venue, notificationsEnabled: wereOn };
      store.setObject(slot, before);
      const now = { notificationsEnabled: stored };
      const subscribeToFrom = JSON.stringify({ statusCode: answer, data: { id } });
      records = { subscribeToFrom, [id]: stored === null ? noConnection : now };
      await follows.switchNotifications(before);
      expect(store.getObject(slot)).toEqual(stored === null ? before : { ...before, ...now });
      expect(showToast.mock.calls.map(([message]) => message)).toEqual(toasts);
    },
  );

  it('loads all pages of claims, until one fails', async () => {
    // Both pages report a `nextToken`, so only the error on the second call ends the loop.
    getUserOffers.mockImplementation((next) =>
      store.setList('userOffers', { items: [], nextToken: 'more', error: next ? 'NETWORK' : undefined }),
    );
    await follows.getSubscription(id);
    expect(getUserOffers.mock.calls).toEqual([[false], [true]]);
  });

  it('waits until the backend has created a new follow', async () => {
    store.setList('userPlaces', { items: [{ id, status: 'PENDING' }], nextToken: null });
    records = {};
    const reading = follows.getSubscription(id);
    // Gives a premature request time to go out: `records` is still empty, so it would resolve to
    // null and fail the test.
    await new Promise((resolve) => setTimeout(resolve));
    records = { [id]: follow };
    store.setList('userPlaces', { items: [{ id, status: 'ACTIVE' }], nextToken: null });
    expect(await reading).toMatchObject({ id });
  });

  it('loads the follow again if the user changes it during a load', async () => {
    const reading = follows.getSubscription(id);
    records[id] = { ...follow, notificationsEnabled: false };
    follows.update(id, { notificationsEnabled: false });
    await reading;
    expect(store.getObject(slot)?.notificationsEnabled).toBe(false);
  });
});
