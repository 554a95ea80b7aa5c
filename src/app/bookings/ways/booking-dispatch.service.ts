import { Injectable, inject } from '@angular/core';
import { type Params, Router } from '@angular/router';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import { withTimeout } from 'app/api/reach';
import { waitFor } from 'app/api/retries';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { translate } from 'app/core/language/texts';
import { loadModal } from 'app/core/modals';
import { noteView } from 'app/core/note-view';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { webPage } from 'app/core/utils/helpers/web-page';
import { LinksService } from 'app/core/utils/links.service';
import { UsageService } from 'app/core/utils/usage.service';
import { bookingTimeout } from '../booking-timeout';
import { VenueToBookService } from '../venue-to-book.service';
import { bookingEnquiry } from './booking-enquiry';
import { type BookingWay, bookingWay, hasOwnForm } from './booking-way';

const countedAs: Partial<Record<BookingWay, string>> = {
  partner: 'Design My Night',
  website: 'External',
  email: 'Email',
  phone: 'Phone',
};

/** In seconds. Whoever waits longer for an answer is shown that the tap was heard. */
const unnoticed = 400;

/** In milliseconds. Browsers open another page, or a call, only soon after a tap. */
const tapLasts = 3000;

/** Takes the user to where a venue is booked. Lists know only parts of it, so it is read first. */
@Injectable({ providedIn: 'root' })
export class BookingDispatchService {
  private readonly analytics = inject(AnalyticsService);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly router = inject(Router);
  private readonly store = inject(StoreService);
  private readonly usage = inject(UsageService);
  private readonly venues = inject(VenueToBookService);

  private isReading = false;
  /** Venues that have refused a form. What their pages know of them may be out of date as well. */
  private readonly changed = new Set<string>();

  /**
   * Opens the way to book, and counts it for the venue. A form counts when it is sent. With the whole venue in hand it
   * opens at once: before a booking is written, the venue is read in any case.
   */
  async bookVenue(place: Entity, params?: Params, isWhole = false): Promise<void> {
    const way = await this.dispatch(place, params, isWhole);
    if (way === 'website' || way === 'email') this.usage.addVenueCount(place, 'booked');
  }

  /** As `bookVenue`, counted by the analytics alone. */
  async dispatch(place: Entity, params?: Params, isWhole = false): Promise<BookingWay | null> {
    const way = await this.open(place, params, isWhole);
    const bookingProvider = way && countedAs[way];
    if (bookingProvider) this.analytics.trackEvent('Booking', { bookingProvider });
    return way;
  }

  /**
   * As `bookVenue`, without counting. A link has params, which may name the guests, the date and the time; whoever
   * follows it is asked before anything but a form of ours opens. Null when nothing has opened, or the user turned back.
   */
  async open(place: Entity, params?: Params, isWhole = false): Promise<BookingWay | null> {
    const venue = await this.read(place, isWhole);
    if (!venue) return null;
    const way = bookingWay(venue);
    if (params && !hasOwnForm(venue) && !(await this.isWanted(way, venue))) return null;
    return (await this.start(way, venue, params)) === false ? null : way;
  }

  /** For a form that wasn't sent, because its venue takes bookings otherwise by now, or none at all. */
  async bookAnew(before: Entity, venue: Entity | null): Promise<void> {
    this.changed.add(before.id!);
    const header = translate('BOOKING.notSent');
    if (!venue) {
      this.showGone(before, header);
      return;
    }
    const message = translate('BOOKING.changed', { venue: venue.title });
    const buttons = [translate('BOOKING.lookAgain'), translate('COMMON.cancel')];
    const isWanted = await this.feedback.presentYesNoAlert(header, message, buttons);
    if (isWanted) await this.bookVenue(venue);
  }

  /** Null when there is nothing to open, or nobody left to open it for. */
  private async read(place: Entity, isWhole: boolean): Promise<Entity | null> {
    if (this.isReading) return null; // the second tap of a double tap
    this.isReading = true;
    const hasLeft = noteView(this.router);
    const venue = await this.answerOf(place, isWhole);
    this.isReading = false;
    if (hasLeft()) return null;
    if (!venue) this.showGone(place);
    if (!isFailure(venue)) return venue;
    if (!hasOwnForm(place)) return place;
    void this.feedback.showToast(translate(`ERRORS.${venue}`), { duration: 3000 });
    return null;
  }

  private async answerOf(place: Entity, isWhole: boolean): Promise<Entity | null | ErrorType> {
    const isForm = hasOwnForm(place);
    const isKnown = isForm && isWhole && !this.changed.has(place.id!);
    // The form's code comes meanwhile. If it doesn't, opening the form says so.
    const code = isForm && withTimeout(() => loadModal(bookingWay(place))).catch(() => undefined);
    const reading = Promise.all([isKnown ? place : this.venues.read(place), code]).then(([venue]) => venue);
    const isSlow = await Promise.race([reading.then(() => false), waitFor(unnoticed).then(() => true)]);
    if (!isSlow) return reading;
    const answer = withTimeout(() => reading, isForm ? bookingTimeout : tapLasts).catch(() => ErrorType.NETWORK);
    return this.feedback.whileLoading(translate('COMMON.justAMoment'), () => answer);
  }

  private isWanted(way: BookingWay, venue: Entity): Promise<boolean> {
    const title = translate('BOOKING.BY_LINK.title', { venue: venue.title });
    const host = webPage(venue.bookingUrl ?? '')?.host ?? '';
    const buttons = ['yes', 'cancel'].map((key) => translate(`COMMON.${key}`));
    // Of a guest, the partner gets nothing.
    const page = way === 'partner' && this.store.isGuest() ? 'booking' : way;
    return this.feedback.presentYesNoAlert(title, translate(`BOOKING.BY_LINK.${page}`, { host }), buttons);
  }

  private showGone({ title }: Entity, header?: string): void {
    void this.feedback.showToast(translate('BOOKING.gone', { venue: title }), { duration: 5000, header });
  }

  private async start(way: BookingWay, venue: Entity, params?: Params): Promise<boolean | void> {
    const config = venue.config?.bookingConfig;
    switch (way) {
      case 'partner':
        return this.openPartner(venue, params);
      case 'website':
        return this.links.openBrowser(venue.bookingUrl!);
      case 'email':
        return this.links.shareEmail(bookingEnquiry(config?.bookingEmails?.[0] || venue.email));
      case 'phone':
        return this.dial(config?.bookingPhoneNumber || venue.phone || venue.publisher?.phone);
      default: {
        const isOutside = !!config?.bookingProvider && config.bookingProvider !== 'ZELK';
        await this.feedback.openModal(way, { place: venue, params }, isOutside ? 'large-overlay-modal' : undefined);
      }
    }
  }

  /** What knows the clocks of all places is large, and loaded only now. */
  private async openPartner(venue: Entity, params?: Params): Promise<boolean> {
    const loaded = await import('../providers/partner-page').catch(() => this.feedback.showNotLoaded());
    if (!loaded) return false;
    return this.links.openBrowser(loaded.partnerPage(venue, params, this.store.getObject('currentUser')));
  }

  private dial(number?: string | null): void {
    if (number) this.links.dialNumber(number);
    else void this.feedback.showToast(translate('BOOKING.noPhoneNumber'), { duration: 3000 });
  }
}
