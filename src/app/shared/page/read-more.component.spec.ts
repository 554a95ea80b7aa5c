/*
 * Sets one or more texts in turn on a single `ReadMoreComponent` and checks what it finally shows.
 */
import { TestBed } from '@angular/core/testing';
import { ReadMoreComponent } from './read-more.component';

const atLimit = 'a'.repeat(100);
const long = 'a'.repeat(101);

// With undefined first, `collapsed` becomes false, and a long text that follows keeps that value
// and is shown in full. Between two long texts `isLong` stays true, so nothing is recomputed.
it.each([
  { what: 'no text', texts: [undefined], shown: '' },
  { what: 'a text of 100 letters', texts: [atLimit], shown: atLimit },
  { what: 'a text of 101 letters', texts: [long], shown: `${atLimit}... Read more` },
  { what: 'a long text, then another one', texts: [long, `${long}b`], shown: `${atLimit}... Read more` },
  { what: 'no text, then a long one', texts: [undefined, long], shown: `${long} Read less` },
  { what: 'a long text, a short one, a long one', texts: [long, 'short', long], shown: `${long} Read less` },
])('ReadMoreComponent shortens a long text, unless it replaces a short one: $what', async ({ texts, shown }) => {
  const fixture = TestBed.createComponent(ReadMoreComponent);
  for (const text of texts) {
    fixture.componentRef.setInput('content', text);
    // Renders each text before the next is set; otherwise the signals would never see the ones in
    // between.
    await fixture.whenStable();
  }
  expect(fixture.nativeElement.textContent.replace(/\s+/g, ' ').trim()).toBe(shown);
});
