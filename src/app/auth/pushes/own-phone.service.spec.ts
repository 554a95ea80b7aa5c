/*
 * Tests how `OwnPhoneService` registers this device for the user's pushes, applies the
 * notification setting and stops the pushes on sign-out. The service, the store and the token
 * functions are the real ones; `GraphqlClient` is replaced by a `send` that answers from `record`
 * and `rings`, like a small backend. A test typically calls `stand` to put a user into backend and
 * store, sets the device's token, awaits `check` or `release`, and compares what the backend then
 * holds.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { User, UserPushToken } from 'app/api/models/user';
import { networkFailure } from 'app/api/reach';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { OwnPhoneService, phoneWithoutNews } from './own-phone.service';
import { dropToken, saveToken } from './own-tokens';

/** An installed web app, as listed in the user's `pushTokens`. Tests can't imitate other kinds of devices. */
const entryOf = (token: string): UserPushToken => ({
  token,
  device: 'pwa',
  endpointArn: `arn:${token}`,
  parentApp: 'Zelk',
});

describe('OwnPhoneService', () => {
  /** The user's record in the backend. */
  let record: User;
  /** Whether pushes are on, by endpoint. */
  let rings: Record<string, boolean>;
  // Counts the settings that the backend accepted; refused requests throw before they are counted.
  let timesSet: number;
  let asked: string[];
  /** Endpoints that the backend refuses. */
  let refused: string[];
  let phone: OwnPhoneService;
  let store: StoreService;

  const send = async (document: string, variables: Record<string, unknown>) => {
    // The first word after the first brace is the requested field: `query ($id: ID!) { getUser(id:
    // $id) { id } }` gives `getUser`.
    const [, field] = /{\s*(\w+)/.exec(document)!;
    asked.push(field);
    const answers: Record<string, () => unknown> = {
      getUser: () => record,
      updateUser: () => (record = { ...record, ...(variables['input'] as User) }),
      // The same token gives the same endpoint again, and the one that `entryOf` lists for it.
      createNewSNSApplicationEndpoint: () => `arn:${variables['deviceToken'] as string}`,
      updatePushToken: () => {
        if (refused.includes(variables['endpointArn'] as string)) throw new Error('Endpoint does not exist');
        timesSet++;
        rings[variables['endpointArn'] as string] = variables['enabled'] as boolean;
        return variables['endpointArn'];
      },
    };
    // The copy keeps the service from sharing objects with `record`, which thus changes through
    // `updateUser` alone.
    return { data: { [field]: structuredClone(answers[field]()) } };
  };
  const tokens = () => record.pushTokens!.map(({ token }) => token);

  function stand(user: User): void {
    record = { id: 'ann', ...user };
    store.setObject('currentUser', record);
  }

  beforeEach(() => {
    // Makes the test environment look like an installed web app, so that `deviceType` matches the
    // `pwa` of the entries.
    vi.stubGlobal('matchMedia', () => ({ matches: true }));
    localStorage.clear();
    rings = {};
    timesSet = 0;
    asked = [];
    refused = [];
    TestBed.configureTestingModule({ providers: [{ provide: GraphqlClient, useValue: { send } }] });
    store = TestBed.inject(StoreService);
    phone = TestBed.inject(OwnPhoneService);
  });

  afterEach(() => vi.unstubAllGlobals());

  it.each([
    {
      what: 'as the first, and drops the oldest',
      had: [],
      stood: ['a', 'b', 'c'],
      now: ['new', 'a', 'b'],
    },
    {
      what: 'once, without its former tokens',
      had: ['old', 'older'],
      stood: ['old', 'older', 'a'],
      now: ['new', 'a'],
    },
    {
      what: 'once if it gets a former token again',
      had: ['new', 'old'],
      stood: ['a', 'new', 'old'],
      now: ['a', 'new', 'old'],
    },
  ])('registers a device $what', async ({ had, stood, now }) => {
    // Each token ends up among the former ones, the latest first: "old", "older" are saved as
    // "older", "old". In the last case "new" is already in the record, so `check` just sends the
    // setting and leaves the list alone, "old" included.
    for (const token of had) {
      await saveToken(token);
      await dropToken();
    }
    stand({ pushTokens: stood.map(entryOf) });
    store.setKey('pushToken', 'new');
    await phone.check();
    expect([tokens(), rings]).toEqual([now, { 'arn:new': true }]);
  });

  it('keeps the entry of another device from whose backup this one was set up', async () => {
    // This phone was set up from another phone's backup. The first three calls happened on that other phone: it got a
    // token, dropped it, and got the same token again.
    await saveToken('other');
    await dropToken();
    await saveToken('other');
    // The call before took "other" out of the former tokens again, and this one replaces it
    // without adding it to them. With no former tokens, `check` has no reason to remove the entry
    // of "other".
    await saveToken('new');
    stand({ pushTokens: [entryOf('other')] });
    store.setKey('pushToken', 'new');
    await phone.check();
    expect(tokens()).toEqual(['new', 'other']);
  });

  it.each([
    { allowNotifications: true, isOn: true },
    { allowNotifications: null, isOn: true },
    { allowNotifications: false, isOn: false },
  ])('with allowNotifications $allowNotifications, turns pushes on: $isOn', async ({ allowNotifications, isOn }) => {
    // The device is already in the record, so `check` has nothing to do but send the setting.
    stand({ allowNotifications, pushTokens: [entryOf('new')] });
    store.setKey('pushToken', 'new');
    await phone.check();
    expect(rings).toEqual({ 'arn:new': isOn });
  });

  it('sends the setting only after a change, and again if the outcome is unknown', async () => {
    stand({ allowNotifications: true, pushTokens: [entryOf('new')] });
    store.setKey('pushToken', 'new');
    await phone.check();
    await phone.check();
    expect(timesSet).toBe(1);
    // After this failure the service no longer knows which setting is saved. Going back to true
    // must therefore be sent, though true was the last setting confirmed: that makes two accepted
    // requests.
    vi.spyOn(TestBed.inject(GraphqlClient), 'send').mockRejectedValueOnce(new Error('No answer'));
    store.updateObject('currentUser', { allowNotifications: false });
    await phone.check();
    store.updateObject('currentUser', { allowNotifications: true });
    await phone.check();
    expect([timesSet, rings]).toEqual([2, { 'arn:new': true }]);
  });

  describe('when the push service has deleted the endpoint', () => {
    // The entry has this device's token but an endpoint other than the one the backend would
    // create now.
    const old = { ...entryOf('new'), endpointArn: 'arn:gone' };
    // Empties `asked` as it reads it, so each use shows just the requests since the last.
    const calls = () => asked.splice(0).join(' ');

    beforeEach(() => {
      stand({ pushTokens: [entryOf('a'), old] });
      store.setKey('pushToken', 'new');
    });

    it('replaces it with a new one', async () => {
      refused = ['arn:gone'];
      const checked = vi.fn();
      phone.checked$.subscribe(checked);
      await phone.check();
      // The new entry takes the place of the one with the same token and moves to the front.
      expect(record.pushTokens).toEqual([entryOf('new'), entryOf('a')]);
      expect(store.getObject('currentUser')?.pushTokens).toEqual(record.pushTokens);
      expect([rings, checked.mock.calls.length]).toEqual([{ 'arn:new': true }, 1]);
      expect(await preferences.get(phoneWithoutNews)).toBe('arn:new');
    });

    it('creates only one new endpoint until the app restarts, even if the backend refuses that, too', async () => {
      refused = ['arn:gone', 'arn:new'];
      await phone.check();
      expect(calls()).toBe('updatePushToken createNewSNSApplicationEndpoint updatePushToken');
      await phone.check();
      // The second check tries the old endpoint, then the replacement kept from the first check,
      // without creating another.
      expect(calls()).toBe('updatePushToken updatePushToken');
      // The record is written only after an endpoint has accepted the setting, so it still lists
      // the old one.
      expect(record.pushTokens).toEqual([entryOf('a'), old]);
    });

    it('keeps the endpoint if only the connection fails', async () => {
      // A lost connection says nothing about the endpoint, so `check` stops after one request
      // instead of asking for a new one.
      vi.spyOn(TestBed.inject(GraphqlClient), 'send').mockRejectedValue(networkFailure);
      await phone.check();
      expect(TestBed.inject(GraphqlClient).send).toHaveBeenCalledTimes(1);
    });
  });

  it('stops the pushes on sign-out, even before the device has registered in this run', async () => {
    // The store has no token here, so `release` has to fall back on this saved one.
    await saveToken('new');
    stand({ pushTokens: [entryOf('a'), entryOf('new')] });
    await phone.release();
    expect([tokens(), rings]).toEqual([['a'], { 'arn:new': false }]);
  });

  it('stops the pushes on sign-out, even while the device is being registered', async () => {
    stand({ pushTokens: [entryOf('a')] });
    store.setKey('pushToken', 'new');
    // The microtask lets both checks be called before `release`. That clears the token at once, so
    // a check that hasn't read it yet finds none and returns.
    await Promise.all([phone.check(), Promise.resolve().then(() => phone.release()), phone.check()]);
    // A missing entry counts as off: the endpoint may never have been turned on.
    expect([tokens(), rings['arn:new'] ?? false]).toEqual([['a'], false]);
  });
});
