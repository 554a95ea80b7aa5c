/*
 * Checks how the untyped data of a push becomes a `PushPayload`, and which of its extra fields can
 * become query parameters. The table gives `readPush` data in the form of Android, with JSON
 * texts, or of iOS, with objects in `aps`, and shows that a malformed part is dropped while the
 * title and the text survive.
 */
import type { PushExtra } from './push-payload';
import { queryParamsOf, readPush } from './read-push';

const texts = { title: 'Jazz night', body: 'Doors open at eight' };
const route = ['event', 'jazz'];
const extra = { type: 'broadcast', id: 'jazz' };

describe('readPush', () => {
  it.each([
    {
      what: 'a route and extra data',
      phone: 'android',
      data: { ...texts, route: '["event","jazz"]', extra: JSON.stringify(extra) },
      read: { route, extra },
    },
    {
      what: 'truncated JSON',
      phone: 'android',
      data: { ...texts, route: '["event","ja', extra: '{"type":' },
      read: {},
    },
    {
      what: 'JSON of the wrong types',
      phone: 'android',
      data: { ...texts, route: '"event"', extra: 'null' },
      read: {},
    },
    { what: 'the fields of iOS', phone: 'android', data: { ...texts, aps: { route, extra } }, read: {} },
    { what: 'a route and extra data', phone: 'ios', data: { ...texts, aps: { route, extra } }, read: { route, extra } },
    {
      what: 'an empty route and an array as extra',
      phone: 'ios',
      data: { ...texts, aps: { route: [], extra: [extra] } },
      read: {},
    },
    {
      what: 'an invalid route and a text as extra',
      phone: 'ios',
      data: { ...texts, aps: { route: ['event', { outlets: {} }], extra: 'broadcast' } },
      read: {},
    },
    {
      what: 'some invalid fields in its extra data',
      phone: 'ios',
      data: { ...texts, aps: { extra: { id: 7, image: {}, title: ['Jazz'], extra: { updateId: 'news' } } } },
      read: { extra: { id: 7, extra: { updateId: 'news' } } },
    },
    { what: 'only a title and a text', phone: 'ios', data: texts, read: {} },
  ] as const)('reads a push from $phone with $what', ({ phone, data, read }) => {
    // `toEqual` ignores keys whose value is undefined. So `read: {}` means that both `route` and
    // `extra` were rejected, and the undefined `id` needs no mention.
    expect(readPush(data, phone)).toEqual({ ...texts, ...read });
  });

  it('returns an empty push for missing or malformed data', () => {
    // Null is treated like a push without fields. Parsing the missing JSON then throws, which
    // `fromJson` turns into undefined.
    expect(readPush(null, 'android')).toEqual({ title: '', body: '' });
    expect(readPush({ title: {}, body: 7 }, 'ios')).toEqual({ title: '', body: '' });
  });
});

it('queryParamsOf keeps only texts, numbers and booleans', () => {
  // The cast is needed because `title` is null here. `cleared: false` must survive, since fields
  // are chosen by type and not by truthiness, while the nested `extra` that `readPush` keeps is
  // dropped.
  const mixed = { id: 'jazz', points: 20, cleared: false, extra: { updateId: 'news' }, title: null };
  expect(queryParamsOf(mixed as unknown as PushExtra)).toEqual({ id: 'jazz', points: 20, cleared: false });
  expect(queryParamsOf(undefined)).toBeUndefined();
});
