/*
 * Lets the user pick a booking type and write special requests. The component stores neither: it
 * shows what `wanted` contains and reports each change through `wish`, so the parent has to pass
 * the updated value back in.
 */
import { Component, input, output } from '@angular/core';
import type { BookingType } from 'app/api/models/booking-config';
import { SharedModule } from 'app/shared/shared.module';
import type { WantedBooking } from './wanted-booking';

/** The type of booking, if the venue offers any, and the user's special requests. */
@Component({
  selector: 'booking-wishes',
  imports: [SharedModule],
  template: `
    @if (types()?.length) {
      <div>
        <span class="question" aria-hidden="true">{{ 'BOOKING.type' | translate }}</span>
        <ion-select
          [attr.aria-label]="'BOOKING.type' | translate"
          [placeholder]="'BOOKING.selectOne' | translate"
          interface="action-sheet"
          [cancelText]="'COMMON.cancel' | translate"
          [interfaceOptions]="{ header: 'BOOKING.options' | translate }"
          [disabled]="disabled()"
          [value]="wanted().type?.title"
          (ionChange)="choose($event.detail.value)"
        >
          @for (type of types(); track type.title) {
            <ion-select-option [value]="type.title">{{ type.title }}</ion-select-option>
          }
        </ion-select>
      </div>
    }
    <div>
      <span id="special-requests" class="question">{{ 'BOOKING.specialRequests' | translate }}</span>
      <ion-textarea
        aria-labelledby="special-requests"
        autocapitalize="sentences"
        [rows]="4"
        [placeholder]="'BOOKING.specialRequest' | translate"
        [disabled]="disabled()"
        [value]="wanted().notes"
        (ionInput)="wish.emit({ notes: $event.detail.value ?? '' })"
      />
    </div>
  `,
  styleUrl: './booking-wishes.component.scss',
})
export class BookingWishes {
  /**
   * If this is null, undefined or empty, the selection isn't shown at all.
   */
  readonly types = input<BookingType[] | null>();
  readonly wanted = input.required<WantedBooking>();
  readonly disabled = input(false);

  /**
   * Contains only the field that has changed, `type` or `notes`. The receiver must merge it into
   * the earlier wishes, or the other field would be lost.
   */
  readonly wish = output<WantedBooking>();

  /**
   * The options have titles as their values, so the whole type is looked up here. If two types
   * shared a title, the first would be chosen; without a match, `type` is undefined.
   */
  protected choose(title: string): void {
    this.wish.emit({ type: this.types()?.find((type) => type.title === title) });
  }
}
