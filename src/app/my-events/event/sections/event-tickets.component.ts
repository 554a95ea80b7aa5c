import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { EventType } from 'app/api/enums/app-enums';
import type { Ticket } from 'app/api/models/ticket';
import { keptTickets } from 'app/auth/collections/own-tickets';
import { showSavedList } from 'app/auth/collections/saved-list';
import { UserService } from 'app/auth/user.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { ownWhen } from 'app/events/attendance/own-when';
import type { OwnEvent } from 'app/my-events/own-event';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { injectReading } from 'app/shared/lists/reading';
import { holdPlaceOf } from 'app/shared/page/hold-place';
import { injectRetryOnView } from 'app/shared/page/retry-on-view';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { TicketPricePipe } from 'app/tickets/my-tickets/ticket-price.pipe';
import { injectUserEvents, ticketWhen } from 'app/tickets/my-tickets/ticket-when';
import { map, switchMap } from 'rxjs';

const mostTickets = 30;

/**
 * The tickets of the user and of the friends who come along, for an event or for one occurrence of a repeating event.
 */
@Component({
  selector: 'event-tickets',
  imports: [SharedModule, LinkRow, TicketPricePipe, ZelkSectionComponent],
  templateUrl: './event-tickets.component.html',
  styleUrl: './event-tickets.component.scss',
})
export class EventTickets implements OnInit {
  private readonly navigation = inject(NavController);
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  readonly ownEvent = input.required<OwnEvent>();

  private readonly event = computed(() => this.ownEvent().event);
  /** The list of the user's tickets for this event; null or undefined until it is loaded. */
  protected readonly page = toSignal(
    toObservable(this.event).pipe(
      map(({ id }) => `userTickets-${id}` as const),
      switchMap((name) => this.store.list$(name)),
    ),
  );
  private readonly all = slot(this.store.list$('userTickets'));
  private readonly userEvents = injectUserEvents();
  /**
   * The tickets to show. Until this event's tickets have loaded, they are taken from the list of all the user's
   * tickets, so that the user doesn't have to wait at the venue's door.
   */
  protected readonly tickets = computed(() => {
    const page = this.page();
    const { id, type } = this.event();
    const isForEvent = ({ eventId, repeatEvent }: Ticket) => eventId === id || repeatEvent?.id === id;
    const tickets = (page?.error ? null : page?.items) ?? this.all()?.items.filter(isForEvent) ?? [];
    if (type !== EventType.REPEAT) return tickets;
    const ownEvent = this.ownEvent();
    const start = ownWhen(ownEvent)?.start.getTime();
    // A ticket contains only its original date. If that was rescheduled, the user's events contain the new date. All of
    // them are needed: this date may have moved to the old time of another one, whose tickets don't belong here.
    const userEvents = [ownEvent, ...this.userEvents()];
    // The event may have been rescheduled since the tickets were loaded, so use the event's current dates.
    const startOf = (ticket: Ticket) => ticketWhen({ ...ticket, repeatEvent: ownEvent.event }, userEvents)?.start;
    return tickets.filter((ticket) => startOf(ticket)?.getTime() === start);
  });

  /** Whether loading has failed. It stays true during automatic retries, so that the content below doesn't move. */
  protected readonly hasFailed = signal(false);
  private readonly readLater = injectRetryOnView(() => this.read());
  readonly read = injectReading(async () => {
    const lists = ['userTickets', `userTickets-${this.event().id}`] as const;
    await Promise.all(lists.map((list) => showSavedList(this.store, list, keptTickets)));
    const isRead = await this.users.getUserTickets(false, this.event(), mostTickets);
    this.hasFailed.set(!isRead);
    const page = this.page();
    // Retry here only if the list has never loaded. Otherwise, `UserCollectionsService` retries automatically.
    if (!isRead && (!page || page.error)) this.readLater();
  });

  constructor() {
    holdPlaceOf(() => [this.page(), this.tickets(), this.hasFailed()]);
  }

  ngOnInit(): void {
    void this.read();
  }

  protected tryAgain(): void {
    this.hasFailed.set(false);
    void this.read();
  }

  protected goToTicket({ id }: Ticket): void {
    void this.navigation.navigateForward(['/tickets', id, { event: this.event().id }]);
  }

  protected async goToTickets(): Promise<void> {
    // On a double tap, the second navigation cancels the first one. Open the tickets only after the navigation that
    // succeeded, so that they open once.
    const isThere = await this.navigation.navigateRoot('/tabs/tabs/account');
    if (isThere) await this.navigation.navigateForward('/my-event/tickets');
  }
}
