import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listTicketsByPaymentIntentQuery } from 'app/api/documents/tickets';
import { isFailure } from 'app/api/error-type';
import { lookAgain } from 'app/api/look-again';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Ticket } from 'app/api/models/ticket';
import { inCallOrder } from 'app/core/in-call-order';
import { StoreService } from 'app/core/store/store.service';
import { isOld } from 'app/core/unsettled';
import { renewFormerPayments } from './former-payments';
import { type Step, nextStep } from './next-step';
import { type PaymentIntent, hasFailed, isPaid, readStatus } from './payment-intent';
import { type TriedPayment, keptPayments } from './tried-payment';

/** Payments for an event that the buyer may be about to pay for once more. */
export interface EarlierPayments {
  /** It has worked, or its tickets are there. */
  paid?: TriedPayment;
  /** Until these are settled, nobody pays for the same date. */
  unclear: { payment: TriedPayment; step: Step }[];
}

interface Tried {
  userId: string;
  payment: TriedPayment;
  /**
   * By its secret the payment provider tells what has become of the payment. Anybody could pay with it, so it never
   * leaves the memory, and stays there also after a refusal: a slow charge may still arrive.
   */
  intent?: PaymentIntent;
  /** What the provider has told last. */
  status?: string | null;
  /** The buyer has seen the tickets; the event isn't among theirs yet. */
  isSeen?: boolean;
}

/**
 * The payments that were tried, each from the moment before the card is asked until its tickets have been seen. They are
 * saved, since the app may end meanwhile, as it can while the bank's own app asks the buyer, or with a sign-out.
 */
@Injectable({ providedIn: 'root' })
export class TriedPaymentsService extends ApiService {
  private readonly store = inject(StoreService);

  /** Those that this run of the app knows of, by id: the phone may not be able to save any. */
  private readonly known = new Map<string, Tried>();
  private readonly renewed = renewFormerPayments().catch((error: unknown) => console.error(error));

  /** The payments, and the events with all of theirs, that an open form deals with: nothing else tells of them. */
  readonly atForm = new Set<string>();
  /** Whoever looks for tickets waits for the one before, so that the buyer is told once. */
  readonly inTurn = inCallOrder();

  /** Ends once the payment is saved: only then the card may be asked. */
  async begin(payment: TriedPayment, intent: PaymentIntent): Promise<void> {
    const userId = this.userId()!;
    this.known.set(payment.id, { userId, payment, intent });
    await this.save(payment);
  }

  /** What the payment provider says of a payment that was just tried; null when it can't be asked. */
  async askAfterTry(id: string): Promise<string | null> {
    return lookAgain(() => this.askProvider(this.known.get(id)!));
  }

  /** The buyer hears that a payment has worked, and waits for its tickets. From now on only these are of interest. */
  hear(id: string): TriedPayment | undefined {
    this.atForm.add(id);
    const tried = this.known.get(id);
    if (!tried) return undefined;
    Object.assign(tried, { intent: undefined, status: null });
    // A slow charge may have arrived after the provider had called it refused.
    void this.save(tried.payment);
    return tried.payment;
  }

  /** The buyer has seen the tickets: the payment holds up no further one. */
  markSeen(id: string): void {
    const tried = this.known.get(id);
    if (tried) tried.isSeen = true;
  }

  /** The tickets are there, and the event is among the user's. */
  forget(id: string): void {
    void keptPayments.forget(this.subject(id));
    this.known.delete(id);
  }

  /**
   * The buyer doesn't want to wait for the tickets of a payment; they still count when they come. False when they have
   * come while the buyer was asked.
   */
  async payAgain(payment: TriedPayment): Promise<boolean> {
    const tried = this.known.get(payment.id);
    if (!tried) return false;
    tried.payment = { ...payment, paysAgain: true };
    await this.save(tried.payment);
    return true;
  }

  /** What has become of the payments for an event on one date, or of those of them that count. */
  async lookBack(
    { id: eventId }: AnyEvent,
    date?: Occurence | null,
    counts = (_payment: TriedPayment) => true,
  ): Promise<EarlierPayments> {
    const isSame = ({ eventId: id, date: other }: TriedPayment) => id === eventId && other?.id === date?.id;
    const wanted = async () =>
      (await this.own()).filter(({ payment, isSeen }) => isSame(payment) && !isSeen && counts(payment));
    // A look for other tickets may take its time.
    if (!(await wanted()).length) return { unclear: [] };
    return this.inTurn(async () => {
      const found = await Promise.all((await wanted()).map((tried) => this.lookFor(tried)));
      return {
        paid: found.find(({ step }) => step === 'go on')?.payment,
        unclear: found.filter(({ step }) => step === 'ask' || step === 'wait'),
      };
    });
  }

  /** Those of the signed-in user that may still bring tickets, and that no form deals with. */
  async awaited(): Promise<TriedPayment[]> {
    const own = (await this.own()).filter(({ status }) => !status || !hasFailed(status));
    return own.map(({ payment }) => payment).filter((payment) => !this.isAtForm(payment));
  }

  isAtForm({ id, eventId }: TriedPayment): boolean {
    return this.atForm.has(id) || this.atForm.has(eventId);
  }

  /** Null when nobody can tell. */
  async findTickets({ id: paymentIntentId }: TriedPayment): Promise<Ticket[] | null> {
    const userId = this.userId();
    const page = await this.ask(listTicketsByPaymentIntentQuery, { paymentIntentId }, 'user');
    return isFailure(page) || this.userId() !== userId ? null : page.items;
  }

  private async own(): Promise<Tried[]> {
    await this.renewed;
    const userId = this.userId();
    if (!userId) return [];
    // Where the phone can't be read, those of this run still count.
    for (const payment of await keptPayments.list(userId).catch(() => [])) {
      if (!this.known.has(payment.id)) this.known.set(payment.id, { userId, payment });
    }
    return [...this.known.values()].filter((tried) => tried.userId === userId && !isOld(tried.payment));
  }

  private async lookFor(tried: Tried): Promise<EarlierPayments['unclear'][number]> {
    const { payment } = tried;
    const status = await this.askProvider(tried);
    const isDecided = status && (isPaid(status) || hasFailed(status));
    const tickets = isDecided ? null : await this.findTickets(payment);
    return { payment, step: nextStep(payment, status, tickets && tickets.length > 0) };
  }

  /** Without an answer the last one counts. */
  private async askProvider(tried: Tried): Promise<string | null> {
    const { intent, payment } = tried;
    if (!intent) return null;
    tried.status = (await readStatus(intent)) ?? tried.status ?? null;
    if (tried.status && hasFailed(tried.status)) void keptPayments.forget(this.subject(payment.id));
    return tried.status;
  }

  private save(payment: TriedPayment): Promise<void> {
    return keptPayments.keep(this.subject(payment.id), payment);
  }

  private subject(id: string): string {
    return `${this.known.get(id)?.userId ?? this.userId()} ${id}`;
  }

  private userId(): string | undefined {
    return this.store.getObject('currentUser')?.id;
  }
}
