import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getSpecialOfferQuery, listSpecialOffersByTypeQuery, venueOffersByTypeQuery } from 'app/api/documents/offers';
import { venueTitleQuery } from 'app/api/documents/venues';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { SpecialOffer } from 'app/api/models/offer';
import type { PagedList } from 'app/api/models/paged-list';
import { tryThreeTimes } from 'app/api/retries';
import { serverNow } from 'app/core/clock';
import { firstNotNull } from 'app/core/first-not-null';
import { isNotNull } from 'app/core/is-not-null';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { currentOffers, hasEnded } from './availability/has-ended';

/**
 * The venues to which a claimed offer is limited, as far as they could be loaded. `areAll` tells whether `known`
 * contains all of them.
 */
export interface VenuesForUse {
  known: Entity[];
  areAll: boolean;
}

const byTitle = (venues: (Entity | null | ErrorType)[]): Entity[] =>
  venues
    .map(orNull)
    .filter(isNotNull)
    .toSorted((one, other) => (one.title ?? '').localeCompare(other.title ?? ''));

/** Loads offers that users can claim. */
@Injectable({ providedIn: 'root' })
export class OffersService extends ApiService {
  private readonly logger = inject(LoggerService);
  private readonly store = inject(StoreService);

  /** Loads an offer. Returns null if it doesn't exist or isn't available any more. */
  async getSpecialById(id: string): Promise<SpecialOffer | null | ErrorType> {
    await firstNotNull(this.store.key$('authenticated'));
    const [offer] = await Promise.all([this.ask(getSpecialOfferQuery, { id }), zonesKnown()]);
    if (isFailure(offer)) return offer;
    return offer?.status === RecordStatus.ACTIVE && !hasEnded(offer, serverNow()) ? offer : null;
  }

  /** Loads a page of a venue's offers of one type. */
  async getEntitySpecialOffers(
    entityId: string,
    type: string,
    nextToken?: string | null,
  ): Promise<PagedList<SpecialOffer> | ErrorType> {
    await firstNotNull(this.store.key$('authenticated'));
    const variables = { id: entityId, type: type === 'CHECK_IN_OFFERS' ? 'CHECKIN_OFFER' : type, nextToken };
    const [venue] = await Promise.all([this.ask(venueOffersByTypeQuery, variables), zonesKnown()]);
    if (isFailure(venue)) return venue;
    return { items: currentOffers(venue?.offers?.items, venue), nextToken: venue?.offers?.nextToken ?? null };
  }

  /** Loads the venues to which an offer is limited, sorted by name, without deleted ones. */
  async getOfferEntities({ availableEntities }: SpecialOffer): Promise<Entity[] | ErrorType> {
    const ids = availableEntities ?? [];
    const venues = await Promise.all(ids.map((id) => tryThreeTimes(() => this.readVenue(id))));
    return venues.find(isFailure) ?? byTitle(venues);
  }

  /**
   * Loads the venues to which a claimed offer is limited, for a user who is about to redeem it. If the backend refuses
   * to return one of the venues, still returns the others. Fails only on a network failure.
   */
  async getVenuesForUse({ availableEntities }: SpecialOffer): Promise<VenuesForUse | ErrorType> {
    const ids = availableEntities ?? [];
    const isReached = (venue: Entity | null | ErrorType) => venue !== ErrorType.NETWORK;
    const venues = await Promise.all(ids.map((id) => tryThreeTimes(() => this.readVenue(id), isReached)));
    return venues.every(isReached) ? { known: byTitle(venues), areAll: !venues.some(isFailure) } : ErrorType.NETWORK;
  }

  /** Whether an offer is limited to venues that were all deleted. A venue that can't be loaded counts as existing. */
  async isNowhere({ availableEntities }: SpecialOffer): Promise<boolean> {
    if (!availableEntities?.length) return false;
    const venues = availableEntities.map(async (id) => (await this.readVenue(id)) ?? Promise.reject(new Error('Gone')));
    // Don't wait for all requests: as soon as one venue is found that isn't deleted, the answer is known.
    return Promise.any(venues).then(
      () => false,
      () => true,
    );
  }

  /**
   * Loads the rewards for inviting friends into the store list `shareOffers`, sorted by the number of friends that the
   * user has to invite.
   */
  async getShareSpecialOffers(): Promise<void> {
    const variables = { type: 'SHARE', status: { eq: RecordStatus.ACTIVE }, limit: 50 };
    const page = await this.ask(listSpecialOffersByTypeQuery, variables, 'guest');
    if (isFailure(page)) return this.logger.error(page, 'Offers Service: getShareSpecialOffers()');
    const friends = ({ sharePointsRequiredForAccess }: SpecialOffer) => sharePointsRequiredForAccess ?? 0;
    const items = page.items.toSorted((one, other) => friends(one) - friends(other));
    this.store.setList('shareOffers', { items, nextToken: page.nextToken ?? null });
  }

  /** Loads a venue; null if it was deleted. */
  private async readVenue(id: string): Promise<Entity | null | ErrorType> {
    const venue = await this.ask(venueTitleQuery, { id });
    return isFailure(venue) || venue?.status !== RecordStatus.DELETED ? venue : null;
  }
}
