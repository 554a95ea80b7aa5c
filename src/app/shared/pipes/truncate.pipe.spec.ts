import { TruncatePipe } from './truncate.pipe';

it.each([
  ['a limit of 3 letters', 'coffee', [3], 'cof...'],
  ['a limit and a last word', 'coffee', [3, 'more'], 'cof - more'],
  ['a limit that is a text', 'coffee', ['3 letters'], 'cof...'],
  ['a limit without a number', 'coffee', ['few'], 'coffee'],
  ['a text as long as the limit', 'tea', [3], 'tea'],
  ['no limit', 'a cup of coffee with milk', [], 'a cup of coffee with...'],
  ['an emoji at the limit', 'tea 🍵 time', [5], 'tea ...'],
  ['an empty text', '', [3], ''],
  ['no text', undefined, [3], undefined],
])('shortens a text only if it is too long: %s', (_, text, limit, shown) => {
  expect(new TruncatePipe().transform(text, limit)).toBe(shown);
});
