import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { partnerLink } from 'app/bookings/partner-link';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { StoreService } from 'app/core/store/store.service';
import { UtilsService } from 'app/core/utils/utils.service';

/** The ways to book a venue from the places tab. */
@Injectable({ providedIn: 'root' })
export class PlaceBookingService {
  private readonly analytics = inject(AnalyticsService);
  private readonly store = inject(StoreService);
  private readonly translate = inject(TranslateService);
  private readonly utils = inject(UtilsService);

  /** Opens the partner's booking page of the venues that have one, and tells whether it did. */
  openPartner({ config }: Entity): boolean {
    const { bookingProvider, bookingProviderUsername } = config?.bookingConfig ?? {};
    if (bookingProvider !== 'DESIGNMYNIGHT' || !bookingProviderUsername) return false;
    this.count('Design My Night');
    void this.utils.openBrowser(partnerLink(bookingProviderUsername, this.store.getObject<User>('currentUser')));
    return true;
  }

  book(place: Entity): void {
    const { bookingProvider, type, bookingPhoneNumber, bookingEmails } = place.config?.bookingConfig ?? {};
    if (place.bookingUrl) {
      this.count('External');
      void this.utils.openBrowser(place.bookingUrl);
    } else if (bookingProvider === 'EMAIL') {
      this.count('Email');
      void this.utils.shareEmail({
        to: [bookingEmails?.[0] ?? place.email ?? ''],
        subject: 'Booking Enquiry From Zelk Trovane',
        body: 'Hello, <br> I would like to enquire about a table...',
        isHtml: true,
      });
    } else if (type === 'PHONE') {
      this.count('Phone');
      this.dial(bookingPhoneNumber || place.phone);
    } else {
      const isOutside = !!bookingProvider && bookingProvider !== 'ZELK';
      const modal = type === 'BOOKING' ? 'booking-system-modal' : 'booking';
      void this.utils.openModal(modal, { place }, isOutside ? 'large-overlay-modal' : undefined);
    }
  }

  private dial(number?: string | null): void {
    if (number) this.utils.dialNumber(number);
    else void this.utils.showToast(this.translate.instant('BOOKING.noPhoneNumber') as string, 3000);
  }

  private count(bookingProvider: string): void {
    this.analytics.trackEvent('Booking', { bookingProvider });
  }
}
