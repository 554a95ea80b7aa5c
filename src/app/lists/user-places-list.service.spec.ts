import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { isMemberOf, placesOf, withPlace } from './own-list';
import { PlacesInListsService } from './places-in-lists.service';
import { OpenLists } from './saved-places/open-lists.service';
import { UserPlacesListService } from './user-places-list.service';

const lost = 'Network Error';
const refused = 'Not allowed';
const bar = { id: 'bar', title: 'The Blue Room', city: 'Cape Town' };
/**
 * A membership of the user `ann`. `link('old')` has the id `ann#old`, the same form that
 * `deleteList` builds to find the membership it removes.
 */
const link = (listId: string, list = {}) => ({ id: `ann#${listId}`, listId, list: { id: listId, ...list } });

describe('UserPlacesListService', () => {
  const showToast = vi.fn<(message: string) => void>();
  const addCountToItem = vi.fn();
  /**
   * The backend's responses to each query or mutation, in order. The last one is repeated. A text that isn't JSON makes
   * the request fail, with the text as the error message.
   */
  let answers: Record<string, unknown[]>;
  // The requests in the order they were sent. A document without an `input` variable is recorded
  // with all its variables.
  let sent: [field: string, input: Record<string, unknown>][];
  let store: StoreService;
  let lists: UserPlacesListService;

  const toasts = () => showToast.mock.calls.map(([message]) => message);
  const inputsOf = (field: string) => sent.flatMap(([name, input]) => (name === field ? [input] : []));
  const shown = () => store.getList('userPlacesLists')?.items.map(({ listId }) => listId);

  beforeEach(() => {
    vi.resetAllMocks();
    // `done` moves this fake clock forward, so that tests don't wait in real time.
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    // An empty result for the username query means that the first name tried for a new list is
    // free.
    [answers, sent] = [{ userPlaceListByUsername: [{ items: [] }] }, []];
    const send = async (document: string, variables: { input?: Record<string, unknown> }) => {
      // Takes the first word after an opening brace, which is the root field: `query ($id: ID!) {
      // getUser(id: $id) { id } }` gives `getUser`.
      const [, field] = /{\s*(\w+)/.exec(document)!;
      sent.push([field, variables.input ?? variables]);
      const left = answers[field] ?? [];
      // The last answer is read without being removed, so retries get it again. An answer may also
      // be a promise, which holds the response back until the test resolves it.
      const answer = await (left.length > 1 ? left.shift() : left[0]);
      if (typeof answer === 'string' && !answer.startsWith('{')) throw { errors: [{ message: answer }] };
      // Without an answer, the input is echoed, as if the backend had stored and returned it. An
      // `undefined` in `answers` does the same, whereas `null` is returned as `null`.
      return { data: { [field]: answer === undefined ? { ...variables.input } : answer } };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: UsageService, useValue: { addCountToItem, addVenueCount: () => undefined } },
        { provide: FeedbackService, useValue: { showToast, whileLoading: (_: string, work: () => unknown) => work() } },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: 'ann', cognitoUsername: 'ann@zelk' });
    store.setList('userPlacesLists', { items: [link('old')], nextToken: null });
    lists = TestBed.inject(UserPlacesListService);
  });

  afterEach(() => vi.useRealTimers());

  // The caller starts the work before the timers run. Awaiting the work alone could hang, because
  // nothing else advances the fake clock.
  async function done<T>(work: Promise<T>): Promise<T> {
    await vi.runAllTimersAsync();
    return work;
  }

  it('creates a list only once, even after a retry', async () => {
    // The first attempt fails at the membership, after the list itself was created. The second
    // attempt must therefore reuse the id, or a list without a member would be left behind.
    answers['createUserWishListLink'] = [refused, undefined];
    expect(await done(lists.createList('Friday', bar))).toBe(false);
    expect([shown(), toasts()]).toEqual([['old'], ["We couldn't create your list. Try again shortly."]]);
    expect(addCountToItem).not.toHaveBeenCalled();

    expect(await done(lists.createList('Friday', bar))).toBe(true);
    const ids = inputsOf('createPlaceCollection').map(({ id }) => id as string);
    expect(new Set(ids).size).toBe(1);
    expect(shown()).toEqual([ids[0], 'old']);
    expect(toasts().at(-1)).toBe('Added The Blue Room to your new list!');
    const [{ list }] = store.getList('userPlacesLists')!.items;
    expect(list!.collectionLink!.items.map(({ entity }) => entity!.id)).toEqual(['bar']);

    // The backend may not return the new list or its place yet when the list's page loads them.
    const withOwn = TestBed.inject(OpenLists).of(ids[0]).ownChanges.latest();
    // `null` stands for a list that isn't found yet, the other value for a list found without its
    // place. The recorded change supplies the whole list in the first case and only the place in
    // the second.
    for (const read of [null, { id: ids[0], collectionLink: { items: [], nextToken: null } }]) {
      expect(withOwn(read)!.collectionLink!.items.map(({ entityId }) => entityId)).toEqual(['bar']);
    }
  });

  it('keeps a new list, and leaves out a deleted one, when an older response arrives', async () => {
    let answer: (user: object) => void;
    // Keeps the response pending while the user creates two lists and deletes one of them.
    answers['getUser'] = [new Promise((resolve) => (answer = resolve))];
    const reading = lists.fetchUserLists();
    await done(lists.createList('A mistake'));
    // New lists go to the front of the store, so index 0 is the list just created.
    await done(lists.deleteList({ id: shown()![0]! }));
    await done(lists.createList('Friday'));
    // This response knows neither of the new lists. "Friday" must stay in front, and `older` must
    // still be taken over from the response.
    answer!({ lists: { items: [link('old'), link('older')], nextToken: null } });
    await done(reading);
    expect(shown()).toEqual([expect.any(String), 'old', 'older']);
  });

  it('keeps the user’s changes when a stale response with the lists arrives', async () => {
    const [harbour, foxglove] = ['harbour', 'foxglove'].map((id) => ({ id, entityId: id, entity: { id } }));
    const before = { title: 'Friday', city: null, collectionLink: { items: [harbour], nextToken: null } };
    const readLists = async (list: object) => {
      answers['getUser'] = [{ lists: { items: [link('old', list), link('left')], nextToken: null } }];
      await done(lists.fetchUserLists());
      const [first, ...others] = store.getList('userPlacesLists')!.items;
      return { title: first.list!.title, places: placesOf(first.list!).map(({ id }) => id), others: others.length };
    };
    await readLists(before);
    // From here on the user changes the store three ways: a place is added, the title changes and
    // the list `left` is removed. Reading `before` again must undo none of them.
    TestBed.inject(PlacesInListsService).updateListInStore(withPlace(link('old', before).list, foxglove));
    await done(lists.updateUserList({ id: 'old' }, { title: 'Saturday' }));
    await done(lists.deleteList({ id: 'left' }));
    expect(await readLists(before)).toEqual({ title: 'Saturday', places: ['harbour', 'foxglove'], others: 0 });
    // Now `harbour` has gone from the response too. It came from the backend, so it disappears,
    // while `foxglove` stays because the user added it.
    const since = { ...before, collectionLink: { items: [], nextToken: null } };
    expect(await readLists(since)).toEqual({ title: 'Saturday', places: ['foxglove'], others: 0 });
  });

  it('keeps the user’s addition to a description when a stale response arrives', async () => {
    answers['getPlaceCollection'] = [{ description: 'By Mila' }];
    await done(lists.saveDescription('old', (stored) => `${stored}, and Ann`));
    const withOwn = TestBed.inject(OpenLists).of('old').ownChanges.latest();
    // The change was made to "By Mila", so a response with that text is outdated and gets the
    // user's version. "By Ben" matches neither the old nor the new text, so it counts as a later
    // change and wins.
    const shown = ['By Mila', 'By Mila, and Ann', 'By Ben'].map((description) => withOwn({ description })!.description);
    expect(shown).toEqual(['By Mila, and Ann', 'By Mila, and Ann', 'By Ben']);
  });

  it('loads the other lists if a new one is created before they have loaded', async () => {
    store.setList('userPlacesLists', null);
    answers['getUser'] = [{ lists: { items: [link('old')], nextToken: 'more' } }];
    await done(lists.createList('Friday'));
    expect(shown()).toEqual([expect.any(String), 'old']);
    // The token must survive adding the new list, or the remaining pages could not be loaded.
    expect(store.getList('userPlacesLists')!.nextToken).toBe('more');
  });

  // `others` are the members found when the list is read again after the user has left, and
  // `isMarked` tells whether the list then gets the status `DELETED`. That takes a creator who
  // leaves nobody behind: with `userId` "ben", Ann is removed but the list stays unmarked even
  // though `others` is empty.
  it.each([
    { name: 'deletes a list without other members', deletion: undefined, others: [], isDeleted: true, isMarked: true },
    { name: 'deletes a list after a lost response', deletion: lost, others: [], isDeleted: true, isMarked: true },
    { name: 'keeps a list for a friend who has joined', deletion: undefined, others: ['ben'], isDeleted: true },
    { name: 'leaves a list of another user', deletion: undefined, others: [], userId: 'ben', isDeleted: true },
    { name: 'shows a toast if leaving a list fails', deletion: refused, membership: { id: 'ann#old' }, others: [] },
  ])('$name', async ({ deletion, membership = null, others, userId = 'ann', isDeleted = false, isMarked }) => {
    answers['deleteUserWishListLink'] = [deletion];
    // Tells whether the membership still exists after a failed deletion. With `null` it is gone,
    // so the lost response counts as a success; with `ann#old` it is still there and the deletion
    // has failed.
    answers['getUserWishListLink'] = [membership];
    const users = { items: others.map((id) => ({ user: { id } })), nextToken: null };
    answers['getPlaceCollection'] = [{ id: 'old', users }];

    // The caller's copy names only Ann. A friend who has joined since appears only in the fresh
    // response above, so relying on this copy would delete the friend's list.
    const readBefore = { items: [{ user: { id: 'ann' } }], nextToken: null };
    expect(await done(lists.deleteList({ id: 'old', userId, users: readBefore }))).toBe(isDeleted);
    expect(shown()).toEqual(isDeleted ? [] : ['old']);
    expect(inputsOf('updatePlaceCollection')).toEqual(isMarked ? [{ id: 'old', status: 'DELETED' }] : []);
    expect(toasts()).toHaveLength(isDeleted ? 0 : 1);
  });

  // A stored "false" is kept for an influencer's list and turned into `null` for another user's.
  // If the author can't be loaded, the list is still returned, with its value as stored.
  it.each([
    { name: 'by another user', author: { id: 'ben' }, isPublic: null },
    { name: 'by an influencer', author: { id: 'ben', isInfluencer: 'true' }, isPublic: 'false' },
    { name: 'if its author fails to load', author: lost, isPublic: 'false' },
  ])('returns "isPublic" $isPublic for a list marked as not public, $name', async ({ author, isPublic }) => {
    answers['getPlaceCollection'] = [{ id: 'old', userId: 'ben', isPublic: 'false' }];
    answers['getUser'] = [author];
    expect(await done(lists.getListById('old'))).toMatchObject({ id: 'old', isPublic });
  });

  it.each([
    { isPublic: 'true', name: 'makes it private first', isMarked: true, isDeleted: true },
    {
      isPublic: 'true',
      name: 'keeps it if it cannot be made private',
      isMarked: true,
      refusing: 'updatePlaceCollection',
    },
    { isPublic: null, name: 'leaves it unchanged for friends', isDeleted: true },
    { isPublic: null, name: 'keeps it if the current value is unknown', refusing: 'getPlaceCollection' },
  ])(
    'when an influencer leaves a list with "isPublic" $isPublic, $name',
    async ({ isPublic, isMarked, refusing = '', isDeleted = false }) => {
      // For an influencer who created the list, `deleteList` reads the stored `isPublic` even when
      // the caller's copy has none, as here.
      store.setObject('currentUser', { id: 'ann', isInfluencer: 'true' });
      // Ben remains a member, so no update with the status `DELETED` follows to disturb the
      // comparison below.
      const users = { items: [{ user: { id: 'ben' } }], nextToken: null };
      answers['getPlaceCollection'] = [{ id: 'old', isPublic, users }];
      // Has to come after the line above, since it may replace the answer of `getPlaceCollection`.
      answers[refusing] = [refused];
      expect(await done(lists.deleteList({ id: 'old', userId: 'ann' }))).toBe(isDeleted);
      // Compares the order as well: the list becomes private before the membership is deleted. If
      // either reading or changing `isPublic` fails, no deletion is sent.
      expect(sent.filter(([name]) => /^(update|delete)/.test(name))).toEqual([
        ...(isMarked ? [['updatePlaceCollection', { id: 'old', isPublic: 'false' }]] : []),
        ...(isDeleted ? [['deleteUserWishListLink', { id: 'ann#old' }]] : []),
      ]);
    },
  );

  it('deletes a list only after a pending change was saved, and makes it private first', async () => {
    let publish!: () => void;
    const publishing = new Promise<void>((resolve) => (publish = resolve));
    // Occupies the queue of this list with a change that ends only when `publish` is called.
    void TestBed.inject(OpenLists)
      .of('old')
      .inOrder(() => publishing);
    answers['getPlaceCollection'] = [{ id: 'old', isPublic: 'true' }];
    // The caller's "false" is a non-empty string and therefore truthy, so `deleteList` still
    // checks the stored value, which is "true".
    const deleting = done(lists.deleteList({ id: 'old', userId: 'ann', isPublic: 'false' }));
    await vi.runAllTimersAsync();
    // Not even the read of the list may go out yet, since it could return the value from before
    // the pending change.
    expect(sent).toEqual([]);
    publish();
    expect(await deleting).toBe(true);
    // Only the first update matters here: another one may mark the list as deleted, since the
    // response names no other members.
    expect(inputsOf('updatePlaceCollection')[0]).toEqual({ id: 'old', isPublic: 'false' });
  });

  // Joining takes two steps, adding the user to the owners and creating the membership, and a
  // failure of either must leave the store unchanged.
  it.each([
    { name: 'joins the list of a friend', added: '{"statusCode":200}', membership: undefined, hasJoined: true },
    { name: 'does not join if the backend refuses', added: '{"statusCode":404}', membership: undefined },
    { name: 'does not join without a membership', added: '{"statusCode":200}', membership: refused },
  ])('$name', async ({ added, membership, hasJoined = false }) => {
    answers['addUserToEntityListOwners'] = [added];
    answers['createUserWishListLink'] = [membership];
    expect(await done(lists.addUserToListAsOwner('new', 'secret'))).toBe(hasJoined);
    // The arrays must also have the same length, so a refusal with status 404 is not sent again.
    expect(inputsOf('addUserToEntityListOwners')).toMatchObject([{ id: 'new', code: 'secret', userId: 'ann' }]);
    expect(shown()).toEqual(hasJoined ? ['new', 'old'] : ['old']);
    expect(toasts()).toEqual([
      hasJoined ? 'You have been added to this list!' : 'Unable to add you to this list at the moment!',
    ]);
  });

  it('knows whether the user is a member after joining, leaving and rejoining, even from stale responses', async () => {
    answers['addUserToEntityListOwners'] = ['{"statusCode":200}'];
    const members = (...ids: string[]) => ({ items: ids.map((id) => ({ user: { id } })), nextToken: null });
    const isMember = () => {
      // Fetched anew on each call, because `deleteList` replaces `ownChanges` with a new object.
      const withOwn = TestBed.inject(OpenLists).of('new').ownChanges.latest();
      // The first response is outdated after joining, the second after leaving. Both must give the
      // same answer at either time.
      const reads = [members('ben'), members('ben', 'ann')].map((users) => withOwn({ id: 'new', users })!);
      return reads.map((read) => isMemberOf(read, 'ann', store.getList('userPlacesLists')));
    };
    // The second round shows that joining again overrides the earlier departure.
    for (let round = 0; round < 2; round++) {
      await done(lists.addUserToListAsOwner('new'));
      expect(isMember()).toEqual([true, true]);
      await done(lists.deleteList({ id: 'new' }));
      expect(isMember()).toEqual([false, false]);
    }
  });

  it('does not show a new list again after the user has deleted it', async () => {
    await done(lists.createList('A mistake'));
    const [id] = shown() as string[];
    await done(lists.deleteList({ id }));
    // Creating the list recorded a change that turns a missing list into the new one. Deleting
    // discards that record, so `null` stays `null`.
    expect(TestBed.inject(OpenLists).of(id).ownChanges.latest()(null)).toBeNull();
  });
});
