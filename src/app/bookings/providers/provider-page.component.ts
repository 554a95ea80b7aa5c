import { Component, DestroyRef, ElementRef, type OnInit, computed, inject, input, signal } from '@angular/core';
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser';
import type { Entity } from 'app/api/models/entity';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { LinksService } from 'app/core/utils/links.service';
import { UsageService } from 'app/core/utils/usage.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { environment } from 'environments/environment';
import type { WantedBooking } from '../form/wanted-booking';
import { providerAddress, providerOf } from './outside-provider';
import { visitTo } from './visit';

/** In milliseconds. A user who stays on a provider's page that long is counted as booking there. */
const timeToBook = 5000;

/**
 * Shows the page on which an outside provider takes a venue's bookings, with the user's choices filled in. If the
 * provider has no page that can be shown, the venue's website opens instead.
 */
@Component({
  selector: 'provider-page',
  imports: [SharedModule, ModalHeader, ErrorTypeComponent],
  templateUrl: './provider-page.component.html',
  styleUrl: './provider-page.component.scss',
})
export class ProviderPage implements OnInit {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly store = inject(StoreService);
  private readonly analytics = inject(AnalyticsService);
  private readonly usage = inject(UsageService);
  private readonly links = inject(LinksService);

  readonly venue = input.required<Entity>();
  readonly wanted = input.required<WantedBooking>();

  protected readonly provider = computed(() => providerOf(this.venue()));
  protected readonly title = computed(() => {
    const provider = this.provider()?.name;
    return provider && translate('BOOKING.atProvider', { provider });
  });
  protected readonly isOffline = slot(this.store.key$('isOffline'));
  protected readonly address = signal<SafeResourceUrl | null>(null);
  protected readonly isLoaded = signal(false);
  protected readonly isLoading = computed(() => !!this.address() && !this.isLoaded() && !this.isOffline());

  /** Sets the address only once: a new address would reload the page, and the user's input there would be lost. */
  ngOnInit(): void {
    const venue = this.venue();
    const address = providerAddress(venue, visitTo(venue, this.wanted()), this.store.getObject('currentUser'));
    if (!address) {
      void this.openWebsite(venue);
      return;
    }
    // This address is safe to trust: the venue's operator chose the provider, and the frame's sandbox keeps the page
    // from replacing the app.
    this.address.set(this.sanitizer.bypassSecurityTrustResourceUrl(address));
    const bookingProvider = this.provider()?.countedAs;
    if (bookingProvider) this.analytics.trackEvent('Booking', { bookingProvider });
    const counting = setTimeout(() => this.usage.addVenueCount(venue, 'booked'), timeToBook);
    this.destroyRef.onDestroy(() => clearTimeout(counting));
  }

  private async openWebsite(venue: Entity): Promise<void> {
    if (await this.links.openBrowser(venue.websiteUrl || `https://${environment.website}`)) {
      this.analytics.trackEvent('Booking', { bookingProvider: 'Other' });
      this.usage.addVenueCount(venue, 'booked');
    }
    // Close this modal, not the topmost one: another modal may have opened above it.
    await this.host.closest('ion-modal')?.dismiss();
  }
}
