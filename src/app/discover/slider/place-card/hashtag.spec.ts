/*
 * Checks that words are joined and capitalised at spaces, but not at hyphens.
 */
import { hashtag } from './hashtag';

it.each([
  ['live music', '#LiveMusic'],
  ['rooftop', '#Rooftop'],
  ['late-night DJ', '#Late-nightDJ'],
])('writes %j as %s', (tag, text) => {
  expect(hashtag(tag)).toBe(text);
});
