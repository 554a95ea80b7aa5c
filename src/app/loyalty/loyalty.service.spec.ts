/*
 * Runs the real loyalty service and store against a fake GraphQL client. The fake `send` records
 * each request in `sent` and replies from `answers`, so the tests can check which requests went
 * out and in what order. They also compare the returned value, the toasts and the user's list of
 * cards in the store. Each test starts with the same user and two listed cards.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LoyaltyService } from './loyalty.service';

/**
 * As answers, both make the request fail with this message. The service reports the first as
 * `NETWORK` and the second as `ERROR`.
 */
const [lost, refused] = ['Network Error', 'Not allowed'];
/**
 * The subscription of one phone. Its `deviceEndpointArn` equals the `endpointArn` of the push
 * token in the test of renewed notifications, which marks the phone as already subscribed.
 */
const phones = [{ endpointArn: 'news', deviceEndpointArn: 'phone' }];

describe('LoyaltyService', () => {
  const showToast = vi.fn<(message: string) => void>();
  const whileLoading = (_: string, work: () => unknown) => work();
  /** The backend's responses by root field; `lost` and `refused` are error messages. */
  let answers: Record<string, unknown>;
  let sent: [field: string, variables: Record<string, unknown>][];
  let store: StoreService;
  let loyalty: LoyaltyService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    // Tests write into both objects, so each test needs new ones.
    [answers, sent] = [{}, []];
    const send = async (document: string, variables: Record<string, unknown>) => {
      const [, field] = /{\s*(\w+)/.exec(document)!;
      // Recorded before the answer is looked up, so failed requests count as well.
      sent.push([field, variables]);
      const answer = answers[field];
      if (answer === lost || answer === refused) throw { errors: [{ message: answer }] };
      return { data: { [field]: answer } };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: FeedbackService, useValue: { showToast, whileLoading } },
      ],
    });
    store = TestBed.inject(StoreService);
    loyalty = TestBed.inject(LoyaltyService);
    store.setObject('currentUser', { id: 'ann' });
    // The points show that an update keeps a card's other fields, and the second card shows that a
    // removal takes only the right one.
    store.setList('userLoyalty', { items: [{ id: '1', totalPoints: 5 }, { id: '2' }], nextToken: null });
  });

  const said = () => showToast.mock.calls.map(([message]) => message);

  it('loads a card with its rewards, sorted tiers and the venues that give points', async () => {
    const venue = (id: string, fidelConfig?: object) => ({ id, fidelConfig });
    // Only the first venue has both a location id and the status `ACTIVE`. The others each lack at
    // least one of these, so they must be filtered out.
    const items = [
      venue('gives points', { locationId: '1', status: 'ACTIVE' }),
      venue('no longer', { locationId: '2', status: 'INACTIVE' }),
      venue('not yet', { status: 'ACTIVE' }),
      venue('never'),
    ];
    // Out of order on purpose: sorted by points, they become 0, 100, 500. Of the three benefits,
    // the empty and the blank one must go.
    const tiers = [
      { pointsRequired: 500 },
      { pointsRequired: 0 },
      { pointsRequired: 100, benefits: ['', 'Cake', ' '] },
    ];
    const offers = {
      items: [
        { id: 'song', type: 'REWARD' },
        { id: 'lunch', type: 'OFFER' },
      ],
    };
    // Negative points must come back as 0.
    answers.getLoyaltyCard = {
      ...{ totalPoints: -5, totalSpendablePoints: -5, pendingPoints: -5 },
      publisher: { config: { loyaltyConfig: { tiers } }, entities: { items }, offers },
    };
    // `toMatchObject` ignores additional fields, but arrays must have the same length. So a venue
    // or reward that should have been filtered out fails the test.
    expect(await loyalty.fetchLoyaltyCard('1')).toMatchObject({
      ...{ totalPoints: 0, totalSpendablePoints: 0, pendingPoints: 0 },
      publisher: {
        config: { loyaltyConfig: { tiers: [tiers[1], { ...tiers[2], benefits: ['Cake'] }, tiers[0]] } },
        entities: { items: [{ id: 'gives points' }] },
      },
      rewards: { items: [{ id: 'song' }] },
    });
  });

  // The results differ in meaning: null for a card that never existed, undefined for one that
  // can't be used any more, and an error type if the request failed.
  it.each([
    { what: 'the user has never had', answer: null, found: null },
    { what: 'was removed', answer: { id: '1', status: 'INACTIVE', publisher: {} }, found: undefined },
    { what: 'belongs to a deleted business', answer: { id: '1', publisher: null }, found: undefined },
    { what: 'is refused', answer: refused, found: 'ERROR' },
    { what: 'can’t be loaded offline', answer: lost, found: 'NETWORK' },
  ])('returns $found for a card that $what', async ({ answer, found }) => {
    answers.getLoyaltyCard = answer;
    expect(await loyalty.fetchLoyaltyCard('1')).toBe(found);
  });

  it('searches the user’s own active cards by the name of the business', async () => {
    // The second card has no publisher, so it must be left out although the backend has found it.
    answers.searchLoyaltyCards = { items: [{ id: '1', publisher: {} }, { id: 'business gone' }] };
    const before = store.getList('userLoyalty');
    expect(await loyalty.searchForLoyaltyCard('bar')).toEqual([{ id: '1', publisher: {} }]);
    // The star makes the search match beginnings of words, and the backend itself leaves out
    // removed cards and those of other users.
    const filter = { businessTitle: { match: 'bar*' }, userId: { eq: 'ann' }, status: { ne: 'INACTIVE' } };
    expect(sent).toEqual([['searchLoyaltyCards', { filter, limit: 15 }]]);
    // A search must not replace the user's list with its results.
    expect(store.getList('userLoyalty')).toEqual(before);
  });

  // The successful response is JSON within JSON: the outer text holds the status code, and its
  // `body` is again a text with the subscriptions. A refusal shows the backend's reason, while a
  // lost response shows no toast here.
  it.each<{ name: string; answer: unknown; result: object | null; says?: string }>([
    {
      name: 'successful',
      answer: JSON.stringify({ statusCode: 200, body: JSON.stringify(phones) }),
      result: { notificationsEnabled: true, pushSubscriptions: phones },
    },
    { name: 'refused', answer: '{"statusCode":400,"body":"No."}', result: null, says: 'No.' },
    { name: 'response lost', answer: lost, result: null },
  ])(
    'updates the card in the list only after switching its notifications has worked: $name',
    async ({ answer, result, says }) => {
      answers.toggleLoyaltyCardSNS = answer;
      const card = { id: '1', publisherId: 'garden', pushSubscriptions: [] };
      expect(await loyalty.toggleNotifications(true, card)).toEqual(result);
      expect(said()).toEqual(says ? [says] : []);
      // The input travels as JSON text, so it is parsed before the comparison. The tokens are
      // empty because this user has no phone registered.
      expect(JSON.parse(sent[0][1].input as string)).toEqual({
        ...{ id: '1', publisherId: 'garden', userId: 'ann', pushTokens: [], pushSubscriptions: [] },
        ...{ active: true, updateCheck: false, env: 'dev' },
      });
      const [listed] = store.getList('userLoyalty')!.items;
      // Spreading null adds nothing, so after a failure the card must be exactly as before.
      expect(listed).toEqual({ id: '1', totalPoints: 5, ...result });
    },
  );

  // `cards` is what the backend lists, or the message with which listing fails. `calls` counts the
  // requests to switch notifications, and `isDone` is false only if the renewal should be tried
  // again.
  it.each([
    { name: 'keeps the setting of another phone', cards: [{ id: '1' }], isDone: true },
    {
      name: 'skips cards that have the phone already',
      cards: [{ id: '1', pushSubscriptions: phones }],
      calls: 0,
      isDone: true,
    },
    { name: 'needs no retry if the backend refuses', cards: refused, calls: 0, isDone: true },
    { name: 'needs a retry if the response is lost', cards: lost, calls: 0, isDone: false },
  ])('when it subscribes a new phone to all cards, $name', async ({ cards, calls = 1, isDone }) => {
    store.setObject('currentUser', { id: 'ann', pushTokens: [{ endpointArn: 'phone' }] });
    // Gives each card switched-on notifications, and passes an error message through unchanged.
    const items = typeof cards === 'string' ? cards : cards.map((card) => ({ ...card, notificationsEnabled: true }));
    answers.listUserLoyaltyCards = typeof items === 'string' ? items : { items };
    answers.toggleLoyaltyCardSNS = '{"statusCode":200,"body":"[]"}';
    expect(await loyalty.renewNotifications()).toBe(isDone);
    // One request lists the cards, and one more follows for each card that lacks this phone.
    expect(sent.length).toBe(1 + calls);
    // The listed card never had this field, so the renewal must not have written its results to
    // the store's list.
    expect(store.getList('userLoyalty')!.items[0].notificationsEnabled).toBeUndefined();
    expect(said()).toEqual([]);
  });

  const [switchOff, remove, read] = ['toggleLoyaltyCardSNS', 'updateLoyaltyCard', 'getLoyaltyCard'];

  // `calls` gives the expected requests in order. If the removal itself fails, the service reads
  // the card again: a status of `INACTIVE` shows that it worked after all. A row with `says`
  // expects the removal to fail.
  it.each<{ name: string; card?: LoyaltyCard; answers?: object; calls?: string[]; says?: string }>([
    { name: 'from the list' },
    { name: 'after turning its notifications off', card: { notificationsEnabled: true }, calls: [switchOff, remove] },
    {
      name: 'even if the notifications stay on',
      card: { notificationsEnabled: true },
      answers: { [switchOff]: '{"statusCode":500,"body":"Unknown phone"}' },
      calls: [switchOff, remove],
    },
    {
      name: 'even if the response is lost',
      answers: { [remove]: lost, [read]: { id: '1', status: 'INACTIVE', publisher: {} } },
      calls: [remove, read],
    },
    {
      name: 'unless the backend refuses',
      answers: { [remove]: refused, [read]: { id: '1', publisher: {} } },
      calls: [remove, read],
      says: 'Unable to remove this loyalty card at this moment.',
    },
  ])('removes a card $name', async ({ card, answers: given = {}, calls = [remove], says }) => {
    // The row's own answers come last, so they replace the successful defaults.
    answers = { [switchOff]: '{"statusCode":200,"body":"[]"}', [remove]: {}, ...given };
    expect(await loyalty.deleteLoyaltyCard({ id: '1', ...card })).toBe(!says);
    expect(sent.map(([field]) => field)).toEqual(calls);
    // A removal only sets the card's status; the test expects no request that deletes the record.
    expect(sent).toContainEqual([remove, { input: { id: '1', status: 'INACTIVE' } }]);
    // The card leaves the list only if its removal has worked. The second card stays in either
    // case.
    expect(store.getList('userLoyalty')!.items.map(({ id }) => id)).toEqual(says ? ['1', '2'] : ['2']);
    expect(said()).toEqual(says ? [says] : []);
  });
});
