import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { tableRequestsByUserEventQuery } from 'app/api/documents/table-requests';
import { orNull } from 'app/api/error-type';
import type { TableBookingRequest } from 'app/api/models/booking';
import type { PagedList } from 'app/api/models/paged-list';
import { isNotNull } from 'app/core/is-not-null';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, filter, map, switchMap } from 'rxjs';

/** The signed-in user's requests for tables at events. */
@Injectable({ providedIn: 'root' })
export class TableService extends ApiService {
  private readonly store = inject(StoreService);

  /** Those for one event, again whenever the user's record changes. There is no list when they can't be read. */
  getUserTables(eventId: string, limit = 15): Observable<TableBookingRequest[] | undefined> {
    const read = (userId: string) =>
      this.ask<PagedList<TableBookingRequest>>(
        tableRequestsByUserEventQuery,
        { userId, eventId: { eq: eventId }, limit },
        'tableRequestsByUserEvent',
        'user',
      );
    return this.store.object$('currentUser').pipe(
      filter(isNotNull),
      switchMap(({ id }) => read(id!)),
      map((page) => orNull(page)?.items),
    );
  }
}
