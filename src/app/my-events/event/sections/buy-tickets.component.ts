import { Component, input } from '@angular/core';
import type { AnyEvent } from 'app/api/models/any-event';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';

/** A link to tickets that are sold outside the app. Private events need no tickets, so they have no link. */
@Component({
  selector: 'buy-tickets-section',
  imports: [SharedModule, LinkRow, ZelkSectionComponent],
  template: `
    @let event = this.event();
    @if (event.buyTicketUrl && event.status !== 'PRIVATE') {
      <zelk-section [title]="'EVENTS.tickets' | translate">
        <ng-template>
          <link-row
            icon="cart-outline"
            [label]="'PROFILE.MY-EVENTS.buyTickets' | translate"
            [text]="'PROFILE.MY-EVENTS.buyTicketsSub' | translate"
            [browserModelLink]="event.buyTicketUrl"
          />
        </ng-template>
      </zelk-section>
    }
  `,
})
export class BuyTickets {
  readonly event = input.required<AnyEvent>();
}
