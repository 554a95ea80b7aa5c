import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { createEventTicketQuery, listUserTicketsQuery } from 'app/api/documents/tickets';
import { ErrorType, isFailure } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import type { Occurence } from 'app/api/models/event';
import type { Ticket } from 'app/api/models/ticket';
import { tryThreeTimes } from 'app/api/retries';
import { serverTime } from 'app/api/server-clock';
import { StoreService } from 'app/core/store/store.service';
import { isOld, unsettled } from 'app/core/unsettled';
import type { ClaimContent } from './order-content';
import { plainDate } from './payment/tried-payment';

/** If a claim gets no response, the backend may still create its tickets within this time. */
const slowestClaimMs = 2 * 60_000;

/** The outcome of a claim: its tickets, or the error. */
type Outcome = { claim: TicketClaim; tickets: Ticket[] } | { error: string };

/**
 * A claim of free tickets. It is saved until the user has seen the tickets and the event is among the user's events.
 */
export interface TicketClaim {
  /**
   * `"<userId>,<eventId>,<repeatEventId>,<createdAt>"`. Claims that earlier versions of the app have saved lack the
   * last part.
   */
  id: string;
  eventId: string;
  /** The chosen occurrence of a repeating event. */
  date?: Occurence | null;
  /** The time that the backend writes on the tickets. They can be found by it if the response is lost. */
  createdAt: string;
  /** When the tickets were claimed, in milliseconds since 1970. */
  keptAt: number;
  /** Set once the user has been told about the tickets. */
  buyerKnows?: 'tickets';
}

type Saved = Omit<TicketClaim, 'id' | 'eventId' | 'keptAt'> & {
  /** Saved by earlier versions of the app in place of `buyerKnows`. */
  isTold?: boolean;
};

const saved = unsettled<Saved>('zelk-claim', { createdAt: '' });

/** Claims free tickets. If the response to a claim is lost, finds the tickets that it has created. */
@Injectable({ providedIn: 'root' })
export class TicketClaimsService extends ApiService {
  private readonly store = inject(StoreService);

  /** The claims known in this run of the app, by id; null for finished claims. */
  private readonly known = new Map<string, TicketClaim | null>();
  /** The claims that are in progress, by id. */
  private readonly underWay = new Map<string, Promise<Outcome>>();

  claim(content: ClaimContent, occurence?: Occurence | null): Promise<Outcome> {
    const { userId, eventId, repeatEventId } = content;
    const createdAt = new Date(serverTime()).toISOString();
    const id = [userId, eventId, repeatEventId, createdAt].join();
    const claim = { id, eventId: eventIn(id), date: plainDate(occurence), createdAt, keptAt: Date.now() };
    const outcome = this.send(claim, content).finally(() => this.underWay.delete(id));
    this.underWay.set(id, outcome);
    return outcome;
  }

  /** The signed-in user's unfinished claims, except for claims that are in progress. */
  async awaited(): Promise<TicketClaim[]> {
    return (await this.own()).filter(({ id }) => !this.underWay.has(id));
  }

  /** The claims for an event whose tickets the user hasn't seen yet. */
  async lastFor(eventId: string): Promise<TicketClaim[]> {
    return (await this.own()).filter((claim) => claim.eventId === eventId && !claim.buyerKnows);
  }

  /**
   * Finds the tickets that a claim has created. If the claim is in progress, waits for its outcome first. Returns null
   * if the request fails, or if another user has signed in since.
   */
  async findTickets(claim: TicketClaim): Promise<Ticket[] | null> {
    const { id, keptAt } = claim;
    await this.underWay.get(id);
    const tickets = await this.readTickets(claim);
    if (isFailure(tickets) || !this.isOwn(id)) return null;
    if (!tickets.length && Date.now() - keptAt > slowestClaimMs) this.forget(id);
    return tickets;
  }

  /** The current state of a claim. Null or undefined if it is finished, or if it belongs to another user. */
  find(id: string): TicketClaim | null | undefined {
    return this.isOwn(id) ? this.known.get(id) : null;
  }

  /** Saves that the user knows of the tickets, as soon as they can read the message about them (`isShown`). */
  async note(id: string, buyerKnows: 'tickets', isShown?: Promise<void>): Promise<void> {
    const claim = { ...this.known.get(id)!, buyerKnows };
    this.known.set(id, claim);
    await isShown;
    if (this.known.get(id) === claim) await saved.save(id, claim);
  }

  forget(id: string): void {
    this.known.set(id, null);
    void saved.forget(id);
  }

  private async send(claim: TicketClaim, content: ClaimContent): Promise<Outcome> {
    const { id, createdAt } = claim;
    this.known.set(id, claim);
    void saved.save(id, claim);
    const variables = { arguments: JSON.stringify({ ...content, createdAt, updatedAt: createdAt }) };
    const answer = readAnswer<Ticket | Ticket[]>(await this.ask(createEventTicketQuery, variables, 'user'));
    if (!isFailure(answer) && answer.error) {
      this.forget(id);
      return { error: answer.error };
    }
    if (!isFailure(answer)) return { claim, tickets: [answer].flat() };

    // The response is missing, but the claim may have succeeded or may still be running: look for its tickets.
    const isThere = (found: Ticket[] | ErrorType) => !isFailure(found) && found.length > 0;
    const tickets = await tryThreeTimes(() => this.readTickets(claim), isThere);
    return isFailure(tickets) || !tickets.length ? { error: answer } : { claim, tickets };
  }

  private async own(): Promise<TicketClaim[]> {
    const userId = this.store.getObject('currentUser')?.id;
    // If the saved claims can't be read, still return the claims from this run of the app.
    const kept = userId ? await saved.list(userId).catch(() => []) : [];
    for (const [id, { isTold, buyerKnows = isTold ? 'tickets' : undefined, keptAt = 0, ...claim }] of kept) {
      if (!this.known.has(id)) this.known.set(id, { ...claim, id, eventId: eventIn(id), keptAt, buyerKnows });
    }
    return [...this.known.values()].filter((claim) => claim && this.isOwn(claim.id) && !isOld(claim)) as TicketClaim[];
  }

  private isOwn(id: string): boolean {
    return id.startsWith(`${this.store.getObject('currentUser')?.id},`);
  }

  private async readTickets({ id, createdAt }: TicketClaim): Promise<Ticket[] | ErrorType> {
    const [userId, eventId, repeatEventId] = id.split(',');
    const filter = { eventId: { eq: eventId }, repeatEventId: { eq: repeatEventId }, createdAt: { eq: createdAt } };
    const variables = { userId, filter, limit: 1000 };
    const page = await this.ask(listUserTicketsQuery, variables, 'user');
    return isFailure(page) ? page : page.items;
  }
}

function eventIn(id: string): string {
  const [, eventId, repeatEventId] = id.split(',');
  return eventId === 'na' ? repeatEventId : eventId;
}
