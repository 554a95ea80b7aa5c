import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listUserBookingsQuery } from 'app/api/documents/bookings';
import { getUserClaimedOffersQuery } from 'app/api/documents/claimed-offers';
import { getUserSubscriptionsQuery } from 'app/api/documents/follows';
import { getUserListsQuery } from 'app/api/documents/lists';
import { listUserLoyaltyCardsQuery } from 'app/api/documents/loyalty-cards';
import { listSavedItemsQuery } from 'app/api/documents/saved-items';
import { getUserTableRequestsQuery } from 'app/api/documents/table-requests';
import { listUserTicketsQuery } from 'app/api/documents/tickets';
import { getUserEventsQuery } from 'app/api/documents/user-events';
import { EventType, RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Event, RepeatEvent } from 'app/api/models/event';
import type { PagedList } from 'app/api/models/paged-list';
import type { User } from 'app/api/models/user';
import type { Query } from 'app/api/query';
import { firstNotNull } from 'app/core/first-not-null';
import type { ListSlots } from 'app/core/store/slots';
import { StoreService } from 'app/core/store/store.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { ClaimedOffersService } from 'app/offers/claimed-offers.service';
import { firstValueFrom } from 'rxjs';
import {
  earliestTicket,
  listedBookings,
  listedEvents,
  listedFollows,
  listedLoyaltyCards,
  listedOffers,
  listedPlacesLists,
  listedTables,
  listedTickets,
} from './listed-records';

type ListName = keyof ListSlots;
type Page<Name extends ListName> = PagedList<ListSlots[Name]>;

type Answer<Name extends ListName> = Page<Name> | ErrorType | null | undefined;
/** What a list holds of the records that came; `shown` are those that it holds already. */
type Listed<Name extends ListName> = (items: ListSlots[Name][], shown?: ListSlots[Name][]) => ListSlots[Name][];

interface PageOptions {
  /** Where the next page begins; without it, it is the first page. */
  nextToken?: string | null;
  /** The phone keeps a copy, for when the backend can't be reached. */
  isSaved?: boolean;
}

const pageSize = 15;
const placesListsPage = 10;
const active = { eq: RecordStatus.ACTIVE };

/**
 * Loads what belongs to the signed-in user into the store's lists. A first page replaces the list, a next one is
 * added to it. One that fails takes nothing away; unless the list can do without it, it becomes its `error`. Each load
 * ends when its list is written.
 */
