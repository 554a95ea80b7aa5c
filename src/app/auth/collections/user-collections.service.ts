import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listUserBookingsQuery } from 'app/api/documents/bookings';
import { getUserClaimedOffersQuery } from 'app/api/documents/claimed-offers';
import { getUserSubscriptionIdsQuery, getUserSubscriptionsQuery } from 'app/api/documents/follows';
import { getUserTableRequestsQuery } from 'app/api/documents/table-requests';
import { listUserTicketsQuery } from 'app/api/documents/tickets';
import { EventType, RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Bookings } from 'app/api/models/booking';
import type { Event, RepeatEvent } from 'app/api/models/event';
import type { PagedList } from 'app/api/models/paged-list';
import type { Ticket } from 'app/api/models/ticket';
import type { User } from 'app/api/models/user';
import { firstNotNull } from 'app/core/first-not-null';
import type { ListSlots } from 'app/core/store/slots';
import { StoreService } from 'app/core/store/store.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { OffersService } from 'app/offers/offers.service';
import { firstValueFrom } from 'rxjs';
import {
  earliestTicket,
  listedBookings,
  listedFollows,
  listedOffers,
  listedTables,
  listedTickets,
} from './listed-records';

type ListName = keyof ListSlots;
type Page<Name extends ListName> = PagedList<ListSlots[Name]>;

interface Load<T> {
  read: (userId: string) => Promise<PagedList<T> | ErrorType | null | undefined>;
  /** What the list holds of the records. */
  listed: (items: T[]) => T[];
  /** Where the next page begins; without it, it is the first page. */
  nextToken?: string | null;
  /** The phone keeps a copy, for when the backend can't be reached. */
  isSaved?: boolean;
}

const pageSize = 15;
const allFollows = 250;

/**
 * Loads what belongs to the signed-in user into the store's lists. A first page replaces the list, a next one is
 * added to it, and one that fails takes nothing away. Each load ends when its list is written.
 */
@Injectable({ providedIn: 'root' })
export class UserCollectionsService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly offers = inject(OffersService);

  private loads = 0;
  /** The load that each list's first page came with: one that was started before it comes too late. */
  private readonly newest = new Map<ListName, number>();

  /** The bookings at venues from today on. */
  async getUserBookings(nextToken?: string | null): Promise<void> {
    const dateTimestamp = { ge: dayjs().startOf('day').valueOf() };
    await this.load('userBookings', {
      read: (userId) => {
        const variables = { userId, dateTimestamp, sortDirection: 'ASC', nextToken };
        return this.ask<PagedList<Bookings>>(listUserBookingsQuery, variables, 'listUserBookings', 'user');
      },
      listed: listedBookings,
      nextToken,
    });
  }

  /** The requests for tables at events. */
  async getUserTables(): Promise<void> {
    await this.load('userTables', {
      read: (id) => this.readFromUser(getUserTableRequestsQuery, { id }, 'tableBookings'),
      listed: listedTables,
    });
  }

  /** All tickets, or those for one event, which have a list of their own: `userTickets-` and the event's id. */
  async getUserTickets(next = false, event?: Event | RepeatEvent | null, limit = pageSize): Promise<void> {
    const list = event ? (`userTickets-${event.id}` as const) : 'userTickets';
    const nextToken = next ? this.store.getList(list)?.nextToken : null;
    if (next && !nextToken) return;
    const filter = { status: { ne: RecordStatus.INACTIVE }, ...(event && ofEvent(event)) };
    await this.load(list, {
      read: (userId) => {
        const eventStartTimestamp = { gt: earliestTicket() };
        const variables = { userId, eventStartTimestamp, sortDirection: 'ASC', filter, limit, nextToken };
        return this.ask<PagedList<Ticket>>(listUserTicketsQuery, variables, 'listUserTickets', 'user');
      },
      listed: listedTickets,
      nextToken,
      isSaved: true,
    });
  }

  /** The claimed offers; the used-up ones among them are given back. */
  async getUserOffers(nextToken?: string | null): Promise<void> {
    const claims = await this.load('userOffers', {
      read: (id) => this.readFromUser(getUserClaimedOffersQuery, { id, ...activeOnes(pageSize, nextToken) }, 'offers'),
      listed: listedOffers,
      nextToken,
      isSaved: !nextToken,
    });
    void this.offers.deleteOldOffers(claims);
  }

  /** The followed venues and promoters: a page with their details, or `all` of them without. */
  async getUserSubscriptions(all = false, next = false): Promise<void> {
    const nextToken = next ? this.store.getList('userPlaces')?.nextToken : null;
    if (next && !nextToken) return;
    const document = all ? getUserSubscriptionIdsQuery : getUserSubscriptionsQuery;
    const page = activeOnes(all ? allFollows : pageSize, nextToken);
    await this.load('userPlaces', {
      read: (id) => this.readFromUser(document, { id, ...page }, 'subscriptions'),
      listed: listedFollows,
      nextToken,
    });
  }

  /** Answers with the records that came; with nothing when they failed to, or came too late to be shown. */
  private async load<Name extends ListName>(
    list: Name,
    { read, listed, nextToken, isSaved }: Load<ListSlots[Name]>,
  ): Promise<ListSlots[Name][] | null> {
    const user = await firstNotNull(this.store.object$('currentUser'));
    const load = ++this.loads;
    const answer = (await read(user.id!)) ?? ErrorType.ERROR;
    const copy = isFailure(answer) && isSaved ? await this.savedCopy(list) : null;

    const shown = this.store.getList(list);
    const isOvertaken = nextToken ? shown?.nextToken !== nextToken : load < (this.newest.get(list) ?? 0);
    if (isOvertaken || !this.isSignedIn(user)) return null;

    const asListed = (page: Page<Name>) => ({ ...page, items: listed(page.items) });
    if (isFailure(answer)) {
      const isEmpty = !nextToken && !shown?.items.length;
      if (isEmpty) this.store.setList(list, copy ? asListed(copy) : { items: [], nextToken: null, error: answer });
      return null;
    }
    if (nextToken) {
      this.store.addItemsToList(list, asListed(answer), isSaved);
    } else {
      this.newest.set(list, load);
      this.store.setList(list, asListed(answer), isSaved);
    }
    return answer.items;
  }

  private savedCopy<Name extends ListName>(list: Name): Promise<Page<Name> | null | undefined> {
    return firstValueFrom(this.store.getDataFromLocalDb(list, 'list'));
  }

  /** Signing out and in again takes the lists along. */
  private isSignedIn({ id }: User): boolean {
    return this.store.getKey('authenticated') !== false && this.store.getObject('currentUser')?.id === id;
  }

  private async readFromUser<Field extends 'offers' | 'subscriptions' | 'tableBookings'>(
    document: string,
    variables: object,
    field: Field,
  ): Promise<User[Field] | ErrorType> {
    const user = await this.ask<User | null>(document, variables, 'getUser', 'user');
    return isFailure(user) ? user : user?.[field];
  }
}

const activeOnes = (limit: number, nextToken?: string | null) => ({
  status: { eq: RecordStatus.ACTIVE },
  limit,
  nextToken,
});

const ofEvent = ({ id, type }: Event | RepeatEvent) =>
  type === EventType.REPEAT ? { repeatEventId: { eq: id } } : { eventId: { eq: id } };
