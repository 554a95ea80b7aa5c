import { Component, input, model } from '@angular/core';
import type { BookingType } from 'app/api/models/booking-config';
import { SharedModule } from 'app/shared/shared.module';

/** The kind of booking, where a venue has several, and what else the user wishes. */
@Component({
  selector: 'booking-wishes',
  imports: [SharedModule],
  template: `
    @if (types()?.length) {
      <div>
        <h2 id="booking-type">Booking Type</h2>
        <ion-select
          aria-labelledby="booking-type"
          placeholder="Select One"
          interface="action-sheet"
          [interfaceOptions]="{ header: 'Booking Options' }"
          [disabled]="disabled()"
          [value]="type()"
          (ionChange)="type.set($event.detail.value)"
        >
          @for (type of types(); track type.title) {
            <ion-select-option [value]="type">{{ type.title }}</ion-select-option>
          }
        </ion-select>
      </div>
    }
    <div>
      <h2 id="special-requests">Special Requests</h2>
      <ion-textarea
        aria-labelledby="special-requests"
        autocapitalize="sentences"
        [rows]="4"
        [placeholder]="'BOOKING.specialRequest' | translate"
        [disabled]="disabled()"
        [value]="notes()"
        (ionInput)="notes.set($event.detail.value ?? '')"
      />
    </div>
  `,
  styleUrl: './form.scss',
})
export class BookingWishes {
  readonly types = input<BookingType[] | null>();
  readonly type = model.required<BookingType | null>();
  readonly notes = model.required<string>();
  readonly disabled = input(false);
}
