/*
 * Tests how the service loads, saves and narrows the categories, with a real store and a fake
 * GraphQL client. A test sets what `send` answers, changes the city or connection in the store,
 * and then reads the titles that the service wrote to the `categories` slot. The answer must be
 * set before whatever triggers a request.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { CategoriesReply } from 'app/api/models/categories';
import { rollbar } from 'app/core/logging/rollbar';
import { StoreService } from 'app/core/store/store.service';
import { CategoriesService } from './categories.service';

/**
 * The backend sends counts as JSON text, which the service parses. The 5 is above the limit of one
 * venue, so the category shows in this city and in no other.
 */
const counts = (city: string) => JSON.stringify({ [city]: { count: 5 } });
const drinks = { title: 'Drinks', type: 'ENTITY', categoryCityCount: counts('Cape Town') };
const wineFarms = { title: 'Wine Farms', type: 'ENTITY', categoryCityCount: counts('Paarl') };

describe('CategoriesService', () => {
  const send = vi.fn();
  let store: StoreService;
  let service: CategoriesService;

  const answer = (...items: CategoriesReply[]) => send.mockResolvedValue({ data: { listCategoriess: { items } } });
  const shown = () => store.getObject('categories')?.map(({ title }) => title);

  beforeEach(() => {
    send.mockReset();
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(console, 'log').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: rollbar, useValue: { error: () => undefined } },
      ],
    });
    store = TestBed.inject(StoreService);
    // The constructor subscribes to the city in the store, so the service must exist before a test
    // changes the city.
    service = TestBed.inject(CategoriesService);
  });

  afterEach(() => vi.restoreAllMocks());

  it('sorts the categories by priority and encodes the names of their pictures, with a single request', async () => {
    answer(
      { title: 'Last', priority: -1 },
      { title: 'None' },
      { title: 'Zadad', priority: 9 },
      { title: 'Also none', priority: 0, subCategories: [{ title: 'Part', image: 'a b  c.jpg' }] },
      { title: 'First', priority: 1, image: 'first of all.jpg' },
    );
    // The second call starts while the first is still loading, so it must get the same promise
    // instead of sending another request.
    await Promise.all([service.getCategories(), service.getCategories()]);
    expect(send).toHaveBeenCalledOnce();
    // Zadad would come first with 9, but the service removes it. A missing priority counts as 0,
    // and the sort is stable, so "None" stays ahead of "Also none".
    expect(shown()).toEqual(['First', 'None', 'Also none', 'Last']);
    expect(service.getCategoryImage('First')).toBe('first+of+all.jpg');
    // Each space becomes its own plus sign, so two spaces give two.
    expect((await service.listCategories())?.[2].subCategories?.[0].image).toBe('a+b++c.jpg');
  });

  it('shows the categories of the active city, but keeps them for a place from the web', async () => {
    answer(drinks, wineFarms);
    store.setObject('city', { title: 'Paarl' });
    await service.getCategories();
    expect(shown()).toEqual(['Wine Farms']);

    store.setObject('city', { title: 'Table Mountain', isFromGoogle: true });
    expect(shown()).toEqual(['Wine Farms']);
    // Drinks can return without a new request because the service filters the full list again, not
    // the one already narrowed to Paarl.
    store.setObject('city', { title: 'Cape Town' });
    expect(shown()).toEqual(['Drinks']);
  });

  it('uses the saved categories if the request fails', async () => {
    send.mockRejectedValue({ errors: [{ message: 'Network Error' }] });
    // Saved categories hold parsed counts, not JSON text, since the service saves them after
    // parsing.
    const saved = { ...drinks, categoryCityCount: { 'Cape Town': { count: 5 } } };
    store.setLocalDatabaseItem('allCategories', 'object', [saved]);
    store.setObject('city', { title: 'Cape Town' });
    await service.getCategories();
    expect(shown()).toEqual(['Drinks']);
  });

  it.each([
    ['city', () => store.setObject('city', { title: 'Cape Town' })],
    ['connection', () => [true, false].forEach((isOffline) => store.setKey('isOffline', isOffline))],
  ])('retries with the next %s if there are no saved categories', async (_, change) => {
    send.mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
    await service.getCategories();
    answer(drinks);
    change();
    // The retry runs in the background and `change` returns no promise for it, so the test has to
    // poll.
    await vi.waitFor(() => expect(shown()).toEqual(['Drinks']));
  });

  it('keeps the other categories when the counts of one cannot be read', async () => {
    answer(drinks, { ...wineFarms, categoryCityCount: '{' });
    store.setObject('city', { title: 'Cape Town' });
    await service.getCategories();
    expect(shown()).toEqual(['Drinks']);
  });

  it('keeps the saved categories if the response has none', async () => {
    const persist = vi.spyOn(store, 'setObject');
    // An empty list makes the service throw before it saves anything. `getCategories` catches and
    // logs that error, so the await still succeeds.
    answer();
    await service.getCategories();
    expect(persist).not.toHaveBeenCalled();
  });
});
