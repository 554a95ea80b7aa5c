import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { eventTicketsQuery, repeatEventTicketsQuery } from 'app/api/documents/event-tickets';
import {
  getTicketQuery,
  listCouponsByCodeQuery,
  listTicketsByPaymentIntentQuery,
  updateEventTicketCounterQuery,
} from 'app/api/documents/tickets';
import { EventType, RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { PagedList } from 'app/api/models/paged-list';
import type { Coupon, Ticket } from 'app/api/models/ticket';
import type { User } from 'app/api/models/user';
import { withTimeout } from 'app/api/reach';
import { retryUntilFound, waitFor } from 'app/api/retries';
import { type TicketListName, isValid, keptTickets, ownTickets } from 'app/auth/collections/own-tickets';
import { showSavedList } from 'app/auth/collections/saved-list';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { UserService } from 'app/auth/user.service';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import type { LoadedEvent } from 'app/events/loaded-event';
import { mapTicketAvailability } from 'app/events/ticket-availability';
import { firstValueFrom } from 'rxjs';
import { eventOf } from './my-tickets/ticket-event';
import { type FreeOrder, claimContent, orderEnvironment } from './order-content';
import { LateTicketsService } from './payment/late-tickets.service';
import { type Shortage, type TicketTypeWithChoice, shortageOf, shortages, ticketTypes } from './ticket-choice';
import { TicketClaimsService } from './ticket-claims.service';

const duration = 3000;
/** The default timeout for checking which tickets are available. */
const longestLookMs = 15_000;

/** For each reason why tickets aren't available: the translation keys of the toast. */
const shortageToasts: Record<Shortage, [message: string, header: string]> = {
  'sold out': ['TICKETS.SHORTAGE.soldOut', 'TICKETS.SHORTAGE.soClose'],
  inactive: ['TICKETS.SHORTAGE.inactive', 'TICKETS.SHORTAGE.soClose'],
  'too many': ['TICKETS.SHORTAGE.tooMany', 'COMMON.oooops'],
};

/** Checks which tickets are available, claims free ones, and finds the tickets of the user. */
@Injectable({ providedIn: 'root' })
export class TicketService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly users = inject(UserService);
  private readonly claims = inject(TicketClaimsService);
  private readonly late = inject(LateTicketsService);

  /**
   * Checks whether the chosen tickets are available, and shows a toast if not. Also returns the reloaded event, so that
   * the caller can update the buyer's choice. Returns null if the event can't be loaded. With `isPaying`, a failed
   * request is retried.
   */
  async checkTicketAvailability(
    event: AnyEvent,
    variations: TicketTypeWithChoice[],
    occurence?: Occurence | null,
    isPaying = false,
    patienceMs = longestLookMs,
  ): Promise<{ isAvailable: boolean; fresh: LoadedEvent } | null> {
    const read = () => this.getEventTicketInfo(event);
    const fresh = await withTimeout(() => (isPaying ? retryUntilFound(read) : read()), patienceMs).catch(() => null);
    if (!fresh) {
      this.showFailure('TICKETS.infoFailed', 'COMMON.oooops');
      return null;
    }
    const types = ticketTypes(fresh, occurence);
    const found = variations.map(({ id, quantitySelected }) => {
      const type = types.find((other) => other.id === id);
      return shortageOf(type, quantitySelected);
    });
    const shortage = shortages.find((kind) => found.includes(kind));
    if (!shortage) return { isAvailable: true, fresh };
    this.showFailure(...shortageToasts[shortage]);
    return { isAvailable: false, fresh };
  }

  /**
   * Reloads an event's data about tickets, such as how many are left; null on a failure. If the event is also the
   * store's `currentEvent`, updates that copy, too.
   */
  async getEventTicketInfo(event: AnyEvent): Promise<LoadedEvent | null> {
    const isRepeat = event.type === EventType.REPEAT;
    const document = isRepeat ? repeatEventTicketsQuery : eventTicketsQuery;
    const record = await this.ask<AnyEvent | null>(document, { id: event.id });
    if (isFailure(record)) this.logger.error(record, 'Event Service: fetchTicketInfo()');
    if (isFailure(record)) return null;
    const shown = this.store.getObject('currentEvent');
    if (shown?.id === event.id) this.store.setObject('currentEvent', renewed(shown!, record));
    return renewed(event, record);
  }

  /** Claims free tickets, announces them, and returns one of them. After a failure, shows a toast and returns null. */
  async createFreeTickets(order: FreeOrder, event: AnyEvent, occurence?: Occurence | null): Promise<Ticket | null> {
    const user = this.store.getObject('currentUser');
    if (!user) return null;
    await zonesKnown();
    const outcome = await this.claims.claim(claimContent(order, event, occurence, user), occurence);
    if (!this.isSignedIn(user)) return null;
    if ('error' in outcome) {
      if (isFailure(outcome.error)) this.showFailure('TICKETS.claimUnanswered', 'COMMON.oooops');
      // The backend's error is only a code. Check the availability again: if the tickets are no longer available, this
      // shows a toast with the reason.
      else if ((await this.checkTicketAvailability(event, order.variations, occurence))?.isAvailable) {
        this.showFailure('TICKETS.claimFailed', 'COMMON.oooops');
      }
      return null;
    }
    const tickets = outcome.tickets.map((ticket) => withEvent(ticket, event));
    void this.users.addUserTickets(tickets);
    void this.late.announce(outcome.claim, tickets);
    return tickets[1] ?? tickets[0];
  }

  /**
   * Looks ten times, every 3 seconds, for the tickets that the backend creates after a payment; null if none arrive.
   */
  async checkNewTicketsAdded(paymentIntentId: string): Promise<PagedList<Ticket> | null> {
    const user = this.store.getObject('currentUser');
    for (let looks = 0; looks < 10; looks++) {
      await waitFor(3000);
      if (!this.isSignedIn(user)) return null;
      const found = await this.searchTicketsByPaymentIntent(paymentIntentId, true);
      if (!found?.items.length) continue;
      void this.users.addUserTickets(found.items);
      return found;
    }
    return null;
  }

  /** Finds the tickets of a payment. If the request fails, returns null and, unless `isQuiet`, shows a toast. */
  async searchTicketsByPaymentIntent(paymentIntentId: string, isQuiet = false): Promise<PagedList<Ticket> | null> {
    const variables = { paymentIntentId, sortDirection: 'DESC', limit: 20 };
    const page = await this.ask(listTicketsByPaymentIntentQuery, variables, 'user');
    if (!isFailure(page)) return page;
    if (!isQuiet) this.showMessage(translate('TICKETS.fetchNewFailed'), translate('COMMON.ooops'));
    return null;
  }

  /** Finds the active coupon with this code for events of the given organiser; null if there is none. */
  async searchCoupons(code: string, publisherId?: string | null): Promise<Coupon | null | ErrorType> {
    const variables = { code, filter: { status: { eq: RecordStatus.ACTIVE }, publisherId: { eq: publisherId } } };
    const page = await this.ask(listCouponsByCodeQuery, variables, 'guest');
    return isFailure(page) ? page : (page.items[0] ?? null);
  }

  /**
   * Loads a ticket; null if it has been deleted. If the request fails, returns the ticket's copy from the saved
   * `lists`. On a reload (`isAgain`), returns the failure instead, because the page already shows the ticket.
   */
  async fetchTicket(
    id: string,
    lists: TicketListName[] = ['userTickets'],
    isAgain = false,
  ): Promise<Ticket | null | ErrorType> {
    await firstNotNull(this.store.key$('authenticated'));
    const ticket = await this.ask(getTicketQuery, { id });
    if (isFailure(ticket)) return (!isAgain && (await this.savedTicket(id, lists))) || ticket;
    if (!ticket || !isValid(ticket)) {
      void this.forget(id, ticket, lists);
      if (!ticket) void this.feedback.showToast(translate('TICKETS.gone'), { duration: 4000 });
      return ticket;
    }
    const list = this.store.getList('userTickets');
    // Save a ticket that was opened by a link: the user may need it at the door, perhaps offline.
    if (!list) void this.users.addUserTickets([ticket]);
    else if (list.items.some((known) => known.id === id)) this.collections.update(ownTickets(), ticket, 'read');
    else for (const good of keptTickets([ticket])) this.collections.add(ownTickets(), good, 'read');
    return ticket;
  }

  async updateTicketsSoldCounter({ id: eventId }: AnyEvent, increment: number): Promise<object | null> {
    const variables = { eventId, increment, env: orderEnvironment };
    const answer = readAnswer(await this.ask(updateEventTicketCounterQuery, variables, 'user'));
    if (!isFailure(answer) && !answer.error) {
      this.logger.log(answer, 'Event ticket counter update method return');
      return answer;
    }
    this.logger.error(isFailure(answer) ? answer : answer.error, 'Ticket Service: updateTicketsSoldCounter()');
    return null;
  }

  /** Whether this user is still signed in. Another user must not see messages about this user's tickets. */
  private isSignedIn(user: User | null): boolean {
    return this.store.getObject('currentUser')?.id === user?.id;
  }

  private async savedTicket(id: string, lists: TicketListName[]): Promise<Ticket | undefined> {
    const saved = await Promise.all(lists.map((list) => firstValueFrom(this.store.getDataFromLocalDb(list, 'list'))));
    return saved.flatMap((page) => page?.items ?? []).find((ticket) => ticket.id === id);
  }

  /**
   * Deletes a ticket from all saved lists, also from the list of tickets for its event. Otherwise, the app would still
   * show the ticket's code when offline.
   */
  private async forget(id: string, ticket: Ticket | null, lists: TicketListName[]): Promise<void> {
    const event = eventOf(ticket ?? (await this.savedTicket(id, lists)) ?? {});
    for (const name of [...lists, ...(event ? [`userTickets-${event.id}` as const] : [])]) {
      await showSavedList(this.store, name, keptTickets);
      this.collections.remove({ ...ownTickets(), name }, { id }, 'read');
    }
  }

  private showFailure(message: string, header: string): void {
    this.showMessage(translate(message), `${translate(header)} 🥺`);
  }

  private showMessage(message: string, header: string): void {
    void this.feedback.showToast(message, { duration, header });
  }
}

/**
 * Adds the event to a new ticket. The list of tickets shows the event, but the response to a claim doesn't contain it.
 */
function withEvent(ticket: Ticket, event: AnyEvent): Ticket {
  if (eventOf(ticket)) return ticket;
  return { ...ticket, [event.type === EventType.REPEAT ? 'repeatEvent' : 'event']: event };
}

/**
 * Merges the reloaded data into an event, or marks the event as deleted if `fresh` is null. Keeps details of the venue
 * that the reloaded data lacks, because the event's page shows them.
 */
function renewed(event: LoadedEvent, fresh: AnyEvent | null): LoadedEvent {
  if (!fresh) return mapTicketAvailability({ ...event, status: RecordStatus.DELETED });
  const venue = fresh.entity;
  const entity = venue && venue.id === event.entity?.id ? { ...event.entity, ...venue } : venue;
  return mapTicketAvailability({ ...event, ...fresh, entity, address: fresh.address ?? venue?.address });
}
