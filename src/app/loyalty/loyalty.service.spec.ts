import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LoyaltyService } from './loyalty.service';

const [lost, refused] = ['Network Error', 'Not allowed'];
const phones = [{ endpointArn: 'news', deviceEndpointArn: 'phone' }];

describe('loyalty cards', () => {
  const showToast = vi.fn<(message: string) => void>();
  const whileLoading = (_: string, work: () => unknown) => work();
  /** The backend's answers by root field; a text that isn't JSON is the message of a failure. */
  let answers: Record<string, unknown>;
  let sent: [field: string, variables: Record<string, unknown>][];
  let store: StoreService;
  let loyalty: LoyaltyService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    [answers, sent] = [{}, []];
    const send = async (document: string, variables: Record<string, unknown>) => {
      const [, field] = /{\s*(\w+)/.exec(document)!;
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
    store.setList('userLoyalty', { items: [{ id: '1', totalPoints: 5 }, { id: '2' }], nextToken: null });
  });

  const said = () => showToast.mock.calls.map(([message]) => message);

  it('come with what they can do, in order', async () => {
    const venue = (id: string, fidelConfig?: object) => ({ id, fidelConfig });
    const items = [
      venue('gives points', { locationId: '1', status: 'ACTIVE' }),
      venue('no longer', { locationId: '2', status: 'INACTIVE' }),
      venue('not yet', { status: 'ACTIVE' }),
      venue('never'),
    ];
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
    answers.getLoyaltyCard = {
      ...{ totalPoints: -5, totalSpendablePoints: -5, pendingPoints: -5 },
      publisher: { config: { loyaltyConfig: { tiers } }, entities: { items }, offers },
    };
    expect(await loyalty.fetchLoyaltyCard('1')).toMatchObject({
      ...{ totalPoints: 0, totalSpendablePoints: 0, pendingPoints: 0 },
      publisher: {
        config: { loyaltyConfig: { tiers: [tiers[1], { ...tiers[2], benefits: ['Cake'] }, tiers[0]] } },
        entities: { items: [{ id: 'gives points' }] },
      },
      rewards: { items: [{ id: 'song' }] },
    });
  });

  it.each([
    { what: 'doesn’t exist', answer: null, found: null },
    { what: 'was removed', answer: { id: '1', status: 'INACTIVE', publisher: {} }, found: null },
    { what: 'has lost its business', answer: { id: '1', publisher: null }, found: null },
    { what: 'is refused', answer: refused, found: 'ERROR' },
    { what: 'can’t be reached', answer: lost, found: 'NETWORK' },
  ])('show nothing of one that $what', async ({ answer, found }) => {
    answers.getLoyaltyCard = answer;
    expect(await loyalty.fetchLoyaltyCard('1')).toBe(found);
  });

  it('are found by the name of their business, but not those of others or removed ones', async () => {
    answers.searchLoyaltyCards = { items: [{ id: '1', publisher: {} }, { id: 'business gone' }] };
    const before = store.getList('userLoyalty');
    expect(await loyalty.searchForLoyaltyCard('bar')).toEqual([{ id: '1', publisher: {} }]);
    const filter = { businessTitle: { match: 'bar*' }, userId: { eq: 'ann' }, status: { ne: 'INACTIVE' } };
    expect(sent).toEqual([['searchLoyaltyCards', { filter, limit: 15 }]]);
    expect(store.getList('userLoyalty')).toEqual(before);
  });

  it.each<{ name: string; answer: unknown; result: object | null; says?: string }>([
    {
      name: 'done',
      answer: JSON.stringify({ statusCode: 200, body: JSON.stringify(phones) }),
      result: { notificationsEnabled: true, pushSubscriptions: phones },
    },
    { name: 'refused', answer: '{"statusCode":400,"body":"No."}', result: null, says: 'No.' },
    { name: 'lost', answer: lost, result: null },
  ])('change in the list once their notifications are switched: $name', async ({ answer, result, says }) => {
    answers.toggleLoyaltyCardSNS = answer;
    const card = { id: '1', publisherId: 'garden', pushSubscriptions: [] };
    expect(await loyalty.toggleNotifications(true, card)).toEqual(result);
    expect(said()).toEqual(says ? [says] : []);
    expect(JSON.parse(sent[0][1].input as string)).toEqual({
      ...{ id: '1', publisherId: 'garden', userId: 'ann', pushTokens: [], pushSubscriptions: [] },
      ...{ active: true, updateCheck: false, env: 'dev' },
    });
    const [listed] = store.getList('userLoyalty')!.items;
    expect(listed).toEqual({ id: '1', totalPoints: 5, ...result });
  });

  it.each([
    { name: 'and leave the switch as another phone has put it', cards: [{ id: '1' }], isDone: true },
    { name: 'only where that is needed', cards: [{ id: '1', pushSubscriptions: phones }], calls: 0, isDone: true },
    { name: 'and are done when that is refused', cards: refused, calls: 0, isDone: true },
    { name: 'and are not done when that gets lost', cards: lost, calls: 0, isDone: false },
  ])('send their news to a new phone, $name', async ({ cards, calls = 1, isDone }) => {
    store.setObject('currentUser', { id: 'ann', pushTokens: [{ endpointArn: 'phone' }] });
    const items = typeof cards === 'string' ? cards : cards.map((card) => ({ ...card, notificationsEnabled: true }));
    answers.listUserLoyaltyCards = typeof items === 'string' ? items : { items };
    answers.toggleLoyaltyCardSNS = '{"statusCode":200,"body":"[]"}';
    expect(await loyalty.renewNotifications()).toBe(isDone);
    expect(sent.length).toBe(1 + calls);
    expect(store.getList('userLoyalty')!.items[0].notificationsEnabled).toBeUndefined();
    expect(said()).toEqual([]);
  });

  const [switchOff, remove, read] = ['toggleLoyaltyCardSNS', 'updateLoyaltyCard', 'getLoyaltyCard'];

  it.each<{ name: string; card?: LoyaltyCard; answers?: object; calls?: string[]; says?: string }>([
    { name: 'at once' },
    { name: 'after their notifications', card: { notificationsEnabled: true }, calls: [switchOff, remove] },
    {
      name: 'also when those can’t be switched off',
      card: { notificationsEnabled: true },
      answers: { [switchOff]: '{"statusCode":500,"body":"Unknown phone"}' },
      calls: [switchOff, remove],
    },
    {
      name: 'also when only the answer got lost',
      answers: { [remove]: lost, [read]: { id: '1', status: 'INACTIVE', publisher: {} } },
      calls: [remove, read],
    },
    {
      name: 'unless that is refused',
      answers: { [remove]: refused, [read]: { id: '1', publisher: {} } },
      calls: [remove, read],
      says: 'Unable to remove this loyalty card at this moment.',
    },
  ])('go $name', async ({ card, answers: given = {}, calls = [remove], says }) => {
    answers = { [switchOff]: '{"statusCode":200,"body":"[]"}', [remove]: {}, ...given };
    expect(await loyalty.deleteLoyaltyCard({ id: '1', ...card })).toBe(!says);
    expect(sent.map(([field]) => field)).toEqual(calls);
    expect(sent).toContainEqual([remove, { input: { id: '1', status: 'INACTIVE' } }]);
    expect(store.getList('userLoyalty')!.items.map(({ id }) => id)).toEqual(says ? ['1', '2'] : ['2']);
    expect(said()).toEqual(says ? [says] : []);
  });
});
