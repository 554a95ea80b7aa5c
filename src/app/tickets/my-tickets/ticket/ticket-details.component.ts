/*
 * Derives what the template shows below a ticket's code from one input, the ticket. The ticket and
 * the user's attendance give the date, and from that follow the text of the time and whether the
 * event is over. As these are computed signals, they follow when the attendance list arrives or
 * the ticket is replaced.
 */
import { Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Ticket } from 'app/api/models/ticket';
import { translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { EventActionsService } from 'app/events/event/event-actions.service';
import { eventWhen } from 'app/events/event/event-when';
import { OrganiserRows } from 'app/events/event/organiser-rows.component';
import { promoterOf } from 'app/events/promoter-of';
import { GettingThere } from 'app/location/directions/getting-there.component';
import { isGone } from 'app/shared/event-dates/when-is';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { stackPage } from 'app/shared/page/stack-page';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { contactFor, eventOf, isCancelled } from '../ticket-event';
import { injectUserEvents, ticketWhen } from '../ticket-when';

/** Shows everything below the code of a ticket: the order, the way to the event and the contacts. */
@Component({
  selector: 'ticket-details',
  imports: [SharedModule, GettingThere, LinkRow, OrganiserRows, ZelkSectionComponent],
  templateUrl: './ticket-details.component.html',
  styleUrls: ['../../../shared/lists/link-row.scss', './ticket-details.component.scss'],
})
export class TicketDetails {
  protected readonly actions = inject(EventActionsService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);

  readonly ticket = input.required<Ticket>();

  private readonly userEvents = injectUserEvents();

  protected readonly event = computed(() => eventOf(this.ticket()));
  protected readonly isCancelled = computed(() => isCancelled(this.ticket()));
  /**
   * Read from the ticket rather than the event, so it is known even if the ticket has no event.
   */
  private readonly isRepeat = computed(() => this.ticket().eventType === EventType.REPEAT);
  /**
   * Null for a repeating event, and for a ticket without an event.
   */
  protected readonly contact = computed(() => {
    const event = this.event();
    return event && !this.isRepeat() ? contactFor(event) : null;
  });
  /**
   * While the attendance list is empty, this rests on the start stored in the ticket.
   */
  private readonly date = computed(() => ticketWhen(this.ticket(), this.userEvents()));
  protected readonly isOver = computed(() => !!this.date() && isGone(this.date()!));
  /**
   * `hasChanged` is checked before any formatting, so that an outdated date isn't shown. A
   * repeating event gives the one date of this ticket, such as "Friday 22 May, 2026 8:00 PM", in
   * the time zone of the place.
   */
  protected readonly when = computed(() => {
    const when = this.date();
    if (!when) return '';
    if (when.hasChanged) return translate('DATES.changed');
    return this.isRepeat() ? dateText(when.start, 'dddd D MMMM, YYYY h:mm A', when.place) : eventWhen(this.event()!);
  });
  protected readonly promoterOf = promoterOf;

  /**
   * An event without a type falls back on the type stored in the ticket, because the route needs
   * that segment.
   */
  protected goToEvent({ id, type }: AnyEvent): void {
    void this.navigation.navigateForward(['event', id, type ?? this.ticket().eventType, stackPage(this.router)]);
  }
}
