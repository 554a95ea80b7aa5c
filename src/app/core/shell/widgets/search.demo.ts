/*
 * Shows the categories bar and holds the choice made in it. Categories flow from the store into
 * the bar, while the bar's `categorySelected` event writes a local signal that flows back in as
 * `selectedCategory`.
 */
import { Component, inject, signal } from '@angular/core';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import type { Categories } from 'app/api/models/categories';
import { CategoriesBarComponent } from 'app/search/categories-bar/categories-bar.component';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'search-demo',
  imports: [SharedModule, CategoriesBarComponent],
  template: `
    <h2 class="section-title">Search</h2>
    <categories-bar
      type="ENTITY"
      [categories]="categories()"
      [selectedCategory]="category()"
      (categorySelected)="category.set($event)"
    />
  `,
})
export class SearchDemo {
  /**
   * `slot` needs a source that emits at once. `object$` does so even before the first write, with
   * null.
   */
  protected readonly categories = slot(inject(StoreService).object$<Categories[]>('categories'));
  protected readonly category = signal<string | null>(null);
}
