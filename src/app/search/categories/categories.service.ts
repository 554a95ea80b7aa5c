import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listCategoriesQuery } from 'app/api/documents/categories';
import { isFailure } from 'app/api/error-type';
import type { Categories, SubCategory } from 'app/api/models/categories';
import { isNotNull } from 'app/core/is-not-null';
import { LoggerService } from 'app/core/logging/logger.service';
import { injectRetry } from 'app/core/network/retry';
import { deepCopy } from 'app/core/store/deep-copy';
import { StoreService } from 'app/core/store/store.service';
import { isWebPlace } from 'app/location/city.model';
import { isSamePlace } from 'app/location/same-place';
import { BehaviorSubject, combineLatest, distinctUntilChanged, filter, firstValueFrom, map } from 'rxjs';
import { categoriesInCity } from './categories-in-city';

/** Loads the venue and event categories, and offers those that the active city has venues for. */
@Injectable({ providedIn: 'root' })
export class CategoriesService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly logger = inject(LoggerService);

  private readonly all = new BehaviorSubject<Categories[] | null>(null);
  private loading?: Promise<void>;
  private readonly retryLater = injectRetry(() => this.getCategories());

  /** All categories, even those without venues in the active city. */
  readonly allCategories$ = this.all.pipe(filter(isNotNull));
  /** The categories of the active city. */
  readonly categories$ = this.store.object$('categories').pipe(filter(isNotNull), map(deepCopy));

  constructor() {
    super();
    const city$ = this.store.object$('city').pipe(
      distinctUntilChanged(isSamePlace),
      filter((city) => !isWebPlace(city)),
    );
    combineLatest([this.allCategories$, city$]).subscribe(([categories, city]) =>
      this.store.setObject('categories', categoriesInCity(categories, city)),
    );
    // If loading failed when the app started, try again whenever the city changes.
    city$.pipe(filter(isNotNull)).subscribe(() => void this.getCategories());
  }

  /** Loads the categories, unless they are loaded already. */
  getCategories(): Promise<void> {
    if (this.all.value) return Promise.resolve();
    return (this.loading ??= this.fetchCategories()
      .catch((error: unknown) => this.logFailure(error))
      .finally(() => (this.loading = undefined)));
  }

  async listCategories(): Promise<Categories[] | null> {
    return this.store.getObject('categories');
  }

  /** The picture of a category, for venues and events that have no picture of their own. */
  getCategoryImage(title: string | null | undefined): string | null {
    return this.all.value?.find((category) => category.title === title)?.image ?? null;
  }

  private async fetchCategories(): Promise<void> {
    const page = await this.ask(listCategoriesQuery, { limit: 50 }, 'guest');
    if (isFailure(page)) {
      await this.showSavedCategories();
      return;
    }
    if (!page?.items?.length) throw new Error('The backend has no categories');
    const categories = page.items
      .map((category) => ({
        ...this.prepare(category),
        subCategories: category.subCategories?.map((subCategory) => this.prepare(subCategory)),
      }))
      .sort((a, b) => (b.priority ?? 0) - (a.priority ?? 0))
      .filter(({ title }) => title !== 'Zadad');
    this.store.setObject('allCategories', categories, true);
    this.all.next(categories);
  }

  private async showSavedCategories(): Promise<void> {
    const saved = await firstValueFrom(this.store.getDataFromLocalDb('allCategories', 'object'));
    this.store.setObject('allCategories', saved ?? []);
    if (saved) this.all.next(saved);
    else this.retryLater();
  }

  private prepare<T extends SubCategory<string>>(category: T) {
    return {
      ...category,
      image: category.image?.replace(/\s/g, '+'),
      categoryCityCount: this.readCounts(category.categoryCityCount),
    };
  }

  /**
   * Parses the JSON with a category's number of venues in each city. If it is invalid, only this category has no
   * numbers.
   */
  private readCounts(text: string | null | undefined): SubCategory['categoryCityCount'] {
    if (!text) return null;
    try {
      return JSON.parse(text) as SubCategory['categoryCityCount'];
    } catch (error) {
      this.logFailure(error);
      return null;
    }
  }

  private logFailure(error: unknown): void {
    this.logger.error(error, 'fetchCategories - categories service');
  }
}
