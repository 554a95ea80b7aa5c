/*
 * Renders the slider with one review at a time and compares the text of its card. The cases fix
 * the limit for long texts: 69 letters stay as they are, 70 gain "Read More", and 71 are also cut
 * to 70 with dots after them.
 */
import { TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { ReviewSliderComponent } from './review-slider.component';

beforeAll(setIcons);

const letters = (count: number) => 'a'.repeat(count);

it.each([
  { what: 'a score but no text', review: { user: { firstName: 'Ann' }, scores: { overall: 4 } }, shown: 'Ann 4' },
  { what: 'a text of 69 letters', review: { review: letters(69) }, shown: `Zelk Trovane User ${letters(69)}` },
  { what: 'a text of 70 letters', review: { review: letters(70) }, shown: `Zelk Trovane User ${letters(70)}Read More` },
  {
    what: 'a text of 71 letters',
    review: { review: letters(71) },
    shown: `Zelk Trovane User ${letters(70)}...Read More`,
  },
])('shows the card of a review with $what', async ({ review, shown }) => {
  const fixture = TestBed.createComponent(ReviewSliderComponent);
  fixture.componentRef.setInput('reviews', [review]);
  await fixture.whenStable();
  // Whitespace from the template is collapsed, so only the words and their order count.
  expect(fixture.nativeElement.textContent.replace(/\s+/g, ' ').trim()).toBe(shown);
});
