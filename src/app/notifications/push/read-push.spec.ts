import type { PushExtra } from './push-payload';
import { queryParamsOf, readPush } from './read-push';

const texts = { title: 'Jazz night', body: 'Doors open at eight' };
const route = ['event', 'jazz'];
const extra = { type: 'broadcast', id: 'jazz' };

describe('readPush', () => {
  it.each([
    {
      phone: 'android',
      data: { ...texts, route: '["event","jazz"]', extra: JSON.stringify(extra) },
      read: { route, extra },
    },
    { phone: 'android', data: { ...texts, route: '["event","ja', extra: '{"type":' }, read: {} },
    { phone: 'android', data: { ...texts, route: '"event"', extra: 'null' }, read: {} },
    { phone: 'android', data: { ...texts, aps: { route, extra } }, read: {} },
    { phone: 'ios', data: { ...texts, aps: { route, extra } }, read: { route, extra } },
    { phone: 'ios', data: { ...texts, aps: { route: [], extra: [extra] } }, read: {} },
    { phone: 'ios', data: { ...texts, aps: { route: ['event', { outlets: {} }], extra: 'broadcast' } }, read: {} },
    {
      phone: 'ios',
      data: { ...texts, aps: { extra: { id: 7, image: {}, title: ['Jazz'], extra: { updateId: 'news' } } } },
      read: { extra: { id: 7, extra: { updateId: 'news' } } },
    },
    { phone: 'ios', data: texts, read: {} },
  ] as const)('reads $data from $phone', ({ phone, data, read }) => {
    expect(readPush(data, phone)).toEqual({ ...texts, ...read });
  });

  it('returns an empty push for missing or malformed data', () => {
    expect(readPush(null, 'android')).toEqual({ title: '', body: '' });
    expect(readPush({ title: {}, body: 7 }, 'ios')).toEqual({ title: '', body: '' });
  });
});

it('queryParamsOf keeps only texts, numbers and booleans', () => {
  const mixed = { id: 'jazz', points: 20, cleared: false, extra: { updateId: 'news' }, title: null };
  expect(queryParamsOf(mixed as unknown as PushExtra)).toEqual({ id: 'jazz', points: 20, cleared: false });
  expect(queryParamsOf(undefined)).toBeUndefined();
});
