/*
 * Tests how `EventService` loads, reloads and clears the current event, and how it finds venues
 * nearby. The service and the store are real, while the GraphQL client, usage counts, toasts,
 * categories and places are replaced. A test sets the reply of `send`, calls the service, then
 * checks the returned value, the store's `currentEvent` and the calls of the mocks. Several tests
 * let requests and page closings overlap, so the order of their statements matters.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { localNotifications } from 'app/core/device/local-notifications';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import { PlacesService } from 'app/search/places/places.service';
import { reminderNumber } from 'app/shared/reminders/reminder';
import { Subject, firstValueFrom } from 'rxjs';
import { EventService } from './event.service';

const jazz = { id: 'jazz', type: 'DEFAULT', categories: ['Music'] };
/**
 * Builds a reply in the client's shape, with the record under the name of the query's field.
 * `getEvent` with null stands for an event that doesn't exist.
 */
const answer = (field: string, record: unknown) => Promise.resolve({ data: { [field]: record } });

describe('EventService', () => {
  const send = vi.fn();
  const addEventCount = vi.fn();
  const showToast = vi.fn();
  const searchForPlaces = vi.fn();
  const addPlacesImpressions = vi.fn();
  let events: EventService;
  let store: StoreService;

  beforeEach(() => {
    // The mocks are shared by the whole suite. Resetting them drops the calls and replies of the
    // previous test, which would otherwise break the checks of exact calls.
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    // The image name is built from the category, so 'Music' gives 'Music.jpg' and a test can tell
    // where an image came from.
    const categories = { getCategories: () => Promise.resolve(), getCategoryImage: (title: string) => `${title}.jpg` };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: UsageService, useValue: { addEventCount } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: CategoriesService, useValue: categories },
        { provide: PlacesService, useValue: { searchForPlaces, addPlacesImpressions } },
      ],
    });
    events = TestBed.inject(EventService);
    store = TestBed.inject(StoreService);
  });

  // Only the type 'REPEAT' selects the queries for repeating events. An undefined type is loaded
  // like 'DEFAULT'.
  it.each([
    { type: 'DEFAULT', isName: false, field: 'getEvent', asked: { id: 'jazz' } },
    { type: undefined, isName: true, field: 'eventShortUrlQuery', asked: { username: 'jazz' } },
    { type: 'REPEAT', isName: false, field: 'getRepeatEvent', asked: { id: 'jazz' } },
    { type: 'REPEAT', isName: true, field: 'repeatEventShortUrlQuery', asked: { username: 'jazz' } },
  ])('loads the event by $field', async ({ type, isName, field, asked }) => {
    // Even for a signed-in user the request has to go out with 'AWS_IAM', because the service asks
    // for events as 'guest'.
    store.setKey('authenticated', true);
    // A query by name returns a page of results, from which the service takes the first item. A
    // query by id returns the record itself.
    send.mockReturnValue(answer(field, isName ? { items: [jazz] } : jazz));
    const event = await events.getEventWithContent('jazz', type, isName);
    expect(event).toMatchObject({ id: 'jazz', images: ['Music.jpg'] });
    expect(store.getObject('currentEvent')).toEqual(event);
    expect(send.mock.lastCall!.slice(1)).toEqual([asked, 'AWS_IAM']);
    expect(addEventCount.mock.calls).toEqual([[event, 'views']]);
  });

  // Four ways to the same result: no request at all without an id, an empty reply, an exception
  // that `visit` catches and logs, and a record with the status DELETED.
  it.each([
    ['has no id', null, () => answer('getEvent', jazz)],
    ["doesn't exist", 'jazz', () => answer('getEvent', null)],
    ['is broken', 'jazz', () => answer('getEvent', { ...jazz, variations: {}, config: { canBuyTickets: true } })],
    ['is deleted', 'jazz', () => answer('getEvent', { ...jazz, status: 'DELETED' })],
  ])('returns null and shows a toast if the event %s', async (_, id, reply) => {
    send.mockImplementation(reply);
    // An event left from an earlier page shows that the store is really cleared, not just left
    // empty.
    store.setObject('currentEvent', { id: 'before' });
    expect(await events.getEventWithContent(id)).toBeNull();
    expect(store.getObject('currentEvent')).toBeNull();
    expect(showToast.mock.calls).toEqual([["We couldn't find this event on Zelk!", { duration: 3000 }]]);
    expect(addEventCount).not.toHaveBeenCalled();
  });

  // A failure is returned as a text such as 'NETWORK', which isn't null, so the toast about a
  // missing event stays away. The store still gets null, since `orNull` turns the failure into it.
  it.each(['DEFAULT', 'REPEAT'])('reports no missing event if the request fails (%s)', async (type) => {
    send.mockRejectedValue({ errors: [{ message: 'Network Error' }] });
    expect(await events.getEventWithContent('jazz', type)).toBe('NETWORK');
    expect(await events.getEventWithContent('jazz', type, true)).toBe('NETWORK');
    expect(store.getObject('currentEvent')).toBeNull();
    expect(showToast).not.toHaveBeenCalled();
  });

  // Only a successful reload replaces the stored event. After a deletion or a failure,
  // `getEventAgain` returns before it writes to the store, so the open page keeps the title
  // 'Jazz'.
  it.each([
    { name: 'has changed', read: () => answer('getEvent', { ...jazz, title: 'Late jazz' }), title: 'Late jazz' },
    { name: 'was deleted', read: () => answer('getEvent', null), title: 'Jazz' },
    { name: "can't be loaded", read: () => Promise.reject({ errors: [{ message: 'Network Error' }] }), title: 'Jazz' },
  ])('reloads the event without a toast or another visit if it $name', async ({ read, title }) => {
    store.setObject('currentEvent', { id: 'jazz', title: 'Jazz' });
    send.mockImplementation(read);
    await events.getEventAgain('jazz');
    expect(store.getObject('currentEvent')?.title).toBe(title);
    expect([addEventCount, showToast].flatMap(({ mock }) => mock.calls)).toEqual([]);
  });

  // Both methods go through `load`, which passes the record to `moveSlotReminders` before it
  // checks for DELETED. With the opposite order, the reminders would stay.
  it.each(['getEventWithContent', 'getEventAgain'] as const)(
    'cancels the reminders of its acts if the event was deleted (%s)',
    async (load) => {
      const timeslots = [{ id: 'choir', startDate: new Date(Date.now() + 3600_000).toISOString() }];
      const cancel = vi.fn();
      // The device reports one pending notification, whose number is derived from the act's id,
      // 'choir'.
      Object.assign(localNotifications, { pending: async () => [{ id: reminderNumber('choir') }], cancel });
      send.mockReturnValue(answer('getEvent', { ...jazz, status: 'DELETED', timelines: [{ timeslots }] }));
      expect(await events[load]('jazz')).toBeNull();
      // The service doesn't wait for the reminders, so the cancellation may come after the event's
      // result.
      await vi.waitFor(() => expect(cancel.mock.calls).toEqual([[reminderNumber('choir')]]));
    },
  );

  it('keeps the event that was requested last, whichever response comes first', async () => {
    const late = new Subject();
    // The first request stays open until `late` emits, while the second one is answered at once.
    send.mockReturnValueOnce(firstValueFrom(late)).mockReturnValueOnce(answer('getEvent', { ...jazz, id: 'rock' }));
    const first = events.getEventWithContent('jazz');
    await events.getEventWithContent('rock');
    late.next({ data: { getEvent: jazz } });
    // The first caller still gets its own event. It isn't stored, because `wanted` has been 'rock'
    // since the second call.
    expect(await first).toMatchObject({ id: 'jazz' });
    expect(store.getObject('currentEvent')?.id).toBe('rock');
  });

  it('shows no toast about a missing event once its page has closed', async () => {
    send.mockReturnValue(answer('getEvent', null));
    const found = events.getEventWithContent('jazz');
    // Without an argument, the reset applies to whatever was requested last. It runs while the
    // request is pending, so the reply finds `wanted` changed and ends before the toast.
    events.resetCurrentEvent$();
    await found;
    expect(showToast).not.toHaveBeenCalled();
  });

  it('shows the toast about a missing event even if the previous page closes late', async () => {
    send.mockReturnValue(answer('getEvent', null));
    void events.getEventWithContent('jazz');
    const found = events.getEventWithContent('the deleted one');
    // The previous page passes its own id, 'jazz', which no longer matches `wanted`, so the reset
    // does nothing. The single toast belongs to the second request, as the first one was
    // superseded.
    events.resetCurrentEvent$('jazz');
    await found;
    expect(showToast).toHaveBeenCalledTimes(1);
  });

  it("finds nearby venues, without the event's own and those already shown", async () => {
    const event = { entityId: 'own', startDate: '2023-03-10T21:00', location: { lat: -33.9, lon: 18.4 } };
    // Of the three venues found, 'own' is the event's `entityId` and 'shown' is in the excluded
    // list, which leaves 'new'. Impressions are counted for that one only.
    searchForPlaces.mockResolvedValueOnce({ items: ['own', 'shown', 'new'].map((id) => ({ id })), nextToken: null });
    expect(await events.getPlacesList(event, 'BEFORE', [{ id: 'shown' }])).toEqual([{ id: 'new' }]);
    expect(addPlacesImpressions.mock.calls).toEqual([[[{ id: 'new' }]]]);
    const [, sort, , limit, silent] = searchForPlaces.mock.lastCall!;
    expect([sort, limit, silent]).toEqual([{ field: 'location', direction: 'asc' }, 6, true]);
    // A failed search is passed on as it is, so that the caller can tell it from an empty list.
    searchForPlaces.mockResolvedValueOnce('NETWORK');
    expect(await events.getPlacesList(event, 'BEFORE')).toBe('NETWORK');
  });
});
