/*
 * Tests UsageService against a fake `runMutation`, with the real store deciding who counts as
 * signed in. The tests set the store's `authenticated` key, call a counter method and then look at
 * which requests reached the fake, in what order and with which variables. The fake's return value
 * plays the backend: a Subject or NEVER keeps a request open, and an error or an answer ends it.
 * The card tests depend on this, because an open request occupies one of the two places in the
 * queue.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from 'app/api/api.service';
import { NEVER, Subject, firstValueFrom, of, throwError } from 'rxjs';
import { rollbar } from '../logging/rollbar';
import { StoreService } from '../store/store.service';
import { UsageService } from './usage.service';

describe('UsageService', () => {
  const runMutation = vi.fn();
  let usage: UsageService;

  // The variables are the second argument of `runMutation`. Throws if no request has been made
  // yet.
  const lastVariables = () => runMutation.mock.lastCall![1] as unknown;

  beforeEach(() => {
    // The mock is shared by the tests here, so its calls and its queued one-time answers must be
    // cleared before each.
    runMutation.mockReset().mockReturnValue(of('Count Added'));
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { runMutation } },
        { provide: rollbar, useValue: { error: () => undefined } },
      ],
    });
    usage = TestBed.inject(UsageService);
  });

  it.each([
    { name: 'counts a user’s view', signedIn: true, calls: 1, publisher: { publisherId: 'p' } },
    { name: 'finds the id in the publisher’s record', signedIn: true, calls: 1, publisher: { publisher: { id: 'p' } } },
    { name: 'doesn’t count a guest’s view', signedIn: false, calls: 0, publisher: { publisherId: 'p' } },
  ])('$name', ({ signedIn, calls, publisher }) => {
    const store = TestBed.inject(StoreService);
    usage.addVenueCount({ id: '7', ...publisher, city: 'Cape Town' }, 'views');
    expect(runMutation).not.toHaveBeenCalled();
    store.setKey('authenticated', signedIn);
    // The first answer about the sign-in state is final for a waiting count. A guest's count was
    // given up at `false`, so this `true` doesn't revive it, and a user's count isn't sent twice.
    store.setKey('authenticated', true);
    expect(runMutation).toHaveBeenCalledTimes(calls);
    if (signedIn)
      expect(lastVariables()).toEqual({
        input: {
          id: '7',
          parentId: 'p',
          parentType: 'PUBLISHER',
          field: 'views',
          type: 'entity',
          increment: 1,
          city: 'Cape Town',
          env: 'dev',
        },
      });
  });

  describe('when a list of cards is shown', () => {
    const show = (...ids: string[]) => ids.forEach((id) => usage.addVenueCount({ id, publisherId: 'p' }, 'seen'));
    // Joins the ids in the order of the requests: '12B' means card 1, card 2, then B.
    const counted = () => runMutation.mock.calls.map(([, { input }]) => (input as { id: string }).id).join('');

    beforeEach(() => {
      vi.useFakeTimers();
      TestBed.inject(StoreService).setKey('authenticated', true);
    });
    afterEach(() => vi.useRealTimers());

    it('sends the counts of two cards at a time, and all other counts immediately', () => {
      const answer = new Subject();
      // The first request stays open until `answer` completes, the later ones for good.
      runMutation.mockReturnValue(NEVER).mockReturnValueOnce(answer);
      show('1', '2', '3', '4');
      usage.addVenueCount({ id: 'B', publisherId: 'p' }, 'booked');
      expect(counted()).toBe('12B');
      // Frees one place: 3 moves up, while 4 still waits behind 2 and 3.
      answer.complete();
      expect(counted()).toBe('12B3');
    });

    it('continues after a failure, and after 5 seconds without a response', () => {
      runMutation.mockReturnValue(NEVER).mockReturnValueOnce(throwError(() => new Error('Refused')));
      show('1', '2', '3', '4', '5');
      // The refused request 1 ends at once, so 2 and 3 hold the two places.
      expect(counted()).toBe('123');
      vi.advanceTimersByTime(5000);
      expect(counted()).toBe('12345');
    });

    it('drops the waiting counts when the user signs out', () => {
      runMutation.mockReturnValue(NEVER);
      show('1', '2', '3');
      TestBed.inject(StoreService).setKey('authenticated', false);
      // The turns of 1 and 2 run out, and 3 is dropped because its turn comes while the user is a
      // guest.
      vi.advanceTimersByTime(5000);
      TestBed.inject(StoreService).setKey('authenticated', true);
      show('4');
      expect(counted()).toBe('124');
    });
  });

  it.each([
    ['{"statusCode":200}', true],
    ['{"statusCode":500}', false],
    ['no JSON', false],
    [null, false],
    ['NETWORK', false],
  ])('after the response %j, addCountToItem returns %s', async (answer, counted) => {
    // Text that isn't JSON makes the parser throw, which also ends as `false`.
    runMutation.mockReturnValue(of(answer));
    expect(await firstValueFrom(usage.addCountToItem('7', 'saved', -1, 'PlaceCollection'))).toBe(counted);
  });

  it('sends the name of the environment in lower or upper case, as each counter needs it', async () => {
    // Nobody subscribes here: `runMutation` is called as soon as the method runs, so its variables
    // can be checked anyway.
    usage.addCountToItem('7', 'saved', -1, 'PlaceCollection');
    expect(lastVariables()).toEqual({
      input: '{"id":"7","field":"saved","count":-1,"table":"PlaceCollection","env":"dev"}',
    });
    await usage.incrementPushUpdateAction('7');
    expect(lastVariables()).toEqual({ id: '7', increment: 1, env: 'DEV' });
  });
});
