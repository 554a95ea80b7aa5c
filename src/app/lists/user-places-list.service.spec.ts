import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { placesOf, withPlace } from './own-list';
import { PlacesInListsService } from './places-in-lists.service';
import { OpenLists } from './saved-places/open-lists.service';
import { UserPlacesListService } from './user-places-list.service';

const lost = 'Network Error';
const refused = 'Not allowed';
const bar = { id: 'bar', title: 'The Blue Room', city: 'Cape Town' };
const link = (listId: string, list = {}) => ({ id: `ann#${listId}`, listId, list: { id: listId, ...list } });

describe('lists of the user', () => {
  const showToast = vi.fn<(message: string) => void>();
  const addCountToItem = vi.fn();
  /** The answers by root field: the next one first, and the last one for all that follow. A text is a failure. */
  let answers: Record<string, unknown[]>;
  let sent: [field: string, input: Record<string, unknown>][];
  let store: StoreService;
  let lists: UserPlacesListService;

  const toasts = () => showToast.mock.calls.map(([message]) => message);
  const inputsOf = (field: string) => sent.flatMap(([name, input]) => (name === field ? [input] : []));
  const shown = () => store.getList('userPlacesLists')?.items.map(({ listId }) => listId);

  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    [answers, sent] = [{ userPlaceListByUsername: [{ items: [] }] }, []];
    const send = async (document: string, variables: { input?: Record<string, unknown> }) => {
      const [, field] = /{\s*(\w+)/.exec(document)!;
      sent.push([field, variables.input ?? variables]);
      const left = answers[field] ?? [];
      const answer = await (left.length > 1 ? left.shift() : left[0]);
      if (typeof answer === 'string' && !answer.startsWith('{')) throw { errors: [{ message: answer }] };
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

  async function done<T>(work: Promise<T>): Promise<T> {
    await vi.runAllTimersAsync();
    return work;
  }

  it('makes one list, however often it takes', async () => {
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

    // Its page may ask for it before the backend can tell of it.
    const withOwn = TestBed.inject(OpenLists).of(ids[0]).ownChanges.latest();
    for (const read of [null, { id: ids[0], collectionLink: { items: [], nextToken: null } }]) {
      expect(withOwn(read)!.collectionLink!.items.map(({ entityId }) => entityId)).toEqual(['bar']);
    }
  });

  it('shows what was made and deleted since when the lists come that were asked for before', async () => {
    let answer: (user: object) => void;
    answers['getUser'] = [new Promise((resolve) => (answer = resolve))];
    const reading = lists.fetchUserLists();
    await done(lists.createList('A mistake'));
    await done(lists.deleteList({ id: shown()![0]! }));
    await done(lists.createList('Friday'));
    answer!({ lists: { items: [link('old'), link('older')], nextToken: null } });
    await done(reading);
    expect(shown()).toEqual([expect.any(String), 'old', 'older']);
  });

  it('shows the lists as the user has left them, though they are read as they were before', async () => {
    const [harbour, foxglove] = ['harbour', 'foxglove'].map((id) => ({ id, entityId: id, entity: { id } }));
    const before = { title: 'Friday', city: null, collectionLink: { items: [harbour], nextToken: null } };
    const readLists = async (list: object) => {
      answers['getUser'] = [{ lists: { items: [link('old', list), link('left')], nextToken: null } }];
      await done(lists.fetchUserLists());
      const [first, ...others] = store.getList('userPlacesLists')!.items;
      return { title: first.list!.title, places: placesOf(first.list!).map(({ id }) => id), others: others.length };
    };
    await readLists(before);
    TestBed.inject(PlacesInListsService).updateListInStore(withPlace(link('old', before).list, foxglove));
    await done(lists.updateUserList({ id: 'old' }, { title: 'Saturday' }));
    await done(lists.deleteList({ id: 'left' }));
    expect(await readLists(before)).toEqual({ title: 'Saturday', places: ['harbour', 'foxglove'], others: 0 });
    const since = { ...before, collectionLink: { items: [], nextToken: null } };
    expect(await readLists(since)).toEqual({ title: 'Saturday', places: ['foxglove'], others: 0 });
  });

  it('keeps what the user has added to a description on view, though it is read as a friend had left it', async () => {
    answers['getPlaceCollection'] = [{ description: 'By Mila' }];
    await done(lists.saveDescription('old', (stored) => `${stored}, and Ann`));
    const withOwn = TestBed.inject(OpenLists).of('old').ownChanges.latest();
    const shown = ['By Mila', 'By Mila, and Ann', 'By Ben'].map((description) => withOwn({ description })!.description);
    expect(shown).toEqual(['By Mila, and Ann', 'By Mila, and Ann', 'By Ben']);
  });

  it("doesn't take a new list for the only one while the others are unread", async () => {
    store.setList('userPlacesLists', null);
    answers['getUser'] = [{ lists: { items: [link('old')], nextToken: 'more' } }];
    await done(lists.createList('Friday'));
    expect(shown()).toEqual([expect.any(String), 'old']);
    expect(store.getList('userPlacesLists')!.nextToken).toBe('more');
  });

  it.each([
    { name: 'is left', deletion: undefined, others: [], isDeleted: true, isMarked: true },
    { name: 'is left when only the answer got lost', deletion: lost, others: [], isDeleted: true, isMarked: true },
    { name: 'stays for a friend who has joined since', deletion: undefined, others: ['ben'], isDeleted: true },
    { name: 'stays when it belongs to somebody else', deletion: undefined, others: [], userId: 'ben', isDeleted: true },
    { name: "stays when it can't be left", deletion: refused, membership: { id: 'ann#old' }, others: [] },
  ])('a list $name', async ({ deletion, membership = null, others, userId = 'ann', isDeleted = false, isMarked }) => {
    answers['deleteUserWishListLink'] = [deletion];
    answers['getUserWishListLink'] = [membership];
    const users = { items: others.map((id) => ({ user: { id } })), nextToken: null };
    answers['getPlaceCollection'] = [{ id: 'old', users }];

    const readBefore = { items: [{ user: { id: 'ann' } }], nextToken: null };
    expect(await done(lists.deleteList({ id: 'old', userId, users: readBefore }))).toBe(isDeleted);
    expect(shown()).toEqual(isDeleted ? [] : ['old']);
    expect(inputsOf('updatePlaceCollection')).toEqual(isMarked ? [{ id: 'old', status: 'DELETED' }] : []);
    expect(toasts()).toHaveLength(isDeleted ? 0 : 1);
  });

  it.each([
    { author: { id: 'ben' }, isPublic: null },
    { author: { id: 'ben', isInfluencer: 'true' }, isPublic: 'false' },
    { author: lost, isPublic: 'false' },
  ])(
    'a list that is said not to be public, by $author, has $isPublic for its members',
    async ({ author, isPublic }) => {
      answers['getPlaceCollection'] = [{ id: 'old', userId: 'ben', isPublic: 'false' }];
      answers['getUser'] = [author];
      expect(await done(lists.getListById('old'))).toMatchObject({ id: 'old', isPublic });
    },
  );

  it.each([
    { isPublic: 'true', name: 'goes out of public first', isMarked: true, isDeleted: true },
    { isPublic: 'true', name: 'is not left while it is public', isMarked: true, refusing: 'updatePlaceCollection' },
    { isPublic: null, name: 'stays as it is for friends', isDeleted: true },
    { isPublic: null, name: 'is not left while it may be public', refusing: 'getPlaceCollection' },
  ])(
    'of an influencer, a list whose "isPublic" is $isPublic $name',
    async ({ isPublic, isMarked, refusing = '', isDeleted = false }) => {
      store.setObject('currentUser', { id: 'ann', isInfluencer: 'true' });
      const users = { items: [{ user: { id: 'ben' } }], nextToken: null };
      answers['getPlaceCollection'] = [{ id: 'old', isPublic, users }];
      answers[refusing] = [refused];
      expect(await done(lists.deleteList({ id: 'old', userId: 'ann' }))).toBe(isDeleted);
      expect(sent.filter(([name]) => /^(update|delete)/.test(name))).toEqual([
        ...(isMarked ? [['updatePlaceCollection', { id: 'old', isPublic: 'false' }]] : []),
        ...(isDeleted ? [['deleteUserWishListLink', { id: 'ann#old' }]] : []),
      ]);
    },
  );

  it('a list is deleted only when a change under way has been saved, and is private then', async () => {
    let publish!: () => void;
    const publishing = new Promise<void>((resolve) => (publish = resolve));
    void TestBed.inject(OpenLists)
      .of('old')
      .inOrder(() => publishing);
    answers['getPlaceCollection'] = [{ id: 'old', isPublic: 'true' }];
    const deleting = done(lists.deleteList({ id: 'old', userId: 'ann', isPublic: 'false' }));
    await vi.runAllTimersAsync();
    expect(sent).toEqual([]);
    publish();
    expect(await deleting).toBe(true);
    expect(inputsOf('updatePlaceCollection')[0]).toEqual({ id: 'old', isPublic: 'false' });
  });

  it.each([
    { name: 'joined', added: '{"statusCode":200}', membership: undefined, hasJoined: true },
    { name: 'not joined when the backend refuses', added: '{"statusCode":404}', membership: undefined },
    { name: 'not joined without a membership', added: '{"statusCode":200}', membership: refused },
  ])('the list of a friend is $name', async ({ added, membership, hasJoined = false }) => {
    answers['addUserToEntityListOwners'] = [added];
    answers['createUserWishListLink'] = [membership];
    expect(await done(lists.addUserToListAsOwner('new', 'secret'))).toBe(hasJoined);
    expect(inputsOf('addUserToEntityListOwners')).toMatchObject([{ id: 'new', code: 'secret', userId: 'ann' }]);
    expect(shown()).toEqual(hasJoined ? ['new', 'old'] : ['old']);
    expect(toasts()).toEqual([
      hasJoined ? 'You have been added to this list!' : 'Unable to add you to this list at the moment!',
    ]);
  });
});
