import { TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { ReviewSliderComponent } from './review-slider.component';

beforeAll(setIcons);

const letters = (count: number) => 'a'.repeat(count);

it.each([
  { review: { user: { firstName: 'Ann' }, scores: { overall: 4 } }, shown: 'Ann 4' },
  { review: { review: letters(69) }, shown: `Zelk Trovane User ${letters(69)}` },
  { review: { review: letters(70) }, shown: `Zelk Trovane User ${letters(70)}Read More` },
  { review: { review: letters(71) }, shown: `Zelk Trovane User ${letters(70)}...Read More` },
])('shows the card of a review (text length: $review.review.length)', async ({ review, shown }) => {
  const fixture = TestBed.createComponent(ReviewSliderComponent);
  fixture.componentRef.setInput('reviews', [review]);
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent.replace(/\s+/g, ' ').trim()).toBe(shown);
});
