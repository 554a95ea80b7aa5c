/*
 * Tests when VenueSearchService sends a further request after its first ones, by counting the
 * calls of a mocked GraphQL client that gives every request the same answer.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { VenueSearchService } from './venue-search.service';

it.each([
  ['findFirst searches other cities if the given one has no venues', { items: [], nextToken: null }, 3],
  ['findFirst returns a failure without a further request', undefined, 2],
])('%s', async (_, answer, requests) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const failure = { errors: [{ message: 'Network Error' }] };
  // Without an answer each request is rejected, and the search must end after the first two. An
  // empty page leads to a third.
  const send = vi.fn(() => (answer ? Promise.resolve({ data: { searchEntitys: answer } }) : Promise.reject(failure)));
  TestBed.configureTestingModule({ providers: [{ provide: GraphqlClient, useValue: { send } }] });
  const search = TestBed.inject(VenueSearchService);
  expect(await search.findFirst({ fields: ['title'], pageSize: 30 }, 'coffee', ['Paarl'])).toEqual(answer ?? 'NETWORK');
  expect(send).toHaveBeenCalledTimes(requests);
});
