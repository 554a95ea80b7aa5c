import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import {
  eventBySlugQuery,
  eventPageQuery,
  repeatEventBySlugQuery,
  repeatEventPageQuery,
} from 'app/api/documents/events';
import { EventType, RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import { EventBusService } from 'app/core/event-bus.service';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { UsageService } from 'app/core/utils/usage.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import type { ListedPlace } from 'app/search/places/listed-place';
import { PlacesService } from 'app/search/places/places.service';
import { type When, whenIs } from 'app/shared/event-dates/when-is';
import { nearbyPlaces } from 'app/venue/nearby/nearby-places';
import { categoryImage } from './category-image';
import { moveSlotReminders } from './line-up/slot-reminder';
import { type LoadedEvent, loadedEvent } from './loaded-event';
import { placesAround } from './places-around';

/** Loads the event of the visible page, and venues near it. */
@Injectable({ providedIn: 'root' })
export class EventService extends ApiService {
  private readonly bus = inject(EventBusService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly usage = inject(UsageService);
  private readonly categories = inject(CategoriesService);
  private readonly places = inject(PlacesService);

  /** The id or short name of the event that was requested last. Undefined once its page has closed. */
  private wanted?: string | null;

  readonly currentEvent$ = this.store.object$('currentEvent');

  /**
   * Clears the current event. A closing page passes the id or name of its own event, so that it doesn't clear the event
   * that the next page has requested meanwhile.
   */
  resetCurrentEvent$(idOrName = this.wanted): void {
    if (idOrName !== this.wanted) return;
    this.wanted = undefined;
    this.store.setObject('currentEvent', null);
  }

  /**
   * Loads an event and counts a view of its page. If the event doesn't exist any more, returns null and shows a toast.
   */
  async getEventWithContent(
    idOrName: string | null,
    type?: string | null,
    isName = false,
  ): Promise<LoadedEvent | null | ErrorType> {
    this.wanted = idOrName;
    const event = await this.visit(idOrName, type === EventType.REPEAT, isName);
    if (this.wanted !== idOrName) return event;
    this.store.setObject('currentEvent', orNull(event));
    if (!event) void this.feedback.showToast(translate('EVENTS.notFound'), { duration: 3000 });
    else if (!isFailure(event)) this.bus.publish('event:opened', event.id!);
    return event;
  }

  /** Reloads an event whose page is already open: unlike `getEventWithContent`, counts no view and shows no toast. */
  async getEventAgain(idOrName: string, type?: string | null, isName = false): Promise<LoadedEvent | null | ErrorType> {
    const event = await this.load(idOrName, type === EventType.REPEAT, isName);
    if (!event || isFailure(event)) return event;
    if (this.store.getObject('currentEvent')?.id === event.id) this.store.setObject('currentEvent', event);
    return event;
  }

  /**
   * Finds venues near the event, to visit before it starts or after it ends. `date` is a function that returns the
   * chosen occurrence of a repeating event. Without it, the next occurrence is used.
   */
  async getPlacesList(
    event: AnyEvent,
    kind: 'BEFORE' | 'AFTER',
    excluded: Entity[] = [],
    date?: () => When | null,
  ): Promise<ListedPlace[] | ErrorType> {
    await zonesKnown();
    const inputs = placesAround(event, kind, date?.() ?? whenIs(event));
    if (!inputs) return [];
    const places = await nearbyPlaces(this.places, inputs, event.entityId, excluded);
    if (!isFailure(places)) this.places.addPlacesImpressions(places);
    return places;
  }

  /**
   * Loads an event and counts a view of its page. Returns null if the event doesn't exist, and the error if the request
   * fails.
   */
  private async visit(
    idOrName: string | null,
    repeats: boolean,
    isName: boolean,
  ): Promise<LoadedEvent | null | ErrorType> {
    try {
      const event = idOrName ? await this.load(idOrName, repeats, isName) : null;
      if (event && !isFailure(event)) this.usage.addEventCount(event, 'views');
      return event;
    } catch (error) {
      this.logger.error(error, 'Event Service: getEventWithContent()');
      // The event's record is broken. Return null instead of an error, since a retry wouldn't help.
      return null;
    }
  }

  private async load(idOrName: string, repeats: boolean, isName: boolean): Promise<LoadedEvent | null | ErrorType> {
    const found = await (isName ? this.findByName(idOrName, repeats) : this.find(idOrName, repeats));
    if (isFailure(found)) return found;
    if (!found) return null;
    // Also for a deleted event: the reminders that the user has set for its acts have to go.
    void moveSlotReminders(found);
    if (found.status === RecordStatus.DELETED) return null;
    return loadedEvent(found, await categoryImage(found, this.categories));
  }

  private find(id: string, repeats: boolean): Promise<AnyEvent | null | ErrorType> {
    return this.ask<AnyEvent | null>(repeats ? repeatEventPageQuery : eventPageQuery, { id }, 'guest');
  }

  private async findByName(username: string, repeats: boolean): Promise<AnyEvent | undefined | ErrorType> {
    const document = repeats ? repeatEventBySlugQuery : eventBySlugQuery;
    const page = await this.ask<PagedList<AnyEvent> | null>(document, { username }, 'guest');
    return isFailure(page) ? page : page?.items[0];
  }
}
