import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { createEventTicketQuery, listUserTicketsQuery } from 'app/api/documents/tickets';
import { ErrorType, isFailure } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import { tryThreeTimes } from 'app/api/look-again';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Ticket } from 'app/api/models/ticket';
import { serverTime } from 'app/api/server-clock';
import { StoreService } from 'app/core/store/store.service';
import { unsettled } from 'app/core/unsettled';
import { type ClaimContent, eventIds } from './order-content';

/** The tickets that were claimed, or others that were chosen before and are there after all; or why there are none. */
type Outcome = { tickets: Ticket[]; areOthers?: boolean } | { error: string };

/** Who claims tickets, and for which event. */
type Owner = Pick<ClaimContent, 'userId' | 'eventId' | 'repeatEventId'>;

/** A claim of which nobody knows what became. */
interface Unsettled {
  /** The same for each further try, so that the tickets of all tries are found. */
  createdAt: string;
  /** The chosen tickets. They aren't known after a restart: the user is then told that tickets have turned up. */
  wanted?: string;
  /** The tickets are there; the event isn't among the user's yet. */
  isMade?: boolean;
  /** The user knows of them. */
  isTold?: boolean;
}

/** A claim that may have brought tickets of which nobody has told. */
interface AwaitedClaim {
  /** Names the user and the event. */
  id: string;
  eventId: string;
  createdAt: string;
  keptAt: number;
  isTold?: boolean;
}

const saved = unsettled<Unsettled>('zelk-claim', { createdAt: '' });

/** Claims tickets that cost nothing: one set of them, however often it is tried and whatever becomes of the answers. */
@Injectable({ providedIn: 'root' })
export class TicketClaimsService extends ApiService {
  private readonly store = inject(StoreService);

  /** By user and event. */
  private readonly underWay = new Map<string, { wanted: string; outcome: Promise<Outcome> }>();
  private readonly unsettled = new Map<string, Unsettled>();

  /** Whether tickets for an event are there after all, of a claim whose answer the signed-in user never got. */
  async findEarlier(event: AnyEvent): Promise<boolean> {
    const owner = this.ownerOf(event);
    const key = keyOf(owner);
    const earlier = await this.unsettledClaim(key);
    const tickets = earlier ? await this.find(owner, earlier.createdAt) : [];
    if (isFailure(tickets) || !tickets.length) return false;
    this.settle(key, { tickets, areOthers: true }, earlier!.createdAt);
    return true;
  }

  /** Those of the signed-in user, but for what is being claimed at this moment. */
  async awaited(): Promise<AwaitedClaim[]> {
    const userId = this.store.getObject('currentUser')?.id;
    const own = userId ? await saved.list(userId).catch(() => []) : [];
    return own
      .filter(([key]) => !this.underWay.has(key))
      .map(([id, { createdAt, keptAt = 0, isTold }]) => {
        const [, eventId, repeatEventId] = id.split(',');
        return { id, eventId: eventId === 'na' ? repeatEventId : eventId, createdAt, keptAt, isTold };
      });
  }

  /** Null when nobody can tell. */
  async findTickets({ id, createdAt }: AwaitedClaim): Promise<Ticket[] | null> {
    const [userId, eventId, repeatEventId] = id.split(',');
    const tickets = await this.find({ userId, eventId, repeatEventId }, createdAt);
    return isFailure(tickets) || this.store.getObject('currentUser')?.id !== userId ? null : tickets;
  }

  /** Names the signed-in user's claim of tickets for an event. */
  idOf(event: AnyEvent): string {
    return keyOf(this.ownerOf(event));
  }

  /** The tickets are there, and the event is among the user's. */
  forget(id: string): void {
    if (this.underWay.has(id)) return;
    this.unsettled.delete(id);
    void saved.forget(id);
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
    const tickets = earlier ? await this.find(content, earlier.createdAt) : [];
    if (isFailure(tickets)) return { error: tickets };
    if (tickets.length) {
      return this.settle(key, { tickets, areOthers: earlier?.wanted !== wanted }, earlier!.createdAt);
    }

    const createdAt = earlier?.createdAt ?? new Date(serverTime()).toISOString();
    this.unsettled.set(key, { createdAt, wanted });
    void saved.keep(key, { createdAt });
    const answer = await this.send({ ...content, createdAt, updatedAt: createdAt });
    if (!isFailure(answer)) {
      return this.settle(key, answer.error ? { error: answer.error } : { tickets: [answer].flat() }, createdAt);
    }

    // The claim may have been carried out all the same, or be on its way still.
    const isThere = (found: Ticket[] | ErrorType) => !isFailure(found) && found.length > 0;
    const found = await tryThreeTimes(() => this.find(content, createdAt), isThere);
    return isFailure(found) || !found.length ? { error: answer } : this.settle(key, { tickets: found }, createdAt);
  }

  private ownerOf(event: AnyEvent): Owner {
    return { userId: this.store.getObject('currentUser')?.id, ...eventIds(event) };
  }

  private async unsettledClaim(key: string): Promise<Unsettled | null> {
    const earlier = this.unsettled.get(key) ?? (await saved.read(key));
    return earlier?.isMade ? null : earlier;
  }

  private settle(key: string, outcome: Outcome, createdAt: string): Outcome {
    this.unsettled.delete(key);
    const made = 'tickets' in outcome && { createdAt, isMade: true, isTold: outcome.areOthers };
    void (made ? saved.keep(key, made) : saved.forget(key));
    return outcome;
  }

  private async send(content: object) {
    const variables = { arguments: JSON.stringify(content) };
    const answer = await this.ask(createEventTicketQuery, variables, 'user');
    return readAnswer<Ticket | Ticket[]>(answer);
  }

  private async find({ userId, eventId, repeatEventId }: Owner, createdAt: string): Promise<Ticket[] | ErrorType> {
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
