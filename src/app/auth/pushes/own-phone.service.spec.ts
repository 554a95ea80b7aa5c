import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { User, UserPushToken } from 'app/api/models/user';
import { networkFailure } from 'app/api/reach';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { OwnPhoneService, phoneWithoutNews } from './own-phone.service';
import { dropToken, saveToken } from './own-tokens';

/** A web app that stands on the start screen: the only kind of phone that a test can be. */
const entryOf = (token: string): UserPushToken => ({
  token,
  device: 'pwa',
  endpointArn: `arn:${token}`,
  parentApp: 'Zelk',
});

describe('this phone among those of its user', () => {
  /** As the backend has them. */
  let record: User;
  let rings: Record<string, boolean>;
  let timesSet: number;
  let asked: string[];
  /** Endpoints that the backend doesn't know. */
  let refused: string[];
  let phone: OwnPhoneService;
  let store: StoreService;

  const send = async (document: string, variables: Record<string, unknown>) => {
    const [, field] = /{\s*(\w+)/.exec(document)!;
    asked.push(field);
    const answers: Record<string, () => unknown> = {
      getUser: () => record,
      updateUser: () => (record = { ...record, ...(variables['input'] as User) }),
      createNewSNSApplicationEndpoint: () => `arn:${variables['deviceToken'] as string}`,
      updatePushToken: () => {
        if (refused.includes(variables['endpointArn'] as string)) throw new Error('Endpoint does not exist');
        timesSet++;
        rings[variables['endpointArn'] as string] = variables['enabled'] as boolean;
        return variables['endpointArn'];
      },
    };
    return { data: { [field]: structuredClone(answers[field]()) } };
  };
  const tokens = () => record.pushTokens!.map(({ token }) => token);

  function stand(user: User): void {
    record = { id: 'ann', ...user };
    store.setObject('currentUser', record);
  }

  beforeEach(() => {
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
      what: 'that is new comes first, and pushes out the oldest',
      had: [],
      stood: ['a', 'b', 'c'],
      now: ['new', 'a', 'b'],
    },
    {
      what: 'takes no more than one place, however often it was left',
      had: ['old', 'older'],
      stood: ['old', 'older', 'a'],
      now: ['new', 'a'],
    },
    {
      what: 'that gets a token again which it had given up stands there once',
      had: ['new', 'old'],
      stood: ['a', 'new', 'old'],
      now: ['a', 'new', 'old'],
    },
  ])('a phone $what', async ({ had, stood, now }) => {
    for (const token of had) {
      await saveToken(token);
      await dropToken();
    }
    stand({ pushTokens: stood.map(entryOf) });
    store.setKey('pushToken', 'new');
    await phone.check();
    expect([tokens(), rings]).toEqual([now, { 'arn:new': true }]);
  });

  it('a phone that was set up from the copy of another one leaves that in its place', async () => {
    // That one had given its token up, and got it again.
    await saveToken('other');
    await dropToken();
    await saveToken('other');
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
  ])('the user’s switch holds for it: $allowNotifications', async ({ allowNotifications, isOn }) => {
    stand({ allowNotifications, pushTokens: [entryOf('new')] });
    store.setKey('pushToken', 'new');
    await phone.check();
    expect(rings).toEqual({ 'arn:new': isOn });
  });

  it('the backend hears only of a switch that has moved, and again when it may not have heard', async () => {
    stand({ allowNotifications: true, pushTokens: [entryOf('new')] });
    store.setKey('pushToken', 'new');
    await phone.check();
    await phone.check();
    expect(timesSet).toBe(1);
    vi.spyOn(TestBed.inject(GraphqlClient), 'send').mockRejectedValueOnce(new Error('No answer'));
    store.updateObject('currentUser', { allowNotifications: false });
    await phone.check();
    store.updateObject('currentUser', { allowNotifications: true });
    await phone.check();
    expect([timesSet, rings]).toEqual([2, { 'arn:new': true }]);
  });

  describe('whose endpoint the push service has dropped', () => {
    const old = { ...entryOf('new'), endpointArn: 'arn:gone' };
    const calls = () => asked.splice(0).join(' ');

    beforeEach(() => {
      stand({ pushTokens: [entryOf('a'), old] });
      store.setKey('pushToken', 'new');
    });

    it('gets another one, in the place of the old one', async () => {
      refused = ['arn:gone'];
      const checked = vi.fn();
      phone.checked$.subscribe(checked);
      await phone.check();
      expect(record.pushTokens).toEqual([entryOf('new'), entryOf('a')]);
      expect(store.getObject('currentUser')?.pushTokens).toEqual(record.pushTokens);
      expect([rings, checked.mock.calls.length]).toEqual([{ 'arn:new': true }, 1]);
      expect(await preferences.get(phoneWithoutNews)).toBe('arn:new');
    });

    it('gets only one more while the app runs, should the backend refuse that, too', async () => {
      refused = ['arn:gone', 'arn:new'];
      await phone.check();
      expect(calls()).toBe('updatePushToken createNewSNSApplicationEndpoint updatePushToken');
      await phone.check();
      expect(calls()).toBe('updatePushToken updatePushToken');
      expect(record.pushTokens).toEqual([entryOf('a'), old]);
    });

    it('keeps it as long as only the connection fails', async () => {
      vi.spyOn(TestBed.inject(GraphqlClient), 'send').mockRejectedValue(networkFailure);
      await phone.check();
      expect(TestBed.inject(GraphqlClient).send).toHaveBeenCalledTimes(1);
    });
  });

  it('whoever leaves before this start has registered it gets no pushes there', async () => {
    await saveToken('new');
    stand({ pushTokens: [entryOf('a'), entryOf('new')] });
    await phone.release();
    expect([tokens(), rings]).toEqual([['a'], { 'arn:new': false }]);
  });

  it('whoever leaves while it is being entered gets no pushes there', async () => {
    stand({ pushTokens: [entryOf('a')] });
    store.setKey('pushToken', 'new');
    await Promise.all([phone.check(), Promise.resolve().then(() => phone.release()), phone.check()]);
    expect([tokens(), rings['arn:new'] ?? false]).toEqual([['a'], false]);
  });
});
