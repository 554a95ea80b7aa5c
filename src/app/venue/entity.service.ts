import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { venueEventsQuery, venueRepeatEventsQuery } from 'app/api/documents/event-lists';
import { publisherVenuesQuery } from 'app/api/documents/publishers';
import { venuePageQuery } from 'app/api/documents/venues';
import { RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { Event } from 'app/api/models/event';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { wallClock } from 'app/core/utils/helpers/place-clock';
import { weekdays } from 'app/core/utils/helpers/weekday';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { UsageService } from 'app/core/utils/usage.service';
import type { ListedPlace } from 'app/search/places/listed-place';
import { PlacesService } from 'app/search/places/places.service';
import { aMonthAgo, withUpcoming } from 'app/shared/event-dates/upcoming';
import { type Observable, from } from 'rxjs';
import { nearbyPlaces } from './nearby/nearby-places';
import { type RelatedKind, relatedHours } from './nearby/related-hours';
import { fillProgramme } from './programme/fill-programme';

/** Loads what a venue's page shows: the venue, its events and nearby venues. */
@Injectable({ providedIn: 'root' })
export class EntityService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly usage = inject(UsageService);
  private readonly places = inject(PlacesService);

  /**
   * The complete record of a venue; null if the venue doesn't exist any more. Set `isAgain` for a reload, so that it
   * isn't counted as another view.
   */
  getEntityWithContent(id: string, isAgain = false): Observable<Entity | null | ErrorType> {
    return from(this.load(id, isAgain));
  }

  /** Loads events into the store list `entityEvents`. Later pages are appended. Resolves to the failure, or null. */
  getUpcomingEvents(id: string, nextToken?: string | null): Promise<ErrorType | null> {
    const venue = this.readEvents(id, nextToken);
    return fillProgramme(this.store, 'entityEvents', nextToken, venue, ({ events }) => events);
  }

  /** Like `getUpcomingEvents`, but loads weekly events into the store list `entityRepeatEvents`. */
  getUpcomingRepeatEvents(id: string, nextToken?: string | null): Promise<ErrorType | null> {
    const variables = { id, status: { eq: RecordStatus.ACTIVE }, nextToken };
    const venue = this.ask(venueRepeatEventsQuery, variables);
    return fillProgramme(this.store, 'entityRepeatEvents', nextToken, venue, ({ repeatEvents }) => repeatEvents);
  }

  async getOtherVenuesFromPublisher(publisherId: string, except?: Entity): Promise<Entity[] | undefined> {
    const variables = { id: publisherId, status: { eq: RecordStatus.ACTIVE } };
    const publisher = orNull(await this.ask(publisherVenuesQuery, variables, 'guest'));
    return publisher?.entities?.items.filter(({ id }) => id !== except?.id);
  }

  /** Finds nearby venues to visit today before this one, after it or instead of it. */
  async getRelatedPlacesList(
    venue: Entity,
    kind: RelatedKind,
    leaveOut: Entity[] = [],
  ): Promise<ListedPlace[] | ErrorType> {
    await zonesKnown();
    const clock = wallClock(venue, new Date());
    const day = weekdays[clock.day()];
    const hours = relatedHours(kind, venue.openHours?.[day], clock.hour());
    if (!hours) return [];
    const { location, area, city, categories } = venue;
    const inputs = {
      dayFilter: { day, ...hours },
      location,
      categories: categories?.includes('Drinks') ? ['Drinks'] : null,
      area: location ? null : area,
      city: location ? null : city,
      km: 3,
    };
    const related = await nearbyPlaces(this.places, inputs, venue.id, leaveOut);
    if (!isFailure(related)) this.addPlacesImpressions(related);
    return related;
  }

  addPlacesImpressions(venues: Entity[]): void {
    this.places.addPlacesImpressions(venues);
    for (const venue of venues) this.usage.addVenueCount(venue, 'seen');
  }

  /** Simulates a check-in: shows the loading overlay and, if the event hasn't started yet, a toast. Saves nothing. */
  async checkIn(item: Entity | Event): Promise<void> {
    await this.feedback.showLoading(translate('EVENTS.checkingIn'));
    await this.feedback.hideLoading();
    const { entity, startDate } = item as Event;
    if (entity && dayjs(startDate).isAfter(dayjs())) {
      await this.feedback.showToast(translate('TOAST.checkInEarlyForEvent'));
    }
  }

  /**
   * Loads a page of the venue's events. Events that began up to a month ago are included, since they may still be on.
   */
  private readEvents(id: string, nextToken?: string | null): Promise<Entity | null | ErrorType> {
    const filter = { status: { eq: RecordStatus.ACTIVE } };
    return this.ask(venueEventsQuery, { id, dateTime: { ge: aMonthAgo() }, filter, nextToken });
  }

  private async load(id: string, isAgain: boolean): Promise<Entity | null | ErrorType> {
    const answer = await this.ask(venuePageQuery, { id, dateTime: { ge: aMonthAgo() } });
    if (isFailure(answer)) return answer;
    if (!answer || answer.status === RecordStatus.DELETED) return null;
    const found = await withUpcoming(answer, (nextToken) => this.readEvents(id, nextToken));
    const venue = { ...found, area: found.area === 'na' ? null : found.area };
    if (venue.publisherId && !isAgain) {
      this.usage.addVenueCount(venue, 'views');
      this.addPlacesImpressions([venue]);
    }
    return venue;
  }
}
