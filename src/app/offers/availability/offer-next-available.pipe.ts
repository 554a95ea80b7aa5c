import { Pipe, type PipeTransform } from '@angular/core';
import type { SpecialOffer } from 'app/api/models/offer';
import { type OfferAvailability, offerAvailability } from './offer-availability';

/** Whether an offer can be used at a given time and, if not, when next. */
@Pipe({ name: 'offerNextAvailable', pure: false })
export class OfferNextAvailablePipe implements PipeTransform {
  transform(offer: SpecialOffer, at: Date): OfferAvailability {
    return offerAvailability(offer, at);
  }
}
