import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listTicketsByPaymentIntentQuery } from 'app/api/documents/tickets';
import { ErrorType, isFailure } from 'app/api/error-type';
import { tryThreeTimes } from 'app/api/look-again';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Ticket } from 'app/api/models/ticket';
import { inTime } from 'app/api/reach';
import { inCallOrder } from 'app/core/in-call-order';
import { StoreService } from 'app/core/store/store.service';
import { isOld } from 'app/core/unsettled';
import { renewFormerPayments } from './former-payments';
import { type Step, nextStep } from './next-step';
import { type PaymentIntent, hasFailed, isPaid, readStatus } from './payment-intent';
import { type TriedPayment, keptPayments } from './tried-payment';

/** For so long a try that got no answer may still reach the payment provider. */
const slowestTryMs = 2 * 60_000;
/** For so long the buyer waits to hear what has become of a try, and whether its tickets are there. */
const payersPatienceMs = 10_000;

/** What has become of a payment. */
export interface Look {
  payment: TriedPayment;
  step: Step;
  /** Null when nobody can tell. */
  tickets: Ticket[] | null;
}

/** Payments for an event that the buyer may be about to pay for once more. */
export interface EarlierPayments {
  /** It has worked, or its tickets are there. */
  paid?: TriedPayment;
  /** Until these are settled, nobody pays for the same date. */
  unclear: Look[];
}

interface Tried {
  userId: string;
  payment: TriedPayment;
  /**
   * By its secret the payment provider tells what has become of the payment. Anybody could pay with it, so it never
   * leaves the memory, and stays there also after a refusal: a slow charge may still arrive.
   */
  intent?: PaymentIntent;
  /** What the provider has told last, and when. */
  status?: string | null;
  toldAt?: number;
  /** The card is being asked. */
  isUnderWay?: boolean;
  /** Until then the card may be charged by a try that got no answer. */
  openUntil?: number;
  /** The same for a payment sheet that the buyer has closed: they aren't asked about it. */
  watchedUntil?: number;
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
  private readonly held = new Set<{ id: string }>();

  /** Whoever looks for tickets waits for the one before, so that the buyer is told once. */
  readonly inTurn = inCallOrder();

  /** Until the release, whoever holds a payment or a claim tells of its tickets. */
  hold(id: string): () => void {
    const hold = { id };
    this.held.add(hold);
    return () => void this.held.delete(hold);
  }

  isHeld(id: string): boolean {
    return [...this.held].some((hold) => hold.id === id);
  }

  /** Ends once the payment is saved: only then the card may be asked. */
  async begin(payment: TriedPayment, intent: PaymentIntent): Promise<void> {
    const { openUntil, watchedUntil } = this.known.get(payment.id) ?? {};
    this.known.set(payment.id, { userId: this.userId()!, payment, intent, isUnderWay: true, openUntil, watchedUntil });
    await this.save(payment);
  }

  /**
   * Whether a try has worked, which may have ended with an answer of the provider; null when nobody can tell yet. Who
   * has closed the payment sheet doesn't wait for more.
   */
  async end(id: string, status?: string, isClosed = false): Promise<boolean | null> {
    const tried = this.known.get(id)!;
    const now = Date.now();
    tried.isUnderWay = false;
    if (status) Object.assign(tried, { status, toldAt: now });
    else if (isClosed) tried.watchedUntil = now + slowestTryMs;
    else tried.openUntil = now + slowestTryMs;

    const ask = () => this.askProvider(tried);
    const isKnown = () => hasWorked(tried) !== null || (isClosed && !!tried.status);
    await inTime(() => tryThreeTimes(ask, isKnown), payersPatienceMs).catch(() => null);
    const isLeft = isClosed && (tried.openUntil ?? 0) <= now;
    return hasWorked(tried) ?? (isLeft ? false : null);
  }

