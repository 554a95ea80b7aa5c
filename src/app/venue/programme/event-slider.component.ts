import { Component, computed, inject, input } from '@angular/core';
import type { Event } from 'app/api/models/event';
import { isGoing } from 'app/api/models/is-going';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { EventCards } from './event-cards.component';
import { datedEntries } from './programme-entry';

/** The next events of a venue or a promoter. Those that the user goes to are marked. */
@Component({
  selector: 'event-slider',
  imports: [EventCards],
  template: `
    <event-cards
      placeholder="assets/image/event-placeholder.jpg"
      [entries]="entries()"
      [attended]="attended()"
      (click)="store.setList('entityEvents', { items: events()!, nextToken: null })"
    />
  `,
})
export class EventSliderComponent {
  /** Saves the events on a tap, so that an event's page can show its event at once. */
  protected readonly store = inject(StoreService);

  readonly events = input<Event[] | null>();

  private readonly isSignedIn = slot(this.store.key$('authenticated'));
  private readonly userEvents = slot(this.store.list$('userEvents'));

  protected readonly entries = computed(() => {
    const events = this.events() ?? [];
    return datedEntries(
      events.toSorted((one, other) => (one.dateTime ?? 0) - (other.dateTime ?? 0)),
      400,
    );
  });
  protected readonly attended = computed(() => {
    const attendances = (this.isSignedIn() && this.userEvents()?.items) || [];
    return new Set(attendances.filter(isGoing).map(({ event, eventId }) => event?.id ?? eventId));
  });
}
