/*
 * Turns a venue's way of taking bookings into one action: a browser page, an email, a phone call
 * or a modal. The caller hands in a BookingWay; dispatch first reports it to analytics and then
 * switches on its `way`, which also tells TypeScript which other fields there are. UtilsService
 * does the work itself, and the store is read just for the partner link, which is made with the
 * current user.
 */
import { Injectable, inject } from '@angular/core';
import type { Params } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { StoreService } from 'app/core/store/store.service';
import { UtilsService } from 'app/core/utils/utils.service';
import { bookingEnquiry } from './booking-enquiry';
import { partnerLink } from './partner-link';

/** How a venue takes bookings. Each page that offers one has its own rule for it. */
export type BookingWay =
  | { way: 'partner'; venueId: string }
  | { way: 'website'; address: string }
  | { way: 'email'; to?: string | null }
  | { way: 'phone'; number?: string | null }
  | { way: 'modal'; selector: 'booking' | 'booking-system-modal'; cssClass?: string };

/**
 * Partial, since a modal has no entry here: dispatch then finds no provider and tracks nothing.
 */
const countedAs: Partial<Record<BookingWay['way'], string>> = {
  partner: 'Design My Night',
  website: 'External',
  email: 'Email',
  phone: 'Phone',
};

/** Takes the user to where a venue is booked. */
@Injectable({ providedIn: 'root' })
export class BookingDispatchService {
  private readonly analytics = inject(AnalyticsService);
  private readonly store = inject(StoreService);
  private readonly translate = inject(TranslateService);
  private readonly utils = inject(UtilsService);

  /** The params may name the guests, the date and the time. */
  async dispatch(booking: BookingWay, place: Entity, params?: Params): Promise<void> {
    const bookingProvider = countedAs[booking.way];
    if (bookingProvider) this.analytics.trackEvent('Booking', { bookingProvider });

    switch (booking.way) {
      case 'partner':
        return this.utils.openBrowser(partnerLink(booking.venueId, this.store.getObject<User>('currentUser')));
      case 'website':
        return this.utils.openBrowser(booking.address);
      case 'email':
        return this.utils.shareEmail(bookingEnquiry(booking.to));
      case 'phone':
        return this.dial(booking.number);
      case 'modal':
        // The one way that uses the place and the params, which reach the modal as one object.
        await this.utils.openModal(booking.selector, { place, params }, booking.cssClass);
    }
  }

  private dial(number?: string | null): void {
    // An empty number counts as missing too: the user sees a toast for 3 seconds instead. The
    // phone event has been tracked by then in both cases.
    if (number) this.utils.dialNumber(number);
    else void this.utils.showToast(this.translate.instant('BOOKING.noPhoneNumber') as string, 3000);
  }
}