@Injectable({ providedIn: 'root' })
export class UserCollectionsService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly offers = inject(ClaimedOffersService);

  private loads = 0;
  /** The load that each list's first page came with: one that was started before it comes too late. */
  private readonly newest = new Map<ListName, number>();
  private readonly nextPages = new Map<string, Promise<unknown>>();
  private readonly loading = new Map<ListName, Promise<unknown>>();

  /** The bookings at venues from today on. In the first hours of a day, those of the last evening are still today's. */
  async getUserBookings(nextToken?: string | null): Promise<void> {
    const { id: userId } = await this.user();
    const dateTimestamp = { ge: dayjs().subtract(6, 'hours').startOf('day').valueOf() };
    const variables = { userId, dateTimestamp, sortDirection: 'ASC', nextToken };
    const answer = this.ask(listUserBookingsQuery, variables, 'user');
    await this.show('userBookings', answer, listedBookings, { nextToken });
  }

  /** The events that the user goes to or is invited to, from today on: those on view again, or the `next` page. */
  async getUserEvents(next = false): Promise<void> {
    const wanted = this.pages('userEvents', next);
    if (!wanted) return;
    const { id } = await this.user();
    const eventDate = { ge: dayjs().startOf('day').valueOf() };
    const answer = this.readFromUser(getUserEventsQuery, { id, eventDate, ...wanted }, 'userEvents');
    await this.show('userEvents', answer, listedEvents, { ...wanted, isSaved: true });
  }

  /** The requests for tables at events. */
  async getUserTables(): Promise<void> {
    const { id } = await this.user();
    const answer = this.readFromUser(getUserTableRequestsQuery, { id }, 'tableBookings');
    await this.show('userTables', answer, listedTables);
  }

  /**
   * All tickets, or those for one event, which have a list of their own: `userTickets-` and the event's id. Those on
   * view are all read again.
   */
  async getUserTickets(next = false, event?: Event | RepeatEvent | null, limit = pageSize): Promise<void> {
    const list = event ? (`userTickets-${event.id}` as const) : 'userTickets';
    const wanted = this.pages(list, next, limit);
    if (!wanted) return;
    const { id: userId } = await this.user();
    const eventStartTimestamp = { gt: earliestTicket() };
    const filter = { status: { ne: RecordStatus.INACTIVE }, ...(event && ofEvent(event)) };
    const variables = { userId, eventStartTimestamp, sortDirection: 'ASC', filter, ...wanted };
    const answer = this.ask(listUserTicketsQuery, variables, 'user');
    await this.show(list, answer, listedTickets, { ...wanted, isSaved: true });
  }

  /** The claimed offers; the used-up ones among them are given back. Those on view are all read again. */
  async getUserOffers(nextToken?: string | null): Promise<void> {
    const { id } = await this.user();
    const limit = nextToken ? pageSize : fullPages(this.store.getList('userOffers')?.items);
    const variables = { id, status: active, limit, nextToken };
    const answer = this.readFromUser(getUserClaimedOffersQuery, variables, 'offers');
    const claims = await this.show('userOffers', answer, listedOffers, { nextToken, isSaved: !nextToken });
    void this.offers.deleteOldOffers(claims);
  }

  /** The loyalty cards that the user has kept: those on view again, or the `next` page. */
  async getUserLoyaltyCards(next = false): Promise<void> {
    const wanted = this.pages('userLoyalty', next);
    if (!wanted) return;
    const { id: userId } = await this.user();
    const filter = { status: { ne: RecordStatus.INACTIVE } };
    const variables = { userId, sortDirection: 'DESC', filter, ...wanted };
    const answer = this.ask(listUserLoyaltyCardsQuery, variables, 'user');
    await this.show('userLoyalty', answer, listedLoyaltyCards, { ...wanted, isSaved: true });
  }

  /** The followed venues and promoters: those on view again, or the `next` page. */
  async getUserSubscriptions(next = false): Promise<void> {
    const wanted = this.pages('userPlaces', next);
    if (!wanted) return;
    const { id } = await this.user();
    const answer = this.readFromUser(getUserSubscriptionsQuery, { id, status: active, ...wanted }, 'subscriptions');
    await this.show('userPlaces', answer, listedFollows, wanted);
  }

  /** The lists of places that the user belongs to: those on view again, or the `next` page. */
  async getUserPlacesLists(next = false): Promise<void> {
    const wanted = this.pages('userPlacesLists', next, placesListsPage);
    if (!wanted) return;
    const { id } = await this.user();
    const answer = this.readFromUser(getUserListsQuery, { id, ...wanted }, 'lists');
    await this.show('userPlacesLists', answer, listedPlacesLists, { ...wanted, isSaved: true });
  }

  /** The lists of others that the user has saved, the newest first: those on view again, or the `next` page. */
  async getUserSavedItems(next = false): Promise<void> {
    const wanted = this.pages('saved-items', next, placesListsPage);
    if (!wanted) return;
    const { id: userId } = await this.user();
    const variables = { userId, sortDirection: 'DESC', ...wanted };
    const answer = this.ask(listSavedItemsQuery, variables, 'user');
    await this.show('saved-items', answer, (items) => items, { ...wanted, isSaved: true });
  }

  /** Changes a list that was read, and once more when a load ends that doesn't know of the change yet. */
  change(list: ListName, change: () => unknown): void {
    const userId = this.store.getObject('currentUser')?.id;
    const isTheirs = () => this.store.getObject('currentUser')?.id === userId;
    const apply = () => isTheirs() && this.store.getList(list) && change();
    apply();
    void this.loading.get(list)?.then(apply);
  }

  /** A next page leaves once: the button that tries it again brings its list into view, which asks for it, too. */
  protected override ask<T>(
    document: Query<T>,
    variables: { nextToken?: string | null },
    signer?: 'user',
  ): Promise<T | ErrorType> {
    const load = () => super.ask(document, variables, signer);
    if (!variables.nextToken) return load();
    const key = document + variables.nextToken;
    const page = this.nextPages.get(key) ?? load().finally(() => this.nextPages.delete(key));
    this.nextPages.set(key, page);
    return page as Promise<T | ErrorType>;
  }

  /** What is on view again, or the page after it: null when there is none. */
  private pages(list: ListName, next: boolean, size = pageSize) {
    const shown = this.store.getList(list);
    if (!next) return { limit: fullPages(shown?.items, size), nextToken: null };
    return shown?.nextToken ? { limit: size, nextToken: shown.nextToken } : null;
  }

  private user(): Promise<User> {
    return firstNotNull(this.store.object$('currentUser'));
  }

  private async readFromUser<Field extends 'lists' | 'offers' | 'subscriptions' | 'tableBookings' | 'userEvents'>(
    document: Query<User | null>,
    variables: object,
    field: Field,
  ): Promise<User[Field] | ErrorType> {
    const user = await this.ask(document, variables, 'user');
    return isFailure(user) ? user : user?.[field];
  }

  /** Answers with the records that came; with nothing when they failed to, or came too late to be shown. */
  private show<Name extends ListName>(
    list: Name,
    request: Promise<Answer<Name>>,
    listed: Listed<Name>,
    options: PageOptions = {},
  ): Promise<ListSlots[Name][] | null> {
    const load = this.load(list, request, listed, options).finally(() => {
      if (this.loading.get(list) === load) this.loading.delete(list);
    });
    this.loading.set(list, load);
    return load;
  }

  private async load<Name extends ListName>(
    list: Name,
    request: Promise<Answer<Name>>,
    listed: Listed<Name>,
    { nextToken, isSaved }: PageOptions,
  ): Promise<ListSlots[Name][] | null> {
    const load = ++this.loads;
    const userId = this.store.getObject('currentUser')?.id;
    const before = this.store.getList(list);
    // What has failed is being tried again.
    if (before?.error) this.store.setList(list, before.items.length ? { ...before, error: undefined } : null);
    const answer = (await request) ?? ErrorType.ERROR;
    const copy =
      isFailure(answer) && isSaved ? await firstValueFrom(this.store.getDataFromLocalDb(list, 'list')) : null;

    const hasLeft = this.store.getKey('authenticated') === false || this.store.getObject('currentUser')?.id !== userId;
    const shown = this.store.getList(list);
    const isOvertaken = nextToken ? shown?.nextToken !== nextToken : load < (this.newest.get(list) ?? 0);
    if (hasLeft || isOvertaken) return null;

    // The answer may still hold what was removed meanwhile. From a list that is cleared to load it anew, nothing was.
    const kept = new Set((shown ?? before)?.items.map(({ id }) => id));
    const removed = new Set(before?.items.map(({ id }) => id).filter((id) => !kept.has(id)));
    const asListed = (page: Page<Name>) => ({
      ...page,
      items: listed(
        // A new record stands first, and comes once more with the page that it belongs to.
        page.items.filter(({ id }) => !removed.has(id) && !(nextToken && kept.has(id))),
        nextToken ? [] : shown?.items,
      ),
    });
    if (isFailure(answer)) {
      if (nextToken) this.store.setList(list, { ...shown!, error: answer });
      else if (!shown?.items.length) {
        this.store.setList(list, copy ? asListed(copy) : { items: [], nextToken: null, error: answer });
      }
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
}

/** So many records fill the pages that these are on. */
const fullPages = (shown: object[] = [], size = pageSize) => size * Math.max(Math.ceil(shown.length / size), 1);

const ofEvent = ({ id, type }: Event | RepeatEvent) =>
  type === EventType.REPEAT ? { repeatEventId: { eq: id } } : { eventId: { eq: id } };
