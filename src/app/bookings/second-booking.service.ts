import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listUserBookingsQuery } from 'app/api/documents/bookings';
import { RecordStatus } from 'app/api/enums/app-enums';
import { orNull } from 'app/api/error-type';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dayOf } from 'app/core/utils/helpers/place-clock';
import { bookedDate } from './booked-times';
import type { BookingSubmission } from './new-booking';
import { clockAt } from './venue-clock';

const day = 24 * 3600_000;

/**
 * Asks before the user books twice for the same visit: the user may have forgotten the first booking, or not know
 * that it succeeded.
 */
@Injectable({ providedIn: 'root' })
export class SecondBookingService extends ApiService {
  private readonly feedback = inject(FeedbackService);

  /**
   * The user's other booking at the venue for the same daytime or evening. Undefined if there is none, or if the
   * request fails.
   */
  async findFirst(venue: Entity, { id, dateTime }: BookingSubmission, userId: string): Promise<Bookings | undefined> {
    const start = Date.parse(dateTime);
    const variables = {
      userId,
      dateTimestamp: { between: [Math.max(start - day, Date.now()), start + day] },
      filter: { entityId: { eq: venue.id } },
    };
    const booked = orNull(await this.ask(listUserBookingsQuery, variables, 'user'));
    return booked?.items.find((other) => {
      const isSameVisit = visitOf(other.dateTimestamp!, venue) === visitOf(start, venue);
      return isSameVisit && other.id !== id && other.status !== RecordStatus.INACTIVE;
    });
  }

  isWanted(venue: Entity, first: Bookings): Promise<boolean> {
    const date = bookedDate({ ...first, entity: venue }, 'dddd D MMMM, h:mm a');
    const message = translate('BOOKING.bookedAlready', { venue: venue.title, date });
    const answers = [translate('BOOKING.bookAnother'), translate('COMMON.cancel')];
    return this.feedback.presentYesNoAlert(translate('EVENTS.TABLES.bookedTitle'), message, answers);
  }
}

/**
 * Returns a key for the visit to which a time belongs. 7 pm and 1 am in the same night have the same key; lunch and
 * dinner on the same day have different ones.
 */
function visitOf(start: number, venue: Entity): string {
  const hour = clockAt(venue, start).hour();
  return `${dayOf(start, venue)} ${hour >= 6 && hour < 17 ? 'by day' : 'in the evening'}`;
}
