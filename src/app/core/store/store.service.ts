/*
 * Keeps values in three maps from slot name to `BehaviorSubject`: lists, objects and single
 * values. Writes update the subject first and then, if `persist` is set, start saving or deleting
 * the copy without waiting for it. `getList` and `getObject` return deep copies, whereas the
 * observables hand out the stored value itself. The badge counters are one object slot,
 * `counterStore`, whose next table is computed by the functions of `badge-counts`. Saved copies
 * come back into memory only on request, through `setListToLocalDatabase` or a caller that reads a
 * copy and sets it.
 */
import { Injectable } from '@angular/core';
import type { PagedList } from 'app/api/models/paged-list';
import { BehaviorSubject, type Observable, map, of } from 'rxjs';
import { type CounterTable, capCounter, clearItem, decrementCounter, updateCounter } from './badge-counts';
import { deepCopy } from './deep-copy';
import { LocalDatabaseBase, type PersistedRecord } from './local-database-base';
import type { KeySlots, ListSlots, ObjectSlots, SavedSlots, SharedListName, SlotKind } from './slots';

type ListName = keyof ListSlots;
type Page<Name extends ListName> = PagedList<ListSlots[Name]>;
type ObjectName = keyof ObjectSlots;
type KeyName = keyof KeySlots;

/**
 * Slots named here keep their subjects in `resetAllStores`, so their subscribers stay connected.
 */
const objectsKeptOnSignOut = ['city', 'categories', 'lastMainCitySelected'];
const listsKeptOnSignOut = ['places', 'events', 'cities'];

/**
 * The app's shared state: named slots that screens observe and services write. A slot exists from its first
 * write or observation and can keep a copy in the preferences.
 */
@Injectable({ providedIn: 'root' })
export class StoreService extends LocalDatabaseBase {
  private readonly listStore = new Map<string, BehaviorSubject<unknown>>();
  private readonly objectStore = new Map<string, BehaviorSubject<unknown>>();
  private readonly keyStore = new Map<string, BehaviorSubject<unknown>>();

  // Lists

  setList<Name extends ListName>(name: Name, page: Page<Name> | null, persist = false): Page<Name> | null {
    // The slot holds the given page, not a copy. Changing the page afterwards would change the
    // shared state without telling subscribers.
    write(this.listStore, name, page);
    if (persist) this.saveCopy(name, 'list', page);
    return page;
  }

  getList<Name extends ListName>(name: Name): Page<Name> | null {
    // Copied so that callers can edit the result without changing the slot.
    return deepCopy(this.list(name));
  }

  list$<Name extends ListName>(name: Name): Observable<Page<Name> | null> {
    // Emits the current page on subscription, or null. Pages aren't copied here, so treat them as
    // read-only.
    return observe(this.listStore, name);
  }

  /** Replaces the list's item with the same `id`. If there is none, adds the item at the start of the list. */
  addToList<Name extends SharedListName>(name: Name, item: ListSlots[Name], persist = false): Page<Name> {
    return this.putIntoList(name, item, () => item, persist);
  }

  /**
   * Merges the item into the list's item with the same `id`. If there is none, adds the item at the start of the list.
   */
  updateItemInList<Name extends SharedListName>(name: Name, item: ListSlots[Name], persist = false): Page<Name> {
    // Fields of `item` win, even those explicitly set to undefined; fields it lacks keep their old
    // value.
    return this.putIntoList(name, item, (old) => ({ ...old, ...item }), persist);
  }

  /** Appends the next page of an endless list. */
  addItemsToList<Name extends SharedListName>(name: Name, page: Page<Name>, persist = false): Page<Name> {
    const list = this.listOrEmpty(name);
    // The new page's token replaces the old one, so that loading continues after it. Items aren't
    // compared by id: a, b followed by b, c gives a, b, b, c.
    const longer = { ...list, items: [...list.items, ...(page.items ?? [])], nextToken: page.nextToken };
    this.setList(name, longer, persist);
    return longer;
  }

  /**
   * Removes the first item whose `idField`, or `id` by default, equals that of the given item, and
   * returns the stored item. Returns undefined without writing if the list was not loaded.
   */
  removeFromList<Name extends SharedListName>(
    name: Name,
    item: ListSlots[Name],
    idField?: keyof ListSlots[Name],
    persist = false,
  ): ListSlots[Name] | undefined {
    const list = this.list(name);
    if (!list?.items) return undefined;
    const field = idField || 'id';
    // Without a match the index is -1: `removed` is undefined, the filter keeps all items, and the
    // unchanged list is emitted again.
    const index = list.items.findIndex((other) => other[field] === item[field]);
    const removed = list.items[index];
    this.setList(name, { ...list, items: list.items.filter((_, i) => i !== index) }, persist);
    return removed;
  }

  // Objects

