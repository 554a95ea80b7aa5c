import { Component, computed, inject, input } from '@angular/core';
import { nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { SharedModule } from 'app/shared/shared.module';
import { FormatAddressPipe } from 'app/venue/directions/format-address.pipe';
import { VenueActionsService } from 'app/venue/entity/venue-actions.service';
import { type DashboardSubscriber, followedBy } from '../dashboard-subscriber';
import { FollowActionsService } from '../follow-actions.service';
import { IconRow } from './icon-row.component';

/** Where the page of a follow leads first: to the venue or promoter itself and, of a venue, to all that a visit needs. */
@Component({
  selector: 'follow-links',
  imports: [SharedModule, FormatAddressPipe, IconRow],
  template: `
    <icon-row
      icon="person-circle-outline"
      [label]="name()"
      text="Go to {{ name() }}'s Zelk profile"
      (click)="actions.openProfile(follow())"
    />
    @if (follow().entity; as venue) {
      <icon-row
        icon="navigate-outline"
        [label]="'EVENTS.directionsBtn' | translate"
        [text]="venue | formatAddress: true"
        (click)="venues.openDirectionsModal(venue)"
      />
      @if (venue.config?.canBook || venue.bookingUrl) {
        <icon-row
          icon="calendar-outline"
          [label]="'EVENTS.bookingBtn' | translate"
          text="Send a booking right from Zelk!"
          (click)="actions.book(follow())"
        />
      }
      <icon-row
        icon="car-outline"
        label="Order Uber"
        text="Tap to order an Uber"
        (click)="venues.openRideModal(venue)"
      />
      <icon-row
        icon="share-social-outline"
        label="Share Place"
        text="Start organising with your mates"
        (click)="actions.share(follow())"
      />
    }
  `,
})
export class FollowLinks {
  protected readonly actions = inject(FollowActionsService);
  protected readonly venues = inject(VenueActionsService);

  readonly follow = input.required<DashboardSubscriber>();

  protected readonly name = computed(() => nameOf(followedBy(this.follow())));
}
