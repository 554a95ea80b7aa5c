import { Injectable, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listUpdatesByDateQuery } from 'app/api/documents/updates';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import type { Update } from 'app/api/models/update';

const pageSize = 20;

/** The news of one venue, promoter or event, the latest first, as far as it has been read. */
@Injectable()
export class UpdateService extends ApiService {
  /** Nothing until the first page is there. */
  readonly updates = signal<PagedList<Update> | null>(null);
  readonly failure = signal<ErrorType | null>(null);

  private isLoading = false;

  /** Adds the next page, or the first one; once at a time. */
  async fetchUpdates(parentId: string): Promise<void> {
    if (this.isLoading) return;
    this.isLoading = true;
    this.failure.set(null);
    const known = this.updates();
    const variables = { parentId, sortDirection: 'DESC', limit: pageSize, nextToken: known?.nextToken };
    const page = await this.ask(listUpdatesByDateQuery, variables, 'guest');
    if (isFailure(page)) this.failure.set(page);
    else this.updates.set({ ...page, items: [...(known?.items ?? []), ...page.items] });
    this.isLoading = false;
  }
}
