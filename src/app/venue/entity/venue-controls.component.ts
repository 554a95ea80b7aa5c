/*
 * Connects the page's buttons to services: sharing goes straight to `VenueSharingService`, the
 * options menu goes through `VenueActionsService`, and the heart button gets the venue itself.
 */
import { Component, inject, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { HeartButton } from 'app/hearts/heart-button.component';
import { PageControls } from 'app/shared/page/page-controls.component';
import { VenueSharingService } from '../venue-sharing.service';
import { VenueActionsService } from './venue-actions.service';

/** Share, follow and more: the buttons in the upper corner of a venue's page. */
@Component({
  selector: 'venue-controls',
  imports: [HeartButton, PageControls],
  template: `
    <page-controls (share)="sharing.share(venue())" (options)="showMoreOptions()">
      <heart-button [followed]="venue()" />
    </page-controls>
  `,
})
export class VenueControls {
  private readonly actions = inject(VenueActionsService);
  protected readonly sharing = inject(VenueSharingService);

  readonly venue = input.required<Entity>();

  protected showMoreOptions(): void {
    // The callback reads `venue()` when it runs, not when the menu opens, so a venue replaced in
    // the meantime is the one reviewed.
    void this.actions.showMoreOptions(this.venue(), () => this.actions.addReview(this.venue()));
  }
}
