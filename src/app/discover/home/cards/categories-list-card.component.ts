/*
 * Turns a tap on a category into the places or the events tab, filtered by that category. A
 * category with sub-categories first opens a modal, whose answer decides the filters; one without
 * goes straight to its tab. Both paths run through `once`, which ignores further taps until the
 * modal and the navigation are done.
 */
import { Component, computed, inject } from '@angular/core';
import type { Params } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import type { Categories } from 'app/api/models/categories';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { EventBusService } from 'app/core/event-bus.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CategoryType } from 'app/search/categories/category-type';
import { holdPlaceOf } from 'app/shared/page/hold-place';
import { SharedModule } from 'app/shared/shared.module';
import { CardHeadingComponent } from './card-heading.component';
import { filtersOf, hasParts, pinnedCategories, typeOfCategory } from './pinned-categories';

/** The categories that the home tab shows as pictures. They lead to the places or the events tab. */
@Component({
  selector: 'categories-list-card',
  imports: [SharedModule, CardHeadingComponent],
  templateUrl: './categories-list-card.component.html',
  styleUrl: './categories-list-card.component.scss',
})
export class CategoriesListCardComponent {
  private readonly feedback = inject(FeedbackService);
  private readonly analytics = inject(AnalyticsService);
  private readonly navigation = inject(NavController);
  private readonly bus = inject(EventBusService);

  private readonly categories = slot(inject(StoreService).object$('categories'));
  /**
   * Stays empty until the store has the categories, and follows later changes to them.
   */
  protected readonly categoriesList = computed(() => {
    const categories = this.categories();
    return categories && pinnedCategories(categories);
  });

  /** Whether a tap is still being handled. Further taps do nothing meanwhile. */
  private isOpening = false;

  constructor() {
    holdPlaceOf(this.categoriesList);
  }

  protected async goToCategory(category: Categories): Promise<void> {
    // `once` would also stop a second tap, but only after it had been counted. The flag is only
    // read here: if it were set already, `once` would open nothing.
    if (this.isOpening) return;
    this.analytics.trackEvent('Discover Category', { category: category.title });
    if (hasParts(category)) await this.openCategoriesModal(category);
    else await this.once(() => this.openTab(typeOfCategory(category), { category: category.title! }));
  }

  /**
   * Lets the user choose a sub-category of `category` or, if that is missing, any category of venues. Then opens the
   * places or the events tab, filtered by this choice.
   */
  protected openCategoriesModal(category?: Categories): Promise<void> {
    return this.once(async () => {
      const type = category ? typeOfCategory(category) : CategoryType.ENTITY;
      const inputs = { type, currentCategory: category?.title, showSubCategories: !!category, hideBack: true };
      const choice = await this.feedback.openModal('category-search', inputs, 'large-overlay-modal');
      // Closing the modal without a choice opens no tab and counts no choice. `once` still clears
      // the flag.
      if (!choice) return;
      if (choice === 'All') this.bus.publish('all:wanted', type);
      const filters = filtersOf(choice);
      await this.openTab(type, filters);
      // Missing filters are counted as null, so the choice of all categories gives null for both.
      const { category: chosen = null, subCategory = null } = filters;
      this.analytics.trackEvent('Discover Category', { category: chosen, subCategory });
    });
  }

  private async openTab(type: CategoryType, queryParams: Params): Promise<void> {
    const tab = type === CategoryType.EVENT ? 'events' : 'places';
    await this.navigation.navigateForward(['tabs', 'tabs', tab], { queryParams });
  }

  /**
   * Runs `open` unless another opening is still running. The flag is set before `open` starts, so
   * a tap during the first wait already finds it.
   */
  private async once(open: () => Promise<void>): Promise<void> {
    if (this.isOpening) return;
    this.isOpening = true;
    // `finally` clears the flag after a failure too; otherwise one failed navigation would block
    // the card's later taps. The error still reaches the caller.
    await open().finally(() => (this.isOpening = false));
  }
}
