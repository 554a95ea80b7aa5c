/*
 * Turns the current city into rows to tap and tells the parent which search was chosen. A new city
 * recomputes the list through a computed signal, and the template draws a row for each entry. A
 * tap passes only the keyword on, so carrying out the search is left to the parent.
 */
import { Component, computed, input, output } from '@angular/core';
import type { ActiveCity } from 'app/location/city.model';
import { SharedModule } from 'app/shared/shared.module';
import { CardHeadingComponent } from './card-heading.component';
import { type SearchKeyword, popularSearches } from './popular-searches';

/** The section of the home tab that lists the popular searches. */
@Component({
  selector: 'search-card-list',
  imports: [SharedModule, CardHeadingComponent],
  template: `
    <card-heading
      [subtitle]="'DISCOVER.COMPONENTS.SEARCH_CARD.subtitle' | translate"
      [title]="'DISCOVER.COMPONENTS.SEARCH_CARD.title' | translate"
    />
    <ion-list class="raised">
      @for (search of searches(); track search.keyword) {
        <ion-item button [detail]="false" [lines]="$last ? 'none' : 'inset'" (click)="searchBy(search.keyword)">
          <ion-icon slot="start" [name]="search.icon" aria-hidden="true" />
          <ion-label class="ion-text-wrap">
            <strong>{{ search.title | translate }}</strong>
            <p>{{ search.text | translate }}</p>
          </ion-label>
        </ion-item>
      }
    </ion-list>
  `,
  styleUrl: './row-icon.scss',
  styles: `
    :host {
      display: block;
    }

    ion-list {
      overflow: hidden;
      padding: var(--zelk-space-1) 0;
    }

    ion-item {
      --background: transparent;
    }
  `,
})
export class SearchCardListComponent {
  /**
   * May be left unbound: `popularSearches` accepts undefined as well as null.
   */
  readonly currentCity = input<ActiveCity | null>();

  readonly searchByEvent = output<SearchKeyword>();

  /**
   * The template tracks the rows by keyword, so a keyword must not occur twice in this list.
   */
  protected readonly searches = computed(() => popularSearches(this.currentCity()));

  protected searchBy(keyword: SearchKeyword): void {
    this.searchByEvent.emit(keyword);
  }
}
