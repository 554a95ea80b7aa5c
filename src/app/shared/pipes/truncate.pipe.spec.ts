import { TruncatePipe } from './truncate.pipe';

it.each([
  ['coffee', [3], 'cof...'],
  ['coffee', [3, 'more'], 'cof - more'],
  ['coffee', ['3 letters'], 'cof...'],
  ['coffee', ['few'], 'coffee'],
  ['tea', [3], 'tea'],
  ['a cup of coffee with milk', [], 'a cup of coffee with...'],
  ['tea 🍵 time', [5], 'tea ...'],
  ['', [3], ''],
  [undefined, [3], undefined],
])('shortens %j to the limit %j', (text, limit, shown) => {
  expect(new TruncatePipe().transform(text, limit)).toBe(shown);
});
