/*
 * Checks which of the user's events are listed and under which date, when an event's day has come,
 * and when phones still need subscribing. The first block stops the clock, because `eventsToCome`
 * takes no time as an argument; `hasDayCome` is given one, and `lacksNotifications` depends on no
 * time at all.
 */
import type { UserEvent } from 'app/api/models/user-event';
import { dayjs } from 'app/core/utils/helpers/dates';
import { whenIs } from 'app/shared/event-dates/when-is';
import { type OwnEvent, eventsToCome, hasDayCome, lacksNotifications } from './own-event';

const at = (time: string) => new Date(time).getTime();

describe('eventsToCome, half an hour after midnight,', () => {
  // At 00:30, a club night that began at 22:00 the evening before is still on, while an event that
  // ended at 00:15 is over.
  beforeEach(() => vi.useFakeTimers({ now: at('2026-05-31T00:30') }));
  afterEach(() => vi.useRealTimers());

  const lasting = (startDate: string, endDate: string) => ({ startDate, endDate });
  const [last, tonight] = [at('2026-05-30T22:00'), at('2026-05-31T20:00')];

  // `eventDate` is the date saved with the user's event, and the event's own dates take
  // precedence: one put off from April 14 to June 2 appears under June 2. An event without dates
  // falls back on `eventDate`, as the invitation does. With neither `event` nor `repeatEvent`,
  // nothing is listed.
  it.each<UserEvent & { shown: string | null }>([
    { id: 'a club night', eventDate: last, event: lasting('2026-05-30T22:00', '2026-05-31T04:00'), shown: 'May 30' },
    { id: 'one that is over', eventDate: last, event: lasting('2026-05-30T20:00', '2026-05-31T00:15'), shown: null },
    {
      id: 'one that was put off',
      eventDate: at('2026-04-14T20:00'),
      event: lasting('2026-06-02T20:00', '2026-06-02T22:00'),
      shown: 'June 2',
    },
    {
      id: 'one that was moved to an earlier day',
      eventDate: tonight,
      event: lasting('2026-05-20T20:00', '2026-05-20T22:00'),
      shown: null,
    },
    {
      id: 'a weekly club night',
      eventDate: last,
      repeatEvent: { type: 'REPEAT', daysOfWeek: [6], startTime: '22:00', endTime: '03:00' },
      shown: 'May 30',
    },
    { id: 'an invitation', eventDate: tonight, event: {}, status: 'PENDING', shown: 'May 31' },
    { id: 'a declined one', eventDate: tonight, event: {}, status: 'INACTIVE', shown: null },
    { id: 'a removed one', eventDate: tonight, event: {}, status: 'DELETED', shown: null },
    { id: 'one that was called off', eventDate: tonight, event: { status: 'DELETED' }, shown: null },
    { id: 'a weekly one that was called off', eventDate: tonight, repeatEvent: { status: 'DELETED' }, shown: null },
    { id: 'one without details', eventDate: tonight, shown: null },
  ])('the date shown for $id: $shown', ({ shown, ...userEvent }) => {
    const listed = eventsToCome([userEvent]);
    expect(listed.map(({ eventDate }) => dayjs(eventDate).format('MMMM D'))).toEqual(shown ? [shown] : []);
  });
});

// The party at 00:30 on May 23 counts as May 22, so its day has come at 19:00 on May 22. It hasn't
// at 05:00, which still counts as the night of May 21. The market also starts at midnight, but
// lasts the whole day and therefore keeps its calendar day, May 23.
it.each([
  { what: 'a party after midnight', startDate: '2026-05-23T00:30', at: '2026-05-22T19:00', hasCome: true },
  { what: 'a party after midnight', startDate: '2026-05-23T00:30', at: '2026-05-22T05:00', hasCome: false },
  { what: 'a walk', startDate: '2026-05-23T10:00', at: '2026-05-22T19:00', hasCome: false },
  { what: 'a walk', startDate: '2026-05-23T10:00', at: '2026-05-23T07:00', hasCome: true },
  { what: 'a market without hours', startDate: '2026-05-23T00:00', at: '2026-05-22T19:00', hasCome: false },
  { what: 'a market without hours', startDate: '2026-05-23T00:00', at: '2026-05-23T07:00', hasCome: true },
])('hasDayCome is $hasCome at $at for $what at $startDate', ({ startDate, at: time, hasCome }) => {
  expect(hasDayCome(whenIs({ startDate })!, new Date(time))).toBe(hasCome);
});

describe('lacksNotifications', () => {
  // A phone is recognized by `deviceEndpointArn`. The other ARN differs on purpose, so comparing
  // the wrong field would fail the test.
  const phone = { endpointArn: 'news', deviceEndpointArn: 'phone' };
  const wanted: OwnEvent = { status: 'ACTIVE', subscriptionActive: true, pushSubscriptions: [phone], event: {} };

  it.each<{ who: string; change?: Partial<OwnEvent>; phones?: string[]; lacks: boolean }>([
    { who: 'has a second phone', lacks: true },
    { who: 'has subscribed no phone yet', change: { pushSubscriptions: null }, phones: ['phone'], lacks: true },
    { who: 'has another phone now', phones: ['new'], lacks: true },
    { who: 'gets notifications on each phone', phones: ['phone'], lacks: false },
    { who: 'has no phone', phones: [], lacks: false },
    { who: 'has turned notifications off', change: { subscriptionActive: false, pushSubscriptions: [] }, lacks: false },
    { who: 'hasn’t answered the invitation', change: { status: 'PENDING' }, lacks: false },
    { who: 'wanted to go to a cancelled event', change: { event: { status: 'DELETED' } }, lacks: false },
  ])('is $lacks for a user who $who', ({ change, phones = ['phone', 'new'], lacks }) => {
    const entries = phones.map((endpointArn) => ({ endpointArn }));
    expect(lacksNotifications({ ...wanted, ...change }, entries)).toBe(lacks);
  });
});
