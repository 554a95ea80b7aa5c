import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { searchInstagramHandlesQuery } from 'app/api/documents/users';
import { isFailure } from 'app/api/error-type';
import { StoreService } from '../store/store.service';

/** Checks whether a social network handle already belongs to another user. */
@Injectable({ providedIn: 'root' })
export class SocialHandlesService extends ApiService {
  private readonly store = inject(StoreService);

  /** Whether another user has this Instagram handle. False if the request fails. */
  async checkIfInstagramHandleUnavailable(handle?: string | null): Promise<boolean> {
    if (!handle) return false;
    const variables = { input: { query: handle, limit: 1 } };
    const found = await this.ask(searchInstagramHandlesQuery, variables, 'user');
    if (isFailure(found) || !found?.items.length) return false;
    return found.items[0].id !== this.store.getObject('currentUser')?.id;
  }
}
