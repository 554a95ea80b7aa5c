import { Injectable, inject } from '@angular/core';
import { orNull } from 'app/api/error-type';
import type { SpecialOffer } from 'app/api/models/offer';
import { translate } from 'app/core/language/texts';
import { dayNames } from 'app/core/utils/helpers/date-texts';
import { OffersService } from '../offers.service';
import { whatIsWorse } from './what-is-worse';

/**
 * The current version of an offer that has become worse since the user opened it. `question` lists the changes and asks
 * whether to claim the offer all the same.
 */
export interface ChangedOffer {
  offer: SpecialOffer;
  question: string;
}

/** Writes the text of the alert that tells the user how an offer has become worse. */
@Injectable({ providedIn: 'root' })
export class ChangedOfferService {
  private readonly offers = inject(OffersService);

  /**
   * Compares the current `offer` with the version that the user has `seen`, and lists in `question` what has become
   * worse.
   */
  async compare(seen: SpecialOffer, offer: SpecialOffer): Promise<ChangedOffer> {
    const worse = whatIsWorse(seen, offer);
    const venues = worse.includes('venues') ? await this.venueNames(offer) : null;
    const points = offer.loyaltyPointsRequired;
    const texts = {
      title: translate('OFFERS.CHANGED.title', { title: seen.title }),
      price: translate(points === 1 ? 'OFFERS.CHANGED.pricePoint' : 'OFFERS.CHANGED.price', { points }),
      days: translate('OFFERS.CHANGED.days', { days: dayNames(offer.daysAvailable) }),
      hours: translate('OFFERS.CHANGED.hours', { start: offer.startTime || '00:00', end: offer.endTime || '00:00' }),
      venues: translate(venues ? 'OFFERS.CHANGED.venues' : 'OFFERS.CHANGED.fewerVenues', { venues }),
    };
    return { offer, question: [...worse.map((name) => texts[name]), translate('OFFERS.CHANGED.question')].join(' ') };
  }

  /** The names of the venues where the offer can be used now. Undefined if they can't be loaded. */
  private async venueNames(offer: SpecialOffer): Promise<string | undefined> {
    const venues = offer.availableEntities?.length ? orNull(await this.offers.getOfferEntities(offer)) : [offer.entity];
    return venues?.map((venue) => venue?.title).join(', ');
  }
}
