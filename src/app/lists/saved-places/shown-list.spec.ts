/*
 * Tests how the state of an open list combines loaded versions, unsaved changes and refused
 * changes. `open` builds a `ShownList` with a stubbed backend and a store that already holds the
 * list 'plan', titled 'Friday'. Reads and saves of a list run one after the other, so some tests
 * hold back one response and check what is visible meanwhile. `getListById` is created anew by
 * each `open`, so a test changes its answers only after that call.
 */
import { EnvironmentInjector, createEnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { ErrorType } from 'app/api/error-type';
import type { PlaceCollection } from 'app/api/models/place-collection';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { of } from 'rxjs';
import { PlacesInListsService } from '../places-in-lists.service';
import { UserPlacesListService } from '../user-places-list.service';
import { ShownList } from './shown-list';

const plan: PlaceCollection = { id: 'plan', title: 'Friday', userId: 'ann' };
const titled = (title: string) => (list: PlaceCollection) => ({ ...list, title });

describe('ShownList', () => {
  const showToast = vi.fn();
  let getListById: ReturnType<typeof vi.fn>;
  let store: StoreService;

  function open(query = {}): ShownList {
    getListById = vi.fn().mockResolvedValue(plan);
    TestBed.configureTestingModule({
      providers: [
        ShownList,
        { provide: ActivatedRoute, useValue: { snapshot: { params: { id: 'plan' } }, queryParams: of(query) } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: PlacesInListsService, useValue: { updateListInStore: () => undefined } },
        { provide: UserPlacesListService, useValue: { getListById } },
      ],
    });
    // The store is filled before `ShownList` is created, because its constructor takes the version
    // to show first from `currentList`.
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    store.setObject('currentList', plan);
    return TestBed.inject(ShownList);
  }

  beforeEach(() => showToast.mockReset());

  it('keeps a change that was made while the list was loading', async () => {
    const shown = open();
    let answer!: (list: PlaceCollection) => void;
    getListById.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const read = shown.read();
    const saved = shown.save(titled('Saturday'), async () => true);
    expect(shown.list()?.title).toBe('Saturday');
    // `read` asks the backend only after some asynchronous steps. Waiting for the call makes sure
    // that the old title arrives while the save is queued.
    await vi.waitFor(() => expect(getListById).toHaveBeenCalled());
    answer(plan);
    await Promise.all([read, saved]);
    expect(shown.list()?.title).toBe('Saturday');
  });

  it('continues with the known list if a refresh takes too long', async () => {
    const shown = open();
    // This response never comes. After 10 ms `refresh` gives up, and the save queued behind it can
    // run.
    getListById.mockReturnValue(new Promise(() => {}));
    void shown.refresh(10);
    expect(await shown.save(titled('Saturday'), async () => true)).toBe(true);
    expect(shown.list()?.title).toBe('Saturday');
  });

  it('undoes only the change that could not be saved', async () => {
    const shown = open();
    // A failed save loads the list again. With this error, that changes nothing, so the titles
    // below come from undoing alone.
    getListById.mockResolvedValue(ErrorType.NETWORK);
    const first = shown.save(titled('Saturday'), async () => false);
    // `write` gets the saved list with only its own change. It succeeds here only if the title is
    // 'Friday', that is, without the refused 'Saturday'.
    const second = shown.save(
      (list) => ({ ...list, description: 'Late' }),
      async ({ title }) => title === 'Friday',
    );
    expect(shown.list()).toMatchObject({ title: 'Saturday', description: 'Late' });
    expect(await Promise.all([first, second])).toEqual([false, true]);
    expect(shown.list()).toMatchObject({ title: 'Friday', description: 'Late' });
    expect(showToast).toHaveBeenCalledTimes(1);
  });

  it('keeps a saved change when a stale response arrives, but not a refused one', async () => {
    const shown = open();
    await shown.save(titled('Saturday'), async () => true);
    await shown.save(
      (list) => ({ ...list, description: 'Late' }),
      async () => false,
    );
    // The backend still answers with 'Friday'. The saved title is put over it, but the refused
    // description was never recorded as an own change.
    await shown.read();
    expect(shown.list()).toMatchObject({ title: 'Saturday' });
    expect(shown.list()?.description).toBeUndefined();
    // This title is neither the old nor the new one, so the friend's change wins over the user's.
    getListById.mockResolvedValue({ ...plan, title: 'By a friend' });
    await shown.read();
    expect(shown.list()?.title).toBe('By a friend');
  });

  it.each([
    { what: 'is saved later', isSaved: true, title: 'Saturday', toasts: 0 },
    { what: 'is refused later', isSaved: false, title: 'Friday', toasts: 1 },
  ])('shows a change that $what, even on a page opened meanwhile', async ({ isSaved, title, toasts }) => {
    open();
    getListById.mockResolvedValue(ErrorType.NETWORK);
    // Two child injectors stand for two pages: each has its own `ShownList`, while the other
    // services are shared.
    const newPage = () => createEnvironmentInjector([ShownList], TestBed.inject(EnvironmentInjector));
    const first = newPage();
    let answer!: (isSaved: boolean) => void;
    const saving = first.get(ShownList).save(titled('Saturday'), () => new Promise((resolve) => (answer = resolve)));
    await vi.waitFor(() => expect(answer).toBeDefined());
    // Closing the page clears `currentList`, so the next page can only show the version kept in
    // memory, which it does because a change is still unsaved.
    first.destroy();

    const shown = newPage().get(ShownList);
    const read = shown.read();
    expect(shown.list()?.title).toBe('Saturday');
    expect(getListById).not.toHaveBeenCalled();
    answer(isSaved);
    await Promise.all([saving, read]);
    expect(shown.list()?.title).toBe(title);
    expect(showToast).toHaveBeenCalledTimes(toasts);
  });

  it('shows the known list if loading fails, and nothing if the list was deleted', async () => {
    const shown = open();
    getListById.mockResolvedValueOnce(ErrorType.NETWORK);
    await shown.read();
    expect(shown.list()?.title).toBe('Friday');
    // Null means that the list doesn't exist, unlike an error, which keeps the known version.
    getListById.mockResolvedValueOnce(null);
    await shown.read();
    expect(shown.list()).toBeNull();
  });

  it.each([
    { who: 'a guest', userId: undefined, isMember: false },
    { who: 'a stranger', userId: 'eve', isMember: false },
    { who: 'a friend who is in the list', userId: 'ben', isMember: true },
    { who: 'a user who has left on another phone', userId: 'eve', links: [{ listId: 'plan' }], isMember: false },
    { who: 'a user of a long list of members', userId: 'eve', links: [{ listId: 'plan' }], more: '2', isMember: true },
  ])('counts $who as a member: $isMember', async ({ userId, links = [], more = null, isMember }) => {
    const shown = open();
    // With a `nextToken`, Ben is only the first part of the members, and Eve's own link decides.
    // With the complete list, her absence from it does.
    getListById.mockResolvedValue({ ...plan, users: { items: [{ user: { id: 'ben' } }], nextToken: more } });
    store.setObject('currentUser', userId ? { id: userId } : null);
    store.setList('userPlacesLists', { items: links, nextToken: null });
    await shown.read();
    expect(shown.isMember()).toBe(isMember);
  });

  it.each([
    { who: 'a guest', isHidden: true },
    { who: 'a stranger', userId: 'eve', isHidden: true },
    { who: 'a stranger whom a friend has invited', userId: 'eve', query: { invite: 'true' }, isHidden: false },
    { who: 'a friend who is in the list', userId: 'ben', isHidden: false },
    { who: 'its author, who has left it', userId: 'ann', isHidden: false },
    { who: 'a stranger if it was never public', userId: 'eve', isPublic: null, isHidden: false },
  ])(
    'hides a list that is not public from $who: $isHidden',
    async ({ userId, query, isPublic = 'false', isHidden }) => {
      // A default applies only to undefined: the row with null keeps null, for a list that was
      // never public.
      const shown = open(query);
      store.setObject('currentList', null);
      store.setKey('authenticated', !!userId);
      store.setObject('currentUser', userId ? { id: userId } : null);
      getListById.mockResolvedValue({
        ...plan,
        isPublic,
        users: { items: [{ user: { id: 'ben' } }], nextToken: null },
      });
      await shown.read();
      // Null alone could also mean a deleted list, so `isWithheld` is checked too.
      expect([shown.list() === null, shown.isWithheld()]).toEqual([isHidden, isHidden]);
    },
  );
});
