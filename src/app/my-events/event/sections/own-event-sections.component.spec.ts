/*
 * Renders all sections of the user's event together and checks which headings appear, in which
 * order, and when the hosts' wishes are folded. A shared helper sets up the stubs and the store,
 * then returns the rendered element. Tables and tickets come from the store, while the other
 * sections are filled from the event that a test passes in.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { UserService } from 'app/auth/user.service';
import { TableService } from 'app/bookings/table.service';
import { StoreService } from 'app/core/store/store.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { OwnEvent } from 'app/my-events/own-event';
import { addIcons } from 'ionicons';
import { of } from 'rxjs';
import { OwnEventSections } from './own-event-sections.component';

// The test can't load icon files, so it defines this icon itself.
addIcons({ 'chevron-down': 'data:image/svg+xml;utf8,<svg></svg>' });

/**
 * Has content for each section that reads from the event itself, so the other rows can be made by
 * changing or leaving out a few fields.
 */
const everything: OwnEvent = {
  id: 'ann#picnic',
  documents: [{ title: 'Menu', type: 'letter', url: 'https://picnic.example' }],
  updates: { items: [{ id: 'rain', content: 'Bring a coat' }], nextToken: null },
  event: {
    id: 'picnic',
    status: 'ACTIVE',
    buyTicketUrl: 'https://tickets.example',
    influencerInfo: { details: 'Post it', hashtags: ['picnic'], tags: ['lawn'] },
    entity: { title: 'Fernhill Lawn', phone: '021 555 0100', location: { lat: 1, lon: 2 } },
  },
};
/**
 * Only the given fields of the inner event change. The user's own fields, such as the documents,
 * stay the same.
 */
const withEvent = (event: Partial<OwnEvent['event']>): OwnEvent => ({
  ...everything,
  event: { ...everything.event, ...event },
});

const wishes = ['Activation Details', 'Hashtags', 'Instagram Tags'];
/**
 * These two depend on the lists that the helper stores for the id "picnic", so they appear even
 * for an event with hardly any details. The event "chess" has neither.
 */
const booked = ['Bookings', 'My Tickets'];
/**
 * The translated title contains a soft hyphen. It is usually invisible on screen but is part of
 * the text content, so the comparison fails without it.
 */
const news = 'Notifi\u00adcations';

it.each<{ name: string; ownEvent: OwnEvent; titles: string[] }>([
  {
    name: 'with everything',
    ownEvent: everything,
    titles: [...wishes, 'Your Documents', 'Tickets', ...booked, news, 'Getting there', 'Contact'],
  },
  {
    name: 'that is private',
    ownEvent: withEvent({ status: 'PRIVATE' }),
    titles: [...wishes, 'Your Documents', ...booked, news, 'Getting there', 'Contact'],
  },
  { name: 'that was cancelled', ownEvent: withEvent({ status: 'DELETED' }), titles: [...booked, news, 'Contact'] },
  { name: 'with hardly any details', ownEvent: { id: 'ann#picnic', event: { id: 'picnic' } }, titles: booked },
  { name: 'without bookings', ownEvent: { id: 'ann#chess', event: { id: 'chess' } }, titles: [] },
])('sections of an event $name', async ({ ownEvent, titles }) => {
  const headings = (await show(ownEvent)).querySelectorAll('h2');
  expect(Array.from(headings, ({ textContent }) => textContent)).toEqual(titles);
});

// The status here is the user's own, not that of the event, which stays ACTIVE in each row.
// Folding needs both conditions: the day has come and the user's status is ACTIVE.
it.each([
  { status: 'ACTIVE', days: 1, isFolded: false },
  { status: 'ACTIVE', days: 0, isFolded: true },
  { status: 'PENDING', days: 0, isFolded: false },
] as const)(
  'with $days days to go and the status $status, the hosts’ wishes are folded: $isFolded',
  async ({ status, days, isFolded }) => {
    // An event at midnight would count as one without a time.
    vi.setSystemTime('2026-05-20T12:00');
    // With the clock set to noon, 0 days gives today at 12:00 and 1 day gives tomorrow at 12:00.
    const eventDate = dayjs().add(days, 'days').valueOf();
    const sections = await show({ ...everything, status, eventDate });
    // Restored before the expectation, so that a failing row doesn't leave the fixed date to the
    // next one.
    vi.useRealTimers();
    expect(!!sections.querySelector('hosts-wishes details:not([open])')).toBe(isFolded);
  },
);

async function show(ownEvent: OwnEvent): Promise<HTMLElement> {
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      observe = () => undefined;
      disconnect = () => undefined;
    },
  );
  // The table service answers with undefined, which the tables section treats as no response, so
  // it goes on showing the stored request.
  TestBed.configureTestingModule({
    providers: [
      { provide: NavController, useValue: {} },
      { provide: TableService, useValue: { getUserTables: () => of(undefined) } },
      { provide: UserService, useValue: { getUserTickets: async () => true } },
    ],
  });
  const store = TestBed.inject(StoreService);
  // The table may be empty but must be there, since requests without a table are dropped.
  store.setList('userTables', { items: [{ id: 'deck', eventId: 'picnic', table: {} }], nextToken: null });
  store.setList('userTickets-picnic', { items: [{ id: 'seat', eventId: 'picnic' }], nextToken: null });
  store.setList('userTickets-chess', { items: [], nextToken: null });
  const fixture = TestBed.createComponent(OwnEventSections);
  fixture.componentRef.setInput('ownEvent', ownEvent);
  await fixture.whenStable();
  vi.unstubAllGlobals();
  return fixture.nativeElement as HTMLElement;
}
