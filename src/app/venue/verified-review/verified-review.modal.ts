/*
 * Shows a staff review with its score and, if there is one, its text as HTML. Clicks inside the
 * text bubble up to one handler on the container, which picks out web links and opens them through
 * the links service.
 */
import { Component, inject, input } from '@angular/core';
import type { EditorialReview } from 'app/api/models/entity';
import { LinksService } from 'app/core/utils/links.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { ZelkVerifiedReviewComponent } from './verified-review.component';

/** Shows the complete review of a venue by the app's staff. */
@Component({
  selector: 'zelk-verified-review-modal',
  imports: [SharedModule, ModalHeader, ZelkVerifiedReviewComponent],
  template: `
    <modal-header [title]="'ENTITY.VERIFIED.title' | translate" />
    <ion-content>
      <div class="page-column">
        <zelk-verified-review [review]="review()" />
        @if (review()?.review; as text) {
          <div class="text" [innerHTML]="text" (click)="openLink($event)"></div>
        }
      </div>
    </ion-content>
  `,
  styles: `
    .text {
      line-height: 1.6;

      ::ng-deep a {
        color: LinkText;
        font-weight: 700;
        text-decoration: underline;
      }
    }
  `,
})
export class ZelkVerifiedReviewModalComponent {
  private readonly links = inject(LinksService);

  readonly review = input<EditorialReview | null>();

  /** Opens links in the text in the browser. Otherwise, their page would replace the app. */
  protected openLink(click: Event): void {
    // The click may hit an element inside a link, such as bold text, so the search goes up from
    // there to the nearest link.
    const link = (click.target as Element).closest('a');
    // Lets http and https links through. Clicks beside a link, and links of other kinds such as
    // mailto, keep their normal effect.
    if (!link?.protocol.startsWith('http')) return;
    click.preventDefault();
    void this.links.openBrowser(link.href);
  }
}
