/*
 * Chooses between the provider's page and the request form, and hands both the same wanted
 * booking. Choices made in the request form go back into that wanted booking, which is forgotten
 * once the request has been sent.
 */
import { Component, type OnInit, computed, inject, input } from '@angular/core';
import type { Params } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import { UsageService } from 'app/core/utils/usage.service';
import { injectWantedBooking } from '../form/wanted-booking';
import { ProviderPage } from '../providers/provider-page.component';
import { hasOutsideProvider } from '../ways/booking-way';
import { RequestForm } from './request-form.component';

/** Books at a venue: on its outside provider's page, or with the app's own request form. */
@Component({
  selector: 'booking',
  imports: [ProviderPage, RequestForm],
  template: `
    @if (isOutside()) {
      <provider-page [venue]="place()" [wanted]="wish.wanted()" />
    } @else {
      <request-form [venue]="place()" [wanted]="wish.wanted()" (wish)="wish.save($event)" (sent)="wish.forget()" />
    }
  `,
})
export class BookingComponent implements OnInit {
  private readonly usage = inject(UsageService);

  readonly place = input.required<Entity>();
  readonly params = input<Params | null>();

  protected readonly isOutside = computed(() => hasOutsideProvider(this.place()));
  /**
   * Takes the inputs themselves, not their values: a required input can't be read yet while the
   * fields are being set up.
   */
  protected readonly wish = injectWantedBooking(this.place, this.params);

  /**
   * The first hook in which both inputs are set.
   */
  ngOnInit(): void {
    this.wish.open();
    this.usage.addVenueCount(this.place(), 'booked');
  }
}
