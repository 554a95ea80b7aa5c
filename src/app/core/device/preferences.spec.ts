import { preferences } from './preferences';

const sample = { title: '', items: [{ count: 0 }] };

it.each([
  ['{"title":"A","items":[{"count":2,"more":null}]}', true],
  ['{"title":"A","items":[]}', true],
  ['{"title":"A","items":[null]}', false],
  ['{"title":"A","items":[{"count":"2"}]}', false],
  ['{"title":"A","items":{}}', false],
  ['{"items":[]}', false],
  ['{}', false],
  ['[]', false],
  ['null', false],
  ['"x"', false],
  ['5', false],
  ['{"title":"A', false],
])('reads %s: %s', async (text, isRead) => {
  vi.spyOn(console, 'error').mockReturnValue();
  await preferences.set('list', text);
  expect((await preferences.getJson<typeof sample>('list', sample)) !== null).toBe(isRead);
});
