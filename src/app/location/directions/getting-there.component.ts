import { Component, computed, inject, input } from '@angular/core';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { type Destination, whereIsEvent } from './destination';
import { DirectionsService } from './directions.service';
import { FormatAddressPipe } from './format-address.pipe';
import { TaxiService } from './taxi.service';

/** Offers directions and a taxi to an event that the user attends. Hidden if the place is unknown or secret. */
@Component({
  selector: 'getting-there',
  imports: [SharedModule, FormatAddressPipe, LinkRow, ZelkSectionComponent],
  template: `
    @if (whereIsEvent(event())) {
      <zelk-section [title]="'DIRECTIONS.gettingThere' | translate">
        <ng-template>
          <link-row
            icon="location-outline"
            [label]="directionsLabel() ?? ('EVENTS.directionsBtn' | translate)"
            [text]="event() | formatAddress: true"
            (click)="directions.openDirectionsModal(event())"
          />
          <link-row
            icon="car-outline"
            [label]="'EVENTS.uberBtn' | translate"
            [text]="'EVENTS.uberBtnDesc' | translate"
            (click)="taxis.openModal(rideTo())"
          />
        </ng-template>
      </zelk-section>
    }
  `,
})
export class GettingThere {
  protected readonly directions = inject(DirectionsService);
  protected readonly taxis = inject(TaxiService);

  readonly event = input.required<Destination>();
  readonly directionsLabel = input<string>();

  /** The taxi's destination: the venue if there is one, because a driver doesn't know the event. */
  protected readonly rideTo = computed(() => {
    const event = this.event();
    return event.entity?.location ? event.entity : event;
  });
  protected readonly whereIsEvent = whereIsEvent;
}
