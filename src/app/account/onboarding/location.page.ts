/*
 * Requests the user's position, so that the device can ask for permission, and then records
 * whether it was granted. The onboarding goes on to the notifications page in both cases. The
 * provider's profile is read as soon as the page is created, before the user does anything.
 */
import { Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { StoreService } from 'app/core/store/store.service';
import { GeolocationService } from 'app/location/geolocation.service';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { OnboardingService } from './onboarding.service';
import { StepComponent } from './step.component';

/** Asks for permission to use the user's location. */
@TrackViewEnter('CreateUserLocationPage')
@Component({
  selector: 'location-page',
  imports: [SharedModule, StepComponent],
  template: `
    <onboarding-step
      [heading]="'CREATE_USER.locationTitle' | translate"
      [text]="'CREATE_USER.locationMessage' | translate"
      [progress]="0.15"
      [button]="'CREATE_USER.choose' | translate"
      [busy]="isBusy()"
      (next)="onRequestLocation()"
    />
  `,
})
export class CreateUserLocationPage {
  private readonly geolocation = inject(GeolocationService);
  private readonly analytics = inject(AnalyticsService);
  private readonly store = inject(StoreService);
  private readonly navigation = inject(NavController);

  protected readonly isBusy = signal(false);

  constructor() {
    // Needed only once, so the service is not kept in a field. The call to inject must stay in the
    // constructor or a field, since Angular does not allow it in a later event handler.
    inject(OnboardingService).readProviderProfile();
  }

  /** Enables the button again, in case the user returns to this page. */
  protected ionViewDidLeave(): void {
    this.isBusy.set(false);
  }

  protected async onRequestLocation(): Promise<void> {
    if (this.isBusy()) return;
    // Stays true until the page has been left, so that a tap during the transition does not start
    // a second request.
    this.isBusy.set(true);
    await this.geolocation.getCurrentPosition(true, true, true, 'location page');
    // Asked only after the request above has ended, when the user has had the chance to answer.
    // The position itself is not used here.
    const isAllowed = await this.geolocation.isGeolocationPermission();
    this.analytics.trackEvent('Location Permission', { action: isAllowed ? 'Accepted' : 'Declined' });
    this.store.setKey('zelk-location', isAllowed, true);
    void this.navigation.navigateForward('create-user/notifications');
  }
}
