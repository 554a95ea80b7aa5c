/*
 * Checks which section counts as current at the top, in the middle and at the end of a list.
 */
import { sectionInView } from './section-in-view';

it.each([
  { scrollTop: 0, section: 0, why: 'the first section at the top' },
  { scrollTop: 300, section: 1, why: 'the section in the upper third' },
  { scrollTop: 1400, section: 3, why: 'the last section at the end' },
])('marks $why', ({ scrollTop, section }) => {
  // With a height of 600, the upper third ends 200 below `scrollTop`. At 300 that is 500, past 450
  // but short of 1000, hence section 1. At 1400 the rule for the end of the list applies, as 1400
  // + 600 reaches 2000.
  const tops = [0, 450, 1000, 1900];
  expect(sectionInView(tops, { scrollTop, clientHeight: 600, scrollHeight: 2000 })).toBe(section);
});

it('marks the first section of a menu that fits the screen', () => {
  expect(sectionInView([0, 300], { scrollTop: 0, clientHeight: 600, scrollHeight: 600 })).toBe(0);
});
