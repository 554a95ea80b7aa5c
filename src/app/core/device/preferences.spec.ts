/*
 * Checks what `preferences` does with values it can't use: `getJson` drops them or their damaged
 * parts, and `get` returns null instead of rejecting.
 */
import { pageStorage } from './page-storage';
import { preferences } from './preferences';

/**
 * Only the shape matters: a value needs a text `title` and a list `items`. An empty list passes,
 * and so do additional fields such as `more`.
 */
const sample = { title: '', items: [{ count: 0 }] };

it.each([
  ['{"title":"A","items":[{"count":2,"more":null}]}', true],
  ['{"title":"A","items":[]}', true],
  ['{"title":"A","items":{}}', false],
  ['{"items":[]}', false],
  ['{}', false],
  ['[]', false],
  ['null', false],
  ['"x"', false],
  ['5', false],
  ['{"title":"A', false],
])('getJson accepts %s: %s', async (text, isRead) => {
  vi.spyOn(console, 'error').mockReturnValue();
  await preferences.set('list', text);
  expect((await preferences.getJson<typeof sample>('list', sample)) !== null).toBe(isRead);
});

it('get returns null if the phone can’t read a value', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  // `pageStorage` catches storage errors itself, so the failure has to be faked here.
  vi.spyOn(pageStorage, 'getItem').mockImplementationOnce(() => {
    throw new Error('The storage is damaged');
  });
  expect(await preferences.get('list')).toBeNull();
});

it('getJson removes only the damaged items of a list', async () => {
  const whole = { count: 2, parts: [{ id: 'a' }] };
  // In order: null, not an object, no fields, `count` as text, and `parts` that isn't a list.
  const damaged = [null, 'x', {}, { count: '2', parts: [] }, { count: 2, parts: null }];
  await preferences.setJson('list', {
    title: 'A',
    items: [...damaged, whole, { ...whole, parts: [null, { id: 'b' }] }],
  });
  const nested = { title: '', items: [{ count: 0, parts: [{ id: '' }] }] };
  expect(await preferences.getJson<typeof nested>('list', nested)).toEqual({
    title: 'A',
    items: [whole, { count: 2, parts: [{ id: 'b' }] }],
  });
});
