import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { UserEvent } from 'app/api/models/user-event';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { EventBusService } from 'app/core/event-bus.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ownEvents } from 'app/events/attendance/own-events';
import { CategoriesService } from 'app/search/categories/categories.service';
import { MyEventsService } from './my-events.service';
import { type OwnEvent, ownEventSlot } from './own-event';

const [lost, refused] = ['Network Error', 'Not allowed'];
const tomorrow = Date.now() + 24 * 60 * 60 * 1000;
const phones = [{ endpointArn: 'news', deviceEndpointArn: 'phone' }];
const [read, news, write, remove, toggle] = [
  'getUserEvent',
  'listUpdatesByDate',
  'updateUserEvent',
  'deleteUserEvent',
  'toggleUserEventSubscription',
];

describe('own events', () => {
  const id = 'ann#jazz';
  const jazz = { id: 'jazz', title: 'Jazz', type: 'DEFAULT' as const };
  const dinner: OwnEvent = { id, eventId: 'jazz', eventDate: tomorrow, status: 'PENDING', event: jazz };
  const isSwitched = (body: object) => JSON.stringify({ statusCode: 200, body: JSON.stringify(body) });

  const showToast = vi.fn<(message: string) => void>();
  const whileLoading = (_: string, work: () => unknown) => work();
  /** By root field; a function is called when the request leaves. */
  let answers: Record<string, unknown>;
  let sent: [field: string, variables: Record<string, unknown>][];
  let store: StoreService;
  let events: MyEventsService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    [answers, sent] = [{}, []];
    const send = async (document: string, variables: Record<string, unknown>) => {
      const [, field] = /{\s*(\w+)/.exec(document)!;
      sent.push([field, variables]);
      const given = answers[field];
      const answer = await (typeof given === 'function' ? (given as () => unknown)() : given);
      if (answer === lost || answer === refused) throw { errors: [{ message: answer }] };
      return { data: { [field]: answer ?? null } };
    };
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
    store.setList('userEvents', null);
    answers['getUser'] = lost;
    await events.fetchUserEvents();
    return listed();
  };

  describe('read one by one', () => {
    it('come with a picture and their news, are saved, and bring the list up to date', async () => {
      list({ id: 'other', eventDate: tomorrow, event: {} }, { id, eventDate: tomorrow, event: jazz });
      answers = { [read]: { ...dinner, event: { ...jazz, categories: ['Music'] } }, [news]: { items: [{ id: '1' }] } };
      const event = { title: 'Jazz', imagePrefixType: 'categories', images: ['Music.jpg'] };
      expect(await events.getUserEvent(id)).toMatchObject({ event, updates: { items: [{ id: '1' }] } });
      expect(listed()).toMatchObject([{ id: 'other' }, { id, status: 'PENDING', event }]);

      store.deleteObject(id);
      store.setList('userEvents', null, true);
      answers = { [read]: lost };
      expect(await events.getUserEvent(id)).toBe('NETWORK');
      expect(shown()).toMatchObject({ event, updates: { items: [{ id: '1' }] } });
    });

    it('show what the list knows until there is an answer', async () => {
      list(dinner);
      answers = { [read]: lost };
      const answer = events.getUserEvent(id);
      await vi.waitFor(() => expect(shown()).toMatchObject(dinner));
      expect(await answer).toBe('NETWORK');
      expect(shown()).toMatchObject(dinner);
    });

    it('show the hour to which the list knows them moved, though they were read in full before', async () => {
      const [early, late] = ['21:00', '22:00'].map((hour) => `2036-05-20T${hour}`);
      const event = { ...jazz, startDate: early, updatedAt: '2036-05-02' };
      answers = { [read]: { ...dinner, event: { ...event, images: ['poster'] } } };
      await events.getUserEvent(id);
      answers = { [read]: lost };
      for (const [updatedAt, startDate] of [
        ['2036-05-01', early],
        ['2036-05-03', late],
      ]) {
        list({ ...dinner, event: { ...event, startDate: late, updatedAt } });
        await events.getUserEvent(id);
        expect(shown()?.event).toMatchObject({ startDate, images: ['poster'] });
      }
    });

    it('keep the news that were read before, if there are no new ones to be had', async () => {
      answers = { [read]: { id, repeatEvent: { id: 'blues' } }, [news]: { items: [{ id: '1' }] } };
      await events.getUserEvent(id);
      expect(sent.at(-1)).toEqual([news, { parentId: 'repeat-event-blues', sortDirection: 'DESC' }]);
      answers[news] = lost;
      expect(await events.getUserEvent(id)).toMatchObject({ updates: { items: [{ id: '1' }], error: 'NETWORK' } });
    });

    it('are read once more when their host has changed them meanwhile', async () => {
      let hour = '9 pm';
      const readNow = () => {
        const event = { ...jazz, title: `Jazz at ${hour}` };
        if (hour === '9 pm') TestBed.inject(EventBusService).publish('event:changed', 'jazz');
        hour = '10 pm';
        return { id, event };
      };
      answers = { [read]: readNow };
      expect(await events.getUserEvent(id)).toMatchObject({ event: { title: 'Jazz at 10 pm' } });
    });

    it('go from the list when there is no such record any more', async () => {
      list(dinner);
      expect(await events.getUserEvent(id)).toBeNull();
      expect(listed()).toEqual([]);
      expect(await savedList()).toEqual([]);
    });

    it.each([read, news])('are read again when the user answers while %s is on its way', async (late) => {
      list(dinner);
      const before = { ...dinner, documents: [{ title: 'Letter' }] };
      answers = { [read]: before };
      answers[late] = async () => {
        await events.updateUserEvent(dinner, { status: 'ACTIVE' });
        answers = { [read]: { ...before, status: 'ACTIVE' } };
        return late === read ? before : null;
      };
      expect(await events.getUserEvent(id)).toMatchObject({ status: 'ACTIVE', documents: [{ title: 'Letter' }] });
      expect(shown()).toMatchObject({ status: 'ACTIVE' });
    });
  });

  describe('answered', () => {
    it.each([
      { status: 'ACTIVE', subscriptionActive: true, left: [id] },
      { status: 'INACTIVE', subscriptionActive: false, left: [] },
    ] as const)('with $status are so after a restart, too', async ({ status, subscriptionActive, left }) => {
      list(dinner);
      store.setObject(ownEventSlot(id), dinner, true);
      const changed = { status, subscriptionActive };
      expect(await events.updateUserEvent(dinner, { status })).toEqual({ ...dinner, ...changed });
      expect(sent[0]).toMatchObject([write, { input: { id, eventId: 'jazz', eventDate: tomorrow, ...changed } }]);
      expect(shown()).toEqual(left.length ? { ...dinner, ...changed } : null);
      expect((await savedList())?.map((event) => event.id)).toEqual(left);
    });

    it('are so, too, when only the answer got lost', async () => {
      list(dinner);
      answers = { [write]: lost, [read]: { ...dinner, status: 'INACTIVE' } };
      expect(await events.updateUserEvent(dinner, { status: 'INACTIVE' })).toMatchObject({ status: 'INACTIVE' });
      expect(said()).toEqual([]);
      expect(listed()).toEqual([]);
    });

    it.each([lost, dinner])('stay as they are when that fails', async (record) => {
      list(dinner);
      answers = { [write]: lost, [read]: record };
      expect(await events.updateUserEvent(dinner, { status: 'INACTIVE' })).toBeNull();
      expect(said()).toEqual(['Something went wrong!']);
      expect(listed()).toMatchObject([dinner]);
    });

    it('come into no list that they aren’t in', async () => {
      await events.updateUserEvent(dinner, { status: 'ACTIVE' });
      expect(store.getList('userEvents')).toBeNull();
      list({ id: 'other', eventDate: tomorrow, event: {} });
      await events.updateUserEvent(dinner, { status: 'ACTIVE' });
      expect(listed()).toMatchObject([{ id: 'other' }]);
    });
  });

  describe('with notifications', () => {
    const pushTokens = [{ device: 'ios' as const, token: 'abc', endpointArn: 'phone' }];
    beforeEach(() => store.setObject('currentUser', { id: 'ann', pushTokens }));

    it('switch them for all phones', async () => {
      list(dinner);
      answers = { [toggle]: isSwitched(phones) };
      const changes = { subscriptionActive: true, pushSubscriptions: phones };
      expect(await events.toggleEventSubscription('subscribe', dinner)).toEqual(changes);
      expect(sent[0][1].input).toBe(
        JSON.stringify({
          ...{ userEventId: id, type: 'subscribe', eventType: 'DEFAULT', eventId: 'jazz', tokens: pushTokens },
          ...{ updateCheck: false, pushSubscriptions: [], env: 'dev' },
        }),
      );
      expect(await savedList()).toMatchObject([changes]);
    });

    it.each([lost, refused, '{"statusCode":400,"body":"No."}', 'no JSON'])('stay so after "%s"', async (answer) => {
      list(dinner);
      answers = { [toggle]: answer };
      expect(await events.toggleEventSubscription('subscribe', dinner)).toBeNull();
      expect(listed()![0].subscriptionActive).toBeUndefined();
    });

    it('end those that were being started when the user switched them off', async () => {
      list(dinner);
      answers = { [toggle]: () => isSwitched(sent.length === 1 ? phones : []) };
      await Promise.all([
        events.toggleEventSubscription('subscribe', dinner),
        events.toggleEventSubscription('unsubscribe', dinner),
      ]);
      expect(JSON.parse(sent[1][1].input as string)).toMatchObject({ type: 'unsubscribe', pushSubscriptions: phones });
      expect(listed()).toMatchObject([{ subscriptionActive: false, pushSubscriptions: [] }]);
    });
  });

  it('have no notifications that were just switched off, though they are read as they were before', async () => {
    const before = { ...dinner, subscriptionActive: true, pushSubscriptions: phones };
    list(before);
    answers = { [toggle]: isSwitched([]), [read]: before };
    await events.toggleEventSubscription('unsubscribe', before);
    expect(await events.getUserEvent(id)).toMatchObject({ subscriptionActive: false, pushSubscriptions: [] });
    expect(shown()).toMatchObject({ subscriptionActive: false });
  });

  it('that were just added are there, though a read may not know of them yet', async () => {
    list();
    TestBed.inject(UserCollectionsService).add(ownEvents, dinner);
    expect(await events.getUserEvent(id)).toMatchObject(dinner);
    expect(listed()).toMatchObject([{ id }]);
  });

  describe('removed', () => {
    it.each<{ name: string; event?: Partial<OwnEvent>; given?: object; asks?: string[]; says?: string }>([
      { name: 'at once' },
      { name: 'after their notifications', event: { pushSubscriptions: phones }, asks: [toggle, remove] },
      {
        name: 'also when those can’t be ended',
        event: { pushSubscriptions: phones },
        given: { [toggle]: lost },
        asks: [toggle, remove],
      },
      { name: 'also when only the answer got lost', given: { [remove]: lost }, asks: [remove, read] },
      {
        name: 'unless that fails',
        given: { [remove]: refused, [read]: dinner },
        asks: [remove, read],
        says: 'Unable to remove this event. Try again shortly.',
      },
    ])('go $name', async ({ event, given, asks = [remove], says }) => {
      answers = { [toggle]: isSwitched([]), ...given };
      const removed = { ...dinner, ...event };
      list(removed);
      store.setObject(ownEventSlot(id), removed, true);
      expect(await events.deleteUserEvent(removed)).toBe(!says);
      expect(calls()).toEqual(asks);
      expect(said()).toEqual(says ? [says] : []);
      expect(await savedList()).toHaveLength(says ? 1 : 0);
      answers = { [read]: lost };
      store.deleteObject(id);
      await events.getUserEvent(id);
      expect(shown()).toEqual(says ? expect.objectContaining({ id }) : null);
    });
  });
});
