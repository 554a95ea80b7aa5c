import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { artistSummaryQuery } from 'app/api/documents/artists';
import { eventMenuQuery, repeatEventMenuQuery, venueMenuQuery } from 'app/api/documents/menus';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Artist } from 'app/api/models/artist';
import type { Menu } from 'app/api/models/menu';
import type { Publisher } from 'app/api/models/publisher';
import { LoggerService } from 'app/core/logging/logger.service';
import { type Observable, from, map } from 'rxjs';

/** A menu with the one who sets its prices. */
export interface PublishedMenu extends Menu {
  publisher?: Pick<Publisher, 'cognitoUsername' | 'currency'> | null;
}

const eventMenus: Record<string, [document: string, rootField: string]> = {
  'EVENT-DEFAULT': [eventMenuQuery, 'getEvent'],
  'EVENT-REPEAT': [repeatEventMenuQuery, 'getRepeatEvent'],
};

@Injectable({ providedIn: 'root' })
export class FeaturesService extends ApiService {
  private readonly logger = inject(LoggerService);

  /** The menu of an event, else of a venue. It has no fields after a failed read; null means that there is no such record. */
  getMenu(id: string, parentType = 'ENTITY'): Observable<PublishedMenu | null> {
    const [document, rootField] = eventMenus[parentType] ?? [venueMenuQuery, 'getEntity'];
    const answer = this.ask<{ menu?: Menu | null } & Pick<PublishedMenu, 'publisher'>>(document, { id }, rootField);
    return from(answer).pipe(
      map((record) => {
        if (isFailure(record)) return {};
        if (record) return { ...record.menu, publisher: record.publisher };
        this.logger.error(new Error(`${rootField} has no ${id}`), 'getMenu - Menu Serice');
        return null;
      }),
    );
  }

  /** What a line-up tells of an artist; null when there is no such record. */
  getArtistsData(id: string): Observable<Artist | ErrorType | null> {
    return from(this.ask<Artist | null>(artistSummaryQuery, { id }, 'getArtist'));
  }
}
