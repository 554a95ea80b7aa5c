import { Injectable } from '@angular/core';
import type { PagedList } from 'app/api/models/paged-list';
import { BehaviorSubject, type Observable, map, of } from 'rxjs';
import { type CounterTable, decrementCounter, updateCounter } from './counters';
import { deepCopy } from './deep-copy';
import { LocalDatabaseBase, type PersistedRecord, type SlotKind } from './local-database-base';

interface Identified {
  id?: string | null;
}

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

  setList<T>(name: string, page: PagedList<T> | null, persist = false): PagedList<T> | null {
    write(this.listStore, name, page);
    if (persist) this.saveCopy(name, 'list', page);
    return page;
  }

  getList<T>(name: string): PagedList<T> | null {
    return deepCopy(this.list<T>(name));
  }

  list$<T>(name: string): Observable<PagedList<T> | null> {
    return observe(this.listStore, name);
  }

  /** Replaces the item with the same `id`, or puts the item first. */
  addToList<T extends Identified>(name: string, item: T, persist = false): PagedList<T> {
    return this.putIntoList(name, item, () => item, persist);
  }

  /** Merges the item into the one with the same `id`, or puts the item first. */
  updateItemInList<T extends Identified>(name: string, item: Partial<T>, persist = false): PagedList<T> {
    return this.putIntoList(name, item as T, (old) => ({ ...old, ...item }), persist);
  }

  /** Appends the next page of an endless list. */
  addItemsToList<T>(name: string, page: PagedList<T>, persist = false): PagedList<T> {
    const list = this.listOrEmpty<T>(name);
    const longer = { ...list, items: [...list.items, ...(page.items ?? [])], nextToken: page.nextToken };
    this.setList(name, longer, persist);
    return longer;
  }

  removeFromList<T extends object>(name: string, item: T, idField?: string, persist = false): T | undefined {
    const list = this.list<T>(name);
    if (!list?.items) return undefined;
    const field = (idField || 'id') as keyof T;
    const index = list.items.findIndex((other) => other[field] === item[field]);
    const removed = list.items[index];
    this.setList(name, { ...list, items: list.items.filter((_, i) => i !== index) }, persist);
    return removed;
  }

  // Objects

  setObject<T>(name: string, value: T, persist = false): T {
    write(this.objectStore, name, value);
    if (persist) this.saveCopy(name, 'object', value);
    return value;
  }

  getObject<T>(name: string): T | null {
    return deepCopy(read<T>(this.objectStore, name));
  }

  object$<T>(name: string): Observable<T | null> {
    return observe(this.objectStore, name);
  }

  updateObject<T extends object>(name: string, partial: Partial<T>): void {
    const value = read<T>(this.objectStore, name);
    write(this.objectStore, name, value ? { ...value, ...partial } : value);
  }

  /** Drops the slot; its observers keep what they have. */
  deleteObject(name: string, persist = false): void {
    this.objectStore.delete(name);
    if (persist) this.deleteLocalDatabaseItem(name, 'object');
  }

  // Keys

  setKey<T>(name: string, value: T, persist = false): T {
    write(this.keyStore, keyName(name), value);
    if (persist) this.saveCopy(keyName(name), 'key', value);
    return value;
  }

  getKey<T>(name: string): T | null {
    return read<T>(this.keyStore, keyName(name));
  }

  key$<T>(name: string): Observable<T | null> {
    return observe(this.keyStore, keyName(name));
  }

  /** Until it is known who is signed in, everybody is a guest. */
  isGuest(): boolean {
    return this.getKey<boolean>('authenticated') !== true;
  }

  incrementCount(name: string): void {
    this.setKey(name, (this.getKey<number>(name) || 0) + 1);
  }

  // Badge counters

  updateCounter(name: string, delta: number, reset?: boolean, itemId?: string): CounterTable {
    return this.setObject('counterStore', updateCounter(this.counters(), name, delta, reset, itemId));
  }

  decrementCounter(name: string, delta: number): CounterTable {
    return this.setObject('counterStore', decrementCounter(this.counters(), name, delta));
  }

  resetCounters(): void {
    this.setObject('counterStore', null);
  }

  // Copies in the preferences

  /** The record of a key slot is found with "key-" in front of the slot's name. */
  getDataFromLocalDb<T>(name: string, kind: SlotKind): Observable<T | null | undefined> {
    return name ? this.getLocalDatabaseItem<T>(name, kind).pipe(map((record) => record?.data)) : of(null);
  }

  getObjectFromLocalDb<T>(name: string): Observable<PersistedRecord<T> | null> {
    return this.getLocalDatabaseItem<T>(name, 'object');
  }

  setListToLocalDatabase(name: string): void {
    this.getDataFromLocalDb<PagedList<unknown>>(name, 'list').subscribe((page) =>
      this.setList(name, page ?? null, true),
    );
  }

  setStoreData(name: string, page: PagedList<unknown>): void {
    this.setLocalDatabaseItem(name, 'list', page);
  }

  countItemsInList(name: string, kind: SlotKind): Promise<number> {
    return this.countItemsInLocalDatabaseItem(name, kind);
  }

  /**
   * Tells whether a slot is named like the kind given second. Callers pass a slot's name there, get "no"
   * and so always load from the backend, which is what keeps their lists fresh.
   */
  checkKeyHasBeenInitialised(_kind: SlotKind, name: string): boolean {
    if (name === 'list') return this.listStore.has(name);
    if (name === 'object') return this.objectStore.has(name);
    return name === 'key' && this.keyStore.has(keyName(name));
  }

  // Sign-out

  resetAllStores(): void {
    dropAllBut(objectsKeptOnSignOut, this.objectStore);
    dropAllBut(listsKeptOnSignOut, this.listStore);
    this.keyStore.clear();
  }

  clearLocalStorageUserSessionData(): void {
    ['userPlacesLists', 'userEvents', 'userPlaces', 'userOffers', 'userLoyalty', 'userTickets'].forEach((name) =>
      this.deleteLocalDatabaseItem(name, 'list'),
    );
    ['currentUser', 'userId'].forEach((name) => this.deleteLocalDatabaseItem(name, 'object'));
  }

  private list<T>(name: string): PagedList<T> | null {
    return read<PagedList<T>>(this.listStore, name);
  }

  private listOrEmpty<T>(name: string): PagedList<T> {
    const list = this.list<T>(name);
    return list?.items ? list : { items: [], nextToken: null };
  }

  private putIntoList<T extends Identified>(name: string, item: T, change: (old: T) => T, persist: boolean) {
    const list = this.listOrEmpty<T>(name);
    const index = list.items.findIndex((other) => other.id === item.id);
    const items = index < 0 ? [item, ...list.items] : list.items.with(index, change(list.items[index]));
    const changed = { ...list, items };
    this.setList(name, changed, persist);
    return changed;
  }

  private counters(): CounterTable {
    return read<CounterTable>(this.objectStore, 'counterStore') ?? {};
  }

  /** An empty value removes the copy. */
  private saveCopy(name: string, kind: SlotKind, value: unknown): void {
    if (value) this.setLocalDatabaseItem(name, kind, value);
    else this.deleteLocalDatabaseItem(name, kind);
  }
}

type SlotMap = Map<string, BehaviorSubject<unknown>>;

function write(slots: SlotMap, name: string, value: unknown): void {
  const slot = slots.get(name);
  if (slot) slot.next(value);
  else slots.set(name, new BehaviorSubject(value));
}

function read<T>(slots: SlotMap, name: string): T | null {
  return (slots.get(name)?.value as T | undefined) ?? null;
}

function observe<T>(slots: SlotMap, name: string): Observable<T | null> {
  if (!slots.has(name)) write(slots, name, null);
  return slots.get(name)!.asObservable() as Observable<T | null>;
}

function dropAllBut(kept: string[], slots: SlotMap): void {
  for (const name of slots.keys()) if (!kept.includes(name)) slots.delete(name);
}

function keyName(name: string): string {
  return `key-${name}`;
}
