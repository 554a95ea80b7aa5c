import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Entity } from 'app/api/models/entity';
import type { Event } from 'app/api/models/event';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { TapticService } from 'app/core/taptic.service';
import { CountersService } from 'app/core/utils/counters.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhoneService } from 'app/core/utils/phone.service';
import { PlacesService } from 'app/search/places/places.service';
import { firstValueFrom, of } from 'rxjs';
import { EntityService } from './entity.service';
import { SubscriptionService } from './following/subscription.service';

const venue: Entity = { id: 'blue', publisherId: 'owner', city: 'Cape Town' };
const networkError = { errors: [{ message: 'Network Error' }] };

describe('a venue and its surroundings', () => {
  const send = vi.fn();
  const addVenueCount = vi.fn();
  const playAudio = vi.fn();
  const feedback = { showToast: vi.fn(), showLoading: vi.fn(), hideLoading: vi.fn(), openModal: vi.fn() };
  const searchForPlaces = vi.fn();
  const subscribeToTopic = vi.fn();
  const askAndUnfollow = vi.fn();
  let entities: EntityService;
  let store: StoreService;

  const counted = () => addVenueCount.mock.calls.map(([{ id }, field]) => `${id} ${field}`);
  const toasts = () => feedback.showToast.mock.calls.map(([message]) => message);
  const signIn = () => {
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: 'ann' });
  };

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    const addPlacesImpressions = ([place]: Entity[]) => addVenueCount(place, 'impressions');
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: TapticService, useValue: { notification: () => undefined } },
        { provide: TranslateService, useValue: { instant: (key: string) => key } },
        { provide: CountersService, useValue: { addVenueCount } },
        { provide: FeedbackService, useValue: feedback },
        { provide: PhoneService, useValue: { playAudio } },
        { provide: PlacesService, useValue: { searchForPlaces, addPlacesImpressions } },
        { provide: SubscriptionService, useValue: { subscribeToTopic, askAndUnfollow } },
      ],
    });
    entities = TestBed.inject(EntityService);
    store = TestBed.inject(StoreService);
  });

  it('brings the venue, and counts the visit', async () => {
    send.mockResolvedValue({ data: { getEntity: { ...venue, area: 'na' } } });
    const found = await firstValueFrom(entities.getEntityWithContent('blue'));
    expect(found).toEqual({ ...venue, area: null });
    expect(counted()).toEqual(['blue views', 'blue impressions', 'blue seen']);
    expect(send.mock.lastCall![1]).toEqual({ id: 'blue', dateTime: { ge: new Date().setHours(0, 0, 0, 0) } });
  });

  it('counts no visit to a venue without an owner', async () => {
    send.mockResolvedValue({ data: { getEntity: { id: 'blue' } } });
    await firstValueFrom(entities.getEntityWithContent('blue'));
    expect(counted()).toEqual([]);
  });

  it.each([
    ['is unknown', () => Promise.resolve({ data: { getEntity: null } })],
    ['is gone', () => Promise.resolve({ data: { getEntity: { ...venue, status: 'DELETED' } } })],
    ["can't be read", () => Promise.reject(networkError)],
  ])('has no venue when it %s, and counts no visit', async (_, answer) => {
    send.mockImplementation(answer);
    expect(await firstValueFrom(entities.getEntityWithContent('blue'))).toBeNull();
    expect(counted()).toEqual([]);
  });

  it.each([
    ['a follow', { id: 'annEblue', status: 'ACTIVE' }, 'annEblue'],
    ['an ended follow', { id: 'annEblue', status: 'INACTIVE' }, null],
    ['no follow', null, null],
    ['no answer', networkError, false],
  ])('tells whether the user follows: %s', async (_, follow, told) => {
    if (follow === networkError) send.mockRejectedValue(follow);
    else send.mockResolvedValue({ data: { getSubscriber: follow } });
    const answer = firstValueFrom(entities.hasUserSubscribedEntity('blue'));
    // The page may be the first one, with the sign-in still going on.
    setTimeout(signIn);
    expect(await answer).toBe(told);
    expect(send.mock.lastCall![1]).toEqual({ id: 'annEblue' });
  });

  it('knows without asking that a guest follows nothing', async () => {
    store.setKey('authenticated', false);
    expect(await firstValueFrom(entities.hasUserSubscribedEntity('blue'))).toBeNull();
    expect(send).not.toHaveBeenCalled();
  });

  it.each([
    { name: 'entityEvents', field: 'events', load: 'getUpcomingEvents' },
    { name: 'entityRepeatEvents', field: 'repeatEvents', load: 'getUpcomingRepeatEvents' },
  ] as const)('fills $name page by page', async ({ name, field, load }) => {
    const page = (id: string, nextToken: string | null) => ({
      data: { getEntity: { [field]: { items: [{ id }], nextToken } } },
    });
    store.setList(name, { items: [{ id: 'of another venue' }], nextToken: null });
    send.mockResolvedValueOnce(page('a', 'more')).mockResolvedValueOnce(page('b', 'last'));
    expect(await entities[load]('blue')).toBeNull();
    expect(await entities[load]('blue', 'more')).toBeNull();
    send.mockRejectedValue(networkError);
    expect(await entities[load]('blue', 'last')).toBe('NETWORK');
    expect(store.getList(name)).toEqual({ items: [{ id: 'a' }, { id: 'b' }], nextToken: 'last' });
  });

  it("drops a venue's events that arrive when another venue's list is open", async () => {
    send.mockImplementation(async () => {
      store.setList('entityEvents', null);
      return { data: { getEntity: { events: { items: [{ id: 'late' }], nextToken: null } } } };
    });
    await entities.getUpcomingEvents('blue');
    expect(store.getList('entityEvents')).toBeNull();
  });

  it("finds the owner's other venues", async () => {
    send.mockResolvedValueOnce({ data: { getPublisher: { entities: { items: [venue, { id: 'red' }] } } } });
    expect(await entities.getOtherVenuesFromPublisher('owner', venue)).toEqual([{ id: 'red' }]);
    send.mockRejectedValueOnce(networkError);
    expect(await entities.getOtherVenuesFromPublisher('owner', venue)).toBeUndefined();
  });

  it('finds venues near by, without itself and those that are shown already', async () => {
    const location = { lat: -33.9, lon: 18.4 };
    const bar = { ...venue, location, area: 'Gardens', categories: ['Drinks', 'Wine Bars'] };
    searchForPlaces.mockResolvedValue({ items: ['blue', 'shown', 'new'].map((id) => ({ id })), nextToken: null });
    const found = await entities.getRelatedPlacesList(bar, 'OPEN', [{ id: 'shown' }, { id: 'too' }]);
    expect(found).toEqual([{ id: 'new' }]);
    expect(counted()).toEqual(['new impressions', 'new seen']);
    const [inputs, sort, , limit, silent] = searchForPlaces.mock.lastCall!;
    expect(inputs).toMatchObject({ location, area: null, city: null, km: 3, categories: ['Drinks'] });
    expect([sort, limit, silent]).toEqual([{ field: 'location', direction: 'asc' }, 7, true]);
  });

  it('finds nothing near by when the search fails or the hours are unknown', async () => {
    searchForPlaces.mockResolvedValue('NETWORK');
    expect(await entities.getRelatedPlacesList(venue, 'OPEN')).toEqual([]);
    expect(await entities.getRelatedPlacesList(venue, 'BEFORE')).toEqual([]);
    expect(searchForPlaces).toHaveBeenCalledTimes(1);
  });

  it.each([
    { before: null, answer: { id: 'annEblue' }, early: 'na', late: 'annEblue' },
    { before: null, answer: null, early: 'na', late: null },
    { before: 'annEblue', answer: { id: 'annEblue' }, early: null, late: null },
    { before: 'annEblue', answer: null, early: null, late: 'annEblue' },
  ])('turns the heart at once, from $before to $late when $answer comes', async ({ before, answer, early, late }) => {
    signIn();
    subscribeToTopic.mockReturnValue(of(answer));
    askAndUnfollow.mockResolvedValue(answer);
    const followId = signal(before);
    const toggled = entities.toggleFavorite(venue, followId);
    expect(followId()).toBe(early);
    await toggled;
    expect(followId()).toBe(late);
    expect(playAudio).toHaveBeenCalledTimes(before ? 0 : 1);
    expect(counted()).toEqual(before || !answer ? [] : ['blue follows']);
    expect(store.getObject('counterStore') !== null).toBe(!before && !!answer);
  });

  it.each([
    { before: null, asked: [1, 0] },
    { before: 'annEblue', asked: [0, 1] },
  ])('takes a double tap on the heart as one, with $before', async ({ before, asked }) => {
    signIn();
    subscribeToTopic.mockReturnValue(of(null));
    askAndUnfollow.mockResolvedValue(null);
    const followId = signal(before);
    await Promise.all([entities.toggleFavorite(venue, followId), entities.toggleFavorite(venue, followId)]);
    expect(followId()).toBe(before);
    expect([subscribeToTopic, askAndUnfollow].map(({ mock }) => mock.calls.length)).toEqual(asked);
  });

  it('asks a guest to sign in instead of following', async () => {
    const followId = signal(null);
    await entities.toggleFavorite(venue, followId);
    expect(followId()).toBeNull();
    expect(subscribeToTopic).not.toHaveBeenCalled();
    expect(feedback.openModal).toHaveBeenCalledWith('app-signup', {
      topicData: { title: 'AUTH_MODAL.title', content: expect.stringContaining('Sign up /login to follow') },
    });
  });

  it.each([
    ['a venue', venue, []],
    ['an event that has begun', { entity: venue, startDate: '2020-01-01T20:00:00Z' }, []],
    ['an event to come', { entity: venue, startDate: '2999-01-01T20:00:00Z' }, ['TOAST.checkInEarlyForEvent']],
  ])('checks in to %s', async (_, item, said) => {
    await entities.checkIn(item as Entity | Event);
    expect(toasts()).toEqual(said);
    expect(feedback.hideLoading).toHaveBeenCalledAfter(feedback.showLoading);
  });
});
