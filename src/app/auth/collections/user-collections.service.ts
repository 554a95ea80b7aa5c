import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import type { User } from 'app/api/models/user';
import { OwnChanges, withOwnRecords } from 'app/api/own-changes';
import { firstNotNull } from 'app/core/first-not-null';
import { injectRetry } from 'app/core/network/retry';
import type { ListSlots, UserListName } from 'app/core/store/slots';
import { StoreService } from 'app/core/store/store.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { firstValueFrom } from 'rxjs';
import type { UserList } from './user-list';

type ListName = UserListName;
type Records<Name extends ListName = ListName> = ListSlots[Name][];
type Change<Name extends ListName = ListName> = (records: Records<Name>) => Records<Name>;
/**
 * The source of a change to a list. "saved": the user made the change. It is applied again if the list is reloaded and
 * doesn't include it yet. "read": the change comes from a record that was loaded separately. It isn't applied to
 * later reloads, since they may be newer than that record.
 */
export type ChangeSource = 'saved' | 'read';

/** A running request for a page of a list. */
interface Load {
  list: ListName;
  /** The token of the requested page; null for the first page. */
  nextToken: string | null;
  /**
   * The recent changes to the list, including those made during the request. They are applied to the response, which
   * may not include them yet.
   */
  changes: Change[];
  /** Resolves when the request is over and the list is updated. */
  end?: Promise<unknown>;
}

const usualPage = 15;
/**
 * The page size of lists that load completely. It is so large that nearly all lists load with a single request. If one
 * of several requests failed, the copy on the device would be incomplete.
 */
const wholePage = 100;

/** Loads and changes the signed-in user's lists in the store. All changes to these lists go through here. */
@Injectable({ providedIn: 'root' })
export class UserCollectionsService extends ApiService {
  private readonly store = inject(StoreService);

  /** The running requests, the oldest first. */
  private readonly loads = new Set<Load>();
  /** Lists whose first page hasn't loaded yet. They contain only records that the app has added. */
  private readonly unread = new Set<ListName>();
  /** For each list whose last reload failed, and which still shows old records: the function that reloads the list. */
  private readonly outOfDate = new Map<ListName, () => unknown>();
  private readonly readLater = injectRetry(() => this.outOfDate.forEach((read) => read()));
  private readonly ownChanges = new Map<ListName, OwnChanges<Records>>();

  /**
   * Reloads the list or, with `next`, loads and appends its next page. Resolves to the loaded records, or to null if
   * this call has loaded none. With `quiet`, an earlier error message stays visible during the request.
   */
  async read<Name extends ListName>(list: UserList<Name>, next = false, quiet = false): Promise<Records<Name> | null> {
    const user = this.store.getObject('currentUser') ?? (await firstNotNull(this.store.object$('currentUser')));
    const nextToken = (next && this.store.getList(list.name)?.nextToken) || null;
    if (next && !nextToken) return null;
    // After a tap on "Try again", the same page is requested twice: by the tap, and by the spinner that replaces the
    // button. Wait for the request that is already running.
    const same = next && this.onItsWay(list.name, nextToken);
    if (same) return same.end!.then(() => null);

    const load: Load = { list: list.name, nextToken, changes: [this.changesOf(list).latest() as unknown as Change] };
    this.loads.add(load);
    if (!quiet) this.hideFailure(list.name);
    const end = this.load(list, load, user.id!).finally(() => this.loads.delete(load));
    load.end = end;
    if (list.isWhole) void end.then((records) => records && this.read(list, true));
    return end;
  }

  /** Whether all pages of the list are loaded. */
  isWhole({ name }: UserList<ListName>): boolean {
    const list = this.store.getList(name);
    return !!list && !list.error && !list.nextToken && !this.unread.has(name);
  }

  /** The user's recent changes to the list. */
  changesOf<Name extends ListName>({ name }: UserList<Name>): OwnChanges<Records<Name>> {
    const changes = this.ownChanges.get(name) ?? new OwnChanges<Records>();
    this.ownChanges.set(name, changes);
    return changes as unknown as OwnChanges<Records<Name>>;
  }

