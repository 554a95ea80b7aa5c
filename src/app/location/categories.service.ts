/*
 * Fetches up to 50 categories in one query, prepares them and publishes them in the store. If the
 * query fails, the list saved under `allCategories` in the local database takes its place, or an
 * empty list if nothing was saved. Errors thrown on the way end in the logger, so callers never
 * see a rejection from the fetch.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listCategoriesQuery } from 'app/api/documents/categories';
import { isFailure } from 'app/api/error-type';
import type { Categories, CategoriesReply, SubCategory } from 'app/api/models/categories';
import type { PagedList } from 'app/api/models/paged-list';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';

/** Loads the venue and event categories once per run. */
@Injectable({ providedIn: 'root' })
export class CategoriesService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly logger = inject(LoggerService);
  private started = false;

  async getCategories(): Promise<void> {
    if (this.started) return;
    // Set before the first await, so a second call made during the fetch returns at once, without
    // waiting for the data.
    this.started = true;
    try {
      await this.fetchCategories();
    } catch (error) {
      this.logger.error(error, 'fetchCategories - categories service');
    }
  }

  private async fetchCategories(): Promise<void> {
    const page = await firstValueFrom(
      this.runQuery<PagedList<CategoriesReply>>(listCategoriesQuery, { limit: 50 }, 'listCategoriess', true),
    );
    if (isFailure(page)) {
      const saved = await firstValueFrom(
        this.store.getDataFromLocalDb<PagedList<Categories>>('allCategories', 'object'),
      );
      this.store.setObject('allCategories', saved ?? { items: [], nextToken: null });
      return;
    }
    // Higher priorities come first and a missing one counts as 0: 2, none, 5 become 5, 2, none.
    const items = page.items
      .map((category) => ({ ...prepare(category), subCategories: category.subCategories?.map(prepare) }))
      .sort((a, b) => (b.priority ?? 0) - (a.priority ?? 0))
      .filter(({ title }) => title !== 'Zadad');
    this.store.setObject('allCategories', { ...page, items }, true);
    this.store.setObject('categories', { ...page, items });
  }
}

/**
 * Replaces each whitespace character in the image path with a plus sign, so "a b.png" becomes
 * "a+b.png". A missing or empty count becomes null. Malformed JSON throws, and then nothing is
 * stored.
 */
function prepare<T extends SubCategory<string>>(category: T) {
  return {
    ...category,
    image: category.image?.replace(/\s/g, '+'),
    categoryCityCount: category.categoryCityCount
      ? (JSON.parse(category.categoryCityCount) as SubCategory['categoryCityCount'])
      : null,
  };
}
