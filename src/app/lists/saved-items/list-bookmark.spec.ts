/*
 * Exercises the bookmark button together with the store and the saved-items service, replacing
 * only the GraphQL client, the usage counter and the feedback. A test sets the backend's handlers
 * in `answers`, creates one or more bookmarks, taps them, and then compares `saved()`, the names
 * of the sent operations and the entries in the store. The signal `list` stands for the input of a
 * card, so setting it makes an existing bookmark show another list. These shared values are put
 * back before each test, so a test has to install its own handlers before the request that needs
 * them.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { UsageService } from 'app/core/utils/usage.service';
import { injectListBookmark } from './list-bookmark';
import { SavedItemsService } from './saved-items.service';

/**
 * A function rather than a ready promise: a rejection that exists before a request handles it
 * would be reported as unhandled.
 */
const refused = () => Promise.reject({ errors: [{ message: 'Not allowed' }] });
/**
 * The id has the form that the service builds from user and list, so `item('bars')` is the entry
 * `ann#bars` that a removal looks for.
 */
const item = (itemId: string) => ({ id: `ann#${itemId}`, itemId, userId: 'ann' });
const bars: DisplayedList = { id: 'bars', title: 'Bars', userId: 'ben', user: { id: 'ben', firstName: 'Ben' } };

