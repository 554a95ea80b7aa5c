/*
 * Tests the store together with the device preferences, so that both the values in memory and the
 * saved copies can be checked. Each test starts with cleared preferences and a new store. Reads
 * through `saved` look at the stored JSON directly, without the store's own methods.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { preferences } from '../device/preferences';
import { rollbar } from '../logging/rollbar';
import { StoreService } from './store.service';

const saved = async (key: string) => JSON.parse((await preferences.get(key)) ?? 'null') as { data: unknown } | null;

describe('StoreService', () => {
  let store: StoreService;

  beforeEach(async () => {
    // Preferences outlive a single test, so copies left by an earlier one would otherwise be found
    // here.
    await preferences.clear();
    TestBed.configureTestingModule({ providers: [{ provide: rollbar, useValue: { error: () => undefined } }] });
    store = TestBed.inject(StoreService);
  });

  it('emits null first, then every value, even one that equals the last', () => {
    const seen: unknown[] = [];
    store.object$('city').subscribe((value) => seen.push(value));
    store.setObject('city', { title: 'Cape Town' });
    store.setObject('city', { title: 'Cape Town' });
    expect(seen).toEqual([null, { title: 'Cape Town' }, { title: 'Cape Town' }]);
  });

  it('keeps lists, objects and keys of the same name apart', () => {
    // The casts force one name into all three kinds of slot, which the types would otherwise
    // forbid.
    const list = 'city' as 'cities';
    const key = 'city' as 'isOffline';
    store.setObject('city', { title: 'object' });
    store.setKey(key, true);
    store.setList(list, { items: [{ title: 'list' }], nextToken: null });
    expect([store.getObject('city')?.title, store.getKey(key), store.getList(list)?.items[0].title]).toEqual([
      'object',
      true,
      'list',
    ]);
  });

  it('returns copies of objects and lists', () => {
    const timestamp = new Date();
    store.setObject('position', { lat: 1, lon: 2, timestamp });
    // Changes the returned copy only. The stored object still holds the very `timestamp` created
    // above, so the comparison below would fail if the getter shared it.
    store.getObject('position')!.timestamp.setFullYear(1970);
    expect(store.getObject('position')).toEqual({ lat: 1, lon: 2, timestamp });
    store.setList('cities', { items: [{ title: 'Cape Town' }], nextToken: null });
    store.getList('cities')!.items[0].title = 'changed';
    expect(store.getList('cities')?.items).toEqual([{ title: 'Cape Town' }]);
  });

  it('saves a copy of a slot, and removes the copy when the slot is emptied', async () => {
    store.setKey('zelk-calendar', true, true);
    // The first "key-" in the name is the kind of the slot, the second is part of the slot's name.
    expect(await saved('zelkstorage-key-key-zelk-calendar')).toEqual({ data: true, updatedAt: expect.any(String) });
    // False counts as empty, so the copy is deleted rather than overwritten.
    store.setKey('zelk-calendar', false, true);
    expect(await saved('zelkstorage-key-key-zelk-calendar')).toBeNull();
  });

  it('keeps the saved copy when a later write is not persisted', async () => {
    store.setObject('city', { title: 'saved' }, true);
    // From here on, memory and preferences differ: the store holds "not saved", the copy still
    // "saved".
    store.setObject('city', { title: 'not saved' });
    expect((await saved('zelkstorage-object-city'))?.data).toEqual({ title: 'saved' });
  });

  it('changes lists by id', () => {
    store.setList('cities', {
      items: [
        { id: 'a', title: 'A' },
        { id: 'b', title: 'B' },
      ],
      nextToken: 'more',
    });
    // Adding replaces "b", which loses its title, while updating merges into "a", which keeps it.
    // The unknown "c" goes to the front, giving c, a, b, and the next page appends "d" and brings
    // its own `nextToken`. Removing "c" leaves a, b, d.
    store.addToList('cities', { id: 'b', venueCount: 2 });
    store.updateItemInList('cities', { id: 'a', venueCount: 2 });
    store.updateItemInList('cities', { id: 'c' });
    store.addItemsToList('cities', { items: [{ id: 'd' }], nextToken: null });
    expect(store.removeFromList('cities', { id: 'c' })).toEqual({ id: 'c' });
    expect(store.removeFromList('cities', { id: 'unknown' })).toBeUndefined();
    expect(store.getList('cities')).toEqual({
      items: [{ id: 'a', title: 'A', venueCount: 2 }, { id: 'b', venueCount: 2 }, { id: 'd' }],
      nextToken: null,
    });
  });

  it('restores a saved list, and returns nothing if there is no saved copy', async () => {
    // Writes the saved copy only. The slot in memory is filled by the next call, whose read is
    // asynchronous, hence the wait.
    store.setStoreData('userPlaces', { items: [{ id: 'a' }], nextToken: null });
    store.setListToLocalDatabase('userPlaces');
    await vi.waitFor(() => expect(store.getList('userPlaces')?.items).toEqual([{ id: 'a' }]));
    expect(await firstValueFrom(store.getDataFromLocalDb('' as 'cities', 'list'))).toBeNull();
    // Without a record there is no `data` to read, so the result is undefined, not null.
    expect(await firstValueFrom(store.getDataFromLocalDb('cities', 'list'))).toBeUndefined();
    expect(await store.countItemsInList('userPlaces', 'list')).toBe(1);
  });

  it('returns null for a saved copy that is not valid JSON', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(console, 'log').mockReturnValue();
    // Written as raw text instead of through `setJson`, so parsing fails when the store reads it.
    await preferences.set('zelkstorage-object-city', 'Cape Town');
    expect(await firstValueFrom(store.getObjectFromLocalDb('city'))).toBeNull();
  });

  it('keeps only the city and its lists at sign-out, but all saved copies', async () => {
    const page = { items: [{ id: 'a' }], nextToken: null };
    store.setObject('city', { title: 'Cape Town' });
    store.setObject('currentUser', { id: 'ann' }, true);
    store.setList('places', page);
    store.setList('userPlaces', page);
    store.setKey('authenticated', true);
    store.resetAllStores();
    expect([store.getObject('city'), store.getObject('currentUser')]).toEqual([{ title: 'Cape Town' }, null]);
    expect([store.getList('places'), store.getList('userPlaces')]).toEqual([page, null]);
    expect(store.getKey('authenticated')).toBeNull();
    // Resetting clears memory only; deleting the saved copies is the job of
    // `clearLocalStorageUserSessionData`.
    expect(await saved('zelkstorage-object-currentUser')).not.toBeNull();
  });
});
