import { Injectable, inject } from '@angular/core';
import type { Params } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { bookingEnquiry } from 'app/bookings/booking-enquiry';
import { partnerLink } from 'app/bookings/partner-link';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { StoreService } from 'app/core/store/store.service';
import { UtilsService } from 'app/core/utils/utils.service';
import { type VenueBooking, venueBooking } from './venue-booking';

const countedAs: Partial<Record<VenueBooking['way'], string>> = {
  partner: 'Design My Night',
  website: 'External',
  email: 'Email',
  phone: 'Phone',
};

/** Books a venue from its page. */
@Injectable({ providedIn: 'root' })
export class VenueBookingService {
  private readonly analytics = inject(AnalyticsService);
  private readonly store = inject(StoreService);
  private readonly translate = inject(TranslateService);
  private readonly utils = inject(UtilsService);

  /** A link may bring the guests, the date and the time along. */
  async dispatchVenueBooking(venue: Entity, params?: Params): Promise<void> {
    const booking = venueBooking(venue);
    const bookingProvider = countedAs[booking.way];
    if (bookingProvider) this.analytics.trackEvent('Booking', { bookingProvider });

    switch (booking.way) {
      case 'partner':
        return this.utils.openBrowser(partnerLink(booking.venueId, this.store.getObject<User>('currentUser')));
      case 'website':
        void this.utils.openBrowser(booking.address);
        return this.count(venue);
      case 'email':
        await this.utils.shareEmail(bookingEnquiry(booking.to));
        return this.count(venue);
      case 'phone':
        return this.dial(booking.number);
      case 'modal':
        await this.utils.openModal(booking.selector, { place: venue, params }, booking.cssClass);
    }
  }

  private dial(number?: string | null): void {
    if (number) this.utils.dialNumber(number);
    else void this.utils.showToast(this.translate.instant('BOOKING.noPhoneNumber') as string, 3000);
  }

  private count({ id, publisherId, city }: Entity): void {
    this.utils.addCount(id!, publisherId!, 'PUBLISHER', 'booked', 'entity', 1, city ?? undefined);
  }
}
