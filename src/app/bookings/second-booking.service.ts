import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listUserBookingsQuery } from 'app/api/documents/bookings';
import { RecordStatus } from 'app/api/enums/app-enums';
import { orNull } from 'app/api/error-type';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { bookedDate } from './booked-times';
import type { BookingSubmission } from './new-booking';
import { dateAt } from './venue-clock';

const hour = 3600_000;

/** The first hours of a date still belong to the evening before. */
const nightOf = (venue: Entity, time: number) => dateAt(venue, time - 6 * hour);

/** Who has booked at a venue may have forgotten it, or not have heard that it worked. */
@Injectable({ providedIn: 'root' })
export class SecondBookingService extends ApiService {
  private readonly feedback = inject(FeedbackService);

  /** What else the user has booked there for that night. Nobody is held up when that can't be read. */
  async findFirst(venue: Entity, { id, dateTime }: BookingSubmission, userId: string): Promise<Bookings | undefined> {
    const start = Date.parse(dateTime);
    const variables = {
      userId,
      dateTimestamp: { between: [Math.max(start - 24 * hour, Date.now()), start + 24 * hour] },
      filter: { entityId: { eq: venue.id } },
    };
    const booked = orNull(await this.ask(listUserBookingsQuery, variables, 'user'))?.items ?? [];
    return booked.find((other) => {
      const isSameNight = nightOf(venue, other.dateTimestamp!) === nightOf(venue, start);
      return isSameNight && other.id !== id && other.status !== RecordStatus.INACTIVE;
    });
  }

  isWanted(venue: Entity, first: Bookings): Promise<boolean> {
    const date = bookedDate({ ...first, entity: venue }, 'dddd D MMMM, h:mm a');
    const message = translate('BOOKING.bookedAlready', { venue: venue.title, date });
    const answers = [translate('BOOKING.bookAnother'), translate('COMMON.cancel')];
    return this.feedback.presentYesNoAlert(translate('EVENTS.TABLES.bookedTitle'), message, answers);
  }
}
