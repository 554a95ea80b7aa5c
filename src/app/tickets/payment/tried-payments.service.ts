import { Injectable, inject } from '@angular/core';
import { withTimeout } from 'app/api/reach';
import { tryThreeTimes } from 'app/api/retries';
import { appOnView } from 'app/core/device/app-on-view';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { isOld } from 'app/core/unsettled';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { renewFormerPayments } from './former-payments';
import type { PaidOrder } from './paid-order';
import { type PaymentIntent, hasFailed, isPaid, readStatus } from './payment-intent';
import { type TriedPayment, isRecent, keptPayments } from './tried-payment';

/** If an attempt to pay gets no response, it may still reach the payment provider within this time. */
const slowestTryMs = 2 * 60_000;
/** How long the buyer waits for the outcome of an attempt to pay. */
const payersPatienceMs = 7000;
/** How long the buyer waits for the payment provider's message after the phone's payment sheet has failed. */
const sheetPatienceMs = 3000;

/** The response to an attempt to pay. */
export interface Answer {
  reason?: string;
  /** The payment's state, if the provider has returned it. */
  status?: string;
  /** How the phone's payment sheet has ended, if it has ended without a payment. */
  sheet?: 'closed' | 'failed';
}

/** The outcome of an attempt to pay. "unknown" means that the card may have been charged, or may still be charged. */
type Outcome = 'paid' | 'refused' | 'closed' | 'unknown';

interface Tried {
  userId: string;
  payment: TriedPayment;
  /** The order that the payment is for. Its choice of tickets is restored if the payment fails or is cancelled. */
  order?: PaidOrder;
  /**
   * The prepared payment, with the secret for asking the payment provider about its status. Never save it on the
   * device, because anybody could pay with the secret. Deleted once the buyer knows that the payment has worked.
   */
  intent?: PaymentIntent;
  /** Whether the payment has worked. Undefined until the payment provider has returned a final result. */
  hasWorked?: boolean;
  /**
   * A refusal before this time isn't final, because an earlier attempt without a response may still succeed. In
   * milliseconds since 1970; Infinity while the card is being charged.
   */
  mayChargeUntil: number;
}

/**
 * Remembers each payment from just before the card is charged until the buyer has seen the tickets. The payments are
 * saved on the device, because the app may end meanwhile, for example while the bank's app is open, or the user may
 * sign out.
 */
