/*
 * Draws a toggle button without any state of its own: icon, pressed state and animation all derive
 * from the `followId` signal of `Heart`, and a tap goes back to that same object. The temporary id
 * 'na' also counts as following, so the heart fills before the backend has responded.
 */
import { Component, inject, input } from '@angular/core';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';
import { SharedModule } from 'app/shared/shared.module';
import { Heart } from './heart';

/** Follows or unfollows the page's venue or promoter. The page has to provide `Heart`. */
@Component({
  selector: 'heart-button',
  imports: [SharedModule],
  template: `
    @let follows = !!heart.followId();
    <button
      type="button"
      [attr.aria-label]="'SUBSCRIPTIONS.follow' | translate"
      [attr.aria-pressed]="follows"
      (click)="heart.toggleFavorite(followed())"
    >
      <ion-icon [name]="follows ? 'heart' : 'heart-outline'" [class.beating]="follows" aria-hidden="true" />
    </button>
  `,
  styleUrl: '../shared/page/page-controls.scss',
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
export class HeartButton {
  protected readonly heart = inject(Heart);

  /**
   * Used only when the user taps; the page itself has to call `heart.read`.
   */
  readonly followed = input.required<VenueOrPromoter>();
}
