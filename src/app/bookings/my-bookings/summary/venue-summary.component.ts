/*
 * Prepares what the template shows about a booking at a venue, and carries out two of its actions:
 * adding the booking to the calendar and opening the venue's page. The values are computed from
 * the `booking` input, so they follow each update that the modal passes down. Confirmation, time
 * and location are kept as separate conditions, because the possible actions depend on them in
 * different combinations.
 */
import { Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { bookedDate, bookedFromTo, bookedTimes } from 'app/bookings/booked-times';
import { PeoplePipe } from 'app/bookings/people.pipe';
import { translate } from 'app/core/language/texts';
import { CalendarService } from 'app/core/utils/calendar.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { whereIs } from 'app/location/directions/destination';
import { DirectionsService } from 'app/location/directions/directions.service';
import { TaxiService } from 'app/location/directions/taxi.service';
import { injectOpenVenue } from 'app/shared/page/open-venue';
import { stackPage } from 'app/shared/page/stack-page';
import { SharedModule } from 'app/shared/shared.module';
import { bookingState, shownStatus } from '../booking-states';
import { isPast } from '../is-past';
import { BookingStatus } from './booking-status.component';
import { SummaryRow } from './summary-row.component';

/** Shows a booking at a venue, and how to get there. For a deleted venue, only the name is left. */
@Component({
  selector: 'venue-summary',
  imports: [SharedModule, BookingStatus, PeoplePipe, SummaryRow],
  templateUrl: './venue-summary.component.html',
  styleUrl: './venue-summary.component.scss',
})
export class VenueSummary {
  private readonly calendar = inject(CalendarService);
  private readonly feedback = inject(FeedbackService);
  private readonly openVenue = injectOpenVenue();
  private readonly router = inject(Router);
  /**
   * Protected, unlike the services above, so that the template can reach them.
   */
  protected readonly directions = inject(DirectionsService);
  protected readonly taxis = inject(TaxiService);

  readonly booking = input.required<Bookings>();

  protected readonly date = computed(() => bookedDate(this.booking(), 'dddd D MMMM YYYY'));
  protected readonly times = computed(() => bookedTimes(this.booking()));
  /**
   * Says nothing about time: an active booking stays confirmed after it is over, when `isAhead` is
   * already false. It uses the shown status, so an unsettled booking counts as pending even if its
   * record says active.
   */
  protected readonly isConfirmed = computed(() => shownStatus(this.booking()) === RecordStatus.ACTIVE);
  /**
   * Whether the booking can still take place: its time isn't over, and it has neither been declined nor expired without
   * a reply.
   */
  protected readonly isAhead = computed(() => !isPast(this.booking()) && !bookingState(this.booking())?.isOff);
  /**
   * False for a venue without a location and for a deleted venue, which leaves nowhere to direct
   * the user to.
   */
  protected readonly hasPlace = computed(() => !!whereIs(this.booking()));

  /**
   * Takes the venue as an argument, since the booking may have none. The times come from
   * `bookedFromTo`, as in `isPast`, so the calendar entry ends when the booking counts as over: a
   * start at 19:00 gives an end at 20:30.
   */
  protected addToCalendar({ title }: Entity): void {
    const [start, end] = bookedFromTo(this.booking());
    void this.calendar.addToCalendar(translate('BOOKING.calendarTitle', { venue: title }), title!, start, end);
  }

  protected async goToVenue(venue: Entity): Promise<void> {
    // The summary is in a modal above the page, so that has to close first. If it doesn't, the
    // user stays where they are.
    if (await this.feedback.closeModal()) await this.openVenue(venue, stackPage(this.router));
  }
}
