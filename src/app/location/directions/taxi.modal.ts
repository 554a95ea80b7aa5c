/*
 * Shows a sheet with a button for each ride provider and turns a click into a link that opens the
 * provider's app or page. `openRide` starts the provider's order, records the choice and closes
 * the sheet without waiting for the order. The orders share the destination in `routeTo` and, for
 * Uber and Gett, the name taken from `data`. They differ in what they need first: Uber checks for
 * its app, Lyft waits for the user's position, and Gett needs a native device.
 */
import { Component, inject, input } from '@angular/core';
import { mdiTaxi } from '@mdi/js';
import type { Location } from 'app/api/models/location';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { isNative } from 'app/core/device/platform';
import { translate } from 'app/core/language/texts';
import { TranslatePipe } from 'app/core/language/translate.pipe';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { ChoiceSheet } from 'app/shared/choice-sheet/choice-sheet.component';
import { SheetChoice } from 'app/shared/choice-sheet/sheet-choice.component';
import type { ColourTheme } from 'app/shared/colour-theme';
import { drawnIcon } from 'app/shared/drawn-icon';
import { environment } from 'environments/environment';
import { GeolocationService } from '../geolocation.service';
import { AddressLine } from './address-line.component';
import type { Destination } from './destination';
import { getGettUrl, getLyftUrl, getUberUrl } from './ride-links';
import { lyftLogo, uberLogo } from './ride-logos';

/** Lists taxi apps and orders a ride to a place. */
@Component({
  selector: 'taxi-modal',
  imports: [AddressLine, ChoiceSheet, SheetChoice, TranslatePipe],
  template: `
    <choice-sheet [title]="'EVENTS.uberBtn' | translate" [colourScheme]="colourScheme()">
      <address-line [place]="data()" />
      @for (provider of providers; track provider.name) {
        <button [sheetChoice]="provider.icon" (click)="openRide(provider)">{{ provider.name }}</button>
      }
    </choice-sheet>
  `,
})
export class TaxiModalComponent {
  private readonly analytics = inject(AnalyticsService);
  private readonly geolocation = inject(GeolocationService);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);

  readonly data = input.required<Destination>();
  /**
   * The location that `TaxiService` derived from `data`. The service doesn't open the modal
   * without one, so the orders needn't check it.
   */
  readonly routeTo = input.required<Location>();
  readonly colourScheme = input<ColourTheme | null>();

  /**
   * The arrow functions keep `this`, which matters because `openRide` takes `order` out of its
   * object before calling it. The names must be unique, since the template tracks the buttons by
   * them.
   */
  protected readonly providers = [
    { name: 'Uber', icon: drawnIcon(uberLogo), order: () => this.openUber() },
    { name: 'Lyft', icon: drawnIcon(lyftLogo), order: () => this.openLyft() },
    { name: 'Gett', icon: drawnIcon(mdiTaxi), order: () => this.openGett() },
  ];

  /** Closes the modal at once; the order continues in the background. */
  protected openRide({ name, order }: (typeof this.providers)[number]): void {
    // Runs up to the order's first `await` before the next line. Each order has read its inputs by
    // then, so closing the modal can't affect the link.
    void order();
    this.analytics.trackEvent('App Feature Used', { feature: 'Order Ride', provider: name });
    void this.feedback.closeModal();
  }

  private async openUber(): Promise<void> {
    const [app, page] = [environment.uber, environment.uberWeb].map((start) =>
      getUberUrl(start, this.routeTo(), this.placeName()),
    );
    // In a browser, `isNative` is false, so the app isn't looked for and the web page opens.
    const hasApp = isNative && (await this.links.canOpenUrl(app));
    await this.links.openUrl(hasApp ? app : page, true);
  }

  private async openLyft(): Promise<void> {
    const to = this.routeTo();
    // Called without arguments, this doesn't switch the app to another city. It may return the
    // user's own last position if that is less than two minutes old, but not one taken from a
    // city's centre.
    const from = await this.feedback.whileLoading(translate('DIRECTIONS.pickUp'), () =>
      this.geolocation.getCurrentPosition(),
    );
    // Both null, after a refused permission, and undefined, after a failed reading, lead to the
    // toast.
    if (from) await this.links.openUrl(getLyftUrl(from, to), true);
    else await this.feedback.showToast(translate('DIRECTIONS.noPosition'), { duration: 3000 });
  }

  /** Opens Gett's app. Without the app there is no order, because Gett has no web page for it. */
  private async openGett(): Promise<void> {
    if (!isNative) return;
    const link = getGettUrl(this.routeTo(), this.placeName());
    if (await this.links.canOpenUrl(link)) await this.links.openUrl(link, true);
    else await this.feedback.showToast(translate('DIRECTIONS.noGett'), { duration: 2000 });
  }

  private placeName(): string {
    // `||` also replaces an empty title, which `??` would keep.
    return this.data().title || 'Zelk Trovane';
  }
}
