import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { rollbar } from '../logging/rollbar';
import { preferences } from '../device/preferences';
import { StoreService } from './store.service';

const saved = async (key: string) => JSON.parse((await preferences.get(key)) ?? 'null') as { data: unknown } | null;

describe('StoreService', () => {
  let store: StoreService;

  beforeEach(async () => {
    await preferences.clear();
    TestBed.configureTestingModule({ providers: [{ provide: rollbar, useValue: { error: () => undefined } }] });
    store = TestBed.inject(StoreService);
  });

  it('gives observers null, then every value, also one that equals the last', () => {
    const seen: unknown[] = [];
    store.object$('city').subscribe((value) => seen.push(value));
    store.setObject('city', { title: 'Cape Town' });
    store.setObject('city', { title: 'Cape Town' });
    expect(seen).toEqual([null, { title: 'Cape Town' }, { title: 'Cape Town' }]);
  });

  it('keeps lists, objects and keys of the same name apart', () => {
    store.setObject('city', 'object');
    store.setKey('city', 'key');
    store.setList('city', { items: ['list'], nextToken: null });
    expect([store.getObject('city'), store.getKey('city'), store.getList('city')?.items]).toEqual([
      'object',
      'key',
      ['list'],
    ]);
  });

  it('hands out copies of objects and lists', () => {
    const date = new Date();
    store.setObject('plan', { places: [{ id: 'a' }], date });
    const copy = store.getObject<{ places: { id: string }[]; date: Date }>('plan')!;
    copy.places[0].id = 'changed';
    copy.date.setFullYear(1970);
    expect(store.getObject('plan')).toEqual({ places: [{ id: 'a' }], date });
  });

  it('saves a slot as a record, and removes the record when the slot is emptied', async () => {
    store.setKey('zelk-calendar', true, true);
    expect(await saved('zelkstorage-key-key-zelk-calendar')).toEqual({ data: true, updatedAt: expect.any(String) });
    store.setKey('zelk-calendar', false, true);
    expect(await saved('zelkstorage-key-key-zelk-calendar')).toBeNull();
  });

  it('leaves an earlier record alone when a write is not to be saved', async () => {
    store.setObject('city', 'saved', true);
    store.setObject('city', 'not saved');
    expect((await saved('zelkstorage-object-city'))?.data).toBe('saved');
  });

  it('changes lists by id', () => {
    store.setList('offers', {
      items: [
        { id: 'a', n: 1 },
        { id: 'b', n: 1 },
      ],
      nextToken: 'more',
    });
    store.addToList('offers', { id: 'b', m: 2 });
    store.updateItemInList('offers', { id: 'a', m: 2 });
    store.updateItemInList('offers', { id: 'c' });
    store.addItemsToList('offers', { items: [{ id: 'd' }], nextToken: null });
    const removed = store.removeFromList('offers', { id: 'c' });
    expect(removed).toEqual({ id: 'c' });
    expect(store.removeFromList('offers', { id: 'unknown' })).toBeUndefined();
    expect(store.getList('offers')).toEqual({
      items: [{ id: 'a', n: 1, m: 2 }, { id: 'b', m: 2 }, { id: 'd' }],
      nextToken: null,
    });
  });

  it('restores a saved list, and reads nothing where there is no record', async () => {
    store.setStoreData('userOffers', { items: [1], nextToken: null });
    store.setListToLocalDatabase('userOffers');
    await vi.waitFor(() => expect(store.getList('userOffers')?.items).toEqual([1]));
    expect(await firstValueFrom(store.getDataFromLocalDb('', 'list'))).toBeNull();
    expect(await firstValueFrom(store.getDataFromLocalDb('unknown', 'list'))).toBeUndefined();
    expect(await store.countItemsInList('userOffers', 'list')).toBe(1);
  });

  it('reads a record that is no JSON as nothing', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(console, 'log').mockReturnValue();
    await preferences.set('zelkstorage-object-city', 'Cape Town');
    expect(await firstValueFrom(store.getObjectFromLocalDb('city'))).toBeNull();
  });

  it('keeps only the city and what hangs on it at sign-out, and every saved record', async () => {
    store.setObject('city', 'Cape Town');
    store.setObject('currentUser', { id: 'ann' }, true);
    store.setList('places', { items: [1], nextToken: null });
    store.setList('userOffers', { items: [1], nextToken: null });
    store.setKey('authenticated', true);
    store.resetAllStores();
    expect([store.getObject('city'), store.getObject('currentUser')]).toEqual(['Cape Town', null]);
    expect([store.getList('places')?.items, store.getList('userOffers')]).toEqual([[1], null]);
    expect(store.getKey('authenticated')).toBeNull();
    expect(await saved('zelkstorage-object-currentUser')).not.toBeNull();
  });
});
