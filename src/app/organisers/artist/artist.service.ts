import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { artistPageQuery } from 'app/api/documents/artists';
import { searchEventsQuery } from 'app/api/documents/event-search';
import { RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Artist } from 'app/api/models/artist';
import type { PagedList } from 'app/api/models/paged-list';
import { EventMainService } from 'app/events/list/event-main.service';
import type { ListedEvent } from 'app/events/listed-event';
import { CategoriesService } from 'app/search/categories/categories.service';
import { aMonthAgo } from 'app/shared/event-dates/upcoming';

/** Loads artists and their events. */
@Injectable()
export class ArtistService extends ApiService {
  private readonly categories = inject(CategoriesService);
  private readonly events = inject(EventMainService);

  /** Loads an artist. Resolves to null if the artist doesn't exist. */
  getArtist(id: string): Promise<Artist | null | ErrorType> {
    return this.ask(artistPageQuery, { id }, 'guest');
  }

  /**
   * Loads a page of the artist's events, the earliest first. Includes events that began in the last month, so some may
   * be over.
   */
  async getArtistEvents(artistId: string, nextToken?: string | null): Promise<PagedList<ListedEvent> | ErrorType> {
    const variables = {
      filter: {
        artistsList: { matchPhrase: artistId },
        status: { eq: RecordStatus.ACTIVE },
        dateTime: { gte: aMonthAgo() },
      },
      sort: { direction: 'asc', field: 'dateTime' },
      nextToken,
    };
    const [page] = await Promise.all([
      this.ask(searchEventsQuery, variables, 'guest'),
      // Events without a picture show their category's picture. If the app starts on this page, the categories aren't
      // loaded yet.
      this.categories.getCategories(),
    ]);
    return isFailure(page) ? page : this.cleanDataForList(page);
  }

  /** Prepares events for a list: adds the fields that their cards need. */
  cleanDataForList(page: PagedList<AnyEvent>): PagedList<ListedEvent> {
    return { ...page, items: this.events.cleanDataForList(page.items) };
  }
}
