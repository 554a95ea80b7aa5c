/*
 * Sends each quick link of a slider card to its handler: opening hours and offers are opened
 * directly, and the remaining links go on to `PlaceLinksService`. It is provided in root, so the
 * page can import it only when a card is tapped.
 */
import { Injectable, inject } from '@angular/core';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { OfferActionsService } from 'app/offers/offer-actions.service';
import { PlaceLinksService } from 'app/places/list/place-links.service';
import type { ListedPlace } from 'app/search/places/listed-place';
import type { SliderCardEvent } from './place-card/slider-card-event';

/** Opens the quick links of the cards in the trending tab. */
@Injectable({ providedIn: 'root' })
export class SliderLinksService {
  private readonly analytics = inject(AnalyticsService);
  private readonly links = inject(PlaceLinksService);
  private readonly offers = inject(OfferActionsService);

  follow(link: SliderCardEvent, place: ListedPlace): void {
    if (link === 'HOURS') void this.links.openHours(place);
    else if (link === 'OFFERS') {
      // This branch bypasses `onPlaceCardEvent`, so it records the tap itself.
      this.analytics.trackEvent('Quick Links', { type: 'Venue', link: 'Offers' });
      void this.offers.openOffersList({ type: 'OFFER' }, place);
    } else this.links.onPlaceCardEvent(link, place);
  }
}
