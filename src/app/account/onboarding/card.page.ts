/*
 * Offers two ways on from this step: linking a payment card, or opening the app without one. The
 * constructor calls addSDK as soon as the page is created, so that this work does not wait for the
 * first tap. The state of the opening modal belongs to the card service, and the template shows a
 * spinner in the button for as long as isOpening is true.
 */
import { Component, inject } from '@angular/core';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { FidelService } from 'app/loyalty/linked-cards/fidel.service';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { OnboardingService } from './onboarding.service';
import { StepComponent } from './step.component';

/** Invites the user to link a payment card, or to continue to the app's tabs without one. */
@TrackViewEnter('CreateUserAddCardPage')
@Component({
  selector: 'add-card-page',
  imports: [SharedModule, StepComponent],
  template: `
    <onboarding-step
      class="centered"
      [heading]="'CREATE_USER.cardTitle' | translate"
      [text]="'CREATE_USER.cardSubtitle' | translate"
    >
      <span class="emblem">💳</span>
      <p>{{ 'CREATE_USER.cardlist.item1' | translate }}</p>
      <p>{{ 'CREATE_USER.cardlist.item3' | translate }}</p>
      <ion-button color="dark" shape="round" tapticClick (click)="openFidelModal()">
        @if (cards.isOpening()) {
          <ion-spinner [attr.aria-label]="'LINKED_CARDS.opening' | translate" />
        } @else {
          {{ 'CREATE_USER.addCardButton' | translate }}
        }
      </ion-button>
      <ion-button fill="clear" (click)="onboarding.openApp()">{{ 'CREATE_USER.maybeLater' | translate }}</ion-button>
    </onboarding-step>
  `,
  styles: `
    .emblem {
      font-size: 4.5rem;
    }

    p {
      margin: 0 0 var(--zelk-space-3);
      font-size: var(--zelk-text-small);
      font-weight: 600;
    }
  `,
})
export class CreateUserAddCardPage {
  private readonly analytics = inject(AnalyticsService);
  protected readonly cards = inject(FidelService);
  protected readonly onboarding = inject(OnboardingService);

  constructor() {
    void this.cards.addSDK();
  }

  protected openFidelModal(): void {
    // The button is not disabled while its spinner shows, so a second tap still arrives here.
    // Returning early keeps it from opening the modal twice and from tracking a second start.
    if (this.cards.isOpening()) return;
    this.analytics.trackEvent('Fidel Card', { action: 'Start Process' });
    // Not awaited, because the page follows the progress through isOpening.
    void this.cards.openFidelCardLinkingModal();
  }
}
