/*
 * Turns weekly events into cards sorted by weekday, with pictures requested at size 600. A missing
 * list gives no cards.
 */
import { Component, computed, input } from '@angular/core';
import type { RepeatEvent } from 'app/api/models/event';
import { placeholderPicture } from 'app/shared/media/media-address';
import { EventCards } from './event-cards.component';
import { weeklyEntries } from './programme-entry';

/** The weekly events of a venue or a promoter. */
@Component({
  selector: 'repeat-event-slider',
  imports: [EventCards],
  template: `<event-cards [entries]="entries()" [placeholder]="placeholder" />`,
})
export class RepeatEventSliderComponent {
  readonly events = input<RepeatEvent[] | null>();

  protected readonly entries = computed(() => weeklyEntries(this.events() ?? [], 600));
  /**
   * Read once when the component is created, and shared by its cards.
   */
  protected readonly placeholder = placeholderPicture();
}
