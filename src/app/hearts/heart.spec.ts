/*
 * Tests the heart's state through the real `Heart`, `FollowService` and `StoreService`, while the
 * GraphQL client, the user dialogs and `SubscriptionService` are mocks. A test usually sets the
 * session and the mocked answers, calls `read`, `offer` or `toggleFavorite`, and then compares
 * `followId` with the requests made. Much of it is about timing: reads, taps and the sign-in
 * overlap, and the heart must end with the right value in each order.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { TapticService } from 'app/core/taptic.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhoneService } from 'app/core/utils/phone.service';
import { UsageService } from 'app/core/utils/usage.service';
import { of } from 'rxjs';
import { Heart } from './heart';
import { SubscriptionService } from './subscription.service';

/**
 * With the user 'ann', this venue's follow has the id 'annEblue': user id, first letter of the
 * type, venue id. The promoter below gives 'annPlights'.
 */
const venue = { id: 'blue', publisherId: 'owner', city: 'Cape Town' };
const promoter = { id: 'lights', businessName: 'Harbour Lights' };

describe('Heart', () => {
  const send = vi.fn();
  const addCount = vi.fn();
  const addVenueCount = vi.fn();
  const playAudio = vi.fn();
  const feedback = { showToast: vi.fn(), openModal: vi.fn(async () => false), presentYesNoAlert: vi.fn() };
  const subscribeToTopic = vi.fn();
  const askAndUnfollow = vi.fn();
  const settled = vi.fn();
  let heart: Heart;
  let store: StoreService;

  // A read waits for both values, first the key and then the user's record, because the follow's
  // id contains the user's id.
  const signIn = () => {
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: 'ann' });
  };
  // Counts the calls to follow and to unfollow, in this order: [1, 0] means one follow and no
  // unfollow.
  const changes = () => [subscribeToTopic, askAndUnfollow].map(({ mock }) => mock.calls.length);

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        Heart,
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: TapticService, useValue: { notification: () => undefined } },
        { provide: UsageService, useValue: { addCount, addVenueCount } },
        { provide: FeedbackService, useValue: feedback },
        { provide: PhoneService, useValue: { playAudio } },
        { provide: SubscriptionService, useValue: { subscribeToTopic, askAndUnfollow, settled } },
      ],
    });
    store = TestBed.inject(StoreService);
    // Null means that the session is still loading, so a read waits. The later step from null to
    // true starts no second read, because `Heart` reacts only to a step from false to true.
    store.setKey('authenticated', null);
    heart = TestBed.inject(Heart);
  });

  // The last column is the expected `followId`. An INACTIVE record still exists in the backend but
  // counts as no follow.
  it.each([
    ['a followed venue', venue, { id: 'annEblue', status: 'ACTIVE' }, 'annEblue'],
    ['a followed promoter', promoter, { id: 'annPlights', status: 'ACTIVE' }, 'annPlights'],
    ['a promoter that the user has unfollowed', promoter, { id: 'annPlights', status: 'INACTIVE' }, null],
    ['a venue that was never followed', venue, null, null],
  ])('shows the right heart for %s', async (_, followed, follow, shown) => {
    send.mockResolvedValue({ data: { getSubscriber: follow } });
    heart.read(followed);
    // Sign in only after `read`: when the app starts on the venue's page, the page calls `read` while the session is
    // still loading.
    signIn();
    await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(1));
    expect(send.mock.lastCall![1]).toEqual({ id: followed === venue ? 'annEblue' : 'annPlights' });
    await vi.waitFor(() => expect(heart.followId()).toBe(shown));
  });

  // The list gives the id before any response arrives. A failed request makes `isSubscribed`
  // return false, which `find` ignores, so the heart keeps 'annPlights' instead of turning empty.
  it('shows a listed follow at once, and removes it from the list if it was ended on another phone', async () => {
    signIn();
    store.setList('userPlaces', { items: [{ id: 'annPlights' }, { id: 'annEblue' }], nextToken: null });
    send.mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
    heart.read(promoter);
    expect(heart.followId()).toBe('annPlights');
    await vi.waitFor(() => expect(console.error).toHaveBeenCalled());
    expect(heart.followId()).toBe('annPlights');

    send.mockResolvedValue({ data: { getSubscriber: null } });
    // `readAgain` does nothing while an earlier read is still running, and the failed one may not
    // have finished yet. Calling it in the loop repeats it until a new read has started and ended.
    await vi.waitFor(() => {
      heart.readAgain();
      expect(heart.followId()).toBeNull();
    });
    expect(store.getList('userPlaces')!.items).toEqual([{ id: 'annEblue' }]);
  });

  it('reads the follow again when a guest signs in on the page', async () => {
    store.setKey('authenticated', false);
    heart.read(venue);
    // Lets the guest's read finish, which ends with null and without a request. If it were still
    // running, the read that the sign-in triggers would be skipped.
    await new Promise((resolve) => setTimeout(resolve));
    expect(send).not.toHaveBeenCalled();
    send.mockResolvedValue({ data: { getSubscriber: { id: 'annEblue' } } });
    signIn();
    await vi.waitFor(() => expect(heart.followId()).toBe('annEblue'));
  });

  it('asks before it follows for a link, unless the user already follows', async () => {
    signIn();
    subscribeToTopic.mockReturnValue(of({ id: 'annPlights' }));
    // `offer` waits for the running read, so it already sees this follow and doesn't ask.
    send.mockResolvedValueOnce({ data: { getSubscriber: { id: 'annPlights' } } });
    heart.read(promoter);
    await heart.offer(promoter);
    expect(feedback.presentYesNoAlert).not.toHaveBeenCalled();

    // Puts the heart back to "not followed" without a request, so the next two offers reach the
    // question: the first is declined, the second accepted.
    heart.followId.set(null);
    feedback.presentYesNoAlert.mockResolvedValueOnce(false);
    await heart.offer(promoter);
    expect(feedback.presentYesNoAlert.mock.lastCall![0]).toBe('Follow Harbour Lights?');
    expect(changes()).toEqual([0, 0]);

    feedback.presentYesNoAlert.mockResolvedValueOnce(true);
    await heart.offer(promoter);
    expect([changes(), heart.followId()]).toEqual([[1, 0], 'annPlights']);
    expect(addCount.mock.lastCall).toEqual(['lights', 'lights', 'PUBLISHER', 'follows', 'promoter', 1]);
  });

  it('follows for a link after a guest has agreed and signed in', async () => {
    store.setKey('authenticated', false);
    subscribeToTopic.mockReturnValue(of({ id: 'annPlights' }));
    send.mockResolvedValue({ data: { getSubscriber: null } });
    // Signing in while the modal is open changes the key from false to true, so `Heart` reads
    // again. `follow` waits for that read and goes on only because it finds no follow.
    feedback.openModal.mockImplementation(async () => {
      signIn();
      store.setKey('first-steps', false);
      return true;
    });
    feedback.presentYesNoAlert.mockResolvedValue(true);
    heart.read(promoter);
    await heart.offer(promoter);
    expect([changes(), heart.followId()]).toEqual([[1, 0], 'annPlights']);
  });

  // `early` is the value right after both taps, `late` the value once the request has ended. 'na'
  // is `beingMade`, shown until the real id is known. An `answer` of null means that the request
  // failed or the user cancelled.
  it.each([
    { name: 'follows at once', before: null, answer: { id: 'annEblue' }, early: 'na', late: 'annEblue' },
    { name: 'follows, and undoes it if that fails', before: null, answer: null, early: 'na', late: null },
    { name: 'unfollows at once', before: 'annEblue', answer: { id: 'annEblue' }, early: null, late: null },
    { name: 'unfollows, and undoes it if that fails', before: 'annEblue', answer: null, early: null, late: 'annEblue' },
  ])('on a double tap, $name', async ({ before, answer, early, late }) => {
    signIn();
    subscribeToTopic.mockReturnValue(of(answer));
    askAndUnfollow.mockResolvedValue(answer);
    heart.followId.set(before);
    // The first call sets `isChanging` before its first `await`, so the second call returns
    // without doing anything. That is why exactly one change is expected below.
    const toggled = Promise.all([heart.toggleFavorite(venue), heart.toggleFavorite(venue)]);
    expect(heart.followId()).toBe(early);
    await toggled;
    expect(heart.followId()).toBe(late);
    expect(changes()).toEqual(before ? [0, 1] : [1, 0]);
    expect(playAudio).toHaveBeenCalledTimes(before ? 0 : 1);
    // Usage and the subscription counter go up only after a successful follow, whereas the sound
    // plays on the tap, even if following then fails.
    expect(addVenueCount.mock.calls).toEqual(before || !answer ? [] : [[venue, 'follows']]);
    expect(store.getObject('counterStore') !== null).toBe(!before && !!answer);
  });

  // `find` remembers `changes` as 0 when the read starts, and the tap raises it to 1. The late
  // null no longer matches that count and is dropped; otherwise it would empty the heart although
  // the follow succeeded.
  it('keeps the result of a tap if the response to an earlier read arrives later', async () => {
    signIn();
    let answer!: (reply: object) => void;
    send.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    subscribeToTopic.mockReturnValue(of({ id: 'annEblue' }));
    heart.read(venue);
    await heart.toggleFavorite(venue);
    answer({ data: { getSubscriber: null } });
    await new Promise((resolve) => setTimeout(resolve));
    expect(heart.followId()).toBe('annEblue');
  });

  it('waits for a follow request that was sent on an earlier visit to the page', async () => {
    signIn();
    send.mockResolvedValue({ data: { getSubscriber: null } });
    // The backend knows the follow only once `settled` has been called. If `isSubscribed` sent its
    // query before waiting for that, it would get null and the heart would stay empty.
    settled.mockImplementation(async () => send.mockResolvedValue({ data: { getSubscriber: { id: 'annEblue' } } }));
    heart.read(venue);
    await vi.waitFor(() => expect(heart.followId()).toBe('annEblue'));
  });

  it('asks a guest to sign in instead of following', async () => {
    // The key is still null from `beforeEach`, and the user is treated as a guest. No sign-in
    // follows the modal, so nothing is requested and the heart stays empty.
    await heart.toggleFavorite(venue);
    expect(heart.followId()).toBeNull();
    expect(subscribeToTopic).not.toHaveBeenCalled();
    expect(feedback.openModal).toHaveBeenCalledWith('app-signup', {
      topicData: {
        title: 'Unlock Zelk Potential',
        content: expect.stringContaining('Sign up / log in to follow all the best places'),
      },
      wayBack: '/place/blue?type=subscribe',
    });
  });
});
