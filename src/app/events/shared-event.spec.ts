import { EventType, RepeatFrequency } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { shareLink } from 'app/core/utils/share-link';
import { type ChosenDate, whenIs } from 'app/shared/event-dates/when-is';
import { sharedEvent } from './shared-event';

beforeEach(() => vi.useFakeTimers({ now: new Date('2026-05-20T12:00Z') }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

const capeTown = { location: { lat: -33.92, lon: 18.42 } };
const weekly = { typeOfRepeat: RepeatFrequency.WEEKLY };
const play = {
  type: EventType.REPEAT,
  daysOfWeek: [5, 0],
  occurencesRules: [
    { ...weekly, daysOfWeek: [5], startTime: '20:00', endTime: '22:00' },
    { ...weekly, daysOfWeek: [0], startTime: '15:00', endTime: '17:00' },
  ],
};

it.each<[what: string, AnyEvent, text: string, start: string | null, ownDate?: ChosenDate]>([
  [
    'an event',
    { type: EventType.DEFAULT, startDate: '2026-05-20T19:00Z', endDate: '2026-05-20T21:30Z' },
    '20th May 9:00pm - 11:30pm - ',
    '2026-05-20T19:00Z',
  ],
  [
    'an event without an end',
    { type: EventType.DEFAULT, startDate: '2026-05-20T19:00Z' },
    '20th May 9:00pm - ',
    '2026-05-20T19:00Z',
  ],
  ['a weekly event', play, 'Fri 8:00pm - 10:00pm · Sun 3:00pm - 5:00pm - ', null],
  // When an event's page opens, it saves the next date as `startDate`. This date may have passed since.
  [
    'a weekly event whose loaded date is over',
    { ...play, startDate: '2026-05-17T13:00Z' },
    '22nd May 8:00pm - 10:00pm - ',
    '2026-05-22T18:00Z',
  ],
  [
    "the user's own date of a weekly event",
    { ...play, startDate: '2026-05-22T18:00Z' },
    '31st May 3:00pm - 5:00pm - ',
    '2026-05-31T13:00Z',
    { start: '2026-05-31T13:00Z' },
  ],
  // In the next two cases, the user's own date can't be shared: it has passed, or the event no longer takes place on
  // that weekday. So the event's next date is shared.
  [
    "a weekly event after the user's own date",
    { ...play, startDate: '2026-05-22T18:00Z' },
    '22nd May 8:00pm - 10:00pm - ',
    '2026-05-22T18:00Z',
    { start: '2026-05-17T13:00Z' },
  ],
  [
    "a weekly event that no longer takes place on the user's day",
    { ...play, startDate: '2026-05-22T18:00Z' },
    '22nd May 8:00pm - 10:00pm - ',
    '2026-05-22T18:00Z',
    { start: '2026-05-27T18:00Z' },
  ],
  [
    'a weekly event with the same hours on all days',
    { type: EventType.REPEAT, daysOfWeek: [5, 6], startTime: '22:00', endTime: '02:00' },
    'Friday, Saturday 22:00-02:00 - ',
    null,
  ],
  ['an event without a date', { type: EventType.DEFAULT }, '', null],
])("describes a shared event in its own time zone, not in the user's: %s", (_, event, text, start, ownDate) => {
  vi.stubEnv('TZ', 'America/New_York');
  const shared = { id: 'play', ...event, entity: capeTown };
  const item = sharedEvent(shared, ownDate && (() => whenIs(shared, ownDate)));
  const { description, link } = shareLink('event', item);
  expect(description).toBe(text);
  // The page behind the link shows the same date as the preview.
  expect(new URL(link).searchParams.get('start')).toBe(start && `${Date.parse(start)}`);
});
