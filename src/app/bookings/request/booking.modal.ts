import { Component, type OnInit, computed, inject, input } from '@angular/core';
import type { Params } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import { UsageService } from 'app/core/utils/usage.service';
import { reopenAfterFirstSteps } from '../form/reopen';
import { injectVenueToBook } from '../form/venue-to-book';
import { injectWantedBooking } from '../form/wanted-booking';
import { hasOutsideProvider } from '../providers/outside-provider';
import { ProviderPage } from '../providers/provider-page.component';
import { RequestForm } from './request-form.component';

/** Books at a venue: on the page of its outside provider, or with a request of our own. */
@Component({
  selector: 'booking',
  imports: [ProviderPage, RequestForm],
  template: `
    @if (isOutside()) {
      <provider-page [venue]="venue()" [wanted]="wish.wanted()" [isWhole]="isWhole()" />
    } @else {
      <request-form
        [venue]="venue()"
        [wanted]="wish.wanted()"
        [hasHours]="hasHours()"
        [whole]="whole"
        (wish)="wish.keep($event)"
        (sent)="wish.forget()"
      />
    }
  `,
})
export class BookingComponent implements OnInit {
  private readonly usage = inject(UsageService);

  readonly place = input.required<Entity>();
  readonly params = input<Params | null>();

  private readonly toBook = injectVenueToBook(this.place);
  protected readonly venue = this.toBook.venue;
  protected readonly isWhole = this.toBook.isWhole;
  protected readonly hasHours = this.toBook.hasHours;
  protected readonly whole = this.toBook.whole;

  protected readonly isOutside = computed(() => hasOutsideProvider(this.venue()));
  protected readonly wish = injectWantedBooking(this.venue, this.params);

  constructor() {
    reopenAfterFirstSteps('booking', () => {
      if (this.isOutside()) return null;
      this.wish.keep({});
      return { place: this.venue() };
    });
  }

  ngOnInit(): void {
    this.wish.open();
    this.usage.addVenueCount(this.place(), 'booked');
  }
}
