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

/** The tickets that were claimed, or others that were chosen before and are there after all; or why there are none. */
type Outcome = { tickets: Ticket[]; areOthers?: boolean } | { error: string };

/** Who claims tickets, and for which event. */
type Owner = Pick<ClaimContent, 'userId' | 'eventId' | 'repeatEventId'>;

/** A claim until the user has read of its tickets and goes to the event. */
interface Unsettled {
  /** The same for each further try, so that the tickets of all tries are found. */
  createdAt: string;
  /** The chosen tickets. They aren't known after a restart: the user is then told that tickets have turned up. */
  wanted?: string;
  /** The user has read of the tickets, so that the next claim is a new one. The event isn't among theirs yet. */
  buyerKnows?: 'tickets';
}

/** A claim that may have brought tickets. */
export interface AwaitedClaim extends Unsettled {
  /** Names the user and the event. */
  id: string;
  eventId: string;
  /** The date of a repeating event, where it is known. */
  date?: Occurence | null;
  keptAt: number;
}

interface Saved extends Unsettled {
  /** The name that former versions had for what the user knows. */
  isTold?: boolean;
}

const saved = unsettled<Saved>('zelk-claim', { createdAt: '' });

const renewed = ({ createdAt, buyerKnows, isTold }: Saved): Unsettled => ({
  createdAt,
  buyerKnows: isTold ? 'tickets' : buyerKnows,
});

/** Claims tickets that cost nothing: one set of them, however often it is tried and whatever becomes of the answers. */
@Injectable({ providedIn: 'root' })
export class TicketClaimsService extends ApiService {
  private readonly store = inject(StoreService);

  /** By user and event. */
  private readonly underWay = new Map<string, { wanted: string; outcome: Promise<Outcome> }>();
  /** Null for what is over. */
  private readonly unsettled = new Map<string, Unsettled | null>();

  /** Tickets for an event that are there after all, of a claim whose answer the signed-in user never got. */
  async findEarlier(event: AnyEvent): Promise<Ticket[]> {
    const owner = this.ownerOf(event);
    const earlier = await this.unsettledClaim(keyOf(owner));
    const tickets = earlier ? await this.readTickets(owner, earlier.createdAt) : [];
    return isFailure(tickets) ? [] : tickets;
  }

  /** Those of the signed-in user, but for what is being claimed at this moment. */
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

  /** Null when nobody can tell. */
  async findTickets({ id, createdAt }: AwaitedClaim): Promise<Ticket[] | null> {
    const [userId, eventId, repeatEventId] = id.split(',');
    const tickets = await this.readTickets({ userId, eventId, repeatEventId }, createdAt);
    return isFailure(tickets) || this.store.getObject('currentUser')?.id !== userId ? null : tickets;
  }

  /** Names the signed-in user's claim of tickets for an event. */
  idOf(event: AnyEvent): string {
    return keyOf(this.ownerOf(event));
  }

  /** The signed-in user's claim of tickets for an event. */
  of(event: AnyEvent, date?: Occurence | null): AwaitedClaim {
    const id = this.idOf(event);
    return { ...this.unsettled.get(id)!, id, eventId: event.id!, date, keptAt: Date.now() };
  }

  /** As it is now; nothing once the user has read of its tickets and goes to the event. */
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

  /** Whoever asks again while a claim for the event is under way hears what became of that one. */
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

    // The claim may have been carried out all the same, or be on its way still.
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

  /** What was chosen stays in the memory: it holds the names of guests. */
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

/** What the user has chosen, without the counts of sold tickets, which change when the claim is carried out. */
function choiceIn({ variations }: ClaimContent): string {
  return JSON.stringify(
    variations.map(({ id, userNames, userAdditionalOptions }) => [id, userNames, userAdditionalOptions]),
  );
}
