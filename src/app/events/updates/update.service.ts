/*
 * Fetches a feed of updates page by page, 20 at a time and in descending order. A failed request
 * comes back as an `ErrorType` value, which callers must tell apart from a page.
 */
import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listUpdatesByDateQuery } from 'app/api/documents/updates';
import type { ErrorType } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import type { Update } from 'app/api/models/update';

const pageSize = 20;

/** Loads the updates of one venue, promoter or event, the latest first. */
@Injectable({ providedIn: 'root' })
export class UpdateService extends ApiService {
  /**
   * `parentId` joins type and id, as in `"entity-42"`. Leave out `nextToken` for the first page.
   */
  fetchUpdates(parentId: string, nextToken?: string | null): Promise<PagedList<Update> | ErrorType> {
    const variables = { parentId, sortDirection: 'DESC', limit: pageSize, nextToken };
    return this.ask(listUpdatesByDateQuery, variables, 'guest');
  }
}
