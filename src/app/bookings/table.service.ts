import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getTableRequestQuery, tableRequestsByUserEventQuery } from 'app/api/documents/table-requests';
import { type ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { TableBookingRequest } from 'app/api/models/booking';
import { isNotNull } from 'app/core/is-not-null';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, distinctUntilKeyChanged, filter, map, switchMap } from 'rxjs';

/** The signed-in user's requests for tables at events. */
@Injectable({ providedIn: 'root' })
export class TableService extends ApiService {
  private readonly store = inject(StoreService);

  /** The table requests with these ids, in the same order. If a single one fails to load, the whole list is empty. */
  async getTables(ids: string[]): Promise<TableBookingRequest[]> {
    const requests = await Promise.all(ids.map((id) => this.getTable(id)));
    return requests.some(isFailure) ? [] : (requests as (TableBookingRequest | null)[]).filter(isNotNull);
  }

  getTable(id: string): Promise<TableBookingRequest | null | ErrorType> {
    return this.findOwn(getTableRequestQuery, id);
  }

  /**
   * The user's requests for one event. Reloads them when another user signs in; emits undefined if they can't be
   * read.
   */
  getUserTables(eventId: string, limit = 15): Observable<TableBookingRequest[] | undefined> {
    const read = (userId: string) =>
      this.ask(tableRequestsByUserEventQuery, { userId, eventId: { eq: eventId }, limit }, 'user');
    return this.store.object$('currentUser').pipe(
      filter(isNotNull),
      distinctUntilKeyChanged('id'),
      switchMap(({ id }) => read(id!)),
      map((page) => orNull(page)?.items),
    );
  }
}
