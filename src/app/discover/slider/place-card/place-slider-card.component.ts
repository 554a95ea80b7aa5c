import { Component, input, output } from '@angular/core';
import type { ListedPlace } from 'app/search/places/listed-place';
import type { SliderCardEvent } from './slider-card-event';

/** A venue that fills the whole slide. */
@Component({ selector: 'zelk-place-slider-card', template: '' })
export class ZelkPlaceSliderCardComponent {
  readonly place = input.required<ListedPlace>();
  /** Whether it is the one on view; the neighbours wait. */
  readonly active = input(false);

  readonly placeEvent = output<SliderCardEvent>();
}
