import { Pipe, type PipeTransform } from '@angular/core';
import type { SpecialOffer } from 'app/api/models/offer';
import { type OfferAvailability, offerAvailability } from './offer-availability';

/** Whether an offer can be used now, and when next. It doesn't follow the clock while the page stays open. */
@Pipe({ name: 'offerNextAvailable' })
export class OfferNextAvailablePipe implements PipeTransform {
  transform(offer: SpecialOffer): OfferAvailability {
    return offerAvailability(offer);
  }
}
