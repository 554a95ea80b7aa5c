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

/** In milliseconds. If loading the venue takes longer, an overlay shows that the app has noticed the tap. */
const unnoticed = 400;

/** In milliseconds. Browsers let the app open another page or start a call only this soon after a tap. */
const tapLasts = 3000;

/**
 * Lets the user book at a venue: in a form, on a website, by e-mail or by phone. The venue's record tells which of
 * these to open. Lists contain only parts of the record, so the complete one is loaded first.
 */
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
  /**
   * The ids of venues whose booking form couldn't be sent because the venue had changed. Their pages may be stale as
   * well, so these venues are loaded again before a form opens.
   */
  private readonly changed = new Set<string>();

  /**
   * Opens the venue's booking form or website, an e-mail draft or a phone call. Set `isWhole` if `place` is the venue's
   * complete record: a form then opens without loading the venue first.
   */
  async bookVenue(place: Entity, params?: Params, isWhole = false): Promise<void> {
    const way = await this.dispatch(place, params, isWhole);
    if (way === 'website' || way === 'email') this.usage.addVenueCount(place, 'booked');
  }

  /** Like `bookVenue`, but doesn't increase the venue's booking counter. Null if nothing was opened. */
  async dispatch(place: Entity, params?: Params, isWhole = false): Promise<BookingWay | null> {
    const way = await this.open(place, params, isWhole);
    const bookingProvider = way && countedAs[way];
    if (bookingProvider) this.analytics.trackEvent('Booking', { bookingProvider });
    return way;
  }

  /**
   * Like `bookVenue`, but without counting the booking or tracking it in the analytics. `params` are the query
   * parameters of the link that the user followed. Null if nothing was opened.
   */
  async open(place: Entity, params?: Params, isWhole = false): Promise<BookingWay | null> {
    const venue = await this.read(place, isWhole);
    if (!venue) return null;
    const way = bookingWay(venue);
    // If the user has followed a link, ask before opening a website, an e-mail or a phone call.
    if (params && !hasOwnForm(venue) && !(await this.isWanted(way, venue))) return null;
    return (await this.start(way, venue, params)) === false ? null : way;
  }

  /**
   * Handles a booking that wasn't sent because the venue has changed its opening hours or booking settings. Asks
   * whether to start again, or shows a toast if the venue no longer takes bookings.
   */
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

  /** Loads the venue to book. Null if the booking can't start, or if the user has left the page meanwhile. */
  private async read(place: Entity, isWhole: boolean): Promise<Entity | null> {
    if (this.isReading) return null; // a double tap: the first tap is still loading the venue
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
    // The form's code loads in parallel. If that fails, opening the form shows the error.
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
    // The partner gets no personal data of a user who isn't signed in, so the dialog doesn't mention any.
    const page = way === 'partner' && this.store.isGuest() ? 'booking' : way;
    const message = translate(`BOOKING.BY_LINK.${page}`, { host });
    return this.feedback.presentYesNoAlert(title, message, buttons, { atOnce: true });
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

  /** Loads the code for the partner's booking page only now, since it includes the large table of time zones. */
  private async openPartner(venue: Entity, params?: Params): Promise<boolean> {
    const loaded = await import('../providers/partner-page').catch((error: unknown) =>
      this.feedback.showNotLoaded(error),
    );
    if (!loaded) return false;
    return this.links.openBrowser(loaded.partnerPage(venue, params, this.store.getObject('currentUser')));
  }

  private dial(number?: string | null): void {
    if (number) this.links.dialNumber(number);
    else void this.feedback.showToast(translate('BOOKING.noPhoneNumber'), { duration: 3000 });
  }
}
