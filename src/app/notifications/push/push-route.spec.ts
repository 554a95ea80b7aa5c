import type { PushExtra } from './push-payload';
import { routeOf } from './push-route';

describe('routeOf', () => {
  it.each<{ route?: string[]; extra?: PushExtra; guest?: boolean; leadsTo: string[] | undefined }>([
    { route: ['my-event', 'jazz'], extra: { id: 'jazz' }, leadsTo: ['my-event', 'ann#jazz'] },
    {
      route: ['my-event', 'jazz'],
      extra: { id: 'jazz', eventType: 'REPEAT-EVENT' },
      leadsTo: ['tabs', 'tabs', 'account', 'events'],
    },
    { route: ['my-event', 'jazz'], extra: {}, leadsTo: ['my-event', 'jazz'] },
    { route: ['my-event', 'jazz'], leadsTo: ['my-event', 'jazz'] },
    { route: ['my-event', 'jazz'], extra: { id: 'jazz' }, guest: true, leadsTo: ['event', 'jazz', 'DEFAULT'] },
    {
      route: ['my-event', 'jazz'],
      extra: { id: 'jazz', eventType: 'REPEAT-EVENT' },
      guest: true,
      leadsTo: ['event', 'jazz', 'REPEAT'],
    },
    { route: ['my-event', 'bob#jazz'], extra: { type: 'INVITE', id: 'jazz' }, leadsTo: ['my-event', 'bob#jazz'] },
    { route: ['loyalty', 'house'], extra: { type: 'loyalty', id: 'house' }, leadsTo: ['loyalty', 'ann#house'] },
    { extra: { type: 'loyalty', id: 'house' }, leadsTo: ['loyalty', 'ann#house'] },
    { route: ['chat', 'ann-bar'], extra: { type: 'MESSAGE', id: 'bar' }, leadsTo: ['chat', 'ann-bar'] },
    { extra: { type: 'broadcast', id: 'bar' }, leadsTo: undefined },
  ])('$route with $extra (guest: $guest) leads to $leadsTo', ({ route, extra, guest, leadsTo }) => {
    expect(routeOf({ title: '', body: '', route, extra }, guest ? undefined : 'ann')).toEqual(leadsTo);
  });
});
