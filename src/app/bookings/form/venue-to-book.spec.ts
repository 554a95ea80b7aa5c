/*
 * Checks when the venue of a booking screen is requested again: after a failed read, but not once
 * a read has succeeded, even if another screen is given the result.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Entity } from 'app/api/models/entity';
import { injectVenueToBook } from './venue-to-book';

it('is read until it is whole, and then no more, also by the next screen', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const send = vi.fn().mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
  send.mockResolvedValue({ data: { getEntity: { title: 'Bar' } } });
  TestBed.configureTestingModule({ providers: [{ provide: GraphqlClient, useValue: { send } }] });
  const whole = (place: Entity) => {
    const toBook = TestBed.runInInjectionContext(() => injectVenueToBook(signal(place)));
    // Runs the effect behind `toObservable`; without it, `whole` would wait for a first value.
    TestBed.tick();
    return toBook.whole();
  };
  // The stream's own read fails and passes on the given place. `whole` then reads again and gets
  // the title: two requests.
  const venue = await whole({ id: 'bar', publisher: { cognitoUsername: 'barkeeper' } });
  expect(venue.title).toBe('Bar');
  // The completed object itself is remembered, so the same reference comes back and the count
  // stays at two.
  expect(await whole(venue)).toBe(venue);
  expect(send).toHaveBeenCalledTimes(2);
});
