import { listSlug } from './list-slug';

const sam = { username: 'sam' };
const alex = { firstName: 'Alex', lastName: 'Roe' };

it.each([
  ['Friday Drinks!', sam, [], /^friday-drinks$/],
  ['Friday Drinks!', sam, ['friday-drinks'], /^sam-friday-drinks$/],
  ['Friday Drinks!', alex, ['friday-drinks'], /^alexroe-friday-drinks$/],
  ['Friday Drinks!', sam, ['friday-drinks', 'sam-friday-drinks'], /^sam-friday-drinks[0-3]{4}$/],
  ['Friday Drinks!', null, ['friday-drinks'], /^friday-drinks[0-3]{4}$/],
  ['Кофе', sam, [], /^list$/],
])('for %s by %o, with %j taken, creates the slug %s', async (title, user, taken, slug) => {
  expect(await listSlug(title, user, async (wanted) => !taken.includes(wanted))).toMatch(slug);
});
