/*
 * Sends pushes through the two entry points of IncomingPushService, one for arrival and one for a
 * tap, and checks what follows. Fakes write their calls to one shared list, `effects`, so a test
 * can compare both the calls and their order. The store is real: badges are read from its
 * 'counterStore', and tests change its sign-in state to play a guest, an expired session or a
 * starting app. Unless a test changes it, the user 'ann' is signed in.
 */
import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { EventBusService } from 'app/core/event-bus.service';
import { keptLink } from 'app/core/kept-link';
import { rollbar } from 'app/core/logging/rollbar';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { PushUpdateService } from 'app/events/updates/push-update.service';
import { PageOpenerService } from 'app/shared/page/page-opener.service';
import { RouterService } from '../links/router.service';
import { NotificationListService } from '../list/notification-list.service';
import { PushModalsService } from '../push-modals/push-modals.service';
import { IncomingPushService } from './incoming-push.service';
import type { PushExtra } from './push-payload';

describe('IncomingPushService', () => {
  /** The methods that were called because of the pushes, in order, with their arguments: `['openModal', ...]`. */
  let effects: unknown[][];
  let store: StoreService;
  let pushes: IncomingPushService;

  // Builds a fake with the given async methods: `noting('open')` gives an `open` that adds
  // `['open', ...args]` to `effects` and resolves to undefined.
  const noting = (...names: string[]) =>
    Object.fromEntries(names.map((name) => [name, async (...args: unknown[]) => void effects.push([name, ...args])]));
  const names = () => effects.map(([name]) => name);
  // Puts the route and the extra data under `aps`, from where `readPush` has to take them.
  const push = (route?: string[], extra?: PushExtra) => ({ title: 'News', body: 'Read on', aps: { route, extra } });

  beforeEach(() => {
    effects = [];
    // The service catches its own errors, so the rollbar stub turns a reported one into a failure.
    // `closeModals` isn't noted and therefore appears in no expected list. The conversation
    // 'ann-open' counts as visible.
    TestBed.configureTestingModule({
      providers: [
        { provide: rollbar, useValue: { error: (error: unknown) => expect.unreachable(String(error)) } },
        { provide: AnalyticsService, useValue: noting('trackEvent') },
        { provide: UsageService, useValue: noting('addCountToItem', 'incrementPushUpdateAction') },
        { provide: FeedbackService, useValue: { ...noting('openModal', 'showToast'), closeModals: async () => {} } },
        { provide: NotificationListService, useValue: noting('addNotificationToStore') },
        {
          provide: PageOpenerService,
          useValue: { ...noting('open'), isOnView: ([, , id]: string[]) => id === 'ann-open' },
        },
        { provide: PushModalsService, useValue: noting('openEventInviteModal', 'openRewardGiftModal') },
        { provide: RouterService, useValue: noting('consumeDynamicLink') },
        { provide: PushUpdateService, useValue: noting('viewUpdate') },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: 'ann' });
    pushes = TestBed.inject(IncomingPushService);
  });

  // `leadsTo` lists the noted calls in order, and `counted` names the badge that goes up. For a
  // broadcast, `openModal()` returns false, so the page opens as well; for an invitation it
  // returns true and the modal is enough. 'trackEvent' appears just in the rows whose extra data
  // has a type.
  it.each<{ what: string; does: string; route?: string[]; extra?: PushExtra; leadsTo: string[]; counted?: string }>([
    {
      what: 'a page but no extra data',
      does: 'only adds a notification',
      route: ['place', 'bar'],
      leadsTo: ['addNotificationToStore'],
    },
    {
      what: 'no page',
      does: 'only counts the tap',
      extra: { type: 'broadcast', update: 'news', extra: { updateId: 'news' } },
      leadsTo: ['addCountToItem', 'trackEvent', 'incrementPushUpdateAction'],
    },
    {
      what: 'an invitation',
      does: 'opens its modal',
      route: ['my-event', 'ann#jazz'],
      extra: { type: 'INVITE' },
      leadsTo: ['trackEvent', 'openEventInviteModal'],
      counted: 'userEvents',
    },
    {
      what: 'a message',
      does: 'adds a notification and opens its page',
      route: ['chat', 'convo', 'ann-bar'],
      extra: { type: 'MESSAGE' },
      leadsTo: ['trackEvent', 'addNotificationToStore', 'open'],
      counted: 'messages',
    },
    {
      what: 'a message of the visible conversation',
      does: 'only opens its page',
      route: ['chat', 'convo', 'ann-open'],
      extra: { type: 'MESSAGE' },
      leadsTo: ['trackEvent', 'open'],
    },
    {
      what: 'a broadcast with news',
      does: 'opens its modal and its page',
      route: ['place', 'bar'],
      extra: { type: 'broadcast', updateId: 'news' },
      leadsTo: ['trackEvent', 'openModal', 'addNotificationToStore', 'open'],
    },
    {
      what: 'news',
      does: 'shows the news and opens its page',
      route: ['place', 'bar'],
      extra: { updateId: 'news' },
      leadsTo: ['viewUpdate', 'addNotificationToStore', 'open'],
    },
  ])('a tap on a push with $what $does', async ({ route, extra, leadsTo, counted }) => {
    await pushes.onPushAction(push(route, extra));

    expect(names()).toEqual(leadsTo);
    // Raising 'messages' or 'userEvents' also creates a 'profile' counter. Without a count the
    // store has no counters, hence the empty object.
    expect(Object.keys(store.getObject('counterStore') ?? {})).toEqual(counted ? [counted, 'profile'] : []);
  });

  it('a tap that starts the app waits until the sign-in status is known', async () => {
    // Null means that the sign-in state isn't known yet, unlike false, which stands for a guest or
    // an expired session.
    store.setKey('authenticated', null);
    const opened = pushes.onPushAction(push(['my-event', 'jazz'], { id: 'jazz', title: 'Zododu Bar' }));
    await Promise.resolve();
    expect(effects).toEqual([]);

    store.setKey('authenticated', true);
    await opened;
    // The push names the event 'jazz'; the route needs the user's own record, 'ann#jazz', so it
    // can't be built before the user is known.
    const route = ['my-event', 'ann#jazz'];
    // The title gets the prefix '[Zododu Bar]' because the extra title differs from the push's
    // title 'News'. The query keeps the plain id 'jazz'.
    expect(effects).toEqual([
      ['addNotificationToStore', expect.objectContaining({ title: '[Zododu Bar]: News', route, read: false })],
      ['open', route, { id: 'jazz', title: 'Zododu Bar' }, 'push'],
    ]);
  });

  it('a tapped gift that starts the app opens once the user’s record is loaded', async () => {
    // The sign-in state is already true here, and just the user's record is missing.
    store.setObject('currentUser', null);
    const opened = pushes.onPushAction(push(['tabs'], { type: 'reward-gift', id: 'cake' }));
    // A timeout lets all pending promise callbacks finish first, so the handler is really waiting
    // for the record when it is set.
    await new Promise((resolve) => setTimeout(resolve));
    store.setObject('currentUser', { id: 'ann' });
    await opened;
    // The modal is enough for a gift, so the route 'tabs' isn't opened.
    expect(names()).toEqual(['trackEvent', 'openRewardGiftModal']);
  });

  it('a tapped push is saved while a user whose session has expired signs in again', async () => {
    store.setKey('authenticated', false);
    store.setObject('currentUser', null);
    // Makes 'ann' the owner of the kept link, by which the service tells an expired session from a
    // guest. The push's page then replaces this path.
    await keptLink.savePath('/tabs/tabs/discover', 'ann');
    await pushes.onPushAction(push(['my-event', 'jazz'], { id: 'jazz' }));
    expect(names()).toEqual([]);
    // The route is built with the owner's id, as the store has no user: 'jazz' becomes 'ann#jazz',
    // with '#' encoded as '%23'.
    expect(await keptLink.take('ann')).toMatch(/\/my-event\/ann%23jazz\?id=jazz$/);

    // Once the link is taken, no owner is left and the user counts as a guest. A push about a
    // place isn't meant for one user, so its page opens without a sign-in.
    await pushes.onPushAction(push(['place', 'bar'], { id: 'bar' }));
    expect(names()).toContain('open');
  });

  // The links carry the ids of the route or the extra data, with '#' encoded as '%23'. The link
  // for a payment has no id.
  it.each<{ what: string; route: string[]; extra: PushExtra; link: string }>([
    {
      what: 'a gift of points',
      route: ['loyalty', 'ann#bar'],
      extra: { type: 'reward-points', loyaltyCardId: 'ann#bar' },
      link: 'com.app.zelk://points?cardId=ann%23bar',
    },
    {
      what: 'a payment',
      route: ['loyalty', 'ann#bar'],
      extra: { type: 'transaction-points', transactionId: '7' },
      link: 'https://zelk-trovane.example/user-transactions',
    },
    {
      what: 'an invitation',
      route: ['my-event', 'ann#jazz'],
      extra: { type: 'INVITE', id: 'jazz' },
      link: 'com.app.zelk://event-invite?id=ann%23jazz',
    },
    {
      what: 'a message',
      route: ['chat', 'convo', 'ann-bar'],
      extra: { type: 'MESSAGE', id: 'bar' },
      link: 'https://web.zelk-trovane.example/chat/convo/ann-bar',
    },
  ])('a tap by a guest on a push with $what opens its link', async ({ route, extra, link }) => {
    store.setKey('authenticated', false);
    store.setObject('currentUser', null);
    await pushes.onPushAction(push(route, extra));
    // The first effect is 'trackEvent', which is noted before the sign-in state is looked at.
    expect(effects.slice(1)).toEqual([['consumeDynamicLink', link]]);
  });

  // The receiver is read from the route: 'ben-bar', 'ben#jazz' and 'ben#bar' belong to 'ben',
  // while 'ann' is signed in.
  it.each([
    { what: 'a message', route: ['chat', 'convo', 'ben-bar'], extra: undefined },
    { what: 'an invitation', route: ['my-event', 'ben#jazz'], extra: { type: 'INVITE' as const, id: 'jazz' } },
    { what: 'a gift of points', route: ['loyalty', 'ben#bar'], extra: { type: 'reward-points' as const, points: 50 } },
  ])('$what for the phone’s previous user is neither shown nor opened', async ({ route, extra }) => {
    await pushes.showNotification(push(route, extra));
    await pushes.onPushAction(push(route, extra));

    // A tap is tracked before the receiver is checked, so 'trackEvent' may still occur.
    expect(names().filter((name) => name !== 'trackEvent')).toEqual([]);
    expect(store.getObject('counterStore')).toBeNull();
  });

  it('an arriving invitation is shown, but adds to no badge', async () => {
    await pushes.showNotification(push(['my-event', 'ann#jazz'], { type: 'INVITE', id: 'jazz' }));

    expect(names()).toEqual(['addNotificationToStore', 'showToast']);
    // The badge for an invitation goes up when it is tapped, so counting it on arrival would count
    // it twice.
    expect(store.getObject('counterStore')).toBeNull();
  });

  it('a push that was shown as a toast isn’t counted again when it is tapped in the phone’s list', async () => {
    // The id is what links the two calls: a push without one can't be recognised when it is
    // tapped.
    const message = { ...push(['chat', 'convo', 'ann-bar'], { type: 'MESSAGE', id: 'bar' }), id: 'first' };
    await pushes.showNotification(message);
    await pushes.onPushAction(message);
    // The list holds a single 'addNotificationToStore', from the arrival; the tap adds just the
    // last two calls.
    expect(names()).toEqual(['addNotificationToStore', 'showToast', 'trackEvent', 'open']);
    await pushes.onPushAction({ ...message, id: 'second' });
    // One count comes from the arrival of 'first' and one from the tap on 'second', which wasn't
    // shown before.
    expect(store.getObject('counterStore')?.['messages'].count).toBe(2);
  });

  it('publishes "event:changed" for a push about an event', async () => {
    const hear = vi.fn();
    TestBed.inject(EventBusService).subscribe('event:changed', hear);
    await pushes.showNotification(push(['place', 'bar'], { id: 'bar' }));
    await pushes.showNotification(push(['my-event', 'jazz'], { id: 'jazz' }));
    // The place publishes nothing, and the event is published with the plain id from the extra
    // data, not with 'ann#jazz'.
    expect(hear.mock.calls).toEqual([['jazz']]);
  });

  it('adds a badge to a followed place that has news', async () => {
    await pushes.showNotification(push(['place', 'bar'], { updateId: 'news' }));
    // A broadcast without an `updateId` isn't news, so 'kitchen' gets no badge.
    await pushes.showNotification(push(['place', 'kitchen'], { type: 'broadcast' }));

    expect(store.getObject('counterStore')?.['subscriptions']).toEqual({ count: 1, items: [{ id: 'bar', count: 1 }] });
  });

  it('marks a cancelled event as deleted, unless the list lacks the event or isn’t loaded', async () => {
    // The push carries the plain event id; the service joins it with the user's id to find the
    // record, as in 'ann#jazz'.
    const callOff = (id: string) => pushes.showNotification(push(['my-event', id], { id, action: 'DELETE' }));
    await callOff('jazz');
    // The update must not create a list: one made from this push alone would look like a loaded
    // list.
    expect(store.getList('userEvents')).toBeNull();

    store.setList('userEvents', { items: [{ id: 'ann#jazz', title: 'Jazz' }], nextToken: null });
    await callOff('blues');
    await callOff('jazz');
    // The event stays in the list with a new status, and the unknown 'blues' isn't added.
    expect(store.getList('userEvents')?.items).toEqual([{ id: 'ann#jazz', title: 'Jazz', status: 'DELETED' }]);
  });
});
