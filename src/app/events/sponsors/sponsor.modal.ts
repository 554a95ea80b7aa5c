/*
 * Renders the sponsor it is given as a centred column of logo, title and description, with a
 * button that closes the modal through the feedback service. The logo and the description are left
 * out if they are empty.
 */
import { Component, inject, input } from '@angular/core';
import type { Sponsor } from 'app/api/models/page-sections';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from 'app/shared/shared.module';

/** Shows a sponsor of an event. */
@Component({
  selector: 'sponsor-modal',
  imports: [SharedModule],
  template: `
    <div class="sponsor">
      @if (sponsor().logo; as logo) {
        <img-fade skipIO [src]="logo | s3Img: 'events' : 400" />
      }
      <h1>{{ sponsor().title }}</h1>
      @if (sponsor().desc; as description) {
        <p>{{ description }}</p>
      }
      <ion-button expand="block" (click)="feedback.closeModal()">{{
        'COMMON.back' | translate | titleCase
      }}</ion-button>
    </div>
  `,
  styles: `
    .sponsor {
      padding: var(--zelk-space-6);
      text-align: center;
      text-wrap: balance;
      overflow-wrap: anywhere;
    }

    img-fade {
      width: 128px;
      height: 128px;
      margin: 0 auto var(--zelk-space-4);
      border-radius: 50%;
    }

    h1 {
      margin: 0;
      font-size: var(--zelk-text-large);
      font-weight: 700;
    }

    p {
      margin: var(--zelk-space-2) 0 0;
      line-height: 1.5;
    }

    ion-button {
      min-height: 50px;
      margin: var(--zelk-space-6) 0 0;
    }
  `,
})
export class SponsorModalComponent {
  /**
   * Protected rather than private, because the template calls it to close the modal.
   */
  protected readonly feedback = inject(FeedbackService);

  /**
   * Whoever opens the modal must pass this, since Angular throws an error if a required input is
   * read before it is set.
   */
  readonly sponsor = input.required<Sponsor>();
}
