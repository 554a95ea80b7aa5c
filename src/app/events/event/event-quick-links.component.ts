/*
 * Offers the buttons that suit the event's data: computed values decide which ones appear, and a
 * click hands the event or its venue to one of three services. Sharing is the only button without
 * a condition. The venue's button takes the place of the one for directions, while the ride
 * depends on a known place alone and can stand beside either.
 */
import { Component, computed, inject, input } from '@angular/core';
import { mdiTableFurniture } from '@mdi/js';
import type { AnyEvent } from 'app/api/models/any-event';
import { whereIsEvent } from 'app/location/directions/destination';
import { DirectionsService } from 'app/location/directions/directions.service';
import { TaxiService } from 'app/location/directions/taxi.service';
import { waysOfContact } from 'app/shared/contact/ways-of-contact';
import { drawnIcon } from 'app/shared/drawn-icon';
import { isOver } from 'app/shared/event-dates/upcoming';
import type { When } from 'app/shared/event-dates/when-is';
import { SharedModule } from 'app/shared/shared.module';
import { EventActionsService } from './event-actions.service';

/** The row of round buttons below an event's name. */
@Component({
  selector: 'event-quick-links',
  imports: [SharedModule],
  template: `
    @let event = this.event();
    @if (canContact()) {
      <button type="button" (click)="actions.openContactModal(event)">
        <ion-icon name="call-outline" aria-hidden="true" />{{ 'COMMON.contact' | translate }}
      </button>
    }
    @if (event.entity; as venue) {
      <button type="button" (click)="actions.goToVenue(venue)">
        <ion-icon name="home-outline" aria-hidden="true" />{{ 'EVENTS.venue' | translate }}
      </button>
    } @else if (place()) {
      <button type="button" (click)="directions.openDirectionsModal(event)">
        <ion-icon name="navigate-outline" aria-hidden="true" />{{ 'COMMON.directions' | translate | titleCase }}
      </button>
    }
    @if (place()) {
      <button type="button" (click)="taxis.openModal(event)">
        <ion-icon name="car-outline" aria-hidden="true" />{{ 'EVENTS.ride' | translate }}
      </button>
    }
    <button type="button" (click)="actions.share(event, linkedDate)">
      <ion-icon name="share-social-outline" aria-hidden="true" />{{ 'COMMON.share' | translate }}
    </button>
    @if (hasTables()) {
      <button type="button" (click)="actions.openTableModal(event)">
        <ion-icon [src]="tableIcon" aria-hidden="true" />{{ 'EVENTS.tables' | translate }}
      </button>
    }
  `,
  styleUrl: '../../shared/page/round-actions.scss',
})
export class EventQuickLinks {
  protected readonly actions = inject(EventActionsService);
  protected readonly directions = inject(DirectionsService);
  protected readonly taxis = inject(TaxiService);

  readonly event = input.required<AnyEvent>();
  /**
   * Handed to `share` together with the event. It stays null if the parent sets no date.
   */
  readonly linkedDate = input<When | null>(null);

  /**
   * A single way of contact is enough. `some(Boolean)` skips null, undefined and empty strings, so
   * the button is hidden if all values are empty.
   */
  protected readonly canContact = computed(() => Object.values(waysOfContact(this.event())).some(Boolean));
  /**
   * A missing `tables` and an empty list both count as no tables: `!!` turns undefined and 0 into
   * false.
   */
  protected readonly hasTables = computed(() => !!this.event().tables?.items.length && !isOver(this.event()));
  /**
   * The other buttons refer to an icon by its name. This one comes from another icon set, so the
   * template passes it as `src` instead.
   */
  protected readonly tableIcon = drawnIcon(mdiTableFurniture);
  /**
   * The template only tests whether there is a place. The services for directions and taxis
   * receive the event itself, not this value.
   */
  protected readonly place = computed(() => whereIsEvent(this.event()));
}
