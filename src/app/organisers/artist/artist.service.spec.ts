/*
 * Checks the earliest date that getArtistEvents asks for, with the clock held still and the
 * GraphQL client replaced by a mock.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { EventMainService } from 'app/events/list/event-main.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import { ArtistService } from './artist.service';

it('requests the events since the start of the day a month ago', async () => {
  // The late hour shows that the time of day is dropped: 5 March, 23:40 has to become 5 February,
  // 00:00. Neither date string names a time zone, so both are read as local time and the test
  // doesn't depend on where it runs.
  vi.useFakeTimers({ now: new Date('2026-03-05T23:40:12.345') });
  const send = vi.fn().mockResolvedValue({ data: { searchEvents: { items: [], nextToken: null } } });
  TestBed.configureTestingModule({
    providers: [
      ArtistService,
      { provide: GraphqlClient, useValue: { send } },
      { provide: EventMainService, useValue: { cleanDataForList: (events: unknown) => events } },
      { provide: CategoriesService, useValue: { getCategories: () => undefined } },
    ],
  });
  await TestBed.inject(ArtistService).getArtistEvents('inez');
  const aMonthAgo = new Date('2026-02-05T00:00').getTime();
  // The first index picks the first call of send, the second its second argument, which holds the
  // query's variables.
  expect(send.mock.calls[0][1].filter.dateTime).toEqual({ gte: aMonthAgo });
  vi.useRealTimers();
});
