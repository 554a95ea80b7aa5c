import { Component, input, output } from '@angular/core';
import type { ActiveCity } from 'app/location/city.model';
import type { SearchKeyword } from './search-keyword';

/** The popular searches. */
@Component({ selector: 'search-card-list', template: '' })
export class SearchCardListComponent {
  readonly currentCity = input<ActiveCity | null>();

  readonly searchByEvent = output<SearchKeyword>();
}
