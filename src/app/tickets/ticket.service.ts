import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { eventTicketsQuery, repeatEventTicketsQuery } from 'app/api/documents/event-tickets';
import {
  createEventTicketQuery,
  getTicketQuery,
  listCouponsByCodeQuery,
  listTicketsByPaymentIntentQuery,
  listUserTicketsQuery,
  updateEventTicketCounterQuery,
} from 'app/api/documents/tickets';
import { EventType, RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
import { pause } from 'app/api/look-again';
import type { Occurence } from 'app/api/models/event';
import type { PagedList } from 'app/api/models/paged-list';
import type { Currency } from 'app/api/models/price';
import type { Coupon, Ticket } from 'app/api/models/ticket';
import { serverTime } from 'app/api/server-clock';
import { listedTickets } from 'app/auth/collections/listed-records';
import { UserService } from 'app/auth/user.service';
import { firstNotNull } from 'app/core/first-not-null';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { AnyEvent } from 'app/events/any-event';
import { mapTicketAvailability } from 'app/events/ticket-availability';
import { firstValueFrom } from 'rxjs';
import {
  type Shortage,
  type TicketTypeWithChoice,
  mapAdditionalOptionsFromVariations,
  shortageOf,
  shortages,
  ticketTypes,
} from './ticket-choice';
import { orderDetails, orderEnvironment } from './ticket-order';

/** Tickets that cost nothing, or that the coupon pays for. */
export interface FreeOrder {
  /** The chosen types. */
  variations: TicketTypeWithChoice[];
  currency?: Currency | null;
  applyCoupon?: Coupon | null;
}

const duration = 3000;
const oops = 'Oooops! 🥺';
const soClose = 'So close! 🥺';

const shortageToasts: Record<Shortage, [message: string, header: string]> = {
  'sold out': ['One or more of your ticket types have just sold out, try another type', soClose],
  inactive: ['One or more of your ticket types is not available anymore', soClose],
  'too many': ['One or more of your ticket types is not available for the amount you asked for, try again', oops],
};

/** The tickets of events: what can be had, claims, and what became of them. */
@Injectable({ providedIn: 'root' })
export class TicketService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly users = inject(UserService);

  /** When the last claim for an event was made, by the event's id, as long as nobody knows what became of it. */
  private readonly unsettledClaims = new Map<string, string>();

  /**
   * Tells whether the chosen tickets can be had, and the user why not. `currentEvent` then holds the fresh numbers,
   * by which whoever shows the choice cuts it.
   */
  async checkTicketAvailability(
    event: AnyEvent,
    variations: TicketTypeWithChoice[],
    occurence?: Occurence | null,
  ): Promise<boolean> {
    const fresh = await this.getEventTicketInfo(event);
    const types = fresh && ticketTypes(fresh, occurence);
    if (!types?.length) {
      this.tell('There was a problem getting the ticket information, please try again', oops);
      return false;
    }
    const found = variations.map(({ id, quantitySelected }) => {
      const type = types.find((other) => other.id === id);
      return type && shortageOf(type, quantitySelected);
    });
    const shortage = shortages.find((kind) => found.includes(kind));
    if (shortage) this.tell(...shortageToasts[shortage]);
    return !shortage;
  }

  /** The event with fresh numbers of its tickets, which `currentEvent` gets as well; null when they can't be read. */
  async getEventTicketInfo(event: AnyEvent): Promise<AnyEvent | null> {
    const isRepeat = event.type === EventType.REPEAT;
    const [document, field] = isRepeat ? [repeatEventTicketsQuery, 'getRepeatEvent'] : [eventTicketsQuery, 'getEvent'];
    const record = orNull(await this.ask<AnyEvent | null>(document, { id: event.id }, field));
    if (!record) return null;
    const shown = this.store.getObject('currentEvent');
    if (shown?.id !== event.id) return mapTicketAvailability({ ...event, ...record });
    return this.store.setObject('currentEvent', mapTicketAvailability({ ...shown, ...record }));
  }

  /** The ticket that was claimed; null when it was refused, or when nobody can tell. The user has been told then. */
  async createFreeTickets(order: FreeOrder, event: AnyEvent, occurence?: Occurence | null): Promise<Ticket | null> {
    const user = this.store.getObject('currentUser');
    if (!user) return null;
    const earlier = await this.settleClaim(event);
    if (earlier) return isFailure(earlier) ? this.refuse(earlier) : this.claimed(earlier);

    const createdAt = new Date(serverTime()).toISOString();
    const { variations, currency, applyCoupon } = order;
    const content = {
      ...orderDetails(event, occurence, user),
      variations: mapAdditionalOptionsFromVariations(variations),
      currency,
      applyCoupon,
      publisherId: event.publisherId ?? event.publisher?.id,
      zelkfluencerId: 'na',
      ticketActivasted: null,
      createdAt,
      updatedAt: createdAt,
      status: RecordStatus.ACTIVE,
    };
    this.unsettledClaims.set(event.id!, createdAt);
    const variables = { arguments: JSON.stringify(content) };
    const answer = await this.ask<string | null>(createEventTicketQuery, variables, 'createEventTicket', 'user');
    if (isFailure(answer)) {
      // It may have been carried out all the same.
      const found = await this.settleClaim(event);
      return found && !isFailure(found) ? this.claimed(found) : this.refuse(answer);
    }
    this.unsettledClaims.delete(event.id!);
    const created = this.read<Ticket | Ticket[]>(answer);
    return 'error' in created ? this.refuse(created.error) : this.claimed([created].flat());
  }

  /** The tickets that the payment backend makes once an order has been paid; null when none come. */
  async checkNewTicketsAdded(paymentIntentId: string): Promise<PagedList<Ticket> | null> {
    for (let looks = 0; looks < 10; looks++) {
      await pause(3);
      const found = await this.searchTicketsByPaymentIntent(paymentIntentId);
      if (!found?.items.length) continue;
      void this.users.getUserTickets();
      return found;
    }
    return null;
  }

  async searchTicketsByPaymentIntent(paymentIntentId: string): Promise<PagedList<Ticket> | null> {
    const variables = { paymentIntentId, sortDirection: 'DESC', limit: 20 };
    const field = 'listTicketsByPaymentIntent';
    const page = await this.ask<PagedList<Ticket>>(listTicketsByPaymentIntentQuery, variables, field, 'user');
    if (!isFailure(page)) return page;
    const message =
      'There was an error fetching your new tickets, if your tickets have not appeared in your account after 5 minutes please check your emails and try again.';
    this.tell(message, 'Ooops!');
    return null;
  }

  /** The coupon of that code which counts for the events of a publisher. */
  async searchCoupons(code: string, publisherId?: string | null): Promise<Coupon | null> {
    const variables = { code, filter: { status: { eq: RecordStatus.ACTIVE }, publisherId: { eq: publisherId } } };
    const page = await this.ask<PagedList<Coupon>>(listCouponsByCodeQuery, variables, 'listCouponsByCode', 'guest');
    return orNull(page)?.items[0] ?? null;
  }

  /** One ticket of the user; without a connection what the saved list knows of it. Null when it can't be had. */
  async fetchTicket(id: string): Promise<Ticket | null> {
    await firstNotNull(this.store.key$('authenticated'));
    const ticket = await this.ask<Ticket | null>(getTicketQuery, { id }, 'getTicket');
    if (isFailure(ticket)) return this.savedTicket(id, ticket);
    const list = this.store.getList('userTickets');
    if (!ticket || !list) return ticket;
    const items = list.items.length
      ? list.items.map((listed) => (listed.id === id ? { ...listed, ...ticket } : listed))
      : listedTickets([ticket]);
    this.store.setList('userTickets', { ...list, items }, true);
    return ticket;
  }

  async updateTicketsSoldCounter({ id: eventId }: AnyEvent, increment: number): Promise<object | null> {
    const variables = { eventId, increment, env: orderEnvironment };
    const field = 'updateEventTicketCounter';
    const answer = this.read(await this.ask<string | null>(updateEventTicketCounterQuery, variables, field, 'user'));
    if (!('error' in answer)) return answer;
    this.logger.error(answer.error, 'Ticket Service: updateTicketsSoldCounter()');
    return null;
  }

  /** What became of the last claim for the event: its tickets, nothing when there are none, or a failure. */
  private async settleClaim({ id, type }: AnyEvent): Promise<Ticket[] | ErrorType | null> {
    const createdAt = this.unsettledClaims.get(id!);
    if (!createdAt) return null;
    const userId = this.store.getObject('currentUser')?.id;
    const event = type === EventType.REPEAT ? 'repeatEventId' : 'eventId';
    const filter = { [event]: { eq: id }, createdAt: { eq: createdAt } };
    const variables = { userId, filter, limit: 1000 };
    const page = await this.ask<PagedList<Ticket>>(listUserTicketsQuery, variables, 'listUserTickets', 'user');
    if (isFailure(page)) return page;
    // Without tickets the claim may still be on its way.
    if (!page.items.length) return null;
    this.unsettledClaims.delete(id!);
    return page.items;
  }

  /** Of several tickets the second is the answer. */
  private claimed(tickets: Ticket[]): Ticket {
    void this.users.getUserTickets();
    return tickets[1] ?? tickets[0];
  }

  private refuse(reason: string): null {
    this.tell(`You failed to get these tickets - Error: ${reason}`, 'Ooops!');
    return null;
  }

  private async savedTicket(id: string, failure: ErrorType): Promise<Ticket | null> {
    const saved = await firstValueFrom(this.store.getDataFromLocalDb('userTickets', 'list'));
    if (!saved?.items.length) return null;
    const ticket = saved.items.find((other) => other.id === id);
    if (ticket) return ticket;
    const message =
      failure === ErrorType.NETWORK
        ? 'Looks like there is a network issue. Try again when the network improves'
        : 'This ticket is not available anymore.';
    void this.feedback.showToast(message, { duration: 4000 });
    return null;
  }

  /** The JSON text of an answer; one that can't be read counts as a failure. */
  private read<T extends object>(answer: string | null): T | { error: string } {
    try {
      return (JSON.parse(answer ?? '') as T | null) ?? { error: ErrorType.ERROR };
    } catch {
      return { error: answer || ErrorType.ERROR };
    }
  }

  private tell(message: string, header: string): void {
    void this.feedback.showToast(message, { duration, header });
  }
}
