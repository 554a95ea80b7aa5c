/*
 * Tests how MyEventsService keeps the list, the single event, the saved copies and the phone's
 * calendar in step with the backend. The service and the store are real, while a fake GraphQL
 * client replies from "answers" and records each request in "sent". Many tests follow the same
 * path: fill the list, set the answers, call the service, then compare the requests, the toasts
 * and what the store holds. Others change the answers during a request, to imitate slow, lost or
 * outdated responses.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { UserEvent } from 'app/api/models/user-event';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { preferences } from 'app/core/device/preferences';
import { EventBusService } from 'app/core/event-bus.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ownEvents } from 'app/events/attendance/own-events';
import { CategoriesService } from 'app/search/categories/categories.service';
import { MyEventsService } from './my-events.service';
import { type OwnEvent, ownEventSlot } from './own-event';

/**
 * Two answers that make the fake client throw instead of returning data. The tests expect the
 * service to report the first as "NETWORK".
 */
const [lost, refused] = ['Network Error', 'Not allowed'];
const tomorrow = Date.now() + 24 * 60 * 60 * 1000;
const phones = [{ endpointArn: 'news', deviceEndpointArn: 'phone' }];
/**
 * The root fields of the GraphQL requests. They serve as keys of "answers" and as the names
 * recorded in "sent".
 */
const [read, news, write, remove, toggle] = [
  'getUserEvent',
  'listUpdatesByDate',
  'updateUserEvent',
  'deleteUserEvent',
  'toggleUserEventSubscription',
];

