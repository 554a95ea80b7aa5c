/*
 * Draws Stripe's card element into a modal and charges the card typed there. After the first
 * render `drawFields` creates the element, whose events feed the signals that the template reads.
 * `pay` asks the `checkTickets` function of whoever opened the form before it confirms anything.
 * It then closes the modal with true or false, or leaves it open for another try. The amount is
 * only displayed here and isn't passed on with the charge.
 */
import { Component, DestroyRef, ElementRef, afterNextRender, inject, input, signal, viewChild } from '@angular/core';
import type { StripeCardElement, StripeElementStyle } from '@stripe/stripe-js';
import type { Currency } from 'app/api/models/price';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { StripeService } from './stripe.service';

/**
 * Pays with a new card on devices without a payment sheet of their own. The card fields belong to the payment
 * provider, so the app can't read them. The result is true after a payment, and false if the tickets are no longer
 * available as chosen.
 */
@Component({
  selector: 'card-form',
  imports: [SharedModule, AmountPipe, ErrorTypeComponent, ModalHeader],
  template: `
    <modal-header [title]="'PAYMENT.byCard' | translate" [busy]="isSending()" />
    <div class="page-column">
      <p>
        {{ 'PAYMENT.total' | translate }} <b>{{ amount() | amount: currency() }}</b>
      </p>
      @if (hasFailed()) {
        <error-type errorType="ERROR" [buttonText]="'COMMON.tryAgain' | translate" (errorEvent)="drawFields()" />
      }
      <div [hidden]="hasFailed()">
        <div class="fields raised" [class.shimmer]="!isReady()" #fields></div>
        <ion-text color="danger" role="alert">{{ problem() }}</ion-text>
      </div>
      <ion-button expand="block" [disabled]="!isComplete() || isSending()" (click)="pay()">
        @if (isSending()) {
          <ion-spinner [attr.aria-label]="'PAYMENT.confirming' | translate" />
        } @else {
          {{ 'PAYMENT.payNow' | translate }}
        }
      </ion-button>
    </div>
  `,
  styleUrl: './card-form.modal.scss',
})
export class CardForm {
  /**
   * `declare` creates no field at run time; this only gives the type checker the type of the
   * modal's result.
   */
  declare readonly answer: boolean;

  private readonly destroyRef = inject(DestroyRef);
  private readonly sending = injectSending();
  private readonly stripe = inject(StripeService);

  /** The total to pay, in the currency's major unit. */
  readonly amount = input.required<number>();
  readonly currency = input<Currency | null>();
  /** Returns whether the order can still be paid; null if that is unknown. */
  readonly checkTickets = input.required<() => Promise<boolean | null>>();

  private readonly place = viewChild.required<ElementRef<HTMLElement>>('fields');
  /**
   * Undefined until the fields are mounted; `pay` does nothing before that.
   */
  private card?: StripeCardElement;
  protected readonly isReady = signal(false);
  protected readonly hasFailed = signal(false);
  protected readonly isComplete = signal(false);
  protected readonly problem = signal<string | undefined>(undefined);
  protected readonly isSending = this.sending.isSending;

  constructor() {
    // The card is mounted into a div of the template, which exists only after the first render.
    afterNextRender(() => void this.drawFields());
    this.destroyRef.onDestroy(() => this.card?.destroy());
  }

  protected async drawFields(): Promise<void> {
    this.hasFailed.set(false);
    const elements = await this.stripe.stripeElements().catch(() => null);
    // If the modal was closed while Stripe was loading, the destroy callback has already run, and
    // a card created now would never be destroyed.
    if (this.destroyRef.destroyed) return;
    if (!elements) return this.hasFailed.set(true);
    // The template hides this div with `[hidden]` instead of removing it, so a retry after a
    // failure still finds it.
    const place = this.place().nativeElement;
    const card = elements.create('card', { hidePostalCode: true, style: coloursOf(place) });
    card.on('ready', () => this.isReady.set(true));
    card.on('change', ({ complete, error }) => {
      this.isComplete.set(complete);
      this.problem.set(error?.message);
    });
    card.mount(place);
    this.card = card;
  }

  protected async pay(): Promise<void> {
    const { card } = this;
    if (!card || !this.isComplete()) return;
    let areGone = false;
    const hasPaid = await this.sending.send(async () => {
      const isAvailable = await this.checkTickets()();
      // Null (unknown) also prevents the charge, but only false marks the tickets as gone. With
      // null the modal therefore stays open and the buyer can try again.
      areGone = isAvailable === false;
      if (!isAvailable) return false;
      // Locks the fields so that the card can't be edited while it is being charged.
      card.update({ disabled: true });
      const answer = await this.stripe.confirmPayment(card);
      card.update({ disabled: false });
      return answer;
    });
    // After a payment that didn't go through, neither condition holds and the form stays open.
    if (hasPaid || areGone) void this.sending.close(!!hasPaid);
  }
}

/** Reads the app's colours, which the payment provider's fields don't take over automatically. */
function coloursOf(place: HTMLElement): StripeElementStyle {
  // Stripe's fields are in an iframe, where the app's CSS variables don't apply, so computed
  // values are handed over.
  const { color, fontSize } = getComputedStyle(place);
  const colour = (name: string) => getComputedStyle(place).getPropertyValue(name).trim();
  return {
    base: { color, iconColor: color, fontSize, '::placeholder': { color: colour('--zelk-muted') } },
    invalid: { color: colour('--zelk-danger-text'), iconColor: colour('--zelk-danger-text') },
  };
}