  /**
   * Adds a record at the top of the list, or replaces the record with the same id. Loads the list if it hasn't loaded
   * yet.
   */
  add<Name extends ListName>(
    list: UserList<Name>,
    record: ListSlots[Name] & { userId?: string | null },
    source?: ChangeSource,
  ): void {
    // Ignore the record if another user has signed in meanwhile.
    if (record.userId && record.userId !== this.store.getObject('currentUser')?.id) return;
    if (!this.store.getList(list.name)) this.unread.add(list.name);
    if (this.unread.has(list.name) && !this.onItsWay(list.name, null)) void this.read(list);
    const shown = this.store.getList(list.name) ?? { items: [], nextToken: null };
    this.change(list, (records) => withRecord(records, record), source, shown);
  }

  /** Applies `change` to the record whose id is `change.id`, if the list contains that record. */
  update<Name extends ListName>(list: UserList<Name>, change: ListSlots[Name], source?: ChangeSource): void {
    const { changed = (record) => ({ ...record, ...change }) } = list;
    const withChange: Change<Name> = (records) =>
      records.map((record) => (record.id === change.id ? changed(record, change) : record));
    this.change(list, withChange, source);
  }

  remove<Name extends ListName>(list: UserList<Name>, { id }: ListSlots[Name], source?: ChangeSource): void {
    this.change(list, (records) => records.filter((record) => record.id !== id), source);
  }

  private onItsWay(list: ListName, nextToken: string | null): Load | undefined {
    return [...this.loads].find((load) => load.list === list && load.nextToken === nextToken);
  }

  private change<Name extends ListName>(
    list: UserList<Name>,
    change: Change<Name>,
    source: ChangeSource = 'saved',
    shown = this.store.getList(list.name),
  ): void {
    const { name, isSaved } = list;
    if (shown) {
      const { items } = shown;
      const changed = change(items);
      this.store.setList(name, { ...shown, items: changed });
      if (isSaved && !this.unread.has(name)) this.save(name);
      if (source === 'saved') this.changesOf(list).add((read) => withOwnRecords(read, items, changed));
    }
    for (const load of this.loads) if (load.list === name) load.changes.push(change as unknown as Change);
    if (shown && isSaved && this.unread.has(name)) void this.saveUnread(list);
  }

  private save(name: ListName): void {
    const { items, nextToken } = this.store.getList(name)!;
    this.store.setStoreData(name, { items, nextToken });
  }

  /** Saves newly added records on the device at once, since the app may be closed before the list has loaded. */
  private async saveUnread<Name extends ListName>(list: UserList<Name>): Promise<void> {
    const load = this.onItsWay(list.name, null);
    const copy = await this.savedCopy(list);
    if (!this.unread.has(list.name) || !this.store.getList(list.name)) return;
    if (load && copy) this.show(list, load, copy, true);
    else this.save(list.name);
  }

  /**
   * Returns the list's copy on the device. Null if the list already shows all records of the copy: the copy may then
   * contain only new records, which are saved even before the list has loaded.
   */
  private async savedCopy<Name extends ListName>({ name, isSaved }: UserList<Name>) {
    const copy = isSaved ? await firstValueFrom(this.store.getDataFromLocalDb(name, 'list')) : null;
    const shown = this.store.getList(name)?.items ?? [];
    const isShown = ({ id }: ListSlots[Name]) => shown.some((record) => record.id === id);
    return shown.length && copy?.items.every(isShown) ? null : copy;
  }

  /** Hides the failure while the request is being retried. */
  private hideFailure(name: ListName): void {
    const shown = this.store.getList(name);
    if (!shown?.error && !shown?.outOfDate) return;
    this.store.setList(name, shown.items.length ? { ...shown, error: undefined, outOfDate: undefined } : null);
  }

