import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getUserProfileQuery } from 'app/api/documents/users';
import { isFailure } from 'app/api/error-type';
import type { User } from 'app/api/models/user';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, map, of, switchMap } from 'rxjs';

/** Owns the signed-in user's record: the store object `currentUser`. */
@Injectable({ providedIn: 'root' })
export class UserService extends ApiService {
  private readonly store = inject(StoreService);

  /** The record, its saved copy when the backend can't be reached, or null. */
  fetchUser(id: string): Observable<User | null> {
    return this.runQuery<User | null>(getUserProfileQuery, { id }, 'getUser').pipe(
      switchMap((user) => (isFailure(user) ? this.store.getDataFromLocalDb('currentUser', 'object') : of(user))),
      map((user) => user ?? null),
    );
  }

  /** Null when nobody is signed in; that also removes the saved copy. */
  setUser(user: User | null): void {
    this.store.setObject('currentUser', user, true);
  }
}
