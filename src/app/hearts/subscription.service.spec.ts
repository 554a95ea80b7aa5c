/*
 * Tests how follows are made, ended and muted, using the real `SubscriptionService` and store with
 * a mocked GraphQL client, alert and toasts. A test queues the answers of `send` in the order of
 * the expected requests, calls the service, and then compares the list 'userPlaces', the variables
 * sent and the messages shown. The list changes before the backend responds, so many cases check
 * that a failure brings back the earlier state. Others cover lost responses and a user record that
 * never loads.
 */
import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular/alert-controller';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Subscriber } from 'app/api/models/subscriber';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { TapticService } from 'app/core/taptic.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { DashboardSubscriber } from 'app/following/dashboard/dashboard-subscriber';
import { firstValueFrom } from 'rxjs';
import { SubscriptionService } from './subscription.service';

const venue = { id: '42', title: 'The Blue Room', city: 'Cape Town', logo: 'blue.png', images: ['bar.jpg'] };
const promoter = { id: '9', businessName: 'Harbour Lights' };
/**
 * The backend's result is a JSON string with a status code of its own. A request can therefore
 * succeed as GraphQL and still report a failure, as `reply(500)` does.
 */
const reply = (statusCode: number, data?: object) => ({
  data: { subscribeToFrom: JSON.stringify({ statusCode, data }) },
});