  private async load<Name extends ListName>(
    list: UserList<Name>,
    load: Load,
    userId: string,
  ): Promise<Records<Name> | null> {
    const { name, isWhole, pageSize = isWhole ? wholePage : usualPage } = list;
    const { nextToken } = load;
    const needed = nextToken ? 0 : (this.store.getList(name)?.items.length ?? 0);
    const page = { limit: fullPages(needed, pageSize), nextToken };
    const answer = await this.request(list, userId, page, Math.max(needed, 1));
    const copy = isFailure(answer) && !nextToken ? await this.savedCopy(list) : null;

    const hasLeft = this.store.getKey('authenticated') === false || this.store.getObject('currentUser')?.id !== userId;
    const shown = this.store.getList(name);
    const isOvertaken = nextToken ? shown?.nextToken !== nextToken : !this.loads.has(load);
    if (hasLeft || isOvertaken) return null;
    if (isFailure(answer)) {
      // Keep the visible records. `outOfDate` means that they may be stale, and `error` that records are missing.
      const isRead = !!shown?.items.length && !this.unread.has(name);
      if (nextToken || !isRead) this.show(list, load, copy ?? { items: [], nextToken, error: answer }, true);
      if (!nextToken && (isRead || copy)) {
        this.store.setList(name, { ...this.store.getList(name)!, outOfDate: answer });
        this.outOfDate.set(name, () => this.read(list, false, true));
        this.readLater(answer);
      }
      return null;
    }
    if (!nextToken) {
      this.overtake(load);
      this.outOfDate.delete(name);
    }
    this.show(list, load, answer, !!nextToken);
    return answer.items;
  }

  /** Shows a page of the list: appends the page if `isBelow`, or else replaces the list's records. */
  private show<Name extends ListName>(
    { name, isSaved, listed = (records) => records }: UserList<Name>,
    { nextToken, changes }: Load,
    page: PagedList<ListSlots[Name]>,
    isBelow: boolean,
  ): void {
    const shown = this.store.getList(name)?.items ?? [];
    const records = changes.reduce((all, change) => change(all) as Records<Name>, listed(page.items, shown));
    // A new record is added at the top of the list, and returned again with the page that it belongs to: skip the
    // duplicate.
    const added = records.filter(({ id }) => !shown.some((record) => record.id === id));
    const persist = !page.error && (nextToken ? isSaved === true : !!isSaved);
    this.store.setList(name, { ...page, items: isBelow ? [...shown, ...added] : records }, persist);
    if (!page.error) this.unread.delete(name);
    else if (!page.nextToken) this.unread.add(name);
  }

  /** Drops earlier requests for the first page of the list, since their responses are stale now. */
  private overtake(newest: Load): void {
    for (const load of this.loads) {
      if (load === newest) return;
      if (load.list === newest.list && !load.nextToken) this.loads.delete(load);
    }
  }

  /** Requests as many pages as the list needs to show `needed` records, or all pages if there are fewer records. */
  private async request<Name extends ListName>(
    list: UserList<Name>,
    userId: string,
    page: { limit: number; nextToken: string | null },
    needed: number,
  ): Promise<PagedList<ListSlots[Name]> | ErrorType> {
    const answer = await this.requestPage(list, list.variables(userId, page));
    if (isFailure(answer) || !answer.nextToken) return answer;
    const { items, nextToken } = answer;
    const missing = needed - (list.listed?.(items, []) ?? items).length;
    if (missing <= 0) return answer;
    const rest = await this.request(list, userId, { ...page, nextToken }, missing);
    return isFailure(rest) ? rest : { ...rest, items: [...items, ...rest.items] };
  }

  private async requestPage<Name extends ListName>(
    { document, pageOf, goesByPlaces }: UserList<Name>,
    variables: object,
  ): Promise<PagedList<ListSlots[Name]> | ErrorType> {
    const [answer] = await Promise.all([this.ask(document, variables, 'user'), goesByPlaces && zonesKnown()]);
    if (isFailure(answer)) return answer;
    return (pageOf && answer ? pageOf(answer as User) : (answer as PagedList<ListSlots[Name]>)) ?? ErrorType.ERROR;
  }
}

/** Rounds `shown` up to full pages of `size` records; one page at least. */
const fullPages = (shown: number, size: number) => size * Math.max(Math.ceil(shown / size), 1);

function withRecord<T extends { id?: string }>(records: T[], record: T): T[] {
  const index = records.findIndex(({ id }) => id === record.id);
  return index < 0 ? [record, ...records] : records.with(index, record);
}