describe('injectListBookmark', () => {
  const showToast = vi.fn<(message: string) => void>();
  const addCountToItem = vi.fn();
  const openModal = vi.fn();
  // Handlers by the name of the GraphQL field. They are looked up when a request is sent, so a
  // test can replace one between two taps.
  const answers: Record<string, (input: object) => unknown> = {};
  const sent: string[] = [];
  const list = signal(bars);
  let store: StoreService;

  beforeEach(() => {
    // Has to come before the spy on `console.error`, since a reset after it would drop the mocked
    // return value.
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    list.set(bars);
    // Empties the array in place, because `sent` is a constant that the tests and `send` share.
    sent.length = 0;
    Object.assign(answers, {
      listUserSavedItemsQuery: () => ({ items: [], nextToken: null }),
      createUserSavedItem: (input: object) => input,
      deleteUserSavedItem: (input: object) => input,
    });
    const send = async (document: string, variables: { input?: object }) => {
      // Takes the first word after the first brace: `mutation Save($input: Input!) {
      // createUserSavedItem(input: $input) { id } }` gives `createUserSavedItem`.
      const [, field] = /{\s*(\w+)/.exec(document)!;
      // Recorded before the answer is known, so refused requests count too.
      sent.push(field);
      return { data: { [field]: await answers[field](variables.input ?? variables) } };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: UsageService, useValue: { addCountToItem } },
        { provide: FeedbackService, useValue: { openModal, showToast } },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: 'ann' });
  });

  async function bookmark() {
    // `injectListBookmark` calls `inject` and `effect`, which both throw outside an injection
    // context.
    const created = TestBed.runInInjectionContext(() => injectListBookmark(list));
    await settled();
    return created;
  }

  // The tick runs the effect that starts loading. The timeout then lets the whole chain of
  // promises finish, even over several pages, as long as no handler holds back its answer.
  async function settled(): Promise<void> {
    TestBed.tick();
    await new Promise((resolve) => setTimeout(resolve));
  }

  it('finds a list on any page of the saved lists, which are loaded once for all cards', async () => {
    const pages: Record<string, object> = {
      first: { items: [item('cafes')], nextToken: '2nd' },
      '2nd': { items: [item('parks')], nextToken: '3rd' },
      '3rd': { items: [item('bars')], nextToken: null },
    };
    answers['listUserSavedItemsQuery'] = (variables) =>
      pages[(variables as { nextToken?: string | null }).nextToken ?? 'first'];
    const { saved } = await bookmark();
    expect(saved()).toBe(true);
    // Each new id runs the effect again, but the stored list has no next token by now, so nothing
    // more is requested. `hotels` is on none of the pages and stays unsaved.
    for (const id of ['hotels', 'bars', 'parks']) {
      list.set({ ...bars, id });
      await settled();
      expect(saved()).toBe(id !== 'hotels');
    }
    // This changes the user object but not the computed user id, so the effect has no reason to
    // run. The three requests are the three pages.
    store.updateObject('currentUser', { points: 20 });
    await settled();
    expect(sent).toHaveLength(3);
  });

  it('requests the saved lists only once if that fails, and again for the next card', async () => {
    answers['listUserSavedItemsQuery'] = refused;
    const { saved } = await bookmark();
    expect([saved(), sent.length]).toEqual([false, 1]);
    answers['listUserSavedItemsQuery'] = () => ({ items: [item('cafes')], nextToken: null });
    // The new id is what starts another attempt. The failure itself doesn't, or a backend that is
    // down would be asked in a loop.
    list.set({ ...bars, id: 'cafes' });
    await settled();
    expect(saved()).toBe(true);
  });

  it('changes on a tap, and changes back if the backend refuses', async () => {
    const { saved, toggle } = await bookmark();
    answers['createUserSavedItem'] = refused;
    // The second tap comes while the first is pending. It finds an entry for `bars` in `wanted`
    // and returns, hence a single toast below.
    const saving = [toggle(), toggle()];
    expect(saved()).toBe(true);
    await Promise.all(saving);
    expect(saved()).toBe(false);
    expect(showToast.mock.calls.map(([message]) => message)).toEqual([
      "We couldn't save this change. Try again shortly.",
    ]);
    expect(addCountToItem).not.toHaveBeenCalled();

    // Echoes the input, so the stored entry shows what the service has built. The author is the
    // first name because the user of `bars` has no social account.
    answers['createUserSavedItem'] = (input) => input;
    await toggle();
    expect(store.getList('saved-items')!.items).toMatchObject([{ id: 'ann#bars', author: 'Ben', authorId: 'ben' }]);
    await toggle();
    expect([saved(), store.getList('saved-items')!.items]).toEqual([false, []]);
    expect(addCountToItem.mock.calls.map(([, , count]) => count)).toEqual([1, -1]);
  });

  it('changes everywhere the list is shown, and saves it once', async () => {
    // The two bookmarks have nothing in common but the root services. The tap on the card shows on
    // the page through the shared `wanted` signal, and also makes the page's own tap do nothing,
    // instead of removing the list again.
    const [card, page] = [await bookmark(), await bookmark()];
    const saving = card.toggle();
    expect(page.saved()).toBe(true);
    await Promise.all([saving, page.toggle()]);
    expect([card.saved(), page.saved()]).toEqual([true, true]);
    expect(addCountToItem).toHaveBeenCalledOnce();
  });

  it('applies a late response to the list that was tapped, not to the one that its card shows by then', async () => {
    let answer!: (item: object) => void;
    answers['createUserSavedItem'] = () => new Promise((resolve) => (answer = resolve));
    const { saved, toggle } = await bookmark();
    const saving = toggle();
    // Lets the request reach its handler, which assigns `answer`. Before that, `toggle` still
    // awaits the sign-in check and the saved lists.
    await settled();
    list.set({ ...bars, id: 'cafes' });
    expect(saved()).toBe(false);
    answer(item('bars'));
    await saving;
    expect(saved()).toBe(false);
    list.set(bars);
    expect(saved()).toBe(true);
  });

  it.each([1, 2])(
    'after %i taps, keeps the latest state when a stale response with the saved lists arrives',
    async (taps) => {
      const { saved, toggle } = await bookmark();
      let answer!: (page: object) => void;
      answers['listUserSavedItemsQuery'] = () => new Promise((resolve) => (answer = resolve));
      // A reload that stays open during the taps. The taps don't wait for it, because the list in
      // the store is already complete. Its empty page predates them: after one tap it must not
      // drop the new entry, and after two the list must stay removed.
      const reading = TestBed.inject(SavedItemsService).getUserSavedItems();
      for (let tap = 0; tap < taps; tap++) await toggle();
      answer({ items: [], nextToken: null });
      await reading;
      await settled();
      expect(saved()).toBe(taps === 1);
    },
  );

  it.each([true, false])('saves a list after a guest has signed in: %s', async (signsIn) => {
    store.setKey('authenticated', false);
    const { saved, toggle } = await bookmark();
    openModal.mockImplementation(async () => {
      store.setKey('authenticated', signsIn);
      store.setKey('first-steps', signsIn ? false : null);
      return signsIn;
    });
    // If the guest declines, `toggle` stops before the service is called and clears the wanted
    // state, so `saved()` is false again.
    await toggle();
    expect([saved(), sent.includes('createUserSavedItem')]).toEqual([signsIn, signsIn]);
  });

  it("doesn't count a list that the account of a guest has saved before", async () => {
    answers['listUserSavedItemsQuery'] = () => ({ items: [item('bars')], nextToken: null });
    store.setKey('authenticated', false);
    // Without a user id the effect loads nothing, so the tap means saving. Only after the sign-in
    // does the service load the saved lists, find `bars` there and resolve to true without
    // creating or counting anything.
    store.setObject('currentUser', null);
    const { saved, toggle } = await bookmark();
    openModal.mockImplementation(async () => {
      store.setKey('authenticated', true);
      store.setObject('currentUser', { id: 'ann' });
      store.setKey('first-steps', false);
      return true;
    });
    await toggle();
    expect(saved()).toBe(true);
    expect(addCountToItem).not.toHaveBeenCalled();
  });

  it("doesn't save the user's own list", async () => {
    list.set({ ...bars, userId: 'ann' });
    await (await bookmark()).toggle();
    expect(showToast.mock.calls[0][0]).toBe('You created this list!');
    expect(sent).not.toContain('createUserSavedItem');
  });
});