@Injectable({ providedIn: 'root' })
export class TriedPaymentsService {
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);

  /**
   * The payments known in this run of the app, by id; null for finished payments. Needed in addition to the saved
   * payments, because saving them may fail.
   */
  private readonly known = new Map<string, Tried | null>();
  private readonly renewed = renewFormerPayments().catch((error: unknown) => console.error(error));

  /**
   * Charges the card by calling `ask`. Before that, saves the payment and deletes the saved choice of tickets, because
   * the app may end at any moment.
   */
  async attempt<T extends Answer>(
    payment: TriedPayment,
    intent: PaymentIntent,
    order: PaidOrder,
    ask: () => Promise<T>,
  ): Promise<{ answer: T; outcome: Outcome }> {
    const former = this.known.get(payment.id);
    const tried: Tried = { userId: this.userId()!, payment, order, intent, mayChargeUntil: Infinity };
    this.known.set(payment.id, tried);
    await this.save(tried);
    order.choice.forget();
    const answer = await ask();
    return { answer, outcome: await this.outcomeOf(tried, answer, former) };
  }

  /** The signed-in user's payments, except for those whose card is being charged. */
  async awaited(): Promise<TriedPayment[]> {
    return (await this.own()).filter((tried) => tried.mayChargeUntil !== Infinity).map(({ payment }) => payment);
  }

  /**
   * The payments for an event that the buyer might repeat by mistake: the buyer doesn't know the outcome, or the tickets
   * are delayed. A payment for another occurrence than the chosen one counts only for an hour, and only while its
   * outcome is unknown: the buyer may have chosen the new occurrence instead.
   */
  async lastFor(eventId: string, dateId?: string): Promise<TriedPayment[]> {
    const isDoubtful = (payment: TriedPayment) => {
      const { date, buyerKnows, paysAgain } = payment;
      if (date?.id === dateId) return !buyerKnows || buyerKnows === 'delayed';
      return !buyerKnows && !paysAgain && isRecent(payment);
    };
    const own = (await this.own()).map(({ payment }) => payment);
    return own.filter((payment) => payment.eventId === eventId && isDoubtful(payment));
  }

  /** The current state of a payment. Undefined if it is finished, or if it belongs to another user. */
  find(id: string): TriedPayment | undefined {
    const tried = this.known.get(id);
    return tried?.userId === this.userId() ? tried?.payment : undefined;
  }

  /** Whether the payment has worked and its tickets are still to come; null if that is unknown. */
  async hasWorked({ id }: TriedPayment): Promise<boolean | null> {
    const tried = this.known.get(id);
    if (!tried) return false;
    await this.askProvider(tried);
    return tried.hasWorked ?? null;
  }

  /**
   * Saves what the buyer has been told about a payment. From then on, the app only looks for the payment's tickets, and
   * no longer asks the payment provider for the outcome. Saves it as soon as the buyer can read the message (`isShown`):
   * if the app ends before, the next start has to tell them again.
   */
  async note(id: string, buyerKnows: TriedPayment['buyerKnows'], isShown?: Promise<void>): Promise<void> {
    const tried = this.known.get(id);
    if (!tried) return;
    Object.assign(tried, { payment: { ...tried.payment, buyerKnows }, intent: undefined, hasWorked: undefined });
    await isShown;
    if (this.known.get(id) === tried) await this.save(tried);
  }

  /**
   * Saves that the buyer pays again instead of waiting for this payment. If its tickets arrive after all, the buyer
   * gets them, too.
   */
  async payAgain(id: string): Promise<void> {
    const tried = this.known.get(id)!;
    tried.payment = { ...tried.payment, paysAgain: true };
    await this.save(tried);
  }

  forget(id: string): void {
    const tried = this.known.get(id);
    this.known.set(id, null);
    if (tried) void keptPayments.forget(subjectOf(tried));
  }

  /** `former` is the same payment after the last attempt to pay it. */
  private async outcomeOf(tried: Tried, { status = '', sheet }: Answer, former?: Tried | null): Promise<Outcome> {
    const now = Date.now();
    const { mayChargeUntil: formerUntil = 0 } = former ?? {};
    // Whether the buyer still has to learn the outcome of an earlier attempt. After a closed payment sheet, they don't.
    const isLost = formerUntil > now && !former!.payment.paysAgain;
    if (hasFailed(status)) {
      // Only this attempt to pay has failed. An earlier attempt may still succeed.
      tried.mayChargeUntil = formerUntil;
      if (formerUntil <= now) this.refuse(tried);
      else if (!isLost) this.leave(tried, sheet);
      return 'refused';
    }
    const hasSheetFailed = sheet === 'failed' && (await isUnpaid(tried.intent!));
    tried.hasWorked = isPaid(status) || undefined;
    tried.mayChargeUntil = now + slowestTryMs;
    if ((sheet === 'closed' || hasSheetFailed) && !isLost) this.leave(tried, sheet);
    if (hasSheetFailed) return 'refused';
    const ask = () => this.askProvider(tried);
    const hasWorked =
      sheet === 'closed'
        ? ask()
        : withTimeout(() => tryThreeTimes(ask, Boolean), payersPatienceMs - (Date.now() - now)).catch(() => false);
    // If the payment was finished while the app was waiting, its tickets have been found. So it has worked.
    if ((await hasWorked) || this.known.get(tried.payment.id) !== tried) return 'paid';
    return sheet === 'closed' ? 'closed' : 'unknown';
  }

  /**
   * Treats a payment as cancelled after its payment sheet has ended without a payment: restores the choice of tickets,
   * and doesn't ask about this payment later. If the card was charged all the same, the buyer still gets the tickets.
   */
  private leave(tried: Tried, sheet: Answer['sheet']): void {
    tried.payment = { ...tried.payment, paysAgain: true };
    tried.order!.choice.restore();
    // Look for the tickets even after a restart, unless the buyer has closed the sheet: on Android, a tapped push or
    // link makes it fail, perhaps while the card is being charged.
    void (sheet === 'closed' ? keptPayments.forget(subjectOf(tried)) : this.save(tried));
  }

  /** Marks a payment as failed, and deletes its record. Called only if the card certainly won't be charged. */
  private refuse(tried: Tried): void {
    tried.hasWorked = false;
    if (!tried.payment.paysAgain) tried.order!.choice.restore();
    this.forget(tried.payment.id);
  }

  /** Tells the buyer that the card wasn't charged. An earlier toast has said that the outcome was unknown. */
  private async showNotCharged({ event }: PaidOrder): Promise<void> {
    await appOnView();
    const options = { header: event.title ?? undefined, duration: 6000, about: 'payment' };
    void this.feedback.showToast(translate('PAYMENT.notCharged'), options);
  }

  /**
   * Asks the payment provider whether the payment has worked. If the card was refused, the payment counts as failed
   * only when no other attempt to pay can still succeed.
   */
  private async askProvider(tried: Tried): Promise<boolean> {
    const { intent, hasWorked, mayChargeUntil } = tried;
    if (!intent || hasWorked !== undefined) return !!hasWorked;
    const isFinal = mayChargeUntil <= Date.now();
    const status = await readStatus(intent);
    // Ignore the status if the buyer has learned the outcome while this request was running.
    if (!status || !tried.intent || this.known.get(tried.payment.id) !== tried) return false;
    if (isPaid(status)) {
      tried.hasWorked = true;
      // The payment has worked. So the app must ask the buyer before another payment for the same tickets, also after a
      // restart.
      tried.payment = { ...tried.payment, paysAgain: undefined };
      void this.save(tried);
    } else if (hasFailed(status) && isFinal) {
      this.refuse(tried);
      if (!tried.payment.paysAgain) void this.showNotCharged(tried.order!);
    }
    return isPaid(status);
  }

  private async own(): Promise<Tried[]> {
    await this.renewed;
    const userId = this.userId();
    if (!userId) return [];
    // If the saved payments can't be read, still return the payments from this run of the app.
    for (const [, payment] of await keptPayments.list(userId).catch(() => [])) {
      // After a restart, no form is waiting for the tickets of this payment any more, so treat them as delayed.
      const buyerKnows = payment.buyerKnows === 'paid' ? 'delayed' : payment.buyerKnows;
      if (!this.known.has(payment.id)) {
        this.known.set(payment.id, { userId, payment: { ...payment, buyerKnows }, mayChargeUntil: 0 });
      }
    }
    return [...this.known.values()].filter((tried) => tried?.userId === userId && !isOld(tried.payment)) as Tried[];
  }

  private save(tried: Tried): Promise<void> {
    return keptPayments.save(subjectOf(tried), tried.payment);
  }

  private userId(): string | undefined {
    return this.store.getObject('currentUser')?.id;
  }
}

/** Whether the payment provider says in time that nothing has been paid. */
async function isUnpaid(intent: PaymentIntent): Promise<boolean> {
  const status = await withTimeout(() => readStatus(intent), sheetPatienceMs).catch(() => null);
  return status === 'requires_payment_method';
}

const subjectOf = ({ userId, payment }: Tried) => `${userId} ${payment.id}`;
