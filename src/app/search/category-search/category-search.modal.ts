import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { SubCategory } from 'app/api/models/categories';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { preferences } from 'app/core/device/preferences';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from 'app/shared/shared.module';
import { take } from 'rxjs';
import { CategoriesService } from '../categories/categories.service';
import { CategoryType, categoriesToChoose } from '../categories/category-type';
import { finder } from '../search-words';
import type { CategoryChoice } from './category-choice';
import { type CategoryTile, asTile } from './category-tiles';

/** Lets the user choose a category by its picture, and then a sub-category. The result is a `CategoryChoice`. */
@Component({
  selector: 'search',
  imports: [SharedModule],
  templateUrl: './category-search.modal.html',
  styleUrl: './category-search.modal.scss',
})
export class CategorySearchComponent {
  declare readonly answer: CategoryChoice;

  private readonly feedback = inject(FeedbackService);
  private readonly analytics = inject(AnalyticsService);

  readonly type = input<CategoryType>(CategoryType.ENTITY);
  /** Whether the modal lets the user choose a sub-category after the category. */
  readonly showSubCategories = input(false);
  /** The category whose sub-categories are open at first. The user can go back to all categories. */
  readonly currentCategory = input<string | null>();
  /** If set, the user chooses only among the sub-categories of this category. */
  readonly subCategory = input<string | null>();
  readonly hideBack = input(false);

  /** Takes the categories only once, so that they don't change in an open modal when the city changes. */
  protected readonly categories = toSignal(inject(CategoriesService).categories$.pipe(take(1)));
  private readonly offered = computed(() => categoriesToChoose(this.categories() ?? [], this.type()));
  protected readonly parent = computed(() =>
    this.offered().find(({ title, subCategories }) => subCategories && title === this.subCategory()),
  );
  private readonly tiles = computed(() => (this.parent()?.subCategories ?? this.offered()).map(asTile));

  protected readonly text = signal('');
  protected readonly shown = computed(() => (this.text() ? tilesWith(this.text(), this.tiles()) : this.tiles()));

  protected readonly question = linkedSignal(this.currentCategory);
  protected readonly mainCategory = linkedSignal<CategoryTile | undefined>(() =>
    this.tiles().find(({ title }) => title === this.currentCategory()),
  );
  /** The sub-categories in the second panel; null while that is hidden. */
  protected readonly subCategories = computed(() => {
    const subCategories = this.showSubCategories() && this.mainCategory()?.subCategories;
    return subCategories && subCategories.length ? subCategories : null;
  });

  protected choose(category: CategoryTile): void {
    this.count(category, 'Category');
    const isFinal = !!this.text() || !this.showSubCategories();
    if (!isFinal && category.subCategories?.length) {
      this.mainCategory.set(category);
      return;
    }
    const categories = [category.title!];
    if (!isFinal) void preferences.setJson('zelk-categories', categories);
    this.close({ categories });
  }

  protected chooseWithin(category: CategoryTile, subCategory: SubCategory): void {
    this.count(subCategory, 'sub-category');
    this.close({ categories: [category.title!], subCategories: [subCategory.title!] });
  }

  protected back(): void {
    this.question.set(null);
    this.mainCategory.set(undefined);
  }

  protected close(choice?: CategoryChoice): void {
    void this.feedback.closeModal(choice);
  }

  private count({ title }: SubCategory, type: string): void {
    this.analytics.trackEvent('Category', { title, type });
  }
}

/** The categories and sub-categories whose own titles match the text, in one list. */
function tilesWith(text: string, tiles: CategoryTile[]): CategoryTile[] {
  const isIn = finder(text);
  return tiles.flatMap((tile) => [tile, ...(tile.subCategories ?? [])].filter(({ title }) => isIn(title)));
}
