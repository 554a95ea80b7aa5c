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
import { type TriedPayment, keptPayments } from './tried-payment';

/** For so long a try that got no answer may still reach the payment provider. */
const slowestTryMs = 2 * 60_000;
/** For so long the buyer waits to hear what has become of a try. */
const payersPatienceMs = 7000;

/** What a try to pay was answered with; nothing when the buyer has closed the phone's payment sheet. */
export type Answer =
  { reason?: string; /** The payment's state, if the provider has told. */ status?: string } | undefined;

/** "unknown": the card may be charged, or have been, though no answer came. */
type Outcome = 'paid' | 'refused' | 'closed' | 'unknown';

interface Tried {
  userId: string;
  payment: TriedPayment;
  /** Its choice comes back once it is certain that the card won't be charged. */
  order?: PaidOrder;
  /**
   * By its secret the payment provider tells what has become of the payment. Anybody could pay with it, so it never
   * leaves the memory. It goes once the buyer knows that the payment has worked.
   */
  intent?: PaymentIntent;
  /** What the payment provider has told last, as far as it is final. */
  hasWorked?: boolean;
  /** Until then no refusal is final: the card is being asked, or the answer to a try got lost. */
  mayChargeUntil: number;
}

/**
 * The payments that were tried, each from the moment before the card is asked until its tickets have been seen. They are
 * saved, since the app may end meanwhile, as it can while the bank's own app asks the buyer, or with a sign-out.
 */
@Injectable({ providedIn: 'root' })
export class TriedPaymentsService {
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);

  /** Those that this run of the app knows of, by id, and null for what is over: the phone may not be able to save any. */
  private readonly known = new Map<string, Tried | null>();
  private readonly renewed = renewFormerPayments().catch((error: unknown) => console.error(error));

  /** Asks the card, once the payment is saved and its choice counts as ordered: the app may end at any moment. */
  async attempt<T extends Answer>(
    payment: TriedPayment,
    intent: PaymentIntent,
    order: PaidOrder,
    ask: () => Promise<T>,
  ): Promise<{ answer: T; outcome: Outcome }> {
    const { mayChargeUntil: lostUntil = 0 } = this.known.get(payment.id) ?? {};
    const tried: Tried = { userId: this.userId()!, payment, order, intent, mayChargeUntil: Infinity };
    this.known.set(payment.id, tried);
    await this.save(tried);
    order.choice.forget();
    const answer = await ask();
    return { answer, outcome: await this.outcomeOf(tried, answer, lostUntil) };
  }

  /** Those of the signed-in user, but for those whose card is being asked. */
  async awaited(): Promise<TriedPayment[]> {
    return (await this.own()).filter((tried) => tried.mayChargeUntil !== Infinity).map(({ payment }) => payment);
  }

  /**
   * Those for an event on one date that the buyer may be about to pay for once more. While the app waits for the tickets
   * of a payment that they know to have worked, they want other ones.
   */
  async lastFor(eventId: string, dateId?: string): Promise<TriedPayment[]> {
    const isDoubtful = ({ eventId: id, date, buyerKnows = 'delayed' }: TriedPayment) =>
      id === eventId && date?.id === dateId && buyerKnows === 'delayed';
    return (await this.own()).map(({ payment }) => payment).filter(isDoubtful);
  }

  /** As it is now; nothing once the buyer has read of its tickets and goes to the event. */
  find(id: string): TriedPayment | undefined {
    const tried = this.known.get(id);
    return tried?.userId === this.userId() ? tried?.payment : undefined;
  }

  /**
   * Whether a payment has worked, as the payment provider tells this run of the app; null when nobody can tell yet. What
   * is over brings nothing more.
   */
  async hasWorked({ id }: TriedPayment): Promise<boolean | null> {
    const tried = this.known.get(id);
    if (!tried) return false;
    await this.askProvider(tried);
    return tried.hasWorked ?? null;
  }

  /** From now on only the tickets of the payment are of interest. */
  async note(id: string, buyerKnows: TriedPayment['buyerKnows']): Promise<void> {
    const tried = this.known.get(id);
    if (!tried) return;
    Object.assign(tried, { payment: { ...tried.payment, buyerKnows }, intent: undefined, hasWorked: undefined });
    await this.save(tried);
  }

  /** The buyer doesn't want to wait for the tickets of a payment; they still count when they come. */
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

  private async outcomeOf(tried: Tried, answer: Answer, lostUntil: number): Promise<Outcome> {
    const now = Date.now();
    const status = answer?.status ?? '';
    if (hasFailed(status)) {
      // A clear answer ends only its own try: one that got lost before may still arrive.
      tried.mayChargeUntil = lostUntil;
      if (lostUntil <= now) this.refuse(tried);
      return 'refused';
    }
    tried.hasWorked = isPaid(status) || undefined;
    tried.mayChargeUntil = now + slowestTryMs;
    const ask = () => this.askProvider(tried);
    const hasWorked = answer
      ? withTimeout(() => tryThreeTimes(ask, Boolean), payersPatienceMs).catch(() => false)
      : ask();
    // What is over by now has brought its tickets.
    if ((await hasWorked) || this.known.get(tried.payment.id) !== tried) return 'paid';
    if (answer) return 'unknown';
    if (lostUntil <= now) this.leave(tried);
    return 'closed';
  }

  /** The buyer has closed the phone's payment sheet: they aren't asked about it, though the card may be charged yet. */
  private leave(tried: Tried): void {
    tried.payment = { ...tried.payment, paysAgain: true };
    tried.order!.choice.restore();
    void keptPayments.forget(subjectOf(tried));
  }

  /** It is certain that the card won't be charged. */
  private refuse(tried: Tried): void {
    tried.hasWorked = false;
    if (!tried.payment.paysAgain) tried.order!.choice.restore();
    this.forget(tried.payment.id);
  }

  /** The buyer has read that nobody could tell, and may be elsewhere by now. */
  private async showNotCharged({ event }: PaidOrder): Promise<void> {
    await appOnView();
    const options = { header: event.title ?? undefined, duration: 6000, about: 'payment' };
    void this.feedback.showToast(translate('PAYMENT.notCharged'), options);
  }

  /** Whether the payment has worked. A refusal counts only when no try can arrive any more. */
  private async askProvider(tried: Tried): Promise<boolean> {
    const { intent, hasWorked, mayChargeUntil } = tried;
    if (!intent || hasWorked !== undefined) return !!hasWorked;
    const isFinal = mayChargeUntil <= Date.now();
    const status = await readStatus(intent);
    // The buyer may have heard of it meanwhile.
    if (!status || !tried.intent || this.known.get(tried.payment.id) !== tried) return false;
    if (isPaid(status)) {
      tried.hasWorked = true;
      // Nobody is to pay again unasked for what has worked, also after the app has ended.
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
    // Where the phone can't be read, those of this run still count.
    for (const [, payment] of await keptPayments.list(userId).catch(() => [])) {
      // Nobody waits any more for the tickets that the form has promised.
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

const subjectOf = ({ userId, payment }: Tried) => `${userId} ${payment.id}`;
