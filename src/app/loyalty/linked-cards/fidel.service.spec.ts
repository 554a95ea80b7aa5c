/*
 * Runs the real service and store against a fake GraphQL client, in fake time. A test puts the
 * backend's responses into `answers` before it calls the service, and the fake `send` looks them
 * up by the root field of each request. The outcome is then read from the store, the toasts and
 * the navigation calls. Much of the service's work goes on after its methods return, so tests must
 * advance the timers before they check the result.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { GraphqlClient } from 'app/api/graphql-client';
import type { LinkedCard } from 'app/api/models/user';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { FidelService } from './fidel.service';

/**
 * Neither card has a `created` date, so the service doesn't treat them as new. Tests that need a
 * recently linked card add a date.
 */
const visa: LinkedCard = { id: 'visa', scheme: 'visa', lastNumbers: '4242' };
const amex: LinkedCard = { id: 'amex', scheme: 'amex', lastNumbers: '1005' };

describe('FidelService', () => {
  const showToast = vi.fn<(message: string, options?: { header?: string; duration?: number }) => void>();
  const navigateForward = vi.fn<(route: string) => void>();
  const navigateRoot = vi.fn<(route: string) => void>();
  /** The backend's responses by root field. */
  let answers: Record<string, unknown>;
  let store: StoreService;
  let service: FidelService;

  beforeEach(() => {
    vi.resetAllMocks();
    // Fake time lets the tests jump over the five seconds before the second toast and over slow
    // responses.
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    const send = async (document: string) => {
      // Takes the first word after an opening brace that a word follows, so a document like `query
      // Q { getUser }` gives `getUser`.
      const [, field] = /{\s*(\w+)/.exec(document)!;
      // Because of `await`, an answer can also be a promise, which a test uses for a late
      // response.
      const answer = await answers[field];
      // An `Error` as an answer makes the request fail with a list of errors, instead of returning
      // data.
      if (answer instanceof Error) throw { errors: [answer] };
      return { data: { [field]: answer } };
    };
    // Must return the result of the work, because `removeCard` learns from it whether the removal
    // failed.
    const whileLoading = (_: string, work: () => unknown) => work();
    TestBed.configureTestingModule({
      providers: [
        { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
        { provide: FeedbackService, useValue: { showToast, whileLoading } },
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: NavController, useValue: { navigateForward, navigateRoot } },
      ],
    });
    store = TestBed.inject(StoreService);
    // The service waits for this user before it requests the cards, and copies the cards into the
    // user's record.
    store.setObject('currentUser', { id: 'ann' });
    service = TestBed.inject(FidelService);
  });

  afterEach(() => {
    vi.useRealTimers();
    // The service reads `location.pathname` to decide where to go, so a path set by one test
    // mustn't reach the next.
    history.replaceState(null, '', '/');
  });

  const known = () => store.getObject('user-linked-cards');
  // This message makes the service treat the request as a network failure. Another message, such
  // as "Broken", counts as an ordinary error.
  const lost = new Error('Network Error');

  it.each<{ name: string; before: LinkedCard[] | null; record?: LinkedCard[] | Error; after: LinkedCard[] | null }>([
    { name: 'adds the first card', before: [], after: [visa] },
    { name: 'adds another card', before: [amex], after: [amex, visa] },
    {
      name: 'replaces a card that was linked before',
      before: [{ ...visa, expDate: '2020' }, amex],
      after: [amex, visa],
    },
    { name: 'loads the other cards before it adds one', before: null, record: [amex], after: [amex, visa] },
    { name: 'adds nothing if the others fail to load', before: null, record: lost, after: null },
  ])('$name', async ({ before, record, after }) => {
    // Null means that the cards aren't loaded yet, so the service has to request them before it
    // can add one. An empty list counts as loaded.
    store.setObject('user-linked-cards', before);
    answers = { getUser: record instanceof Error ? record : { linkedCards: record } };
    service.onCardSuccess(visa);
    // `onCardSuccess` doesn't wait until the card is added, so let the pending work finish first.
    await vi.runAllTimersAsync();
    expect(known()).toEqual(after);
    if (after) expect(store.getObject('currentUser')!.linkedCards).toEqual(after);
  });

  it.each<{ on: string; root?: string; forward?: string }>([
    { on: '/create-user/add-card', root: 'tabs/tabs/discover' },
    { on: '/link-card', forward: 'user-linked-cards' },
    { on: '/tabs/tabs/account/user-linked-card' },
  ])('opens the right page after a card was linked on $on', ({ on, root, forward }) => {
    history.replaceState(null, '', on);
    service.onCardSuccess(visa);
    // Without a call, `lastCall` is undefined. So a row without `root` or `forward` also checks
    // that this kind of navigation doesn't happen, as on the page of linked cards itself.
    expect(navigateRoot.mock.lastCall?.[0]).toBe(root);
    expect(navigateForward.mock.lastCall?.[0]).toBe(forward);
  });

  it.each([
    { card: visa, headers: ['Card Linked'] },
    { card: amex, headers: ['Card Linked', 'Card Processing'] },
  ])('shows the toasts $headers after linking a card: $card.scheme', async ({ card, headers }) => {
    service.onCardSuccess(card);
    // The second toast is due after 5,000 ms, so one millisecond earlier only the first may have
    // appeared, even for the Amex card.
    await vi.advanceTimersByTimeAsync(4999);
    expect(showToast).toHaveBeenCalledTimes(1);
    await vi.runAllTimersAsync();
    expect(showToast.mock.calls.map(([, options]) => options?.header)).toEqual(headers);
  });

  it('finds a linked card even if the response was lost', async () => {
    store.setObject('user-linked-cards', []);
    answers = { getUser: { linkedCards: [visa] } };
    // The error makes the service load the cards again, which reveals that the card was linked
    // after all.
    service.onCardError({ message: 'No connection' });
    await vi.runAllTimersAsync();
    expect(known()).toEqual([visa]);
  });

  it('keeps a card that was linked while the cards were loading', async () => {
    store.setObject('user-linked-cards', [amex]);
    answers = { getUser: { linkedCards: [amex] } };
    const reading = service.readAfresh();
    // Replaces the list in the store while the request is under way. `readAfresh` then finds
    // another list than at its start and drops the response, which lacks the Visa card.
    service.onCardSuccess(visa);
    await reading;
    expect(known()).toEqual([amex, visa]);
  });

  it('keeps a new card that the backend doesn’t list yet, and removes one unlinked on another phone', async () => {
    const created = new Date().toISOString();
    // The old date matters: a card missing from the response stays only if it was linked in the
    // last five minutes. So this one goes, and the Visa card stays.
    store.setObject('user-linked-cards', [{ ...amex, created: '2023-03-15T10:00:00Z' }]);
    answers = { getUser: { linkedCards: [] } };
    service.onCardSuccess({ ...visa, created });
    await service.readAfresh();
    expect(known()).toEqual([{ ...visa, created }]);
  });

  const removed = 'This card was successfully removed!';
  const unanswered = 'No answer yet. If it has worked, it leaves your list.';

  // `answer` is the response to the unlinking, and `record` holds the cards that the backend lists
  // afterwards. Without a `record`, loading the cards fails too, so the outcome stays unknown.
  it.each<{ name: string; answer: unknown; record?: LinkedCard[]; says: string; isGone: boolean }>([
    { name: 'unlinks a card', answer: '{"statusCode":200}', says: removed, isGone: true },
    {
      name: 'shows why the backend refuses to unlink',
      answer: { statusCode: 400, body: 'Not now' },
      record: [visa, amex],
      says: 'Not now',
      isGone: false,
    },
    {
      name: 'shows an error if unlinking a card fails',
      answer: new Error('Broken'),
      record: [visa, amex],
      says: 'An unknown error occurred',
      isGone: false,
    },
    { name: 'unlinks a card after a lost response', answer: lost, record: [amex], says: removed, isGone: true },
    {
      name: 'removes a card that was already unlinked',
      answer: { statusCode: 404, body: 'Not linked' },
      record: [amex],
      says: removed,
      isGone: true,
    },
    { name: 'tells the user if the outcome is unknown', answer: lost, says: unanswered, isGone: false },
  ])('$name', async ({ answer, record, says, isGone }) => {
    store.setObject('user-linked-cards', [visa, amex]);
    answers = { fidelRemoveUserCard: answer, getUser: record ? { linkedCards: record } : lost };
    expect(await service.removeCard(visa)).toBe(isGone);
    expect(showToast.mock.calls.map(([message]) => message)).toEqual([says]);
    expect(known()).toEqual(isGone ? [amex] : [visa, amex]);
    // The test fills only the store's list, so the cards in the user's record must have been
    // written by the service.
    if (isGone) expect(store.getObject('currentUser')!.linkedCards).toEqual([amex]);
  });

  it.each([
    { name: 'the backend refuses', answer: { statusCode: 400, body: 'Not now' }, says: 'Not now' },
    { name: 'the response is lost', answer: lost, says: unanswered },
  ])('keeps a new card that the backend doesn’t list yet if $name', async ({ answer, says }) => {
    // With an old card, its absence from the backend's list would prove the unlinking. For a card
    // linked just now it proves nothing, so the service must not report success.
    const card = { ...visa, created: new Date().toISOString() };
    store.setObject('user-linked-cards', [card, amex]);
    answers = { fidelRemoveUserCard: answer, getUser: { linkedCards: [amex] } };
    expect(await service.removeCard(card)).toBe(false);
    await vi.advanceTimersByTimeAsync(10_000); // the longest time in which the app checks for a late removal
    expect(showToast.mock.calls.map(([message]) => message)).toEqual([says]);
    expect(known()).toEqual([card, amex]);
  });

  it('keeps a card that was linked again before the late response to its unlinking', async () => {
    const linkedAgain = { ...visa, created: '2026-05-15T20:40:00Z' };
    store.setObject('user-linked-cards', [visa, amex]);
    // The response arrives after 20 seconds, when `removeCard` has already resolved to false.
    answers = { fidelRemoveUserCard: new Promise((resolve) => setTimeout(() => resolve({ statusCode: 200 }), 20_000)) };
    const removing = service.removeCard(visa);
    await vi.advanceTimersByTimeAsync(15_000);
    expect(await removing).toBe(false);
    // Has the same id as the unlinked card but another date. The late removal compares both, so it
    // finds no match and leaves this card in the list.
    service.onCardSuccess(linkedAgain);
    await vi.runAllTimersAsync();
    expect(known()).toEqual([amex, linkedAgain]);
  });
});