  setObject<Name extends ObjectName>(
    name: Name,
    value: ObjectSlots[Name] | null,
    persist = false,
  ): ObjectSlots[Name] | null {
    write(this.objectStore, name, value);
    if (persist) this.saveCopy(name, 'object', value);
    return value;
  }

  getObject<Name extends ObjectName>(name: Name): ObjectSlots[Name] | null {
    return deepCopy(read(this.objectStore, name));
  }

  object$<Name extends ObjectName>(name: Name): Observable<ObjectSlots[Name] | null> {
    return observe(this.objectStore, name);
  }

  updateObject<Name extends ObjectName>(name: Name, partial: Partial<ObjectSlots[Name]>): void {
    const value = read<object>(this.objectStore, name);
    // Merges the top level only. An empty slot stays null, so the partial value is dropped, and a
    // saved copy isn't updated.
    write(this.objectStore, name, value ? { ...value, ...partial } : value);
  }

  /** Deletes the slot. Existing subscribers keep its last value, and get no further values. */
  deleteObject(name: string, persist = false): void {
    this.objectStore.delete(name);
    if (persist) this.deleteLocalDatabaseItem(name, 'object');
  }

  // Single values, such as "isOffline"

  setKey<Name extends KeyName>(name: Name, value: KeySlots[Name] | null, persist = false): KeySlots[Name] | null {
    write(this.keyStore, keyName(name), value);
    // A false saved this way deletes the copy, so reading it back later gives undefined.
    if (persist) this.saveCopy(keyName(name), 'key', value);
    return value;
  }

  getKey<Name extends KeyName>(name: Name): KeySlots[Name] | null {
    // Needs no copy, because the values in `KeySlots` are booleans, numbers and strings.
    return read(this.keyStore, keyName(name));
  }

  key$<Name extends KeyName>(name: Name): Observable<KeySlots[Name] | null> {
    return observe(this.keyStore, keyName(name));
  }

  /** Whether the user is a guest. Also true as long as the sign-in state is unknown. */
  isGuest(): boolean {
    return this.getKey('authenticated') !== true;
  }

  incrementCount(name: 'event-page-view' | 'place-page-view'): void {
    // Null counts as 0, so the first call gives 1. The count isn't saved and starts again after
    // `resetAllStores`.
    this.setKey(name, (this.getKey(name) || 0) + 1);
  }

  // Badge counters

  updateCounter(name: string, delta: number, reset?: boolean, itemId?: string): CounterTable {
    // A positive delta also raises the sum: adding 2 to "offers" in an empty table gives offers 2
    // and profile 2.
    return this.setCounters(updateCounter(this.counters(), name, delta, reset, itemId));
  }

  decrementCounter(name: string, delta: number): CounterTable {
    // The delta is added, so pass a negative number to count down: 3 and -1 give 2. The result
    // stops at 0, and the sum badge stays as it is.
    return this.setCounters(decrementCounter(this.counters(), name, delta));
  }

  capCounter(name: string, most: number): CounterTable {
    // With messages 4, offers 1 and profile 5, capping messages at 1 gives messages 1 and profile
    // 2.
    return this.setCounters(capCounter(this.counters(), name, most));
  }

  clearCounterItem(name: string, itemId: string): CounterTable {
    // For an unknown item, or one already at 0, the table stays the same but is emitted again.
    return this.setCounters(clearItem(this.counters(), name, itemId));
  }

  resetCounters(): void {
    // Subscribers get null here; `counters` turns it into an empty table for the next change.
    this.setObject('counterStore', null);
  }

  // Copies in the preferences

  /** Reads a slot's copy from the preferences. For a single value, put "key-" before its name: "key-zelk-calendar". */
  getDataFromLocalDb<Kind extends SlotKind, Name extends keyof SavedSlots[Kind] & string>(
    name: Name,
    kind: Kind,
  ): Observable<SavedSlots[Kind][Name] | null | undefined> {
    // Undefined means that no usable copy was found; an empty name gives null without a read.
    return name
      ? this.getLocalDatabaseItem<SavedSlots[Kind][Name]>(name, kind).pipe(map((record) => record?.data))
      : of(null);
  }

  getObjectFromLocalDb<Name extends ObjectName>(name: Name): Observable<PersistedRecord<ObjectSlots[Name]> | null> {
    // Returns the whole record, so that the caller also gets `updatedAt`.
    return this.getLocalDatabaseItem(name, 'object');
  }

  setListToLocalDatabase(name: ListName): void {
    // Loads the saved list into memory, despite its name. A page set while the read is running is
    // overwritten by the saved one, and a missing copy sets the slot to null. Passing true saves
    // the page again with a new `updatedAt`.
    this.getDataFromLocalDb(name, 'list').subscribe((page) => this.setList(name, page ?? null, true));
  }

  setStoreData<Name extends ListName>(name: Name, page: Page<Name>): void {
    // Touches only the preferences: the slot in memory and its subscribers don't see this page.
    this.setLocalDatabaseItem(name, 'list', page);
  }