  /** The buyer hears that a payment has worked, and waits for its tickets. From now on only these are of interest. */
  hear(id: string): TriedPayment | undefined {
    const tried = this.known.get(id);
    if (tried) Object.assign(tried, { intent: undefined, status: null, isUnderWay: false, watchedUntil: 0 });
    return tried?.payment;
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

  /**
   * What has become of the payments for an event on one date, or of those of them that count. The buyer knows of one
   * whose tickets the app waits for, and may want more.
   */
  async lookBack(
    { id: eventId }: AnyEvent,
    date?: Occurence | null,
    counts = (_payment: TriedPayment) => true,
  ): Promise<EarlierPayments> {
    const isSame = ({ eventId: id, date: other }: TriedPayment) => id === eventId && other?.id === date?.id;
    const wanted = async () =>
      (await this.own())
        .filter(({ payment, isSeen }) => isSame(payment) && !isSeen && counts(payment) && !this.isHeld(payment.id))
        .map(({ payment }) => payment);
    // A look for other tickets may take its time.
    if (!(await wanted()).length) return { unclear: [] };
    return this.inTurn(async () => {
      const found = await Promise.all((await wanted()).map((payment) => this.lookFor(payment)));
      return {
        paid: found.find(({ step }) => step === 'go on')?.payment,
        unclear: found.filter(({ step }) => step === 'ask' || step === 'wait'),
      };
    });
  }

  /** Those of the signed-in user that may still bring tickets; of some the buyer has been told already. */
  async awaited(): Promise<(TriedPayment & { isTold: boolean; isOffered: boolean })[]> {
    const mayArrive = (tried: Tried) => {
      const { status, toldAt = 0, watchedUntil = 0 } = tried;
      return hasWorked(tried) !== false || (status !== 'canceled' && toldAt < watchedUntil);
    };
    return (await this.own())
      .filter((tried) => !tried.isUnderWay && mayArrive(tried))
      .map(({ payment, isSeen, watchedUntil }) => ({ ...payment, isTold: !!isSeen, isOffered: !!watchedUntil }));
  }

  /** Asks the payment provider, which only this run of the app can, and looks for the tickets. */
  async lookFor(payment: TriedPayment): Promise<Look> {
    const tried = this.known.get(payment.id);
    if (tried) await this.askProvider(tried);
    const worked = tried ? hasWorked(tried) : false;
    const tickets = worked === false ? [] : await this.findTickets(payment);
    return { payment, tickets, step: nextStep(payment, worked, tickets && tickets.length > 0) };
  }

  private async findTickets({ id: paymentIntentId }: TriedPayment): Promise<Ticket[] | null> {
    const userId = this.userId();
    const asking = () => this.ask(listTicketsByPaymentIntentQuery, { paymentIntentId }, 'user');
    const page = await inTime(asking, payersPatienceMs).catch(() => ErrorType.NETWORK);
    return isFailure(page) || this.userId() !== userId ? null : page.items;
  }

  private async own(): Promise<Tried[]> {
    await this.renewed;
    const userId = this.userId();
    if (!userId) return [];
    // Where the phone can't be read, those of this run still count.
    for (const [, payment] of await keptPayments.list(userId).catch(() => [])) {
      if (!this.known.has(payment.id)) this.known.set(payment.id, { userId, payment });
    }
    return [...this.known.values()].filter((tried) => tried.userId === userId && !isOld(tried.payment));
  }

  /** Without an answer the last one counts. What is saved follows: a slow charge may arrive after a refusal. */
  private async askProvider(tried: Tried): Promise<void> {
    const { intent, payment } = tried;
    const status = intent && (await readStatus(intent));
    // The buyer may have heard of it meanwhile.
    if (!intent || tried.intent !== intent || this.known.get(payment.id) !== tried) return;
    if (status) Object.assign(tried, { status, toldAt: Date.now() });
    const worked = hasWorked(tried);
    if (worked) void this.save(payment);
    else if (worked === false) void keptPayments.forget(this.subject(payment.id));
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

/** Whether a payment has worked; null when nobody can tell yet. A failure has to be told after the last try has ended. */
function hasWorked({ status, toldAt = 0, openUntil = 0 }: Tried): boolean | null {
  if (!status) return null;
  if (isPaid(status)) return true;
  return hasFailed(status) && (status === 'canceled' || toldAt >= openUntil) ? false : null;
}
