/*
 * Tests which texts and offers the page shows, depending on the event's dates, its status and the
 * user's own answer to it. Each test calls open, which sets the clock, fakes the backend and waits
 * for the page to show a heading or an error. The test then checks which of some known texts are
 * on the page. The expected lists follow the order in which the texts are asked for, not their
 * order on the page.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { GraphqlClient } from 'app/api/graphql-client';
import type { AnyEvent } from 'app/api/models/any-event';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import type { SharedItem } from 'app/core/utils/share-link';
import { ShareService } from 'app/core/utils/share.service';
import { of } from 'rxjs';
import { MyEventPage } from './my-event.page';

const shareItem = vi.fn<(kind: string, item: SharedItem) => void>();
let fixture: ComponentFixture<MyEventPage>;
const element = () => fixture.nativeElement as HTMLElement;

const inCapeTown: AnyEvent = {
  title: 'Two Endings',
  images: ['poster'],
  entity: { title: 'Fernhill Theatre', location: { lat: -33.92, lon: 18.42 } },
};
const invitation = 'Invite Them!';
const ended = 'This event has ended';
const accept = 'Count me in';
const gone = 'This event is not available anymore.';

beforeAll(setIcons);
// Import this service before the tests. Otherwise, the page imports it during a test, which could then time out.
beforeAll(() => import('app/auth/collections/user-collections.service'));
// Only Date is faked: the tests set the current time themselves, while timers still run and the
// waiting in open can end.
beforeEach(() => vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

async function open(id: string, time: string, event: AnyEvent, status = 'ACTIVE'): Promise<void> {
  vi.setSystemTime(time);
  // A repeating event belongs in the field repeatEvent, any other in event.
  const userEvent = { id, status, [event.type === 'REPEAT' ? 'repeatEvent' : 'event']: event };
  const send = async (document: string) => {
    const [, field] = /{\s*(\w+)/.exec(document)!;
    return { data: { [field]: field === 'getUserEvent' ? userEvent : null } };
  };
  const snapshot = { paramMap: convertToParamMap({ id }) };
  vi.stubGlobal('CSS', { supports: () => true });
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      /**
       * The observer does nothing, so the page never hears that an element has come into view.
       */
      observe = () => undefined;
      disconnect = () => undefined;
    },
  );
  TestBed.configureTestingModule({
    providers: [
      { provide: ActivatedRoute, useValue: { queryParams: of({}), snapshot } },
      { provide: GraphqlClient, useValue: { send } },
      { provide: ShareService, useValue: { shareItem } },
    ],
  });
  TestBed.inject(StoreService).setObject('currentUser', { id: 'ann' });
  TestBed.inject(StoreService).setKey('authenticated', true);
  fixture = TestBed.createComponent(MyEventPage);
  // Either element ends the wait, because some tests open an event that is not available anymore.
  await vi.waitFor(() => expect(element().querySelector('h1, error-type')).not.toBeNull());
}

/** Returns those of the given texts that the page shows. */
const shown = (...texts: string[]) => texts.filter((text) => element().textContent.includes(text));

it('invites friends to the date on which the user goes, and no longer once that is over', async () => {
  const play: AnyEvent = { id: 'play', type: 'REPEAT', daysOfWeek: [5, 0], startTime: '15:00', endTime: '17:00' };
  // The play ends at 17:00 in Cape Town, which is 15:00 UTC. At 14:59 UTC it has one minute left,
  // so the offers are still there.
  await open('ann#2026-05-31-play', '2026-05-31T14:59Z', { ...inCapeTown, ...play });
  const offers = [invitation, 'Getting there', 'Add to your device calendar'];
  expect(shown(ended, ...offers)).toEqual(offers);
  element().querySelector<HTMLElement>('ion-footer ion-button')!.click();
  // The event itself has only weekdays and hours. The date in the invitation, 31st May, is the one
  // in the id of the user's event.
  expect(shareItem.mock.calls[0][1].when!()).toBe('31st May 3:00pm - 5:00pm');

  vi.setSystemTime('2026-05-31T15:00Z');
  // Moving the fake clock changes nothing on the page by itself. This event makes the page look at
  // the time again, which is now exactly the end of the play.
  document.dispatchEvent(new Event('visibilitychange'));
  await fixture.whenStable();
  expect(shown(ended, ...offers)).toEqual([ended]);
});

it.each<{ what: string; time: string; event: AnyEvent; shows: string[] }>([
  { what: 'without an end, in the same night', time: '2026-05-21T01:00Z', event: {}, shows: [invitation] },
  { what: 'without a date', time: '2026-05-21T01:00Z', event: { startDate: null }, shows: [invitation] },
  {
    what: 'that was postponed',
    time: '2026-05-21T12:00Z',
    event: { startDate: '2026-06-02T19:00Z' },
    shows: [invitation],
  },
  { what: 'that was cancelled', time: '2026-05-21T12:00Z', event: { status: 'DELETED' }, shows: [] },
])('doesn’t show an event $what as ended', async ({ time, event, shows }) => {
  // The concert starts at 21:00 in Cape Town, and the first two rows open the page at 03:00 the
  // next morning. It has no end, so six hours after the start it must not count as over yet. The
  // fields of a row are spread last and replace these.
  const jazz: AnyEvent = { id: 'jazz', type: 'DEFAULT', startDate: '2026-05-20T19:00Z' };
  await open('ann#jazz', time, { ...inCapeTown, ...jazz, ...event });
  expect(shown(ended, invitation)).toEqual(shows);
});

// The rows combine the user's answer, which is INACTIVE unless given, with the state of the event.
// An event that is over or gone must not offer the button to accept.
it.each<{ what: string; event?: AnyEvent; status?: string; shows: string[] }>([
  { what: 'an invitation', status: 'PENDING', shows: [accept] },
  { what: 'a declined invitation', shows: [accept] },
  { what: 'an accepted invitation', status: 'ACTIVE', shows: [] },
  { what: 'a declined invitation to an event that is over', event: { endDate: '2026-05-20T11:00Z' }, shows: [ended] },
  { what: 'a declined invitation to a cancelled event', event: { status: 'DELETED' }, shows: [gone] },
  { what: 'a public event to which the user no longer goes', event: { status: 'ACTIVE' }, shows: [gone] },
])('shows $shows for $what', async ({ event, status = 'INACTIVE', shows }) => {
  // The page opens two hours after the start. Without an end, the dinner doesn't count as over and
  // can still be accepted. The row with an end at 11:00 UTC is one hour past it and shows the
  // event as ended.
  const dinner: AnyEvent = { id: 'dinner', type: 'DEFAULT', status: 'PRIVATE', startDate: '2026-05-20T10:00Z' };
  await open('ann#dinner', '2026-05-20T12:00Z', { ...inCapeTown, ...dinner, ...event }, status);
  expect(shown(accept, ended, gone)).toEqual(shows);
});

it('no longer shows an invitation after the user has added the event on its public page', async () => {
  const dinner: AnyEvent = { id: 'dinner', type: 'DEFAULT', status: 'PRIVATE', startDate: '2026-05-20T10:00Z' };
  await open('ann#dinner', '2026-05-20T09:00Z', { ...inCapeTown, ...dinner }, 'PENDING');
  expect(shown(accept)).toEqual([accept]);
  // Writes to the store without a request, as if another page had changed the list. The item has
  // only an id and a status, which is enough for the page to drop the invitation.
  TestBed.inject(StoreService).setList('userEvents', {
    items: [{ id: 'ann#dinner', status: 'ACTIVE' }],
    nextToken: null,
  });
  await vi.waitFor(() => expect(shown(accept)).toEqual([]));
});
