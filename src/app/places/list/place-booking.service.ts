/*
 * Counts a booking and then starts it in the way that bookingWay picks for the venue: a web page,
 * an e-mail, a phone call or a modal.
 */
import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { bookingEnquiry } from 'app/bookings/booking-enquiry';
import { partnerLink } from 'app/bookings/partner-link';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { StoreService } from 'app/core/store/store.service';
import { UtilsService } from 'app/core/utils/utils.service';
import { type BookingWay, bookingWay } from '../booking-way';

/**
 * A way without a label here isn't counted; such a way ends in the modal branch below.
 */
const countedAs: Partial<Record<BookingWay, string>> = {
  partner: 'Design My Night',
  website: 'External',
  email: 'Email',
  phone: 'Phone',
};

/** Books a venue from the places tab. */
@Injectable({ providedIn: 'root' })
export class PlaceBookingService {
  private readonly analytics = inject(AnalyticsService);
  private readonly store = inject(StoreService);
  private readonly translate = inject(TranslateService);
  private readonly utils = inject(UtilsService);

  onMakebooking(place: Entity): void {
    const way = bookingWay(place);
    const bookingProvider = countedAs[way];
    if (bookingProvider) this.analytics.trackEvent('Booking', { bookingProvider });

    const config = place.config?.bookingConfig;
    if (way === 'partner') {
      const user = this.store.getObject<User>('currentUser');
      // Relies on bookingWay to answer 'partner' just for venues with a booking config, since `!`
      // checks nothing at run time.
      void this.utils.openBrowser(partnerLink(config!.bookingProviderUsername!, user));
    } else if (way === 'website') {
      void this.utils.openBrowser(place.bookingUrl!);
    } else if (way === 'email') {
      // `||` also passes over an empty string, so the venue's own address is used then. The phone
      // number below works the same way.
      void this.utils.shareEmail(bookingEnquiry(config?.bookingEmails?.[0] || place.email));
    } else if (way === 'phone') {
      this.dial(config?.bookingPhoneNumber || place.phone);
    } else {
      // The way itself is the modal's name here. A venue with no provider, or with the one named
      // here, gets no extra class; any other provider gets the large modal.
      const isOutside = !!config?.bookingProvider && config.bookingProvider !== 'ZELK';
      void this.utils.openModal(way, { place }, isOutside ? 'large-overlay-modal' : undefined);
    }
  }

  private dial(number?: string | null): void {
    if (number) this.utils.dialNumber(number);
    else void this.utils.showToast(this.translate.instant('BOOKING.noPhoneNumber') as string, 3000);
  }
}
