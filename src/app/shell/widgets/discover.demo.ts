/*
 * Renders the discover cards in several states, with a fixed city and the podcasts from the store.
 * Creating the component starts the podcast request, and the first slider follows the store's list
 * through `podcasts`, while the second one gets null throughout. The outputs bound in the template
 * write to `answer`, which is printed below the cards.
 */
import { Component, inject, signal } from '@angular/core';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { DiscoverService } from 'app/discover/data/discover.service';
import { CategoriesListCardComponent } from 'app/discover/home/cards/categories-list-card.component';
import { PodcastSliderCardComponent } from 'app/discover/home/cards/podcast-slider-card.component';
import { RecommendCardComponent } from 'app/discover/home/cards/recommend-card.component';
import { SearchCardListComponent } from 'app/discover/home/cards/search-card-list.component';
import type { ActiveCity } from 'app/location/city.model';

@Component({
  selector: 'discover-demo',
  imports: [CategoriesListCardComponent, PodcastSliderCardComponent, RecommendCardComponent, SearchCardListComponent],
  template: `
    <categories-list-card />
    <podcast-slider-card [podcasts]="podcasts()" (podcastSelected)="answer.set($event.list?.title)" />
    <podcast-slider-card [podcasts]="null" />
    <search-card-list [currentCity]="london" (searchByEvent)="answer.set($event)" />
    <recommend-card showItem (openModalAction)="answer.set('recommend')" />
    <recommend-card [showCard]="false" showItem showAltIcon (openModalAction)="answer.set('recommend')" />
    <p class="muted">{{ answer() }}</p>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class DiscoverDemo {
  protected readonly podcasts = slot(inject(StoreService).list$('podcasts'));
  protected readonly london: ActiveCity = { title: 'London' };
  /**
   * Becomes undefined if a podcast event comes without a list, and the paragraph is then empty, as
   * it is with null.
   */
  protected readonly answer = signal<string | null | undefined>(null);

  constructor() {
    // The result isn't used here, because the slider reads the store's list.
    void inject(DiscoverService).getPodcasts();
  }
}
