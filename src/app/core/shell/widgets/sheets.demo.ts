/*
 * Offers buttons that open modals through `UtilsService`. The promoter's button appears only when
 * the query has delivered a record, because its modal is given that record as `parent`; the other
 * button passes no data.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ApiService } from 'app/api/api.service';
import { promoterProfileQuery } from 'app/api/documents/publishers';
import { UtilsService } from 'app/core/utils/utils.service';
import { SharedModule } from 'app/shared/shared.module';

/** Sheets that no page opens yet. */
@Component({
  selector: 'sheets-demo',
  imports: [SharedModule],
  template: `
    <h2 class="section-title">Getting in touch</h2>
    <div>
      @if (promoter(); as parent) {
        <ion-button (click)="utils.openModal('contact-modal', { parent }, 'auto-height ios-slide-modal')">
          Contact a promoter
        </ion-button>
      }
      <ion-button (click)="utils.openModal('message', {}, 'large-overlay-modal')">Write to us</ion-button>
    </div>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class SheetsDemo {
  private readonly api = inject(ApiService);
  protected readonly utils = inject(UtilsService);

  protected readonly promoter = toSignal(
    this.api.runQuery(promoterProfileQuery, { id: 'publisher-harbour-lights' }, 'getPublisher', true),
  );
}
