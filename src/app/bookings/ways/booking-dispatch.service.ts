import { Injectable, inject } from '@angular/core';
import type { Params } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { UsageService } from 'app/core/utils/usage.service';
import { bookingEnquiry } from './booking-enquiry';
import { type BookingWay, bookingWayOfPage } from './booking-way';

const countedAs: Partial<Record<BookingWay, string>> = {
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
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly usage = inject(UsageService);

  /** Opens what the venue's own page would open. A form counts for the venue when it is sent. */
  async bookVenue(venue: Entity, params?: Params): Promise<void> {
    const way = bookingWayOfPage(venue);
    const isOpen = await this.dispatch(way, venue, params);
    if (isOpen && (way === 'website' || way === 'email')) this.usage.addVenueCount(venue, 'booked');
  }

  /** The params may name the guests, the date and the time. False when the user turned back at the notice. */
  async dispatch(way: BookingWay, place: Entity, params?: Params): Promise<boolean> {
    if ((await this.open(way, place, params)) === false) return false;
    const bookingProvider = countedAs[way];
    if (bookingProvider) this.analytics.trackEvent('Booking', { bookingProvider });
    return true;
  }

  /** As `dispatch`, without counting. */
  async open(way: BookingWay, place: Entity, params?: Params): Promise<boolean | void> {
    const config = place.config?.bookingConfig;
    switch (way) {
      case 'partner':
        return this.openPartner(place, params);
      case 'website':
        return this.links.openBrowser(place.bookingUrl!);
      case 'email':
        return this.links.shareEmail(bookingEnquiry(config?.bookingEmails?.[0] || place.email));
      case 'phone':
        return this.dial(config?.bookingPhoneNumber || place.phone || place.publisher?.phone);
      default: {
        const isOutside = !!config?.bookingProvider && config.bookingProvider !== 'ZELK';
        await this.feedback.openModal(way, { place, params }, isOutside ? 'large-overlay-modal' : undefined);
      }
    }
  }

  /** What knows the clocks of all places is large, and loaded only now. */
  private async openPartner(place: Entity, params?: Params): Promise<boolean> {
    const loaded = await import('../providers/partner-page').catch(() => this.feedback.tellNotLoaded());
    if (!loaded) return false;
    return this.links.openBrowser(loaded.partnerPage(place, params, this.store.getObject('currentUser')));
  }

  private dial(number?: string | null): void {
    if (number) this.links.dialNumber(number);
    else void this.feedback.showToast(translate('BOOKING.noPhoneNumber'), { duration: 3000 });
  }
}
