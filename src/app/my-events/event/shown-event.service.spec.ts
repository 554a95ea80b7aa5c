/*
 * Checks what happens when the user opens an event that is not among their own: the service either
 * opens the public page or reports the event as gone, foreign or failed to load. Only the GraphQL
 * client, the route and the navigation are replaced, so the service works with the real store. The
 * last step checks whether the unread badge was cleared.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { GraphqlClient } from 'app/api/graphql-client';
import type { AnyEvent } from 'app/api/models/any-event';
import { StoreService } from 'app/core/store/store.service';
import { ShownEvent } from './shown-event.service';

/**
 * The part before # is the user. The rest is the event's id, which has a date in front for a
 * repeating event: the second one leads to the page of "play".
 */
const [evening, weekly] = ['ann#jazz', 'ann#2026-05-31-play'];

it.each<{ id: string; what: string; event: AnyEvent | 'lost' | null; page?: string[]; shows?: object }>([
  { id: evening, what: 'opens its public page', event: {}, page: ['event', 'jazz', 'DEFAULT'] },
  { id: weekly, what: 'opens the repeating event’s public page', event: {}, page: ['event', 'play', 'REPEAT'] },
  {
    id: evening,
    what: 'shows it as gone when it is private',
    event: { status: 'PRIVATE' },
    shows: { isGone: true, failure: null },
  },
  {
    id: evening,
    what: 'shows it as gone when it was cancelled',
    event: { status: 'DELETED' },
    shows: { isGone: true, failure: null },
  },
  { id: evening, what: 'shows it as gone when it was deleted', event: null, shows: { isGone: true, failure: null } },
  { id: evening, what: 'shows a network failure', event: 'lost', shows: { isGone: false, failure: 'NETWORK' } },
  {
    id: 'ben#jazz',
    what: 'shows it as another user’s when private',
    event: { status: 'PRIVATE' },
    shows: { isGone: false, failure: 'FOREIGN' },
  },
])('if the user has no event $id, $what', async ({ id, event, page, shows }) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const navigateForward = vi.fn();
  // Answers by the name of the first field in the query. The user's own event is null in each row,
  // and a network failure hits only the other requests.
  const send = async (document: string) => {
    const [, field] = /{\s*(\w+)/.exec(document)!;
    if (field === 'getUserEvent') return { data: { [field]: null } };
    if (event === 'lost') throw { errors: [{ message: 'Network Error' }] };
    // A null event stays null, which stands for a deleted one. Otherwise the row's fields are
    // added last, so its status takes effect.
    return { data: { [field]: event && { id: id.split('#')[1], images: ['poster'], ...event } } };
  };
  TestBed.configureTestingModule({
    providers: [
      ShownEvent,
      { provide: ActivatedRoute, useValue: { snapshot: { paramMap: convertToParamMap({ id }) } } },
      { provide: GraphqlClient, useValue: { send } },
      { provide: NavController, useValue: { navigateForward } },
    ],
  });
  // The signed-in user is "ann", which makes "ben#jazz" the event of another user.
  TestBed.inject(StoreService).setObject('currentUser', { id: 'ann' });
  TestBed.inject(StoreService).setKey('authenticated', true);
  // Sets one unread item for this event before the service exists, so that there is a badge to
  // clear.
  TestBed.inject(StoreService).updateCounter('userEvents', 1, false, id);
  // Nothing else is called on the service: creating it starts the loading, and the checks below
  // wait for the result.
  const shown = TestBed.inject(ShownEvent);
  if (page) await vi.waitFor(() => expect(navigateForward.mock.calls).toEqual([[page, { replaceUrl: true }]]));
  else await vi.waitFor(() => expect({ isGone: shown.isGone(), failure: shown.failure() }).toEqual(shows));
  // The badge for an event that the user no longer has is cleared.
  const unread = TestBed.inject(StoreService).getObject('counterStore')?.['userEvents']?.count;
  // Both failures, NETWORK and FOREIGN, keep the count at 1. It drops to 0 when the event is gone
  // or its public page opens.
  expect(unread).toBe(shown.failure() ? 1 : 0);
});
