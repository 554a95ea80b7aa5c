/*
 * Runs `routeOf` on a table of pushes, for the signed-in user `ann` or for a guest, and compares
 * the route with the expected one. The rows follow the order of its checks: an invitation or a
 * push without an id keeps its route, a loyalty push gets the user's own card, and of the
 * remaining ones only a route that starts with `my-event` is rewritten.
 */
import type { PushExtra } from './push-payload';
import { routeOf } from './push-route';

describe('routeOf', () => {
  // `leadsTo` may be undefined but not left out, so a row has to say so explicitly if it expects
  // no route.
  it.each<{ name: string; route?: string[]; extra?: PushExtra; guest?: boolean; leadsTo: string[] | undefined }>([
    {
      name: 'returns the user’s own page of an event',
      route: ['my-event', 'jazz'],
      extra: { id: 'jazz' },
      leadsTo: ['my-event', 'ann#jazz'],
    },
    {
      name: 'returns the list for a repeating event',
      route: ['my-event', 'jazz'],
      extra: { id: 'jazz', eventType: 'REPEAT-EVENT' },
      leadsTo: ['tabs', 'tabs', 'account', 'events'],
    },
    {
      name: 'keeps the route if extra data is empty',
      route: ['my-event', 'jazz'],
      extra: {},
      leadsTo: ['my-event', 'jazz'],
    },
    { name: 'keeps the route without extra data', route: ['my-event', 'jazz'], leadsTo: ['my-event', 'jazz'] },
    {
      name: 'returns the public event for a guest',
      route: ['my-event', 'jazz'],
      extra: { id: 'jazz' },
      guest: true,
      leadsTo: ['event', 'jazz', 'DEFAULT'],
    },
    {
      name: 'returns a repeating event for a guest',
      route: ['my-event', 'jazz'],
      extra: { id: 'jazz', eventType: 'REPEAT-EVENT' },
      guest: true,
      leadsTo: ['event', 'jazz', 'REPEAT'],
    },
    {
      name: 'keeps the route of an invitation',
      route: ['my-event', 'bob#jazz'],
      extra: { type: 'INVITE', id: 'jazz' },
      leadsTo: ['my-event', 'bob#jazz'],
    },
    {
      name: 'returns the user’s own loyalty card',
      route: ['loyalty', 'house'],
      extra: { type: 'loyalty', id: 'house' },
      leadsTo: ['loyalty', 'ann#house'],
    },
    {
      name: 'finds the loyalty card without a route',
      extra: { type: 'loyalty', id: 'house' },
      leadsTo: ['loyalty', 'ann#house'],
    },
    {
      name: 'keeps the route of a message',
      route: ['chat', 'ann-bar'],
      extra: { type: 'MESSAGE', id: 'bar' },
      leadsTo: ['chat', 'ann-bar'],
    },
    { name: 'returns no route for a plain broadcast', extra: { type: 'broadcast', id: 'bar' }, leadsTo: undefined },
  ])('$name', ({ route, extra, guest, leadsTo }) => {
    // Title and body can stay empty, because `routeOf` reads only `route` and `extra`. A guest is
    // a missing user id; otherwise the id `ann` explains results such as `ann#jazz`.
    expect(routeOf({ title: '', body: '', route, extra }, guest ? undefined : 'ann')).toEqual(leadsTo);
  });
});
