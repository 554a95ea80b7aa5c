/*
 * Checks each fallback of `listSlug`, from the plain title to the longest name. The `taken` array
 * decides how far the function gets, since a name is available unless the array contains it.
 */
import { listSlug } from './list-slug';

const sam = { username: 'sam' };
const alex = { firstName: 'Alex', lastName: 'Roe' };

it.each([
  ['the title', 'Friday Drinks!', sam, [], /^friday-drinks$/],
  ['the username and title if the title is taken', 'Friday Drinks!', sam, ['friday-drinks'], /^sam-friday-drinks$/],
  ['the full name and title without a username', 'Friday Drinks!', alex, ['friday-drinks'], /^alexroe-friday-drinks$/],
  [
    'the username, title and four digits if both shorter ones are taken',
    'Friday Drinks!',
    sam,
    ['friday-drinks', 'sam-friday-drinks'],
    /^sam-friday-drinks[0-3]{4}$/,
  ],
  [
    'the title and four digits if the title is taken and there is no user',
    'Friday Drinks!',
    null,
    ['friday-drinks'],
    /^friday-drinks[0-3]{4}$/,
  ],
  ['"list" for a title without Latin letters', 'Кофе', sam, [], /^list$/],
])('listSlug returns %s', async (_, title, user, taken, slug) => {
  // The digits are random, so a pattern checks them. Its anchors make sure that nothing else is
  // added.
  expect(await listSlug(title, user, async (wanted) => !taken.includes(wanted))).toMatch(slug);
});