describe('MyEventsService', () => {
  const id = 'ann#jazz';
  const jazz = { id: 'jazz', title: 'Jazz', type: 'DEFAULT' as const };
  const dinner: OwnEvent = { id, eventId: 'jazz', eventDate: tomorrow, status: 'PENDING', event: jazz };
  // The response to the toggle request is JSON whose body is itself a JSON string, so it is
  // encoded twice.
  const isSwitched = (body: object) => JSON.stringify({ statusCode: 200, body: JSON.stringify(body) });

  const showToast = vi.fn<(message: string) => void>();
  const whileLoading = (_: string, work: () => unknown) => work();
  /** The responses by root field. A function is called when the request is sent. */
  let answers: Record<string, unknown>;
  // In the order of sending, so tests can check that one request came before another or wasn't
  // sent yet.
  let sent: [field: string, variables: Record<string, unknown>][];
  let store: StoreService;
  let events: MyEventsService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    [answers, sent] = [{}, []];
    // The request is recorded before its answer is looked up, so an answer function that reads
    // sent.length counts its own request: it sees 1 during the first one. The lookup happens at
    // sending, so replacing "answers" later affects only later requests.
    const send = async (document: string, variables: Record<string, unknown>) => {
      const [, field] = /{\s*(\w+)/.exec(document)!;
      sent.push([field, variables]);
      const given = answers[field];
      const answer = await (typeof given === 'function' ? (given as () => unknown)() : given);
      // Failures have the shape of a GraphQL error response: an object with a list of errors, not
      // an Error.
      if (answer === lost || answer === refused) throw { errors: [{ message: answer }] };
      // A field without an answer returns null. For getUserEvent this means that the event doesn't
      // exist.
      return { data: { [field]: answer ?? null } };
    };
    // Lets a test tell where a picture came from: the category "Music" gives "Music.jpg".
    const getCategoryImage = (title: string) => `${title}.jpg`;
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: FeedbackService, useValue: { showToast, whileLoading } },
        { provide: CategoriesService, useValue: { getCategories: async () => undefined, getCategoryImage } },
      ],
    });
    store = TestBed.inject(StoreService);
    events = TestBed.inject(MyEventsService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: 'ann' });
  });

  const said = () => showToast.mock.calls.map(([message]) => message);
  const calls = () => sent.map(([field]) => field);
  const shown = () => store.getObject(ownEventSlot(id));
  const list = (...items: UserEvent[]) => store.setList('userEvents', { items, nextToken: null }, true);
  const listed = () => events.userEvents()?.items;
  /** The list as the app shows it after a restart. */
  const savedList = async () => {
    // The request for the list then fails, so whatever listed() returns has to come from the saved
    // copy.
    store.setList('userEvents', null);
    answers['getUser'] = lost;
    await events.fetchUserEvents();
    return listed();
  };

  describe('getUserEvent', () => {
    it('loads an event with its picture and news, saves it, and updates the list', async () => {
      list({ id: 'other', eventDate: tomorrow, event: {} }, { id, eventDate: tomorrow, event: jazz });
      answers = { [read]: { ...dinner, event: { ...jazz, categories: ['Music'] } }, [news]: { items: [{ id: '1' }] } };
      const event = { title: 'Jazz', imagePrefixType: 'categories', images: ['Music.jpg'] };
      expect(await events.getUserEvent(id)).toMatchObject({ event, updates: { items: [{ id: '1' }] } });
      expect(listed()).toMatchObject([{ id: 'other' }, { id, status: 'PENDING', event }]);

      // With the event and the list gone from the store and the request failing, the picture and
      // the news can only come from the copy saved by the first load.
      store.deleteObject(id);
      store.setList('userEvents', null, true);
      answers = { [read]: lost };
      expect(await events.getUserEvent(id)).toBe('NETWORK');
      expect(shown()).toMatchObject({ event, updates: { items: [{ id: '1' }] } });
    });

    it('shows the event as the list has it until the response arrives', async () => {
      list(dinner);
      answers = { [read]: lost };
      const answer = events.getUserEvent(id);
      await vi.waitFor(() => expect(shown()).toMatchObject(dinner));
      expect(await answer).toBe('NETWORK');
      expect(shown()).toMatchObject(dinner);
    });

    it('takes newer dates from the list, even if the event was loaded before', async () => {
      const [early, late] = ['21:00', '22:00'].map((hour) => `2036-05-20T${hour}`);
      const event = { ...jazz, startDate: early, updatedAt: '2036-05-02' };
      answers = { [read]: { ...dinner, event: { ...event, images: ['poster'] } } };
      await events.getUserEvent(id);
      answers = { [read]: lost };
      // The event was loaded with the date 2036-05-02 as its last update. A list entry from 05-01
      // is older, so the start stays 21:00; one from 05-03 is newer, so it becomes 22:00. The
      // poster, which the list doesn't have, must survive both.
      for (const [updatedAt, startDate] of [
        ['2036-05-01', early],
        ['2036-05-03', late],
      ]) {
        list({ ...dinner, event: { ...event, startDate: late, updatedAt } });
        await events.getUserEvent(id);
        expect(shown()?.event).toMatchObject({ startDate, images: ['poster'] });
      }
    });

    it('keeps the earlier news if loading it again fails', async () => {
      answers = { [read]: { id, repeatEvent: { id: 'blues' } }, [news]: { items: [{ id: '1' }] } };
      await events.getUserEvent(id);
      // An event that repeats has its news under the id of the repeating event, not under its own.
      expect(sent.at(-1)).toEqual([news, { parentId: 'repeat-event-blues', sortDirection: 'DESC' }]);
      answers[news] = lost;
      expect(await events.getUserEvent(id)).toMatchObject({ updates: { items: [{ id: '1' }], error: 'NETWORK' } });
    });

    it('loads the event again if its host changes it during the request', async () => {
      let hour = '9 pm';
      // The title is built before the hour changes, so the first response is already outdated when
      // it arrives. The second call publishes no change, which lets the loading end with "10 pm".
      const readNow = () => {
        const event = { ...jazz, title: `Jazz at ${hour}` };
        if (hour === '9 pm') TestBed.inject(EventBusService).publish('event:changed', 'jazz');
        hour = '10 pm';
        return { id, event };
      };
      answers = { [read]: readNow };
      expect(await events.getUserEvent(id)).toMatchObject({ event: { title: 'Jazz at 10 pm' } });
    });

    it('removes an event from the list if it no longer exists', async () => {
      list(dinner);
      expect(await events.getUserEvent(id)).toBeNull();
      expect(listed()).toEqual([]);
      expect(await savedList()).toEqual([]);
    });

    // The user accepts either while the event is loading or while its news is. In both cases the
    // first copy, still pending, must not replace the accepted status.
    it.each([read, news])('loads the event again if the user accepts it during the request %s', async (late) => {
      list(dinner);
      const before = { ...dinner, documents: [{ title: 'Letter' }] };
      answers = { [read]: before };
      answers[late] = async () => {
        await events.updateUserEvent(dinner, { status: 'ACTIVE' });
        // Replaces all the answers, so the repeated requests get the accepted event and don't
        // accept it again.
        answers = { [read]: { ...before, status: 'ACTIVE' } };
        return late === read ? before : null;
      };
      expect(await events.getUserEvent(id)).toMatchObject({ status: 'ACTIVE', documents: [{ title: 'Letter' }] });
      expect(shown()).toMatchObject({ status: 'ACTIVE' });
    });
  });

  describe('updateUserEvent', () => {
    // "left" holds the ids that remain in the list after a restart: an accepted event stays, a
    // declined one goes.
    it.each([
      { status: 'ACTIVE', subscriptionActive: true, left: [id] },
      { status: 'INACTIVE', subscriptionActive: false, left: [] },
    ] as const)('saves the status $status for the next start', async ({ status, subscriptionActive, left }) => {
      list(dinner);
      store.setObject(ownEventSlot(id), dinner, true);
      const changed = { status, subscriptionActive };
      expect(await events.updateUserEvent(dinner, { status })).toEqual({ ...dinner, ...changed });
      expect(sent[0]).toMatchObject([write, { input: { id, eventId: 'jazz', eventDate: tomorrow, ...changed } }]);
      expect(shown()).toEqual({ ...dinner, ...changed });
      expect((await savedList())?.map((event) => event.id)).toEqual(left);
    });

    // The write fails, but reading the event afterwards shows the wanted status, so the service
    // treats the change as saved.
    it('succeeds if only the response was lost', async () => {
      list(dinner);
      answers = { [write]: lost, [read]: { ...dinner, status: 'INACTIVE' } };
      expect(await events.updateUserEvent(dinner, { status: 'INACTIVE' })).toMatchObject({ status: 'INACTIVE' });
      expect(said()).toEqual([]);
      expect(listed()).toEqual([]);
    });

    // The event can't be read after the failed write, or it is read and still pending. Neither
    // proves that the change was saved.
    it.each([lost, dinner])('changes nothing after a failure, and shows a toast', async (record) => {
      list(dinner);
      answers = { [write]: lost, [read]: record };
      expect(await events.updateUserEvent(dinner, { status: 'INACTIVE' })).toBeNull();
      expect(said()).toEqual(['Something went wrong!']);
      expect(listed()).toMatchObject([dinner]);
    });

    it('lists an event again if the user declines its invitation and then accepts, even if reads are stale', async () => {
      const invitation: OwnEvent = { ...dinner, event: { ...jazz, status: 'PRIVATE' } };
      const declined: OwnEvent = { ...invitation, status: 'INACTIVE' };
      list(invitation);
      await events.updateUserEvent(invitation, { status: 'INACTIVE' });
      // Both reads are made to differ from the user's answer in turn. Here the event still comes
      // back as a pending invitation, although the user has declined it.
      answers = { [read]: invitation, getUser: { userEvents: { items: [declined] } } };
      expect(await events.getUserEvent(id)).toMatchObject({ status: 'INACTIVE' });
      await events.fetchUserEvents();
      expect(listed()).toEqual([]);

      await events.updateUserEvent(declined, { status: 'ACTIVE' });
      expect(listed()).toMatchObject([{ id, status: 'ACTIVE' }]);
      // Now the reads still say "declined" after the user has accepted. The later answer has to
      // win over them, in the event and in the list.
      answers[read] = declined;
      expect(await events.getUserEvent(id)).toMatchObject({ status: 'ACTIVE' });
      await events.fetchUserEvents();
      expect(listed()).toMatchObject([{ id, status: 'ACTIVE' }]);
    });

    it('saves answers to the same invitation one after the other', async () => {
      const other = { ...dinner, id: 'ann#other' };
      list(dinner, other);
      // The executor of the promise runs at once, so "answer" already resolves the first write
      // when the test calls it below. Until then, that write stays open.
      let answer = () => {};
      const late = new Promise<void>((resolve) => (answer = resolve));
      answers = { [write]: () => (sent.length === 1 ? late : null) };
      const declining = events.updateUserEvent(dinner, { status: 'INACTIVE' });
      const accepting = events.updateUserEvent(dinner, { status: 'ACTIVE' });
      await events.updateUserEvent(other, { status: 'ACTIVE' });
      // While the first write is open, the second answer to the same invitation waits, but the one
      // to another event is sent. Only after answer() does the third request follow.
      expect(sent.map(([, { input }]) => input)).toMatchObject([{ id, status: 'INACTIVE' }, { id: other.id }]);
      answer();
      await Promise.all([declining, accepting]);
      expect(sent[2][1].input).toMatchObject({ id, status: 'ACTIVE' });
      expect(listed()).toMatchObject([{ id, status: 'ACTIVE' }, { id: other.id }]);
    });

    // The event isn't in the list at first. Declining it must not add it, while accepting puts it
    // in front of the other event, which has the same date.
    it('adds an accepted invitation to a list that was loaded before, but not a declined one', async () => {
      list({ id: 'other', eventDate: tomorrow, event: {} });
      await events.updateUserEvent(dinner, { status: 'INACTIVE' });
      expect(listed()).toMatchObject([{ id: 'other' }]);
      await events.updateUserEvent(dinner, { status: 'ACTIVE' });
      expect(listed()).toMatchObject([{ id, status: 'ACTIVE' }, { id: 'other' }]);
    });
  });

  describe('toggleEventSubscription', () => {
    const pushTokens = [{ device: 'ios' as const, token: 'abc', endpointArn: 'phone' }];
    beforeEach(() => store.setObject('currentUser', { id: 'ann', pushTokens }));

    it('turns notifications on for all phones', async () => {
      list(dinner);
      answers = { [toggle]: isSwitched(phones) };
      const changes = { subscriptionActive: true, pushSubscriptions: phones };
      expect(await events.toggleEventSubscription('subscribe', dinner)).toEqual(changes);
      // The input is one JSON string that is compared as text, so even the order of its keys
      // matters.
      expect(sent[0][1].input).toBe(
        JSON.stringify({
          ...{ userEventId: id, type: 'subscribe', eventType: 'DEFAULT', eventId: 'jazz', tokens: pushTokens },
          ...{ updateCheck: false, pushSubscriptions: [], env: 'dev' },
        }),
      );
      expect(await savedList()).toMatchObject([changes]);
    });

    // A lost connection, a refusal, a status of 400 inside a delivered response, and text that
    // can't be parsed all count as failures.
    it.each([lost, refused, '{"statusCode":400,"body":"No."}', 'no JSON'])(
      'changes nothing after the response "%s"',
      async (answer) => {
        list(dinner);
        answers = { [toggle]: answer };
        expect(await events.toggleEventSubscription('subscribe', dinner)).toBeNull();
        expect(listed()![0].subscriptionActive).toBeUndefined();
      },
    );

    it('turns off notifications that are still being turned on', async () => {
      list(dinner);
      answers = { [toggle]: () => isSwitched(sent.length === 1 ? phones : []) };
      await Promise.all([
        events.toggleEventSubscription('subscribe', dinner),
        events.toggleEventSubscription('unsubscribe', dinner),
      ]);
      // The event passed in has no push subscriptions. The second request can contain them only if
      // it waited for the first response and used its result.
      expect(JSON.parse(sent[1][1].input as string)).toMatchObject({ type: 'unsubscribe', pushSubscriptions: phones });
      expect(listed()).toMatchObject([{ subscriptionActive: false, pushSubscriptions: [] }]);
    });
  });

  it('keeps notifications off that were just turned off, even if the backend returns the old event', async () => {
    const before = { ...dinner, subscriptionActive: true, pushSubscriptions: phones };
    list(before);
    // The toggle succeeds, but the later read still returns the event with notifications on. The
    // service must keep the newer local state.
    answers = { [toggle]: isSwitched([]), [read]: before };
    await events.toggleEventSubscription('unsubscribe', before);
    expect(await events.getUserEvent(id)).toMatchObject({ subscriptionActive: false, pushSubscriptions: [] });
    expect(shown()).toMatchObject({ subscriptionActive: false });
  });

  it('keeps an event that was just added, even if the backend doesn’t return it yet', async () => {
    list();
    // An event that the backend doesn't know would normally leave the list, as an earlier test
    // shows. One added a moment ago is an exception.
    TestBed.inject(UserCollectionsService).add(ownEvents, dinner);
    expect(await events.getUserEvent(id)).toMatchObject(dinner);
    expect(listed()).toMatchObject([{ id }]);
  });

  describe('deleteUserEvent', () => {
    // By default, a case expects a single delete request. "says" is the toast of a failed
    // deletion, so its presence also decides the expected result and whether the event stays in
    // the list.
    it.each<{ name: string; event?: Partial<OwnEvent>; given?: object; asks?: string[]; says?: string }>([
      { name: 'deletes an event' },
      { name: 'turns notifications off first', event: { pushSubscriptions: phones }, asks: [toggle, remove] },
      {
        name: 'deletes it even if notifications stay on',
        event: { pushSubscriptions: phones },
        given: { [toggle]: lost },
        asks: [toggle, remove],
      },
      { name: 'succeeds if only the response was lost', given: { [remove]: lost }, asks: [remove, read] },
      {
        name: 'if refused, keeps it and shows a toast',
        given: { [remove]: refused, [read]: dinner },
        asks: [remove, read],
        says: 'Unable to remove this event. Try again shortly.',
      },
    ])('$name', async ({ event, given, asks = [remove], says }) => {
      answers = { [toggle]: isSwitched([]), ...given };
      const removed = { ...dinner, ...event };
      list(removed);
      store.setObject(ownEventSlot(id), removed, true);
      expect(await events.deleteUserEvent(removed)).toBe(!says);
      // This has to come before savedList(), which sends a request of its own.
      expect(calls()).toEqual(asks);
      expect(said()).toEqual(says ? [says] : []);
      expect(await savedList()).toHaveLength(says ? 1 : 0);
      // The saved copy of the event must be gone as well: with the store emptied and the request
      // failing, nothing is left to show after a deletion.
      answers = { [read]: lost };
      store.deleteObject(id);
      await events.getUserEvent(id);
      expect(shown()).toEqual(says ? expect.objectContaining({ id }) : null);
    });
  });

  it.each([
    { way: 'is deleted', leave: (event: OwnEvent) => events.deleteUserEvent(event) },
    { way: 'is declined', leave: (event: OwnEvent) => events.updateUserEvent(event, { status: 'INACTIVE' }) },
  ])('removes an event that $way from the calendar, under its earlier title and date, too', async ({ leave }) => {
    const later = tomorrow + 60 * 60 * 1000;
    const event = { ...jazz, title: 'Jazz and Blues', startDate: new Date(later).toISOString() };
    const other = { title: 'Zelk Event: Blues', startDate: later };
    // The first entry has the earlier title and date, the second the current ones. The third
    // starts at the same time as the second but has another title, so it must stay: matching by
    // date alone would remove it.
    const entries = [
      { title: 'Zelk Event: Jazz', startDate: tomorrow },
      { title: event.title, startDate: later },
      other,
    ];
    await preferences.setJson('calendar', entries);
    list({ ...dinner, title: 'Jazz', event });
    await leave(listed()![0]);
    // Checks repeatedly, since the calendar may be updated only after the service has returned.
    await vi.waitFor(async () => expect(await preferences.getJson('calendar')).toEqual([other]));
  });
});
