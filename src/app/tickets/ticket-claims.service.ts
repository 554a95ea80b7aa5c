import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { createEventTicketQuery, listUserTicketsQuery } from 'app/api/documents/tickets';
import { ErrorType, isFailure } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Ticket } from 'app/api/models/ticket';
import { tryThreeTimes } from 'app/api/retries';
import { serverTime } from 'app/api/server-clock';
import { StoreService } from 'app/core/store/store.service';
import { unsettled } from 'app/core/unsettled';
import { type ClaimContent, eventIds } from './order-content';

/**
 * The outcome of a claim: the tickets, or the error. With `areOthers`, the tickets come from an earlier claim, for
 * which the user may have chosen other tickets.
 */
type Outcome = { tickets: Ticket[]; areOthers?: boolean } | { error: string };

/** The user who claims free tickets, and the event that the tickets are for. */
type Owner = Pick<ClaimContent, 'userId' | 'eventId' | 'repeatEventId'>;

/**
 * A claim of free tickets that isn't finished: the user hasn't seen the tickets yet, or the event hasn't been added to
 * the user's events.
 */
interface Unsettled {
  /**
   * The time of the first attempt. Each retry sends the same time, so that the tickets can be found by it, whichever
   * attempt has created them.
   */
  createdAt: string;
  /**
   * The chosen tickets as text, to tell whether a later claim is for the same tickets. It isn't saved on the device:
   * after a restart, the app assumes that a later claim is for other tickets.
   */
  wanted?: string;
  /**
   * Set once the user has been told about the tickets. From then on, another claim for the event creates more tickets.
   * Before that, it only repeats this claim.
   */
  buyerKnows?: 'tickets';
}

/** A claim of free tickets whose tickets may already exist, so the app looks for them. */
export interface AwaitedClaim extends Unsettled {
  /** Identifies the user and the event: `"<userId>,<eventId>,<repeatEventId>"`. */
  id: string;
  eventId: string;
  /** The chosen occurrence of a repeating event, if known. */
  date?: Occurence | null;
  keptAt: number;
}

interface Saved extends Unsettled {
  /** Saved by earlier versions of the app in place of `buyerKnows`. */
  isTold?: boolean;
}

const saved = unsettled<Saved>('zelk-claim', { createdAt: '' });

const renewed = ({ createdAt, buyerKnows, isTold }: Saved): Unsettled => ({
  createdAt,
  buyerKnows: isTold ? 'tickets' : buyerKnows,
});

/** Claims free tickets. A retry never creates the tickets twice, even if a response was lost. */
@Injectable({ providedIn: 'root' })
export class TicketClaimsService extends ApiService {
  private readonly store = inject(StoreService);

  /** The claims of free tickets that are in progress, by user and event. */
  private readonly underWay = new Map<string, { wanted: string; outcome: Promise<Outcome> }>();
  /** The unfinished claims of free tickets, by user and event; null for a finished claim. */
  private readonly unsettled = new Map<string, Unsettled | null>();

  /** If the response to an earlier claim for the event was lost, finds the tickets that this claim has created. */
  async findEarlier(event: AnyEvent): Promise<Ticket[]> {
    const owner = this.ownerOf(event);
    const earlier = await this.unsettledClaim(keyOf(owner));
    const tickets = earlier ? await this.readTickets(owner, earlier.createdAt) : [];
    return isFailure(tickets) ? [] : tickets;
  }

  /** The signed-in user's unfinished claims of free tickets, except for claims that are in progress. */
  async awaited(): Promise<AwaitedClaim[]> {
    const userId = this.store.getObject('currentUser')?.id;
    const own = userId ? await saved.list(userId).catch(() => []) : [];
    return own.flatMap(([id, { keptAt = 0, ...claim }]) => {
      if (!this.unsettled.has(id)) this.unsettled.set(id, renewed(claim));
      const known = this.unsettled.get(id);
      if (!known || this.underWay.has(id)) return [];
      const [, eventId, repeatEventId] = id.split(',');
      return [{ ...known, id, keptAt, eventId: eventId === 'na' ? repeatEventId : eventId }];
    });
  }

  /** Finds the tickets that a claim has created. Null if the request fails, or if another user has signed in since. */
  async findTickets({ id, createdAt }: AwaitedClaim): Promise<Ticket[] | null> {
    const [userId, eventId, repeatEventId] = id.split(',');
    const tickets = await this.readTickets({ userId, eventId, repeatEventId }, createdAt);
    return isFailure(tickets) || this.store.getObject('currentUser')?.id !== userId ? null : tickets;
  }

  /** The id of the signed-in user's claim of free tickets for an event. */
  idOf(event: AnyEvent): string {
    return keyOf(this.ownerOf(event));
  }

