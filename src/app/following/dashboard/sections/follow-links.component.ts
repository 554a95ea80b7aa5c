/*
 * Turns a followed venue or promoter into a column of tappable rows and passes each tap on to a
 * shared service. The profile row is shown in either case. The others stand inside the check for
 * `entity`, because they need a venue. The booking row also requires that the venue can be booked
 * in the app or has a booking URL.
 */
import { Component, computed, inject, input } from '@angular/core';
import { nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { FormatAddressPipe } from 'app/location/directions/format-address.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { VenueActionsService } from 'app/venue/entity/venue-actions.service';
import { type DashboardSubscriber, followedBy } from '../dashboard-subscriber';
import { FollowActionsService } from '../follow-actions.service';
import { IconRow } from './icon-row.component';

/**
 * The first rows on the page of a followed venue or promoter. They lead to its public page and, for a venue, to
 * directions, booking, a ride and sharing.
 */
@Component({
  selector: 'follow-links',
  imports: [SharedModule, FormatAddressPipe, IconRow],
  template: `
    <icon-row
      icon="person-circle-outline"
      [label]="name()"
      [text]="'SUBSCRIPTIONS.goToProfile' | translate: { name: name() }"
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
          [text]="'SUBSCRIPTIONS.book' | translate"
          (click)="actions.book(follow())"
        />
      }
      <icon-row
        icon="car-outline"
        [label]="'SUBSCRIPTIONS.ride' | translate"
        [text]="'SUBSCRIPTIONS.rideSub' | translate"
        (click)="venues.openRideModal(venue)"
      />
      <icon-row
        icon="share-social-outline"
        [label]="'SUBSCRIPTIONS.share' | translate"
        [text]="'SUBSCRIPTIONS.shareSub' | translate"
        (click)="actions.share(follow())"
      />
    }
  `,
})
export class FollowLinks {
  /**
   * These actions take the whole follow record and work out for themselves whether it is for a
   * promoter or a venue.
   */
  protected readonly actions = inject(FollowActionsService);
  /**
   * These actions take the venue itself, so the template may call them only where `entity` is
   * known to exist.
   */
  protected readonly venues = inject(VenueActionsService);

  readonly follow = input.required<DashboardSubscriber>();

  /**
   * Follows `followedBy`, which prefers the promoter if the record has one. The name serves both
   * as the label and within the text of the profile row.
   */
  protected readonly name = computed(() => nameOf(followedBy(this.follow())));
}
