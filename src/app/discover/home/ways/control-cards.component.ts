import { Component, input, output } from '@angular/core';
import type { ActiveCity } from 'app/location/city.model';

export interface ControlPanel {
  title: string;
  /** Where a tap leads. */
  page: string;
}

/** The ways to the places, the events and the influencers of a city. */
@Component({ selector: 'control-cards', template: '' })
export class ControlCardsComponent {
  readonly city = input<ActiveCity | null>();

  readonly selected = output<ControlPanel>();
}