  /** The signed-in user's claim of free tickets for an event. */
  of(event: AnyEvent, date?: Occurence | null): AwaitedClaim {
    const id = this.idOf(event);
    return { ...this.unsettled.get(id)!, id, eventId: event.id!, date, keptAt: Date.now() };
  }

  /**
   * The current state of a claim of free tickets. Null or undefined if it is finished, or if it belongs to another
   * user.
   */
  find(id: string): Unsettled | null | undefined {
    return id.startsWith(`${this.store.getObject('currentUser')?.id},`) ? this.unsettled.get(id) : null;
  }

  note(id: string, buyerKnows: 'tickets'): void {
    const { createdAt } = this.unsettled.get(id)!;
    this.saveClaim(id, { createdAt, buyerKnows });
  }

  forget(id: string): void {
    if (!this.underWay.has(id)) this.end(id);
  }

  /**
   * Claims free tickets. If another claim for the same event is in progress, waits for its outcome and returns that.
   */
  async claim(content: ClaimContent): Promise<Outcome> {
    const key = keyOf(content);
    const wanted = choiceIn(content);
    const earlier = this.underWay.get(key);
    if (earlier) {
      const outcome = await earlier.outcome;
      return 'error' in outcome || earlier.wanted === wanted ? outcome : { ...outcome, areOthers: true };
    }
    const outcome = this.tryOnce(key, content, wanted).finally(() => this.underWay.delete(key));
    this.underWay.set(key, { wanted, outcome });
    return outcome;
  }

  private async tryOnce(key: string, content: ClaimContent, wanted: string): Promise<Outcome> {
    const earlier = await this.unsettledClaim(key);
    const tickets = earlier ? await this.readTickets(content, earlier.createdAt) : [];
    if (isFailure(tickets)) return { error: tickets };
    if (tickets.length) return { tickets, areOthers: earlier?.wanted !== wanted };

    const createdAt = earlier?.createdAt ?? new Date(serverTime()).toISOString();
    this.saveClaim(key, { createdAt, wanted });
    const answer = await this.send({ ...content, createdAt, updatedAt: createdAt });
    if (!isFailure(answer) && answer.error) {
      this.end(key);
      return { error: answer.error };
    }
    if (!isFailure(answer)) return { tickets: [answer].flat() };

    // The response is missing, but the claim may have succeeded or may still be running: look for its tickets.
    const isThere = (found: Ticket[] | ErrorType) => !isFailure(found) && found.length > 0;
    const found = await tryThreeTimes(() => this.readTickets(content, createdAt), isThere);
    return isFailure(found) || !found.length ? { error: answer } : { tickets: found };
  }

  private ownerOf(event: AnyEvent): Owner {
    return { userId: this.store.getObject('currentUser')?.id, ...eventIds(event) };
  }

  private async unsettledClaim(key: string): Promise<Unsettled | null> {
    const kept = this.unsettled.has(key) ? null : await saved.read(key);
    if (kept) this.unsettled.set(key, renewed(kept));
    const earlier = this.unsettled.get(key);
    return earlier && !earlier.buyerKnows ? earlier : null;
  }

  private end(key: string): void {
    this.unsettled.set(key, null);
    void saved.forget(key);
  }

  /** Saves a claim. The copy on the device lacks the chosen tickets, because they contain the attendees' names. */
  private saveClaim(key: string, claim: Unsettled): void {
    this.unsettled.set(key, claim);
    void saved.save(key, { ...claim, wanted: undefined });
  }

  private async send(content: object) {
    const variables = { arguments: JSON.stringify(content) };
    const answer = await this.ask(createEventTicketQuery, variables, 'user');
    return readAnswer<Ticket | Ticket[]>(answer);
  }

  private async readTickets(
    { userId, eventId, repeatEventId }: Owner,
    createdAt: string,
  ): Promise<Ticket[] | ErrorType> {
    const filter = { eventId: { eq: eventId }, repeatEventId: { eq: repeatEventId }, createdAt: { eq: createdAt } };
    const variables = { userId, filter, limit: 1000 };
    const page = await this.ask(listUserTicketsQuery, variables, 'user');
    return isFailure(page) ? page : page.items;
  }
}

const keyOf = ({ userId, eventId, repeatEventId }: Owner) => [userId, eventId, repeatEventId].join();

/** The chosen tickets as text. Leaves out how many tickets are sold, because the claim itself changes that. */
function choiceIn({ variations }: ClaimContent): string {
  return JSON.stringify(
    variations.map(({ id, userNames, userAdditionalOptions }) => [id, userNames, userAdditionalOptions]),
  );
}
