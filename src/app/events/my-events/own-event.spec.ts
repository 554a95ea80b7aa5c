/*
 * Checks which of the user's events are listed as still to come, and when a user lacks
 * notifications for one. The first test passes a fixed time as now. The second varies one event
 * that does lack them, so that each row shows what makes the difference.
 */
import type { UserEvent } from 'app/api/models/user-event';
import { type OwnEvent, eventsToCome, lacksNotifications } from './own-event';

it('lists what is to come today and later, but nothing that was declined, removed or called off', () => {
  // One minute apart, around the limit: what is dated exactly 00:00 is left out, while 00:01 is
  // listed even though now is 20:40.
  const [today, midnight] = ['2026-05-31T00:01', '2026-05-31T00:00'].map((time) => new Date(time).getTime());
  const event = { title: 'Jazz' };
  const userEvents: UserEvent[] = [
    { id: 'at midnight', eventDate: midnight, event },
    { id: 'this morning', eventDate: today, event },
    { id: 'each week', eventDate: today, repeatEvent: { title: 'Blues' } },
    { id: 'invited', eventDate: today, event, status: 'PENDING' },
    { id: 'declined', eventDate: today, event, status: 'INACTIVE' },
    { id: 'removed', eventDate: today, event, status: 'DELETED' },
    { id: 'called off', eventDate: today, event: { status: 'DELETED' } },
    { id: 'called off each week', eventDate: today, repeatEvent: { status: 'DELETED' } },
    { id: 'without details', eventDate: today },
  ];
  const listed = eventsToCome(userEvents, new Date('2026-05-31T20:40'));
  // A repeating event's details come from `repeatEvent` but are read from `event` here, like those
  // of the others.
  expect(listed.map(({ id, event, month }) => [id, event.title, month])).toEqual([
    ['this morning', 'Jazz', 'May'],
    ['each week', 'Blues', 'May'],
    ['invited', 'Jazz', 'May'],
  ]);
});

describe('notifications', () => {
  const phone = { endpointArn: 'news', deviceEndpointArn: 'phone' };
  // One subscribed phone; with the default of two phones in the test below, one is lacking.
  const wanted: OwnEvent = { status: 'ACTIVE', subscriptionActive: true, pushSubscriptions: [phone], event: {} };

  it.each<{ who: string; change?: Partial<OwnEvent>; phones?: number; lacks: boolean }>([
    { who: 'has a second phone', lacks: true },
    { who: 'has subscribed no phone yet', change: { pushSubscriptions: null }, phones: 1, lacks: true },
    { who: 'gets them on each phone', phones: 1, lacks: false },
    { who: 'has no phone', phones: 0, lacks: false },
    { who: 'has switched them off', change: { subscriptionActive: false, pushSubscriptions: [] }, lacks: false },
    { who: 'hasn’t answered the invitation', change: { status: 'PENDING' }, lacks: false },
    { who: 'would have gone to it', change: { event: { status: 'DELETED' } }, lacks: false },
  ])('are lacking for who $who: $lacks', ({ change, phones = 2, lacks }) => {
    // `change` replaces whole fields, so a row with its own `event` or `pushSubscriptions` keeps
    // nothing of the former value.
    expect(lacksNotifications({ ...wanted, ...change }, phones)).toBe(lacks);
  });
});
