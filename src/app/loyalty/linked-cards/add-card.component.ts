/*
 * Shows the invitation to link a card, with the logos of the accepted schemes, and passes a valid
 * tap on to its parent. It does not open the form itself: the parent listens to the output and
 * does that. `FidelService` holds the opening state, which both turns the button's content into a
 * spinner and blocks further taps.
 */
import { Component, inject, output } from '@angular/core';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { NetworkService } from 'app/core/network/network.service';
import { CardLogoPipe } from 'app/shared/pipes/card-logo.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { CardEmblem } from './card-emblem.component';
import { FidelService } from './fidel.service';

/** Invites the user to link a payment card. */
@Component({
  selector: 'add-card',
  imports: [SharedModule, CardEmblem, CardLogoPipe],
  template: `
    <card-emblem />
    <h2>{{ 'LINKED_CARDS.invitation' | translate }}</h2>
    <p class="muted" [innerHTML]="'LINKED_CARDS.noCharge' | translate"></p>
    <ion-button expand="block" tapticClick (click)="link()">
      @if (cards.isOpening()) {
        <ion-spinner [attr.aria-label]="'LINKED_CARDS.opening' | translate" />
      } @else {
        <ion-icon slot="start" name="lock-closed" aria-hidden="true" /> {{ 'LINKED_CARDS.link' | translate }}
      }
    </ion-button>
    <div class="schemes">
      @for (scheme of schemes; track scheme.name) {
        <img [src]="scheme.name | cardLogo" [alt]="scheme.title" />
      }
    </div>
  `,
  styleUrl: './add-card.component.scss',
  host: { class: 'raised' },
})
export class AddCardComponent {
  private readonly analytics = inject(AnalyticsService);
  private readonly network = inject(NetworkService);
  protected readonly cards = inject(FidelService);

  /** Emits when the user wants to link a card and the device is online. */
  readonly openCardModal = output();

  /**
   * `name` selects the logo through the pipe and identifies the row, so it must be unique. `title`
   * is the text for screen readers.
   */
  protected readonly schemes = [
    { name: 'mastercard', title: 'Mastercard' },
    { name: 'amex', title: 'American Express' },
    { name: 'visa', title: 'Visa' },
  ];

  constructor() {
    // Starts as soon as the invitation is created rather than at the first tap, and does not hold
    // up rendering.
    void this.cards.addSDK();
  }

  protected async link(): Promise<void> {
    // The opening state is checked first, so a tap during opening does not even start the network
    // check.
    if (this.cards.isOpening() || !(await this.network.checkOnline())) return;
    // Counts only the taps that passed both checks.
    this.analytics.trackEvent('Fidel Card', { action: 'Start Process' });
    this.openCardModal.emit();
  }
}
