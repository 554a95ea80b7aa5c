/*
 * Shows a picture, the name, the number of tickets left or a sold-out note, the description and
 * the price of a ticket type in a modal. The parent opens it through `isOpen`; the close button
 * and the modal's own dismissal both set `isOpen` back to false.
 */
import { Component, input, model } from '@angular/core';
import type { Currency } from 'app/api/models/price';
import type { TicketType } from 'app/events/ticket-availability';
import { placeholderPicture } from 'app/shared/media/media-address';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { ticketsLeft } from './tickets-left';

/** A modal with more information about a ticket type. */
@Component({
  selector: 'ticket-info',
  imports: [SharedModule, AmountPipe],
  template: `
    <ion-modal class="ios-slide-modal auto-height" [isOpen]="isOpen()" (didDismiss)="isOpen.set(false)">
      <ng-template>
        @let type = this.type();
        <div class="ion-page">
          <ion-button class="on-picture" [attr.aria-label]="'COMMON.close' | translate" (click)="isOpen.set(false)">
            <ion-icon slot="icon-only" name="arrow-down" aria-hidden="true" />
          </ion-button>
          <img-fade skipIO [src]="type.images?.[0] | s3Img: 'events' : 600" [fallback]="placeholder" />
          <div class="text">
            <h2 class="section-title">
              {{ name() }}
              @if (type.isSoldOut) {
                <small>({{ 'TICKETS.soldOut' | translate }})</small>
              } @else if (left(type); as left) {
                <small>{{ 'TICKETS.left' | translate: { count: left } }}</small>
              }
            </h2>
            @if (type.description) {
              <p>{{ type.description }}</p>
            }
            <strong>{{
              type.price ? (type.price | amount: currency()) : ('COMMON.free' | translate).toUpperCase()
            }}</strong>
          </div>
        </div>
      </ng-template>
    </ion-modal>
  `,
  styleUrls: ['../../shared/buttons/on-picture.scss', './ticket-info.component.scss'],
})
export class TicketInfo {
  readonly type = input.required<TicketType>();
  /**
   * Separate from `type` because the title of a type may be empty; `TicketTypeComponent` computes
   * a name that covers this case.
   */
  readonly name = input.required<string>();
  /**
   * Needed only for a type with a price: a price of 0 shows as the text for free tickets.
   */
  readonly currency = input<Currency | null>();
  /**
   * A two-way model, so that the parent learns of the dismissal. If it stayed true after a
   * dismissal, setting it to true again would change nothing and the modal wouldn't reopen.
   */
  readonly isOpen = model(false);

  protected readonly left = ticketsLeft;
  protected readonly placeholder = placeholderPicture();
}
