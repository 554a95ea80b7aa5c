/*
 * Renders the tickets section with prepared lists in the store and compares its whole text with
 * the expected label or message. Each row of the table chooses the event, the event's own ticket
 * list, the full ticket list and the user's other dates. The stubbed user service reports success
 * without changing the store, so the result depends on these lists alone. The later rows cover
 * repeating events, where tickets must be matched by date.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { EventType } from 'app/api/enums/app-enums';
import { ErrorType } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { PagedList } from 'app/api/models/paged-list';
import type { Ticket } from 'app/api/models/ticket';
import type { UserEvent } from 'app/api/models/user-event';
import { UserService } from 'app/auth/user.service';
import { StoreService } from 'app/core/store/store.service';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { EventTickets } from './event-tickets.component';

/**
 * A page with an error has no items either, so the component must look at the error to tell a
 * failure from an event without tickets.
 */
const page = (items: Ticket[], error?: ErrorType): PagedList<Ticket> => ({ items, nextToken: null, error });
const seat: Ticket = { id: 'seat', eventId: 'jazz', variation: 'A seat' };
/**
 * The second ticket belongs to a different event and must not appear when the component falls back
 * to this list.
 */
const all = page([seat, { id: 'other', eventId: 'festival' }]);

/**
 * The type matters: tickets are filtered by date only for a repeating event.
 */
const weekly = { id: 'jazz', type: EventType.REPEAT };
/**
 * Months count from 0, so these are 25 May and 1 June 2026, both at 20:00. The second one is the
 * date of the user's event in every row.
 */
const [monday, nextMonday] = [new Date(2026, 4, 25, 20).getTime(), new Date(2026, 5, 1, 20).getTime()];
/**
 * On the same day as the user's event but five hours earlier, so comparing days alone would let
 * the wrong ticket through.
 */
const matinee = new Date(2026, 5, 1, 15).getTime();
const [late, later] = [new Date(2026, 5, 1, 22).getTime(), new Date(2026, 5, 1, 23).getTime()];
/**
 * The id is the start time as text, which lets a row refer to an occurrence by its timestamp, as
 * the last row does.
 */
const isAt = (start: number) => ({ id: `${start}`, startDate: new Date(start).toISOString() });

// In the last row, the user's show moved from 20:00 to 22:00 and the other one from 22:00 to
// 23:00. The ticket for 20:00 therefore now starts at 22:00 and is shown. The ticket for 22:00 now
// starts at 23:00 and is left out, although its original date equals the new start of the user's
// show.
it.each<{
  name: string;
  event?: AnyEvent;
  /**
   * Null means that the list hasn't loaded yet, unlike a page without items, which is a valid
   * answer.
   */
  answer: PagedList<Ticket> | null;
  all?: PagedList<Ticket>;
  /** For a repeating event: the other dates on which the user attends it. */
  going?: UserEvent[];
  shown: string;
}>([
  { name: 'before the response', answer: null, shown: 'Checking for tickets' },
  { name: 'before the response, from the full list', answer: null, all, shown: 'A seat - Free' },
  {
    name: 'after a failure, from the full list',
    answer: page([], ErrorType.NETWORK),
    all,
    shown: 'A seat - Free',
  },
  { name: 'after a failure', answer: page([], ErrorType.NETWORK), shown: 'Try Again' },
  { name: 'if they no longer exist', answer: page([]), all, shown: '' },
  {
    name: 'that takes place each week',
    event: weekly,
    answer: page([
      { id: '1', variation: 'This week', eventStartTimestamp: monday },
      { id: '2', variation: 'Next week', eventStartTimestamp: nextMonday },
    ]),
    shown: 'Next week - Free',
  },
  {
    name: 'that has two shows on a day',
    event: { ...weekly, occurences: { items: [matinee, nextMonday].map(isAt), nextToken: null } },
    answer: page([
      { id: '1', variation: 'Matinee', eventStartTimestamp: matinee },
      { id: '2', variation: 'Evening', eventStartTimestamp: nextMonday },
    ]),
    shown: 'Evening - Free',
  },
  {
    name: 'that was moved since',
    event: { ...weekly, occurences: { items: [{ ...isAt(matinee), id: 'evening' }], nextToken: null } },
    answer: page([{ id: '2', variation: 'Evening', eventStartTimestamp: nextMonday }]),
    shown: 'Evening - Free',
  },
  {
    name: 'moved to the old time of another show',
    event: { ...weekly, occurences: { items: [{ ...isAt(late), id: 'evening' }, isAt(later)], nextToken: null } },
    going: [{ eventDate: late, repeatEventId: 'jazz', repeatEventOccurenceId: `${later}` }],
    answer: page([
      { id: '1', variation: 'Evening', eventStartTimestamp: nextMonday },
      { id: '2', variation: 'Late', eventStartTimestamp: late },
    ]),
    shown: 'Evening - Free',
  },
])('tickets for an event $name: "$shown"', async ({ event = { id: 'jazz' }, answer, all, going = [], shown }) => {
  TestBed.configureTestingModule({
    providers: [
      { provide: NavController, useValue: {} },
      { provide: UserService, useValue: { getUserTickets: async () => true } },
    ],
  });
  // The section shows its content at once. The rows show only their labels, since the test can't load icons.
  TestBed.overrideTemplate(ZelkSectionComponent, '<ng-container [ngTemplateOutlet]="body()" />');
  TestBed.overrideTemplate(LinkRow, '{{ label() }}');
  // Compile the component with these simple templates for this test only. Later tests get the real ones again.
  TestBed.overrideComponent(EventTickets, {});
  // The lists are set before the component is created, so that they are there for its first read.
  const store = TestBed.inject(StoreService);
  store.setList('userTickets-jazz', answer);
  store.setList('userTickets', all ?? null);
  store.setList('userEvents', { items: going, nextToken: null });
  const fixture = TestBed.createComponent(EventTickets);
  // The date stays at 20:00 even in the rows where the occurrence with the id "evening" has
  // another start. This is how a date that was rescheduled after the user joined is simulated.
  const ownEvent = { event, eventDate: nextMonday, repeatEventId: 'jazz', repeatEventOccurenceId: 'evening' };
  fixture.componentRef.setInput('ownEvent', ownEvent);
  await fixture.whenStable();
  expect((fixture.nativeElement as HTMLElement).textContent.trim()).toBe(shown);
});
