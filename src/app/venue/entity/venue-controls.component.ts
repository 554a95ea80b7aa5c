import { Component, inject, input, output } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { SharedModule } from 'app/shared/shared.module';
import { VenueSharingService } from '../venue-sharing.service';
import { VenueActionsService } from './venue-actions.service';

/** Share, follow and more: the buttons in the upper corner of a venue's page. */
@Component({
  selector: 'venue-controls',
  imports: [SharedModule],
  template: `
    <button type="button" [attr.aria-label]="'COMMON.share' | translate" (click)="sharing.share(venue())">
      <ion-icon name="share-social-outline" aria-hidden="true" />
    </button>
    <button type="button" aria-label="Follow" [attr.aria-pressed]="isSubscribed()" (click)="favorite.emit()">
      <ion-icon
        [name]="isSubscribed() ? 'heart' : 'heart-outline'"
        [class.beating]="isSubscribed()"
        aria-hidden="true"
      />
    </button>
    <button type="button" [attr.aria-label]="'COMMON.options' | translate" (click)="showMoreOptions()">
      <ion-icon name="ellipsis-horizontal" aria-hidden="true" />
    </button>
  `,
  styleUrl: '../../shared/page/page-controls.scss',
  styles: `
    .beating {
      color: var(--heart, inherit);
      animation: beat 300ms ease-out;
    }

    @keyframes beat {
      50% {
        transform: scale(1.35);
      }
    }
  `,
})
export class VenueControls {
  private readonly actions = inject(VenueActionsService);
  protected readonly sharing = inject(VenueSharingService);

  readonly venue = input.required<Entity>();
  readonly isSubscribed = input(false);

  readonly favorite = output();

  protected showMoreOptions(): void {
    void this.actions.showMoreOptions(this.venue(), () => this.actions.addReview(this.venue()));
  }
}
