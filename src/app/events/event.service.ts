import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import {
  eventBySlugQuery,
  eventPageQuery,
  repeatEventBySlugQuery,
  repeatEventPageQuery,
} from 'app/api/documents/events';
import { EventType, RecordStatus } from 'app/api/enums/app-enums';
import { isFailure, orNull } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { CountersService } from 'app/core/utils/counters.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import type { ListedPlace } from 'app/search/places/listed-place';
import { sortBy } from 'app/search/places/place-search.model';
import { PlacesService } from 'app/search/places/places.service';
import type { AnyEvent } from './any-event';
import { type LoadedEvent, loadedEvent } from './loaded-event';
import { placesAround } from './places-around';

export type { LoadedEvent };

const placesShown = 5;

/** The event on view and the venues around it. */
@Injectable({ providedIn: 'root' })
export class EventService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly counters = inject(CountersService);
  private readonly logger = inject(LoggerService);
  private readonly categories = inject(CategoriesService);
  private readonly places = inject(PlacesService);

  /** Nothing once the page that asked has closed. */
  private newestLoad?: object;

  readonly currentEvent$ = this.store.object$('currentEvent');

  resetCurrentEvent$(): void {
    this.newestLoad = undefined;
    this.store.setObject('currentEvent', null);
  }

  /** Null when there is no such event any more, or when it can't be read; the user has been told then. */
  async getEventWithContent(
    idOrName: string | null,
    type?: string | null,
    isName = false,
  ): Promise<LoadedEvent | null> {
    const load = (this.newestLoad = {});
    const event = idOrName ? await this.load(idOrName, type === EventType.REPEAT, isName) : null;
    if (this.newestLoad !== load) return event;
    this.store.setObject('currentEvent', event);
    if (!event) void this.feedback.showToast("We couldn't find this event on Zelk!", { position: 'top' });
    return event;
  }

  /** Venues near the event that are open before it starts or after it ends. */
  async getPlacesList(event: AnyEvent, kind: 'BEFORE' | 'AFTER', excluded: Entity[] = []): Promise<ListedPlace[]> {
    const inputs = placesAround(event, kind);
    if (!inputs) return [];
    const limit = placesShown + excluded.length;
    const found = await this.places.searchForPlaces(inputs, sortBy('location'), null, limit, true);
    if (!found || isFailure(found)) return [];
    const known = [event.entityId, ...excluded.map(({ id }) => id)];
    const places = found.items.filter(({ id }) => !known.includes(id));
    this.places.addPlacesImpressions(places);
    return places;
  }

  private async load(idOrName: string, repeats: boolean, isName: boolean): Promise<LoadedEvent | null> {
    try {
      const found = await (isName ? this.findByName(idOrName, repeats) : this.find(idOrName, repeats));
      if (!found || found.status === RecordStatus.DELETED) return null;
      const event = loadedEvent(found, await this.categoryImage(found));
      this.counters.addEventCount(event, 'views');
      return event;
    } catch (error) {
      this.logger.error(error, 'Event Service: getEventWithContent()');
      return null;
    }
  }

  private async find(id: string, repeats: boolean): Promise<AnyEvent | null> {
    const [document, field] = repeats ? [repeatEventPageQuery, 'getRepeatEvent'] : [eventPageQuery, 'getEvent'];
    return orNull(await this.ask<AnyEvent | null>(document, { id }, field, 'guest'));
  }

  private async findByName(username: string, repeats: boolean): Promise<AnyEvent | undefined> {
    const [document, field] = repeats
      ? [repeatEventBySlugQuery, 'repeatEventShortUrlQuery']
      : [eventBySlugQuery, 'eventShortUrlQuery'];
    const page = orNull(await this.ask<PagedList<AnyEvent> | null>(document, { username }, field, 'guest'));
    return page?.items[0];
  }

  private async categoryImage({ images, categories }: AnyEvent): Promise<string | null> {
    if (images?.length || !categories?.length) return null;
    // The event may be the first thing that the app shows.
    await this.categories.getCategories();
    return this.categories.getCategoryImage(categories[0]);
  }
}
