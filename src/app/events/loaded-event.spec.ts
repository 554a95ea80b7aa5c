/*
 * Checks which pictures, address and dates `loadedEvent` adds to an event. The rows cover the
 * fallback from the event's pictures to the category's, with the venue's first picture closing the
 * gallery.
 */
import { EventType } from 'app/api/enums/app-enums';
import { loadedEvent } from './loaded-event';

afterEach(() => vi.useRealTimers());

const venue = { address: { city: 'Cape Town' }, images: ['bar.jpg', 'garden.jpg'] };
const ofVenue = { type: 'entities', image: 'bar.jpg' };

it.each([
  ["an event's own pictures", ['band.jpg', 'crowd.jpg'], 'jazz.jpg', 'events', ['band.jpg', 'crowd.jpg'], 'band.jpg'],
  ["the category's picture if the event has none", [], 'jazz.jpg', 'categories', ['jazz.jpg'], 'jazz.jpg'],
  ["only the venue's picture if neither the event nor the category has one", null, null, 'categories', null, undefined],
])('shows %s', (_, images, ofCategory, type, shown, first) => {
  const event = loadedEvent({ images, entity: venue }, ofCategory);
  expect(event).toMatchObject({ images: shown, imagePrefixType: type, address: venue.address });
  expect(event.gallery).toEqual(first ? [{ type, image: first }, ofVenue] : [ofVenue]);
  // Without pictures of the venue there is no gallery at all, even if the event has its own.
  expect(loadedEvent({ images, entity: {} }, ofCategory).gallery).toBeUndefined();
});

it('adds the next date of a repeating event', () => {
  // 11 March 2023 is a Saturday.
  vi.setSystemTime('2023-03-11T12:00');
  // From Saturday noon the next date is Monday the 13th. The end, 02:00, is earlier than the
  // start, so it falls on the 14th.
  const event = { type: EventType.REPEAT, startTime: '22:00', endTime: '02:00' };
  expect(loadedEvent(event)).toMatchObject({
    daysOfWeek: [8],
    startDate: new Date('2023-03-13T22:00').toISOString(),
    endDate: new Date('2023-03-14T02:00').toISOString(),
  });
  expect(loadedEvent({ ...event, daysOfWeek: [-1] }).startDate).toBeUndefined();
});