  countItemsInList(name: string, kind: SlotKind): Promise<number> {
    // Counts the items of the saved copy, not those in memory, and gives 0 if there is no copy.
    return this.countItemsInLocalDatabaseItem(name, kind);
  }

  /** Don't use this: it looks for slots that don't exist, so it always returns false. */
  checkKeyHasBeenInitialised(_kind: SlotKind, name: string): boolean {
    if (name === 'list') return this.listStore.has(name);
    if (name === 'object') return this.objectStore.has(name);
    return name === 'key' && this.keyStore.has(keyName(name));
  }

  // Sign-out

  resetAllStores(): void {
    // Dropped subjects are not completed. Whoever observed one keeps its last value and must call
    // `list$`, `object$` or `key$` again to see later writes.
    dropAllBut(objectsKeptOnSignOut, this.objectStore);
    dropAllBut(listsKeptOnSignOut, this.listStore);
    // Also empties "authenticated", so `isGuest` returns true from here on.
    this.keyStore.clear();
  }

  /**
   * Deletes saved copies only and doesn't wait for the deletions. The slots in memory need
   * `resetAllStores`.
   */
  clearLocalStorageUserSessionData(): void {
    [
      'userPlacesLists',
      'saved-items',
      'userEvents',
      'userPlaces',
      'userBookings',
      'userTables',
      'userOffers',
      'userLoyalty',
      'userTickets',
      'user-transactions',
    ].forEach((name) => this.deleteLocalDatabaseItem(name, 'list'));
    ['currentUser', 'userId'].forEach((name) => this.deleteLocalDatabaseItem(name, 'object'));
  }

  private list<Name extends ListName>(name: Name): Page<Name> | null {
    // Returns the stored page itself, so methods here build a new page instead of changing this
    // one.
    return read(this.listStore, name);
  }

  private listOrEmpty<Name extends ListName>(name: Name): Page<Name> {
    const list = this.list(name);
    // A page without `items` is replaced as a whole, including its `nextToken`.
    return list?.items ? list : { items: [], nextToken: null };
  }

  /**
   * Shared by `addToList` and `updateItemInList`, which differ only in `change`, the function that
   * turns the old item into the new one.
   */
  private putIntoList<Name extends ListName>(
    name: Name,
    item: ListSlots[Name],
    change: (old: ListSlots[Name]) => ListSlots[Name],
    persist: boolean,
  ) {
    const list = this.listOrEmpty(name);
    const index = list.items.findIndex((other) => other.id === item.id);
    // With a and b stored, an item "b" is changed at index 1, while "c" gives c, a, b. `with`
    // returns a new array, so pages emitted earlier stay as they were.
    const items = index < 0 ? [item, ...list.items] : list.items.with(index, change(list.items[index]));
    const changed = { ...list, items };
    this.setList(name, changed, persist);
    return changed;
  }

  private counters(): CounterTable {
    // Not copied, because the functions of `badge-counts` return new tables instead of changing
    // the one they get.
    return read<CounterTable>(this.objectStore, 'counterStore') ?? {};
  }

  private setCounters(table: CounterTable): CounterTable {
    this.setObject('counterStore', table);
    return table;
  }

  /** Saves a copy of the value in the preferences. An empty value, such as null or false, removes the copy. */
  private saveCopy(name: string, kind: SlotKind, value: unknown): void {
    // A page with no items is still an object and is therefore saved, unlike null.
    if (value) this.setLocalDatabaseItem(name, kind, value);
    else this.deleteLocalDatabaseItem(name, kind);
  }
}

type SlotMap = Map<string, BehaviorSubject<unknown>>;

function write(slots: SlotMap, name: string, value: unknown): void {
  // Reusing the subject keeps its subscribers connected. They are called before `write` returns,
  // even if the value equals the last one.
  const slot = slots.get(name);
  if (slot) slot.next(value);
  else slots.set(name, new BehaviorSubject(value));
}

function read<T>(slots: SlotMap, name: string): T | null {
  // Missing slots and undefined both become null, while false and 0 are returned as they are.
  return (slots.get(name)?.value as T | undefined) ?? null;
}

function observe<T>(slots: SlotMap, name: string): Observable<T | null> {
  // Creating the slot with null lets a screen subscribe before the first write: it gets null at
  // once and later writes through the same subject.
  if (!slots.has(name)) write(slots, name, null);
  return slots.get(name)!.asObservable() as Observable<T | null>;
}

function dropAllBut(kept: string[], slots: SlotMap): void {
  // Deleting entries while iterating over a Map's keys is allowed in JavaScript and skips none of
  // the others.
  for (const name of slots.keys()) if (!kept.includes(name)) slots.delete(name);
}

function keyName(name: string): string {
  // The prefix is part of the slot's name in memory and in the preferences, as in `SavedSlots`:
  // "isOffline" becomes "key-isOffline".
  return `key-${name}`;
}
