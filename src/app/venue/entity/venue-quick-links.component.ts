/*
 * Draws buttons that hand the venue to one of two services: VenueSharingService for sharing,
 * VenueActionsService for the wish list, rides, directions and contact. The component holds no
 * state besides its input and doesn't use what the calls return. The contact button exists only
 * while showContact is true.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { hasPublicContact } from 'app/shared/contact/public-contact';
import { SharedModule } from 'app/shared/shared.module';
import { VenueSharingService } from '../venue-sharing.service';
import { VenueActionsService } from './venue-actions.service';

/** The row of round buttons below a venue's name. */
@Component({
  selector: 'venue-quick-links',
  imports: [SharedModule],
  template: `
    <button type="button" (click)="actions.openWishList(venue())">
      <ion-icon name="bookmark-outline" aria-hidden="true" />{{ 'COMMON.save' | translate }}
    </button>
    <button type="button" (click)="actions.openRideModal(venue())">
      <ion-icon name="car-outline" aria-hidden="true" />{{ 'EVENTS.ride' | translate }}
    </button>
    <button type="button" (click)="actions.openDirectionsModal(venue())">
      <ion-icon name="navigate-outline" aria-hidden="true" />{{ 'COMMON.directions' | translate | titleCase }}
    </button>
    <button type="button" (click)="sharing.share(venue())">
      <ion-icon name="share-social-outline" aria-hidden="true" />{{ 'COMMON.share' | translate }}
    </button>
    @if (showContact()) {
      <button type="button" (click)="actions.openContactModal(venue())">
        <ion-icon name="call-outline" aria-hidden="true" />{{ 'COMMON.contact' | translate }}
      </button>
    }
  `,
  styleUrl: '../../shared/page/round-actions.scss',
})
export class VenueQuickLinks {
  /**
   * Protected, not private, because the template calls it directly; the same goes for sharing.
   */
  protected readonly actions = inject(VenueActionsService);
  protected readonly sharing = inject(VenueSharingService);

  readonly venue = input.required<Entity>();

  /**
   * Follows the venue input by reference: a new Entity object updates the button, a field changed
   * inside the same object doesn't.
   */
  protected readonly showContact = computed(() => hasPublicContact(this.venue()));
}
