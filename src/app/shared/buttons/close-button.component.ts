/*
 * Draws an icon-only button with a translated label and passes its click straight to the shared
 * feedback service, so the surrounding modal needs no binding to be closed. The host is placed
 * absolutely against its nearest positioned ancestor, so that ancestor must not itself move with
 * the scrolled content.
 */
import { Component, inject } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from '../shared.module';

/** A round close button for a modal with a picture at the top. It stays in place while the modal scrolls. */
@Component({
  selector: 'close-button',
  imports: [SharedModule],
  template: `
    <ion-button fill="clear" [attr.aria-label]="'COMMON.close' | translate" (click)="feedback.closeModal()">
      <ion-icon slot="icon-only" name="arrow-down" aria-hidden="true" />
    </ion-button>
  `,
  styles: `
    :host {
      display: flex; /* as a block, a line of large text would be higher than the button */
      position: absolute;
      inset-block-start: calc(var(--ion-safe-area-top, 0px) + var(--zelk-space-3));
      inset-inline-start: max(var(--ion-safe-area-left, 0px), var(--zelk-space-3));
      z-index: 3; /* above the placeholder that covers the page while it loads */
      border-radius: 50%;
      background: rgb(0 0 0 / 45%);
      backdrop-filter: blur(12px);
    }

    ion-button {
      --background: none;
      --border-radius: 50%;
      --color: #fff;
      --padding-start: 0;
      --padding-end: 0;

      width: 44px;
      height: 44px;
      min-width: 0; /* otherwise large text makes the button grow over the logo */
      min-height: 0;
      margin: 0;
    }
  `,
})
export class CloseButton {
  /**
   * Protected, not private, because the template's click handler calls `closeModal()` on it, and
   * Angular templates can't reach private members.
   */
  protected readonly feedback = inject(FeedbackService);
}