describe('SubscriptionService', () => {
  const send = vi.fn();
  const showToast = vi.fn();
  const notification = vi.fn();
  // Resolves when the alert closes; the `role` in its result is the button that the user chose, or
  // undefined if the alert was dismissed.
  const askUser = vi.fn();
  let subscriptions: SubscriptionService;
  let store: StoreService;

  const follows = () => store.getList('userPlaces')?.items;
  // The variables of the latest request only. Earlier ones have to be read from `send.mock.calls`.
  const sent = () => send.mock.lastCall![1];
  const toasts = () => showToast.mock.calls.map(([message]) => message);

  beforeEach(() => {
    // Also drops queued one-time answers that a test left unused, which would otherwise go to the
    // first requests of the next test.
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: TapticService, useValue: { notification } },
        { provide: FeedbackService, useValue: { showToast } },
        {
          provide: AlertController,
          useValue: { create: async () => ({ present: () => undefined, onDidDismiss: askUser }) },
        },
      ],
    });
    subscriptions = TestBed.inject(SubscriptionService);
    store = TestBed.inject(StoreService);
    store.setList('userPlaces', { items: [], nextToken: null });
    // The id '17' begins the id of each follow below, such as '17E42' for the venue. The missing
    // last name must not show up in the full name that is sent, which is just 'Ann'.
    store.setObject('currentUser', { id: '17', firstName: 'Ann', lastName: null, cognitoUsername: 'ann' });
  });

  // `ids` holds the expected `entityId` and `publisherId`; 'na' fills the one that doesn't apply.
  // `target` is what the record refers to after the backend has responded.
  it.each([
    { type: 'ENTITY', followed: venue, id: '17E42', ids: ['42', 'na'], target: { entity: venue, publisher: null } },
    {
      type: 'PROMOTER',
      followed: promoter,
      id: '17P9',
      ids: ['na', '9'],
      target: { entity: null, publisher: promoter },
    },
  ] as const)(
    'lists a new follow of type $type at once, then with the data from the backend',
    async ({ type, followed, ...made }) => {
      const { id, ids, target } = made;
      // Keeps the request open until the test calls `answer`, so that the temporary record can be
      // checked in between.
      let answer!: (reply: object) => void;
      send.mockReturnValue(new Promise((resolve) => (answer = resolve)));
      const followedNow = firstValueFrom(subscriptions.subscribeToTopic(followed, type));
      await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(1));
      const [early] = follows()!;
      expect([early.id, early.status, early.entityId, early.publisherId]).toEqual([id, 'PENDING', ...ids]);
      expect(sent()).toEqual({
        parentId: followed.id,
        type,
        subscribe: true,
        tokens: [],
        userId: '17',
        userFullName: 'Ann',
        cognitoUsername: 'ann',
        env: 'DEV',
      });

      answer(reply(200, { id, status: 'ACTIVE', subscriptionArns: ['arn:phone'] }));
      expect((await followedNow)?.id).toBe(id);
      // The final record keeps the temporary one's fields, takes status and ARNs from the
      // response, and gets the full venue or promoter from the caller, as the response contains
      // neither.
      expect(follows()).toEqual([{ ...early, ...target, status: 'ACTIVE', subscriptionArns: ['arn:phone'] }]);
    },
  );

  // The answers are functions, so that the rejected promise is created only when `send` is called.
  // Created in the table, it would count as an unhandled rejection.
  it.each([
    ['an error status', () => Promise.resolve(reply(500))],
    ['an empty response', () => Promise.resolve({ data: { subscribeToFrom: null } })],
    ['a network failure', () => Promise.reject({ errors: [{ message: 'Network Error' }] })],
  ])('restores the list of follows after %s', async (_, answer) => {
    // The venue is already listed but the promoter isn't. A failure must therefore bring back the
    // old record of '17E42', not just delete the temporary one, and must leave no trace of '17P9'.
    const before: Subscriber[] = [{ id: '17E7' }, { id: '17E42', status: 'ACTIVE', subscriptionArns: ['arn:phone'] }];
    store.setList('userPlaces', { items: before, nextToken: null });
    send.mockImplementation(answer);
    expect(await firstValueFrom(subscriptions.subscribeToTopic(venue, 'ENTITY'))).toBeNull();
    expect(await firstValueFrom(subscriptions.subscribeToTopic(promoter, 'PROMOTER'))).toBeNull();
    expect(follows()).toEqual(before);
    expect(toasts()).toEqual(Array(2).fill('Unable to follow. Try again shortly'));
    expect(notification).toHaveBeenCalledWith('ERROR');
  });

  it.each(['ENTITY', 'PROMOTER'] as const)(
    'turns off the notifications on all phones and keeps the follow of type %s',
    async (type) => {
      const id = `17${type[0]}42`;
      // In the backend, a second phone is subscribed to the notifications, too. This phone doesn't know that yet.
      const before = [{ id, subscriptionArns: ['arn:a'] }];
      store.setList('userPlaces', { items: before, nextToken: null });
      // The service first reads the follow, then sends the change, so the order of these two
      // answers matters.
      send.mockResolvedValueOnce({ data: { getSubscriber: { subscriptionArns: ['arn:a', 'arn:b'] } } });
      send.mockResolvedValueOnce(reply(200, before[0]));
      // With `true` as the last argument only the notifications end, and the result is null even
      // though the request succeeded.
      expect(await firstValueFrom(subscriptions.unsubscribeFromTopic('42', type, true))).toBeNull();
      expect(send.mock.calls[0][1]).toEqual({ id });
      // Both ARNs come from the follow just read. With the list's single ARN, the second phone
      // would go on receiving notifications.
      expect(sent()).toMatchObject({ onlySNS: true, tokens: [{ endpointArn: 'arn:a' }, { endpointArn: 'arn:b' }] });
      expect(follows()).toEqual(before);
    },
  );

  it('unfollows right after following, and ends the notifications of the new follow', async () => {
    const followed = { id: '17E42', subscriptionArns: ['arn:phone'] };
    send.mockResolvedValueOnce(reply(200, followed));
    send.mockResolvedValueOnce({ data: { getSubscriber: followed } });
    send.mockResolvedValueOnce(reply(200, { id: '17E42', subscriptionArns: [] }));
    // Not awaited and not subscribed to: the request starts with the call itself. The removal has
    // to wait for it, or the queued answers would reach the wrong requests and the new phone's ARN
    // would be missing from `tokens`.
    void subscriptions.subscribeToTopic(venue, 'ENTITY');
    expect(await firstValueFrom(subscriptions.removeFromFavorites(venue, true))).toBe(true);
    expect(sent()).toMatchObject({ subscribe: false, tokens: [{ endpointArn: 'arn:phone' }] });
    expect(follows()).toEqual([]);
  });

  const removed = 'Removed from your Subscriptions';
  const failed = "We couldn't unfollow this. Try again shortly.";
  // `said` lists the toasts in order. The removal is announced before the backend responds, so a
  // failed request adds a second message. Without the question no toast appears, not even after a
  // failure. A `status` of undefined means that no request is expected.
  it.each([
    { name: 'unsubscribes', choice: 'UNSUBSCRIBE', status: 200, ended: true, said: [removed] },
    { name: 'fails to unsubscribe', choice: 'UNSUBSCRIBE', status: 500, ended: false, said: [removed, failed] },
    { name: 'only turns off notifications', choice: 'TURN_OFF_NOTIFICATIONS', status: 200, ended: false, said: [] },
    { name: 'cancels', choice: 'cancel', status: undefined, ended: false, said: [] },
    { name: 'dismisses the question', choice: undefined, status: undefined, ended: false, said: [] },
    { name: "isn't asked", choice: 'not asked', status: 200, ended: true, said: [] },
    { name: "isn't asked, and the request fails", choice: 'not asked', status: 500, ended: false, said: [] },
  ])('when the user $name, ends the follow: $ended', async ({ choice, status, ended, said }) => {
    store.setList('userPlaces', { items: [{ id: '17E42', subscriptionArns: [] }], nextToken: null });
    // The same key that `followSlot('17E42')` returns. The saved details must disappear together
    // with the follow, both from memory and from the local database, and must stay if the follow
    // does.
    const dashboard = 'follow-17E42';
    store.setObject(dashboard, { id: '17E42' } as DashboardSubscriber, true);
    askUser.mockResolvedValue({ role: choice });
    if (status) send.mockResolvedValue(reply(status, { id: '17E42', status: 'INACTIVE' }));
    const skipsQuestion = choice === 'not asked';
    expect(await firstValueFrom(subscriptions.removeFromFavorites(venue, skipsQuestion))).toBe(ended);
    expect(askUser).toHaveBeenCalledTimes(skipsQuestion ? 0 : 1);
    // Two requests: one reads the follow, the other changes it. Cancelling or dismissing the
    // question sends neither.
    expect(send).toHaveBeenCalledTimes(status ? 2 : 0);
    expect(follows()).toHaveLength(ended ? 0 : 1);
    expect(store.getObject(dashboard) === null).toBe(ended);
    expect(await firstValueFrom(store.getObjectFromLocalDb(dashboard)).then(Boolean)).toBe(!ended);
    expect(toasts()).toEqual(said);
  });

  // After a network failure the change may still have reached the backend, so the stored status
  // decides. For example, a wanted follow that is stored as INACTIVE counts as failed.
  it.each([
    { wanted: 'follow', stored: 'ACTIVE', done: true },
    { wanted: 'follow', stored: 'INACTIVE', done: false },
    { wanted: 'unfollow', stored: 'INACTIVE', done: true },
    { wanted: 'unfollow', stored: 'ACTIVE', done: false },
  ])(
    'if the response to "$wanted" is lost, the stored status $stored means success: $done',
    async ({ wanted, stored, done }) => {
      vi.useFakeTimers();
      const follow = { id: '17E42', status: stored, notificationsEnabled: stored === 'ACTIVE' };
      // Unfollowing reads the follow before it sends the change, so the lost response is its
      // second one. Following sends the change first.
      if (wanted === 'unfollow') send.mockResolvedValueOnce({ data: { getSubscriber: follow } });
      send.mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
      send.mockResolvedValue({ data: { getSubscriber: follow } });
      const change =
        wanted === 'follow'
          ? subscriptions.subscribeToTopic(venue, 'ENTITY')
          : subscriptions.unsubscribeFromTopic('42', 'ENTITY', false);
      // Runs through the service's delays without real waiting. `change` is already under way
      // here, although nothing has subscribed to it yet.
      await vi.runAllTimersAsync();
      vi.useRealTimers();
      expect(await firstValueFrom(change)).toEqual(done ? follow : null);
    },
  );

  it("fails instead of waiting forever if the user's record doesn't load", async () => {
    vi.useFakeTimers();
    store.setObject('currentUser', null);
    const follow = firstValueFrom(subscriptions.subscribeToTopic(venue, 'ENTITY'));
    // Moves the clock past the point where the service stops waiting for the user's record.
    // Without such a limit, `follow` would never settle and the test would time out.
    await vi.runAllTimersAsync();
    vi.useRealTimers();
    expect(await follow).toBeNull();
    expect(toasts()).toEqual(['Unable to follow. Try again shortly']);
    expect(send).not.toHaveBeenCalled();
  });
});
