/*
 * Shows search bars and category bars with different inputs, from none at all to a full set of
 * filters. The first search bar and the first category bar share the `category` signal, so a
 * choice in that bar or in the modal reaches both. Search events and the modal's answer end in
 * `answer`, which is printed as JSON while it has a value.
 */
import { JsonPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CategoriesBarComponent } from 'app/search/categories-bar/categories-bar.component';
import { SearchBarComponent, SearchBarEvent } from 'app/search/search-bar/search-bar.component';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'search-demo',
  imports: [SharedModule, JsonPipe, CategoriesBarComponent, SearchBarComponent],
  template: `
    <h2 class="section-title">Search</h2>
    <div class="page">
      <ion-toolbar><search-bar city="cape town" [category]="category()" (searchEvent)="say($event)" /></ion-toolbar>
      <ion-toolbar>
        <categories-bar
          type="ENTITY"
          [categories]="categories()"
          [selectedCategory]="category()"
          (categorySelected)="category.set($event)"
        />
      </ion-toolbar>
      <ion-toolbar><search-bar (searchEvent)="say($event)" /></ion-toolbar>
      <ion-toolbar><categories-bar type="EVENT" [categories]="categories()" /></ion-toolbar>
      <ion-toolbar>
        <search-bar
          city="around me"
          category="Restaurants"
          subCategory="Farm Restaurants"
          price="3"
          cuisine="Mediterranean"
          dietryOption="Gluten Free"
          vibe="Up Market"
          orderBy="location"
          [distance]="5"
          (searchEvent)="say($event)"
        />
      </ion-toolbar>
      <ion-toolbar><search-bar city="Stellenbosch" showQR (searchEvent)="say($event)" /></ion-toolbar>
    </div>

    <ion-button (click)="chooseCategory()">Choose a category</ion-button>
    @if (answer(); as answer) {
      <pre>{{ answer | json }}</pre>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    .page {
      margin: 0 calc(-1 * var(--zelk-space-4));
    }
  `,
})
export class SearchDemo {
  private readonly feedback = inject(FeedbackService);

  protected readonly categories = slot(inject(StoreService).object$('categories'));
  /**
   * Null means that no category is chosen. The initial value lets the bars start with a selection.
   */
  protected readonly category = signal<string | null>('Nightlife');
  protected readonly answer = signal<unknown>(null);

  protected say(event: SearchBarEvent): void {
    // Looking up a numeric enum by its value gives the member's name, so the page shows a word
    // instead of a number. This needs `SearchBarEvent` at runtime, so its import can't be a type
    // import.
    this.answer.set(SearchBarEvent[event]);
  }

  protected async chooseCategory(): Promise<void> {
    // Without `as const`, the type would widen to `string` and `boolean`, which is too loose for
    // inputs that are checked per modal.
    const inputs = { type: 'ENTITY', showSubCategories: true } as const;
    const choice = await this.feedback.openModal('category-search', inputs, 'large-overlay-modal');
    // Set even if nothing was chosen, so closing the modal without a choice removes the earlier
    // answer from the page.
    this.answer.set(choice);
    // The text 'All' clears the category. Any other choice is an object, of which only the first
    // category is used. Without a choice, the category stays.
    if (choice) this.category.set(choice === 'All' ? null : choice.categories[0]);
  }
}
