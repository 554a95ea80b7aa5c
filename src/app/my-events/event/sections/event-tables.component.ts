/*
 * Lists the user's table requests for one event and opens a request's summary on a tap. The rows
 * are computed from three sources: the stored list of the user's requests, the last response for
 * this event, and the ids removed here. A read replaces the response and, when the stored list
 * disagrees with it, also starts a reload of that list. Since the rows are derived from signals,
 * whichever source arrives first is shown and the others are merged in later.
 */
import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import type { AnyEvent } from 'app/api/models/any-event';
import type { TableBookingRequest } from 'app/api/models/booking';
import { UserService } from 'app/auth/user.service';
import { bookingState } from 'app/bookings/my-bookings/booking-states';
import { PeoplePipe } from 'app/bookings/people.pipe';
import { TableService } from 'app/bookings/table.service';
import { listenTo } from 'app/core/event-bus.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { injectReading } from 'app/shared/lists/reading';
import { holdPlaceOf } from 'app/shared/page/hold-place';
import { injectRetryOnView } from 'app/shared/page/retry-on-view';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { firstValueFrom } from 'rxjs';
import { mergeTables } from './merge-tables';

/** The tables that the user has requested for the event. */
@Component({
  selector: 'event-tables',
  imports: [SharedModule, LinkRow, PeoplePipe, ZelkSectionComponent],
  template: `
    @if (bookings().length) {
      <zelk-section [title]="'PROFILE.MY-EVENTS.bookings' | translate">
        <ng-template>
          @for (request of bookings(); track request.id) {
            <link-row
              icon="people-outline"
              label="{{ request.table?.title }} - {{ request.table?.capacity | people | titleCase }}"
              [text]="stateOf(request)?.explanation ?? '' | translate"
              (click)="openBooking(request)"
            />
          }
        </ng-template>
      </zelk-section>
    }
  `,
})
export class EventTables implements OnInit {
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);
  private readonly tables = inject(TableService);
  private readonly users = inject(UserService);

  readonly event = input.required<AnyEvent>();

  private readonly listed = slot(this.store.list$('userTables'));
  /**
   * Empty before the first response as well as after a response without requests. Merging an empty
   * array keeps the known requests in both cases.
   */
  private readonly answer = signal<TableBookingRequest[]>([]);
  /**
   * Kept apart from the two lists and filtered out after merging, because either list may still
   * contain a request that was just removed.
   */
  private readonly removed = signal<(string | undefined)[]>([]);
  private readonly known = computed(
    () => this.listed()?.items.filter(({ eventId }) => eventId === this.event().id) ?? [],
  );
  /**
   * Merging comes first, as it drops requests without a table, so there is a table to spread here.
   * Each table then gets the event from the input, which replaces the event that came with the
   * request.
   */
  protected readonly bookings = computed(() =>
    mergeTables(this.known(), this.answer())
      .filter(({ id }) => !this.removed().includes(id))
      .map((request) => ({ ...request, type: 'TABLE' as const, table: { ...request.table, event: this.event() } })),
  );
  protected readonly stateOf = bookingState;

  private readonly readLater = injectRetryOnView(() => this.read());
  /**
   * A missing response keeps the last answer and asks for a retry, whereas an empty array is
   * stored as an answer. For example, a known request whose event is ACTIVE, but DELETED in the
   * answer, makes the stored list reload.
   */
  readonly read = injectReading(async () => {
    const answer = await firstValueFrom(this.tables.getUserTables(this.event().id!));
    if (!answer) return this.readLater();
    this.answer.set(answer);
    const isCurrent = ({ id, table }: TableBookingRequest) =>
      answer.some((request) => request.id === id && request.table?.event?.status === table?.event?.status);
    // Reload the list of all the user's table requests if it is out of date: the user may have cancelled a request on
    // another phone, or the organiser may have cancelled the event.
    if (!this.known().every(isCurrent)) void this.users.getUserTables();
  });

  constructor() {
    holdPlaceOf(this.bookings);
    listenTo('booking:answered', () => void Promise.all([this.read(true), this.users.getUserTables()]));
  }

  /**
   * The first read waits until here because it needs the required input, which isn't set yet in
   * the constructor.
   */
  ngOnInit(): void {
    void this.read();
  }

  protected async openBooking(booking: TableBookingRequest): Promise<void> {
    const isRemoved = await this.feedback.openModal('booking-summary', { booking });
    // A new array is needed: the signal would not notice an id pushed into the old one.
    if (isRemoved) this.removed.update((ids) => [...ids, booking.id]);
  }
}
