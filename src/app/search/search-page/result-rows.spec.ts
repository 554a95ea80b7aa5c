/*
 * Checks the texts that the row builders derive from raw records: the note of a venue or an event,
 * and the title of a recent search. The records hold few fields, so the builders also have to cope
 * with missing titles, logos and images.
 */
import { eventRow, recentRow, venueRow } from './result-rows';

it.each([
  ['the city and area of a venue', { city: 'cape town', area: 'sea point' }, 'Cape Town - Sea Point'],
  ['only the city of a venue without an area', { city: 'CAPE TOWN', area: 'na' }, 'Cape Town'],
  ['no text for a venue without a city', { city: null }, ''],
])('shows %s', (_, venue, note) => {
  expect(venueRow(venue).note).toBe(note);
});

it('shows the date of an event, or the weekdays of a repeating one', () => {
  expect(eventRow({ startDate: '2020-03-05T20:00' }).note).toBe('Thursday 5 Mar 8:00PM');
  // A start that can't be read as a date must leave the note empty, not show a broken date.
  expect(eventRow({ startDate: 'soon' }).note).toBe('');
  expect(eventRow({ daysOfWeek: [5, 6], startTime: '20:00', endTime: '23:00' }).note).toBe(
    'Fri, Sat · 8:00pm - 11:00pm',
  );
});

it.each([
  ['names the city of an event in another city', 'Cape Town', 'Mon · 8:00pm - 11:00pm · London'],
  ["doesn't name the city of an event in the active city", 'London', 'Mon · 8:00pm - 11:00pm'],
  ["doesn't name the city of an event if no city is active", undefined, 'Mon · 8:00pm - 11:00pm'],
])('%s', (_, city, note) => {
  // Day 1 is Monday. The upper-case city must equal the active city "London" regardless of case,
  // and is put in title case when the note names it.
  const event = { daysOfWeek: [1], startTime: '20:00', endTime: '23:00', city: 'LONDON' };
  expect(eventRow(event, city).note).toBe(note);
});

it('shows a recent search by its title, or a person by their name', () => {
  const person = { firstName: 'Noor', lastName: 'Galant' };
  expect(recentRow({ ...person, resultType: 'zelkfluencer' }).title).toBe('Noor Galant');
  expect(recentRow({ title: 'The Blue Room', resultType: 'places' }).title).toBe('The Blue Room');
});
